/*
 * Starts a random splash state and lets the calls made by that state steer the rest.
 * "SetIndexLayerBloodEnd" moves the splash back in depth and triggers its hiding, and
 * "DestroyAnim" returns it to the pool.
 */
#include "units/effects/players/AnimPlay.h"

#include "engine/base/Random.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/Pooled.h"

void AnimPlay::OnCreate() {
    GetComponent<engine::FrameAnimator>()->called.Add({this, [this](const std::string& name, int) {
                                                           if (name == "SetIndexLayerBloodEnd")
                                                               SetIndexLayerBloodEnd();
                                                           if (name == "DestroyAnim") DestroyAnim();
                                                       }});
}

void AnimPlay::PlayAnimation() {
    if (arrNameAnim.empty()) return;
    // A single name needs no draw. With three names the index is 0, 1 or 2.
    int index = arrNameAnim.size() < 2 ? 0 : engine::LooksRandom::Range(0, int(arrNameAnim.size()));
    GetComponent<engine::FrameAnimator>()->Play(arrNameAnim[size_t(index)]);
}

void AnimPlay::SetIndexLayerBloodEnd() {
    constexpr float kDepthOfStains = 750;
    engine::Vec3 position = GetObject()->Position();
    // Depth follows y, as in y 20 giving z 770, so stains keep their order among themselves.
    GetObject()->SetPosition({position.x, position.y, position.y + kDepthOfStains});
    HideAnim();
}

void AnimPlay::HideAnim() { GetComponent<engine::FrameAnimator>()->SetTrigger("Hide"); }

void AnimPlay::DestroyAnim() { Pooled::GiveBack(*this); }

REGISTER_COMPONENT(AnimPlay)
