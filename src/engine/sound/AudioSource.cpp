#include "engine/sound/AudioSource.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace engine {
namespace {
bool sAudible = false, sOpened = false, sAllPaused = false;
constexpr int kChannels = 64;
int sTurns[kChannels];
bool sHeld[kChannels];  // by their own sources

bool HoldsChannel(int channel, int turn) { return channel >= 0 && sTurns[channel] == turn; }

// What breaks off is heard as a knock. What is silent does not fade, and what stands still would never end.
void FadeOut(int channel) {
    constexpr int kMilliseconds = 120;
    if (Mix_Paused(channel) || !Mix_FadeOutChannel(channel, kMilliseconds)) Mix_HaltChannel(channel);
}
}  // namespace

void Sound::SetUp(bool audible) {
    sAudible = audible;
    sAllPaused = false;
    // SDL finds out at its first conversion what the processor can do, unsafely for several threads at once.
    // So it gets one before there are any.
    SDL_AudioCVT conversion;
    SDL_BuildAudioCVT(&conversion, AUDIO_S16SYS, 1, 44100, AUDIO_S16SYS, 2, 44100);
}

bool Sound::IsAudible() { return sAudible; }

void Sound::Open() {
    if (sOpened) return;
    sOpened = true;
    if (!sAudible) SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    // Else the first sounds would bring the decoder in themselves, which is unsafe for several at once.
    Mix_Init(MIX_INIT_OGG);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
        // A computer without sound still plays the game.
        Log::Warning(std::string("There is no sound device: ") + SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        SDL_InitSubSystem(SDL_INIT_AUDIO);
        Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024);
    }
    Mix_AllocateChannels(kChannels);
}

void Sound::Close() {
    if (sOpened) Mix_HaltChannel(-1);
}

void Sound::PauseAll(bool paused) {
    sAllPaused = paused;
    if (!sOpened) return;
    for (int channel = 0; channel < kChannels; ++channel) {
        if (paused)
            Mix_Pause(channel);
        else if (!sHeld[channel])
            Mix_Resume(channel);
    }
}

void AudioSource::OnEnable() {
    if (playOnEnable) Play();
}

void AudioSource::Play() {
    Stop();
    if (!clip) return;
    mVoices.push_back({clip, loop});
    Begin(mVoices.back());
}

void AudioSource::PlayOnce(const SoundRef& sound) {
    if (!sound) return;
    std::erase_if(mVoices, [&](const Voice& voice) { return IsOver(voice); });
    mVoices.push_back({sound, false});
    Begin(mVoices.back());
}

// How long a voice lasts goes by the clock, so that the rules that ask for it do not depend on the device.
void AudioSource::Begin(Voice& voice) {
    if (voice.loop && !Sound::IsAudible()) return;  // neither heard nor ever over, so not worth decoding
    if (mPaused || !voice.clip->IsReady()) return;
    voice.left = voice.clip->Seconds() / std::max(0.1f, pitch);
    voice.since = Time::SinceStart();
    if (Mix_Chunk* chunk = voice.clip->Chunk(pitch)) {
        voice.channel = Mix_PlayChannel(-1, chunk, voice.loop ? -1 : 0);
        if (voice.channel >= 0) {
            voice.turn = ++sTurns[voice.channel];
            sHeld[voice.channel] = false;
            if (sAllPaused) Mix_Pause(voice.channel);
        }
        ApplyVolume(voice);
    }
}

void AudioSource::ApplyVolume(const Voice& voice) const {
    if (HoldsChannel(voice.channel, voice.turn))
        Mix_Volume(voice.channel, mute ? 0 : int(volume * MIX_MAX_VOLUME));
}

bool AudioSource::IsOver(const Voice& voice) const {
    return !voice.loop && voice.left >= 0 && !mPaused && Time::SinceStart() - voice.since >= voice.left;
}

void AudioSource::LateUpdate() {
    std::erase_if(mVoices, [&](const Voice& voice) { return IsOver(voice); });
    for (Voice& voice : mVoices) {
        if (voice.left < 0)
            Begin(voice);
        else
            ApplyVolume(voice);
    }
}

void AudioSource::Stop() {
    for (const Voice& voice : mVoices)
        if (HoldsChannel(voice.channel, voice.turn)) FadeOut(voice.channel);
    mVoices.clear();
    mPaused = false;
}

void AudioSource::Pause() {
    if (mPaused) return;
    for (Voice& voice : mVoices) {
        // A loop has no end, and less than nothing would say that it has not begun.
        if (voice.left >= 0) voice.left = std::max(0.0, voice.left - (Time::SinceStart() - voice.since));
        if (!HoldsChannel(voice.channel, voice.turn)) continue;
        Mix_Pause(voice.channel);
        sHeld[voice.channel] = true;
    }
    mPaused = true;
}

void AudioSource::Resume() {
    if (!mPaused) return;
    mPaused = false;
    for (Voice& voice : mVoices) {
        voice.since = Time::SinceStart();
        if (!HoldsChannel(voice.channel, voice.turn)) continue;
        Mix_Resume(voice.channel);
        sHeld[voice.channel] = false;
    }
}

bool AudioSource::IsPlaying() const {
    return !mPaused && std::ranges::any_of(mVoices, [&](const Voice& voice) { return !IsOver(voice); });
}

REGISTER_COMPONENT(AudioSource)

}  // namespace engine
