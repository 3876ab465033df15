#pragma once
#include "engine/scene/Object.h"

class BaseArea;

// Lets a flame or a cloud of a ground area grow when it is shown and dwindle as the area's life runs out, so
// that neither pops. It stands below the area and changes only its own object's scale.
class GrowAndDwindle : public engine::Component {
public:
    FIELDS(GrowAndDwindle, timeGrow, timeDwindle)

    float timeGrow = 0.25f, timeDwindle = 0.7f;

    void OnCreate() override;
    void OnEnable() override;
    void LateUpdate() override;

private:
    const BaseArea* mArea = nullptr;
    engine::Vec2 mFullScale;
    float mAge = 0;
};
