/*
 * Looks up the authored names in the collection on first use and keeps their indexes, then hands
 * indexes to the scene's manager to play or stop. Playing picks one index at random, while
 * stopping goes through all of them, since nobody notes which one was played. Names changed after
 * the first lookup have no effect. Without a manager a call does nothing.
 */
#include "framework/sound/AudioSFX.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/sound/AudioCollection.h"
#include "framework/sound/AudioManager.h"

namespace Utilities::Components {
namespace {
// The list must not be empty; both PlaySFX methods check that first.
int AnyOf(const std::vector<int>& indexes) {
    return indexes[size_t(engine::LooksRandom::Range(0, int(indexes.size())))];
}
}  // namespace

const std::vector<int>& AudioSFX::Indexes() {
    if (std::exchange(mInitialized, true)) return mIndexs;
    for (const std::string& name : mClips) {
        int index = -1;
        // A name that the collection does not hold is passed over, so the random choice falls on
        // found clips only.
        if (AudioCollection::Instance().GetSFXClip(name, &index)) mIndexs.push_back(index);
    }
    return mIndexs;
}

void AudioSFX::PlaySFX() {
    auto* manager = AudioManager::Instance();
    if (manager && !Indexes().empty()) manager->PlaySFX(AnyOf(mIndexs), 0, mIsLoop, mPitchRandomMultiplier);
}
void AudioSFX::StopSFX() {
    if (auto* manager = AudioManager::Instance())
        for (int index : Indexes()) manager->StopSFX(index);
}

const std::vector<int>& HybirdAudioSFX::Indexes() {
    if (std::exchange(mInitialized, true)) return mIndexs;
    for (const std::string& name : mIdStrings) {
        int index = -1;
        if (!HybirdAudioCollection::Instance().GetClip(name, false, &index))
            engine::Log::Error("Not found SFX id " + name);
        mIndexs.push_back(index);
    }
    return mIndexs;
}

void HybirdAudioSFX::PlaySFX() {
    auto* manager = HybirdAudioManager::Instance();
    if (manager && !Indexes().empty())
        manager->PlaySFXByIndex(AnyOf(mIndexs), mIsLoop, mPitchRandomMultiplier);
}
void HybirdAudioSFX::StopSFX() {
    if (auto* manager = HybirdAudioManager::Instance())
        for (int index : Indexes()) manager->StopSFXByIndex(index);
}

REGISTER_COMPONENT(AudioSFX)
REGISTER_COMPONENT(HybirdAudioSFX)

}  // namespace Utilities::Components
