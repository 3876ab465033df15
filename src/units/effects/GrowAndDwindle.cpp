/*
 * Scales its object by the smaller of two shares, the growth since it was shown and the life left
 * to the area above it. Without such an area it only grows.
 */
#include "units/effects/GrowAndDwindle.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "units/ground/BaseArea.h"

void GrowAndDwindle::OnCreate() {
    mArea = GetObject()->GetComponentInParent<BaseArea>();
    mFullScale = GetObject()->LocalScale();
}

void GrowAndDwindle::OnEnable() {
    mAge = 0;
    // Starts from nothing, so the full size of an earlier showing is not seen again.
    GetObject()->SetLocalScale({});
}

void GrowAndDwindle::LateUpdate() {
    mAge += engine::Time::Delta();
    // With 0.35 s left of a timeDwindle of 0.7 the share is 0.5, which QuadOut eases to 0.75 of
    // the full size.
    float share = std::min(mAge / timeGrow, mArea ? mArea->countTimeHide / timeDwindle : 1);
    GetObject()->SetLocalScale(mFullScale * engine::ease::QuadOut(std::clamp(share, 0.f, 1.f)));
}

REGISTER_COMPONENT(GrowAndDwindle)
