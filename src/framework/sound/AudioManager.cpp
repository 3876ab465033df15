/*
 * Plays effects and music through audio sources that sit on child objects of the manager. The base
 * class works on sounds alone: it picks a source for each effect and keeps a single source for
 * music, with one fade at a time. The two derived managers turn names, ids or places into sounds
 * from their collection and hand them down; a sound that is not found arrives as null and is
 * ignored. Effects are refused there while they are switched off, whereas music is still passed
 * on, so that the base can remember it. OnCreate must have run before anything is played, since it
 * makes the sources.
 */
#include "framework/sound/AudioManager.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "framework/sound/AudioCollection.h"

using engine::AudioSource;
using engine::LooksRandom;
using engine::Object;
using engine::Ref;
using engine::SoundRef;
using engine::Tween;

namespace Utilities::Components {

// ---- players

AudioSource* BaseAudioManager::AddSource(const std::string& name) {
    return Object::Create(name, GetObject())->AddComponent<AudioSource>();
}

void BaseAudioManager::OnCreate() {
    // Sources that are set already are kept; only what is lacking is made.
    if (!mSFXSourceUnlimited) mSFXSourceUnlimited = AddSource("SFX_unlimited");
    if (!mMusicSource) mMusicSource = AddSource("Music");
    // Sounds that go on and have no limit find no others.
    constexpr int kPlayers = 4;
    if (mSFXSources.empty())
        for (int i = 1; i <= kPlayers; ++i) mSFXSources.push_back(AddSource("SFX_" + std::to_string(i)));
}

// Picks the source for an effect, or null if it must not sound. Effects with neither limit nor
// loop share one source. A loop without limit takes a listed source but never adds one, so it is
// dropped when all are busy with other sounds. With a limit, the sources that play the clip are
// counted, and the list grows if there is room under the limit but no free source.
AudioSource* BaseAudioManager::Choose(const SoundRef& clip, int limit, bool loop) {
    if (limit <= 0 && !loop) return mSFXSourceUnlimited;
    AudioSource* free = nullptr;
    int playing = 0;
    // Counts down with an unsigned index: the test comes before the decrement, so the loop ends
    // after 0 without wrapping.
    for (size_t i = mSFXSources.size(); i-- > 0;) {
        AudioSource* source = mSFXSources[i];
        if (!source) continue;
        if (limit <= 0) {
            // The first fit from the back wins, be it idle or playing this same clip, which then
            // starts anew.
            if (!source->clip || !source->IsPlaying() || source->clip == clip) return source;
            continue;
        }
        // A source that has finished still holds its clip. It is cleared so that the count below
        // covers only sources that are playing, and so that this one can be taken as free.
        if (!source->IsPlaying()) source->clip = nullptr;
        if (source->clip == clip) ++playing;
        if (!source->clip && !free) free = source;
    }
    // With a limit of 2 and two sources playing the clip, the third request ends here and is
    // dropped.
    if (limit <= 0 || playing >= limit) return nullptr;
    if (!free) {
        // With four sources in the list the new one is called SFX_5. It stays in the list for
        // later effects.
        free = AddSource("SFX_" + std::to_string(mSFXSources.size() + 1));
        mSFXSources.push_back(free);
    }
    return free;
}

// Does not look at whether effects are enabled; the derived managers do that before they call it.
void BaseAudioManager::PlaySFX(const SoundRef& clip, int limit, bool loop, float pitchRandomMultiplier) {
    AudioSource* source = clip ? Choose(clip, limit, loop) : nullptr;
    if (!source) return;
    // The source may have served another sound before, so each setting is written anew, the pitch
    // above all.
    source->volume = 1;
    source->loop = loop;
    source->clip = clip;
    source->pitch = 1;
    // A multiplier of 1.25 gives a pitch from 0.8 to 1 in half of the cases and from 1 to 1.25 in
    // the other half. One draw from 0.8 to 1.25 would come out higher more often than lower, as
    // the upper part is wider.
    if (pitchRandomMultiplier != 1)
        source->pitch = LooksRandom::Range(0.f, 1.f) < 0.5f
                            ? LooksRandom::Range(1 / pitchRandomMultiplier, 1.f)
                            : LooksRandom::Range(1.f, pitchRandomMultiplier);
    if (loop)
        source->Play();
    else
        source->PlayOnce(clip);
}

// Stops the clip on all listed sources that hold it. Effects on the shared unlimited source are
// not reached and play to their end.
void BaseAudioManager::StopSFX(const SoundRef& clip) {
    if (!clip) return;
    for (AudioSource* source : mSFXSources) {
        if (!source || source->clip != clip) continue;
        source->Stop();
        // Without its clip the source counts as free in Choose.
        source->clip = nullptr;
    }
}

// Switching off silences what is playing; switching on again brings nothing back, loops included,
// until they are played anew.
void BaseAudioManager::EnableSFX(bool on) {
    mEnabledSFX = on;
    if (on) return;
    mSFXSourceUnlimited->Stop();
    for (AudioSource* source : mSFXSources)
        if (source) source->Stop();
}

void BaseAudioManager::PlayMusic(const SoundRef& clip, bool loop, float fadeSeconds, float volume) {
    if (!clip) return;
    // An older fade would go on writing the volume, and one begun by StopMusic would end by
    // stopping the new clip.
    Tween::Cancel(mFade);
    mMusicSource->clip = clip;
    mMusicSource->loop = loop;
    mMusicSource->volume = volume;
    // Clip, loop and volume are set even while music is off, so that EnableMusic can start the
    // piece later.
    if (!mEnabledMusic) return;
    mMusicSource->Play();
    if (fadeSeconds > 0) FadeMusic(0, volume, fadeSeconds);
}

void BaseAudioManager::StopMusic(float fadeSeconds) {
    Tween::Cancel(mFade);
    // The source is captured by value because, with a fade, this runs long after the method has
    // returned.
    auto stop = [source = mMusicSource] {
        source->Stop();
        source->clip = nullptr;
    };
    fadeSeconds > 0 ? FadeMusic(mMusicSource->volume, 0, fadeSeconds, stop) : stop();
}

void BaseAudioManager::EnableMusic(bool on) {
    // A repeated switch to the same state must not start the running piece from the beginning.
    if (on == mEnabledMusic) return;
    mEnabledMusic = on;
    // The clip is left on the source, which is how the piece is known when music is switched on
    // again.
    if (!on)
        mMusicSource->Stop();
    else if (mMusicSource->clip)
        mMusicSource->Play();
}

void BaseAudioManager::FadeMusic(float from, float to, float seconds, std::function<void()> then) {
    // Set at once, so that music which has just been started is not heard at full volume before
    // the first step of the fade.
    mMusicSource->volume = from;
    mFade = Tween::Start({.from = from,
                          .to = to,
                          .seconds = seconds,
                          .unscaled = true,
                          .update = [source = mMusicSource](float now) { source->volume = now; },
                          .complete = std::move(then),
                          .owner = mMusicSource});
}

// ---- by the plain collection

namespace {

// One variable for each manager class, so an AudioManager and a HybirdAudioManager can exist side
// by side.
template <class Manager>
Ref<Manager> sInstance;

// The first manager of its class stays. A later one destroys its whole object, not just the
// component, so nothing else that must last should sit on it.
template <class Manager>
void BecomeInstance(Manager* manager) {
    if (!sInstance<Manager>)
        sInstance<Manager> = manager;
    else if (sInstance<Manager> != manager)
        manager->GetObject()->Destroy();
}

}  // namespace

AudioManager* AudioManager::Instance() { return sInstance<AudioManager>; }

void AudioManager::OnCreate() {
    BaseAudioManager::OnCreate();
    BecomeInstance(this);
}

void AudioManager::PlaySFX(std::string_view name, int limit, bool loop, float pitchRandomMultiplier) {
    if (EnabledSFX())
        BaseAudioManager::PlaySFX(AudioCollection::Instance().GetSFXClip(name), limit, loop,
                                  pitchRandomMultiplier);
}
void AudioManager::PlaySFX(int index, int limit, bool loop, float pitchRandomMultiplier) {
    if (EnabledSFX())
        BaseAudioManager::PlaySFX(AudioCollection::Instance().GetSFXClip(index), limit, loop,
                                  pitchRandomMultiplier);
}
// Works while effects are switched off as well, unlike playing.
void AudioManager::StopSFX(int index) {
    BaseAudioManager::StopSFX(AudioCollection::Instance().GetSFXClip(index));
}
// There is no check for music being off: the base method needs the call to remember the piece.
void AudioManager::PlayMusic(std::string_view name, bool loop, float fadeSeconds) {
    BaseAudioManager::PlayMusic(AudioCollection::Instance().GetMusicClip(name), loop, fadeSeconds, 1);
}
// The number is a place in the list here, whereas HybirdAudioManager::PlayMusicById searches for
// the clip's own id.
void AudioManager::PlayMusicById(int index, bool loop, float fadeSeconds, float volume) {
    BaseAudioManager::PlayMusic(AudioCollection::Instance().GetMusicClip(index), loop, fadeSeconds, volume);
}

// ---- by the collection with numbers

namespace {

using Clip = HybirdAudioCollection::Clip;

// The limit comes from the clip's entry in the collection, so callers of this manager do not pass
// one.
void PlayEffect(BaseAudioManager& manager, const Clip* clip, bool loop, float pitchRandomMultiplier) {
    if (clip && manager.EnabledSFX())
        manager.PlaySFX(clip->clip, clip->limitNumber, loop, pitchRandomMultiplier);
}
// Carries a failed lookup on as a null sound, which StopSFX and PlayMusic ignore.
SoundRef SoundOf(const Clip* clip) { return clip ? clip->clip : nullptr; }

const HybirdAudioCollection& Sounds() { return HybirdAudioCollection::Instance(); }

}  // namespace

HybirdAudioManager* HybirdAudioManager::Instance() { return sInstance<HybirdAudioManager>; }

void HybirdAudioManager::OnCreate() {
    BaseAudioManager::OnCreate();
    BecomeInstance(this);
}

// The flag in the lookups chooses the list: false for effects, true for music. The same name or id
// may therefore stand in both.
void HybirdAudioManager::PlaySFX(std::string_view fileName, bool loop, float pitchRandomMultiplier) {
    PlayEffect(*this, Sounds().GetClip(fileName, false), loop, pitchRandomMultiplier);
}
void HybirdAudioManager::PlaySFXById(int id, bool loop, float pitchRandomMultiplier) {
    PlayEffect(*this, Sounds().GetClipById(id, false), loop, pitchRandomMultiplier);
}
void HybirdAudioManager::PlaySFXByIndex(int index, bool loop, float pitchRandomMultiplier) {
    PlayEffect(*this, Sounds().GetClipByIndex(index, false), loop, pitchRandomMultiplier);
}
void HybirdAudioManager::StopSFXById(int id) { StopSFX(SoundOf(Sounds().GetClipById(id, false))); }
void HybirdAudioManager::StopSFXByIndex(int index) {
    StopSFX(SoundOf(Sounds().GetClipByIndex(index, false)));
}

void HybirdAudioManager::PlayMusic(std::string_view fileName, bool loop, float fadeSeconds) {
    BaseAudioManager::PlayMusic(SoundOf(Sounds().GetClip(fileName, true)), loop, fadeSeconds, 1);
}
void HybirdAudioManager::PlayMusicById(int id, bool loop, float fadeSeconds, float volume) {
    BaseAudioManager::PlayMusic(SoundOf(Sounds().GetClipById(id, true)), loop, fadeSeconds, volume);
}
void HybirdAudioManager::PlayMusicByIndex(int index, bool loop, float fadeSeconds, float volume) {
    BaseAudioManager::PlayMusic(SoundOf(Sounds().GetClipByIndex(index, true)), loop, fadeSeconds, volume);
}

REGISTER_COMPONENT(BaseAudioManager)
REGISTER_COMPONENT(AudioManager)
REGISTER_COMPONENT(HybirdAudioManager)

}  // namespace Utilities::Components
