#pragma once
#include <vector>

#include "engine/scene/Object.h"
#include "engine/sound/SoundClip.h"

namespace engine {

// Plays sounds. The clip is what Play starts from its beginning; PlayOnce sounds beside what already plays.
class AudioSource : public Component {
public:
    FIELDS(AudioSource, clip, loop, mute, volume, pitch, playOnEnable)
    SoundRef clip;
    bool loop = false;
    bool mute = false;  // silent, but it goes on
    float volume = 1;
    float pitch = 1;
    bool playOnEnable = false;

    void Play();
    void PlayOnce(const SoundRef& sound);
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;  // paused ones do not

    void OnCreate() override { mVoices.reserve(kUsualVoices); }
    void OnEnable() override;
    void OnDisable() override { Stop(); }
    void LateUpdate() override;  // passes on changed volume, and starts what has been decoded since

private:
    static constexpr size_t kUsualVoices = 4;
    struct Voice {
        SoundRef clip;
        bool loop;
        int channel = -1;  // none: not decoded yet, or all channels are busy
        int turn = 0;      // of the channel, which serves others afterwards
        double left = -1;  // seconds; known once it is decoded
        double since = 0;  // from when `left` counts
    };
    void Begin(Voice& voice);
    bool IsOver(const Voice& voice) const;
    void ApplyVolume(const Voice& voice) const;

    std::vector<Voice> mVoices;
    bool mPaused = false;
};

// The device. It is opened when the first sound is asked for; silent without a window.
class Sound {
public:
    static void SetUp(bool audible);
    static bool IsAudible();
    static void Open();
    static void Close();
    static void PauseAll(bool paused);  // while the player is elsewhere; what begins meanwhile waits too
};

}  // namespace engine
