#pragma once
#include <string>

#include "engine/scene/Component.h"
#include "units/effects/KeyedTimer.h"

// Bits that skid away from a death, the way that their object faces: a skeleton with the skins "1" to "5".
class FXPartSpread : public engine::Component {
public:
    FIELDS(FXPartSpread, timeDestroy, anim, timeMove)

    float timeDestroy = 3;
    std::string anim;
    float timeMove = 2;

    void SetInfo(int indexSkin);
    void UpdateMe(float deltaTime);
    void StopMove() { isMove = false; }

    void OnCreate() override;
    void OnEnable() override;

private:
    void Hide();

    bool isMove = false;
    float speed = 0, countTimeMove = 0;
    float timeMoveThuc = 0;  // thuc: the real one, at the pace that was drawn
    KeyedTimer mLife;
};
