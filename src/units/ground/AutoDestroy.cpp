#include "units/ground/AutoDestroy.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/draw/components/ParticleSystem.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(AutoDestroy)

void AutoDestroy::OnEnable() {
    if (!isActive) return;
    if (particleSystem) particleSystem->Play();
    mTimer.Start(timeDestroy, {this, &AutoDestroy::ActiveHide});
}

// The authored time stays as it is, so that the object's next use does not inherit this one's.
void AutoDestroy::SetTimeDestroy(float time) {
    if (isHide) return mTimer.Start(time, {this, &AutoDestroy::ActiveHide});
    mTimer.Stop();
    GetObject()->Destroy(time);
}

void AutoDestroy::ActiveHide() {
    actionHide();
    HideEffect();
}

void AutoDestroy::HideEffect() {
    mTimer.Stop();
    if (isPoolTransform && MainGamePlay::Instance)
        MainGamePlay::Instance->controlPoolsGP->Release(GetObject());
    else
        GetObject()->SetActive(false);
}
