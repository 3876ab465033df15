#pragma once
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/effects/KeyedTimer.h"

// A supply plane (may bay) that crosses the sky once, and gives energy for a video.
class MayBayHelper : public engine::Component {
public:
    FIELDS(MayBayHelper, figure, kcNeed, energyAdd)
    engine::Ref<engine::SkeletonRenderer> figure;
    float kcNeed = 28;  // the length of its flight
    int energyAdd = 15;

    void SetInfo();
    void OnRewardedAdCompleted(bool isCompleted);

private:
    void UpdateMove(float rest);
    void Leave();

    KeyedTimer ect;
};
