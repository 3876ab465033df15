/*
 * Starts the looping or the single state at each showing and hides the object when that state
 * calls "Hide", which works for a loop as well.
 */
#include "units/effects/players/EffectAnimPlay.h"

#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"

void EffectAnimPlay::OnCreate() {
    GetComponent<engine::FrameAnimator>()->called.Add({this, [this](const std::string& name, int) {
                                                           if (name == "Hide") Hide();
                                                       }});
}

void EffectAnimPlay::PlayAnimation() {
    GetComponent<engine::FrameAnimator>()->Play(isLoop ? strNameLoop : strNameOne);
}

REGISTER_COMPONENT(EffectAnimPlay)
