#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// A splash: whenever it is shown, its frame animator plays one of the states of arrNameAnim. The states end
// it by their calls "SetIndexLayerBloodEnd" and "DestroyAnim".
class AnimPlay : public engine::Component {
public:
    FIELDS(AnimPlay, arrNameAnim)

    std::vector<std::string> arrNameAnim;

    void PlayAnimation();
    void SetIndexLayerBloodEnd();  // it has landed: from now on it lies behind all who walk
    void HideAnim();               // the trigger "Hide"
    void DestroyAnim();            // back to its pool

    void OnCreate() override;
    void OnEnable() override { PlayAnimation(); }
};
