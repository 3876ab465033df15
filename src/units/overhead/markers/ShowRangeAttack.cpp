#include "units/overhead/markers/ShowRangeAttack.h"

#include "engine/draw/components/SpriteRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "units/effects/Pooled.h"

void ShowRangeAttack::SetInfo(float xRange, float yRange, bool changeSize) {
    engine::Vec2& size = GetComponent<engine::SpriteRenderer>()->size;
    mRangeOld = size;
    mRangeNew = {xRange, yRange};
    countTimeChange = 0;
    isChangeSize = changeSize;
    if (!changeSize) size = mRangeNew;
}

void ShowRangeAttack::Update() {
    if (!isChangeSize) return;
    isChangeSize = countTimeChange < timeChange;
    GetComponent<engine::SpriteRenderer>()->size =
        isChangeSize ? engine::Lerp(mRangeOld, mRangeNew, countTimeChange / timeChange) : mRangeNew;
    countTimeChange += engine::Time::Delta();
}

void ShowRangeAttack::Hide() { Pooled::GiveBack(*this); }

REGISTER_COMPONENT(ShowRangeAttack)
