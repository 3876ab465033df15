#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/sound/AudioSource.h"

namespace Utilities::Components {

// Plays sounds on a few players of its own, so that a sound can be limited in number and stopped, and one
// piece of music.
class BaseAudioManager : public engine::Component {
public:
    FIELDS(BaseAudioManager, mEnabledSFX, mEnabledMusic, mSFXSources, mSFXSourceUnlimited, mMusicSource)

    bool EnabledSFX() const { return mEnabledSFX; }
    bool EnabledMusic() const { return mEnabledMusic; }
    void EnableSFX(bool on);    // off also ends those that play
    void EnableMusic(bool on);  // the chosen piece begins anew when it is on again

    // At most `limit` players play the clip at once; 0 is no limit. The multiplier varies the pitch at
    // random, up to that much higher or lower.
    void PlaySFX(const engine::SoundRef& clip, int limit, bool loop, float pitchRandomMultiplier = 1);
    void StopSFX(const engine::SoundRef& clip);
    void PlayMusic(const engine::SoundRef& clip, bool loop, float fadeSeconds, float volume);
    void StopMusic(float fadeSeconds = 0);

    // Players that are not authored are added.
    void OnCreate() override;

private:
    engine::AudioSource* Choose(const engine::SoundRef& clip, int limit, bool loop);
    engine::AudioSource* AddSource(const std::string& name);
    void FadeMusic(float from, float to, float seconds, std::function<void()> then = {});

    bool mEnabledSFX = true, mEnabledMusic = true;
    std::vector<engine::Ref<engine::AudioSource>> mSFXSources;
    engine::Ref<engine::AudioSource> mSFXSourceUnlimited;  // whose plays overlap
    engine::Ref<engine::AudioSource> mMusicSource;
    int mFade = 0;
};

// Plays what AudioCollection holds, by name or place. One in a scene; a second one removes itself.
class AudioManager : public BaseAudioManager {
public:
    FIELDS_WITH_BASE(AudioManager, BaseAudioManager)
    static AudioManager* Instance();

    void PlaySFX(std::string_view name, int limit = 0, bool loop = false, float pitchRandomMultiplier = 1);
    void PlaySFX(int index, int limit = 0, bool loop = false, float pitchRandomMultiplier = 1);
    void StopSFX(int index);
    void PlayMusic(std::string_view name, bool loop = true, float fadeSeconds = 0);
    void PlayMusicById(int index, bool loop = true, float fadeSeconds = 0, float volume = 1);

    void OnCreate() override;
};

// Plays what HybirdAudioCollection holds, with the limit of each sound.
class HybirdAudioManager : public BaseAudioManager {
public:
    FIELDS_WITH_BASE(HybirdAudioManager, BaseAudioManager)
    static HybirdAudioManager* Instance();

    void PlaySFX(std::string_view fileName, bool loop = false, float pitchRandomMultiplier = 1);
    void PlaySFXById(int id, bool loop = false, float pitchRandomMultiplier = 1);
    void PlaySFXByIndex(int index, bool loop = false, float pitchRandomMultiplier = 1);
    void StopSFXById(int id);
    void StopSFXByIndex(int index);
    void PlayMusic(std::string_view fileName, bool loop = true, float fadeSeconds = 0);
    void PlayMusicById(int id, bool loop = true, float fadeSeconds = 0, float volume = 1);
    void PlayMusicByIndex(int index, bool loop = true, float fadeSeconds = 0, float volume = 1);

    void OnCreate() override;
};

}  // namespace Utilities::Components
