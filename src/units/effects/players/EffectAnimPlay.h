#pragma once
#include <string>

#include "engine/scene/Component.h"

// A pooled mark or flash that plays a state of its frame animator whenever it is shown. One that loops stays
// until it is hidden; a single flash ends itself by the call "Hide" in its state.
class EffectAnimPlay : public engine::Component {
public:
    FIELDS(EffectAnimPlay, strNameOne, strNameLoop, isLoop)

    std::string strNameOne = "effectOne", strNameLoop = "effectLoop";
    bool isLoop = false;

    void PlayAnimation();
    void Hide();

    void OnCreate() override;
    void OnEnable() override { PlayAnimation(); }
};
