#pragma once
#include <string>

#include "units/overhead/markers/Telegraph.h"

// A pooled mark or flash that plays a state of its frame animator whenever it is shown. One that loops stays
// until it is hidden or the time given to ShowFor is up; a single flash ends itself by the call "Hide" in its
// state.
class EffectAnimPlay : public Telegraph {
public:
    FIELDS(EffectAnimPlay, strNameOne, strNameLoop, isLoop)

    std::string strNameOne = "effectOne", strNameLoop = "effectLoop";
    bool isLoop = false;

    void PlayAnimation();
    using Telegraph::ShowFor;

    void OnCreate() override;
    void OnEnable() override { PlayAnimation(); }
};
