/*
 * Plays the game's music and sound effects through one instance that outlives scene changes.
 * OnCreate loads the sound table and makes the music source; SetUp then follows the player's
 * switches and builds two pools of effect sources, one for the interface and one for battle. Until
 * both pools are full, PlaySFX drops its requests. Each pool is kept in the order in which its
 * sources were last started, and both the choice of a source and the stopping of sounds rely on
 * that.
 */
#include "model/sound/SoundManager.h"

#include <algorithm>
#include <ranges>

#include "engine/data/Resources.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/time/Tween.h"
#include "engine/ui/touch/TouchRouter.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/settings/GameConfigGroup.h"

using engine::AudioSource;
using engine::SoundRef;

REGISTER_COMPONENT(SoundManager)

namespace {

struct SoundTable {
    // The field names are also the keys in the sound file; EnumNames reads "SFXClips" directly.
    std::vector<SoundManager::Sound> SFXClips, musicClips;
    FIELDS(SoundTable, SFXClips, musicClips)
};

constexpr float kEffectVolume = 0.6f;
constexpr float kVoicesAtFullVolume = 1.5f;
constexpr double kSecondsOfRest = 0.05;
constexpr float kFadeInSeconds = 3, kFadeOutSeconds = 1;

engine::Ref<SoundManager> sManager;

// Null while there is no GameData, so callers have to test it.
GameConfigGroup* Switches() {
    GameData* data = GameData::Instance();
    return data ? data->GameConfigGroup() : nullptr;
}

}  // namespace

std::vector<const char*> EnumNames(Sfx) {
    // The place in the list is the number of the sound: silence is 0 and the first effect 1, just
    // as GetSound counts.
    std::vector<const char*> names{"silence"};
    if (const auto* table = engine::Resources::Load<engine::Json>("sound/sounds"))
        for (const engine::Json& effect : table->at("SFXClips")) {
            auto name = effect.find("name");
            // An effect without a name still takes up a place, or all later numbers would shift.
            // The pointers refer to strings inside the loaded table, so they hold only as long as
            // it does.
            names.push_back(name == effect.end() ? "" : name->get_ref<const std::string&>().c_str());
        }
    return names;
}

SoundRef SoundManager::Sound::NextClip() {
    // Goes through the clips in turn: with three, the index runs 0, 1, 2 and then 0 again.
    if (++countPlay >= int(clip.size())) countPlay = 0;
    return CurrentClip();
}

SoundManager* SoundManager::Instance() {
    if (!sManager) sManager = engine::World::FindComponent<SoundManager>();
    return sManager;
}

void SoundManager::OnCreate() {
    // A later scene may bring its own copy, which removes itself and leaves the first one in
    // charge.
    if (Instance() != this) {
        GetObject()->Destroy();
        return;
    }
    engine::World::KeepAcrossScenes(GetObject());
    if (auto* table = engine::Resources::Load<SoundTable>("sound/sounds")) {
        SFXClips = table->SFXClips;
        musicClips = table->musicClips;
    }
    mMusicSource = AddSource("Music");
    mMusicSource->loop = true;
    engine::TouchRouter::Answered().Add({this, &SoundManager::PlayClick});
}

void SoundManager::OnDestroy() {
    engine::Tween::Cancel(mMusicTweener);
    if (GameConfigGroup* switches = Switches()) {
        switches->onEnableMuisic.Remove({this, &SoundManager::OnEnableMusic});
        switches->onEnableSFX.Remove({this, &SoundManager::OnEnableSFX});
    }
}

// One source a frame, so that the first screen does not falter.
engine::Routine SoundManager::SetUp() {
    if (Instance() != this) co_return;  // the copy of a later scene, in its last frame
    if (GameConfigGroup* switches = Switches()) {
        switches->onEnableMuisic.Add({this, &SoundManager::OnEnableMusic});
        switches->onEnableSFX.Add({this, &SoundManager::OnEnableSFX});
        // Only the off state is applied, since switching on would also call Play.
        if (!switches->EnableMusic()) OnEnableMusic(false);
        mEnableSFX = switches->EnableSFX();
    }
    for (int i = 0; i < TOTAL_UI_SOURCE; ++i) {
        co_await engine::NextFrame();
        mSFXUISources.push_back({0, AddSource("Sfx_UI")});
    }
    for (int i = 0; i < TOTAL_BATTLE_SOURCE; ++i) {
        co_await engine::NextFrame();
        mSFXBattleSources.push_back({0, AddSource("Sfx_Battle")});
    }
    mInitialziedSFX = true;
    // Mutes or unmutes the finished pools, including sources added after a switch was changed
    // during the wait.
    OnEnableSFX(mEnableSFX);
}

AudioSource* SoundManager::AddSource(const char* name) {
    return engine::Object::Create(name, GetObject())->AddComponent<AudioSource>();
}

SoundManager::Sound* SoundManager::GetSound(int number, bool music) {
    auto& sounds = music ? musicClips : SFXClips;
    // Numbers start at 1, so 0, the silence, gives null, and PlaySFX ignores null.
    return number >= 1 && number <= int(sounds.size()) ? &sounds[size_t(number) - 1] : nullptr;
}

void SoundManager::PlaySFX(Sound* sound, bool inBattle, bool loop) {
    double now = engine::Time::SinceStart();
    // The same sound within 0.05 seconds is dropped: after one at 10.00, a call at 10.03 is lost
    // and one at 10.06 plays.
    if (!mInitialziedSFX || !mEnableSFX || !sound || sound->clip.empty() ||
        now - sound->playedAt < kSecondsOfRest)
        return;
    sound->playedAt = now;
    mPlayedFrame = engine::Time::FrameCount();
    AudioSource* source = GetSFXSource(sound->id, inBattle, sound->limitNumber);
    source->volume = inBattle ? VolumeInCrowd() : kEffectVolume;
    source->loop = loop;
    source->clip = sound->NextClip();
    source->Play();
}

// A crowd is together no louder than a few, so that the music and whatever is announced stay audible.
float SoundManager::VolumeInCrowd() const {
    auto voices = float(std::ranges::count_if(
        mSFXBattleSources, [](const auto& source) { return source.audioSource->IsPlaying(); }));
    // Up to one voice gives the full 0.6. With six playing it is 0.6 * sqrt(1.5 / 6) = 0.3. Voices
    // already sounding keep the volume they began with.
    return kEffectVolume * std::sqrt(kVoicesAtFullVolume / std::max(voices, kVoicesAtFullVolume));
}

// An idle source of the pool. But a sound that plays as often as it may begins anew on the source that has
// played it longest; and when all are busy with others, the one that has played longest gives way.
AudioSource* SoundManager::GetSFXSource(int number, bool inBattle, int limit) {
    Pool& pool = PoolOf(inBattle);
    auto isIdle = [](const auto& source) { return !source.audioSource->IsPlaying(); };
    auto playsIt = [&](const auto& source) { return source.id == number && !isIdle(source); };
    bool isFull = std::ranges::count_if(pool, playsIt) >= limit;
    auto choice = isFull ? std::ranges::find_if(pool, playsIt) : std::ranges::find_if(pool, isIdle);
    if (choice == pool.end()) choice = pool.begin();
    // Moves the chosen source to the back, so the front is the one started longest ago: choosing B
    // from A, B, C leaves A, C, B.
    std::rotate(choice, choice + 1, pool.end());
    pool.back().id = number;
    return pool.back().audioSource;
}

// Fingers come first in a frame, so whatever has begun in this one is the sound of what the button does.
void SoundManager::PlayClick() {
    if (mPlayedFrame != engine::Time::FrameCount()) PlaySFX(IDs::SOUND_UI_BUTTON_CLICK);
}

void SoundManager::StopSFX(const Sound* sound, bool inBattle) { StopLast(sound, inBattle); }

void SoundManager::StopAllSFX(const Sound* sound, bool inBattle) {
    // Ends because each successful pass takes the clip off one source, which then no longer
    // matches.
    while (StopLast(sound, inBattle)) {
    }
}

bool SoundManager::StopLast(const Sound* sound, bool inBattle) {
    // A sound without a clip must stop here, or it would match the sources whose clip was cleared.
    if (!sound || !sound->CurrentClip()) return false;
    auto& pool = PoolOf(inBattle);
    // Searched from the back, so the latest start is stopped first.
    for (size_t i = pool.size(); i-- > 0;) {
        auto& source = pool[i];
        if (source.audioSource->clip != sound->CurrentClip()) continue;
        source.audioSource->Stop();
        source.audioSource->clip = nullptr;
        return true;
    }
    return false;
}

void SoundManager::StopAllBattleSFXs() {
    for (auto& source : mSFXBattleSources) source.audioSource->Stop();
}

void SoundManager::PlayMusic(Sound* sound, bool fade) {
    if (!sound || sound->clip.empty()) return;
    // Set even while music is off, so that switching it on later plays this piece.
    mMusicSource->clip = sound->NextClip();
    if (!mEnableMusic) return;
    engine::Tween::Cancel(mMusicTweener);
    // FadeMusic starts from the present volume, so it has to be 0 before a fade in.
    mMusicSource->volume = fade ? 0 : 1;
    if (fade) FadeMusic(1, kFadeInSeconds);
    mMusicSource->Play();
}

void SoundManager::StopMusic(bool fade) {
    // A fade still running would go on changing the volume against the new one.
    engine::Tween::Cancel(mMusicTweener);
    if (!fade) return mMusicSource->Stop();
    FadeMusic(0, kFadeOutSeconds, [this] {
        // OnEnableMusic plays without setting a volume, so the source must not be left at 0.
        mMusicSource->volume = 1;
        mMusicSource->Stop();
    });
}

// Also while the game stands still.
void SoundManager::FadeMusic(float to, float seconds, std::function<void()> complete) {
    mMusicTweener = engine::Tween::Start({.from = mMusicSource->volume,
                                          .to = to,
                                          .seconds = seconds,
                                          .unscaled = true,
                                          .update = [this](float volume) { mMusicSource->volume = volume; },
                                          .complete = std::move(complete),
                                          .owner = this});
}

void SoundManager::PauseMusic() {
    // With music off the source is already stopped.
    if (mEnableMusic) mMusicSource->Pause();
}

void SoundManager::ResumeMusic() {
    if (mEnableMusic) mMusicSource->Resume();
}

void SoundManager::OnEnableSFX(bool on) {
    mEnableSFX = on;
    for (Pool* pool : {&mSFXUISources, &mSFXBattleSources})
        for (auto& source : *pool) source.audioSource->mute = !on;
}

void SoundManager::OnEnableMusic(bool on) {
    mEnableMusic = on;
    mMusicSource->mute = !on;
    if (on)
        mMusicSource->Play();
    else
        mMusicSource->Stop();
}
