#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/sound/AudioSource.h"
#include "engine/time/Routine.h"
#include "model/sound/Sfx.h"

// Plays the game's music and effects, by their numbers in IDs; "sound/sounds" lists them. However many ask
// for an effect, it rests for a moment once it has begun, and it never sounds more often at a time than its
// limit says. What a button does is heard as well: as a click, unless it has a sound of its own.
// The first manager goes on through all scenes, and another one destroys itself.
class SoundManager : public engine::Component {
public:
    FIELDS(SoundManager)
    static constexpr int TOTAL_UI_SOURCE = 5;
    static constexpr int TOTAL_BATTLE_SOURCE = 10;

    // An effect or a piece of music. Several clips take turns.
    struct Sound {
        int id = 0;
        std::string name;
        int limitNumber = 1;
        std::vector<engine::SoundRef> clip;
        FIELDS(Sound, id, name, limitNumber, clip)

        engine::SoundRef CurrentClip() const { return clip.empty() ? nullptr : clip[size_t(countPlay)]; }
        engine::SoundRef NextClip();

        int countPlay = 0;     // the place of the current clip
        double playedAt = -1;  // when it was started last, in seconds of the run
    };

    static SoundManager* Instance();  // none in a scene without sound

    // Effects of the menus and of battles have sources of their own. The first frames are silent.
    void PlaySFX(int number, bool inBattle = false, bool loop = false) {
        PlaySFX(GetSound(number, false), inBattle, loop);
    }
    void PlaySFX(Sound* sound, bool inBattle = false, bool loop = false);
    // An effect of the battle, once; nothing in a scene without sound.
    static void PlayInBattle(int number) {
        if (SoundManager* sound = Instance()) sound->PlaySFX(number, true);
    }
    static void PlayInBattle(Sfx effect) { PlayInBattle(int(effect)); }
    void StopSFX(int number, bool inBattle) { StopSFX(GetSound(number, false), inBattle); }
    void StopSFX(const Sound* sound, bool inBattle);  // one source that plays it
    void StopAllSFX(int number, bool inBattle) { StopAllSFX(GetSound(number, false), inBattle); }
    void StopAllSFX(const Sound* sound, bool inBattle);
    void StopAllBattleSFXs();

    void PlayMusic(int number, bool fade) { PlayMusic(GetSound(number, true), fade); }
    void PlayMusic(Sound* sound, bool fade);
    void StopMusic(bool fade);
    void PauseMusic();
    void ResumeMusic();

    Sound* GetSound(int number, bool music);  // numbers begin with 1

    void OnCreate() override;
    void OnStart() override { StartRoutine(SetUp()); }
    void OnDestroy() override;

private:
    struct DataAudioSources {
        int id;  // of the sound that it was given last
        engine::Ref<engine::AudioSource> audioSource;
    };
    using Pool = std::vector<DataAudioSources>;

    engine::Routine SetUp();
    engine::AudioSource* AddSource(const char* name);
    Pool& PoolOf(bool inBattle) { return inBattle ? mSFXBattleSources : mSFXUISources; }
    engine::AudioSource* GetSFXSource(int number, bool inBattle, int limit);
    float VolumeInCrowd() const;
    void PlayClick();
    bool StopLast(const Sound* sound, bool inBattle);
    void FadeMusic(float to, float seconds, std::function<void()> complete = {});
    void OnEnableSFX(bool on);
    void OnEnableMusic(bool on);

    std::vector<Sound> SFXClips, musicClips;
    engine::Ref<engine::AudioSource> mMusicSource;
    Pool mSFXUISources, mSFXBattleSources;  // the one used last is the last
    bool mEnableMusic = true, mEnableSFX = true;
    bool mInitialziedSFX = false;
    int64_t mPlayedFrame = -1;  // when the last effect was started
    int mMusicTweener = 0;
};
