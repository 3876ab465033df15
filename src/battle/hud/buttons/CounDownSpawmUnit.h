#pragma once
#include "engine/base/Delegate.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

// The cool-down of a spawn button, and the cover that drains with it.
class CounDownSpawmUnit : public engine::Component {
public:
    FIELDS(CounDownSpawmUnit, imgMask, txtTime)
    engine::Ref<engine::Image> imgMask;
    engine::Ref<engine::Text> txtTime;  // seconds to wait

    bool isCouwnDown = false;
    float timeCountDown = 1.5f, countTime = 0;  // the whole, and what is left
    int countIndexSpawn = 0;                    // how many have ended
    engine::Event<> actionDoneCountDown;

    void StartCountDown(float time);
    void UpdateMe(float deltaTime);
    void FinishCD();      // ends it now
    void DoneCownDown();  // the same, but the cover stays as it is
    void NotCd();         // drops it; nobody hears of it
    void ActivePWCd();    // the cover's colour while a power-up quickens it
    void ResetPwCd();
    void ResetPool();

private:
    void Show();
};
