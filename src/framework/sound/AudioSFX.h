#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Play one of a few sounds at random, for example for a step or a blow.
namespace Utilities::Components {

// Through the AudioManager, by names of AudioCollection.
class AudioSFX : public engine::Component {
public:
    FIELDS(AudioSFX, mClips, mIsLoop, mPitchRandomMultiplier)
    void PlaySFX();
    void StopSFX();

private:
    const std::vector<int>& Indexes();

    std::vector<std::string> mClips;
    bool mIsLoop = false;
    float mPitchRandomMultiplier = 1;
    std::vector<int> mIndexs;
    bool mInitialized = false;
};

// Through the HybirdAudioManager, by file names of HybirdAudioCollection.
class HybirdAudioSFX : public engine::Component {
public:
    FIELDS(HybirdAudioSFX, mIdStrings, mIsLoop, mPitchRandomMultiplier)
    void PlaySFX();
    void StopSFX();
    void OnStart() override { Indexes(); }

private:
    const std::vector<int>& Indexes();

    std::vector<std::string> mIdStrings;
    bool mIsLoop = false;
    float mPitchRandomMultiplier = 1;
    std::vector<int> mIndexs;
    bool mInitialized = false;
};

}  // namespace Utilities::Components
