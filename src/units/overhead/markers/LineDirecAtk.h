#pragma once
#include "units/overhead/markers/Telegraph.h"

// A line from an attacker along its coming attack. Unturned it points the way that the unit faces.
class LineDirecAtk : public Telegraph {
public:
    FIELDS(LineDirecAtk)

    void SetInfo(float timeShow) { ShowFor(timeShow); }
    void ChangeDirection(engine::Vec2 direction, bool isRight);
};
