/*
 * Plays effects and music through a SoundManager and reads from its audio sources and the mixer's
 * channels what sounds. SoundGame adds the manager to a running game, but the manager needs a few
 * frames to set itself up, so most tests let frames pass first. Frames of length 0 move that work
 * on without moving fades or pauses. The switches in GameConfigGroup act on the manager while it
 * runs and are read again from the save at the next start.
 */
#include "model/sound/SoundManager.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "model/GameRun.h"
#include "model/IDs.h"
#include "model/settings/GameConfigGroup.h"

using engine::AudioSource;

namespace {

struct SoundGame : GameRun {
    explicit SoundGame(Device& device) : GameRun(device) {
        engine::Object* object = engine::Object::Create("sound");
        sound = object->AddComponent<SoundManager>();
        music = object->Find("Music")->GetComponent<AudioSource>();
    }
    // Counts the sources below the manager whose object has this name and which are playing, so
    // one name covers a whole group of sources.
    int Playing(const char* name) const {
        int count = 0;
        for (AudioSource* source : sound->GetObject()->GetComponentsInChildren<AudioSource>())
            count += source->GetObject()->Name() == name && source->IsPlaying();
        return count;
    }
    SoundManager* sound;
    AudioSource* music;
};

// Without those that fade away because another one has taken their place.
int CountSounding() {
    int count = 0;
    // Mix_AllocateChannels(-1) changes nothing and returns the number of channels.
    for (int channel = 0; channel < Mix_AllocateChannels(-1); ++channel)
        count += Mix_Playing(channel) && Mix_FadingChannel(channel) == MIX_NO_FADING;
    return count;
}

}  // namespace

TEST(SoundManager, AnEffectRestsOnceItHasBegunAndKeepsItsLimitInACrowd) {
    Device device;
    SoundGame game(device);
    game.sound->PlaySFX(IDs::SOUND_UI_REWARD);
    EXPECT_EQ(game.Playing("Sfx_UI"), 0) << "it is still setting itself up";
    game.run.Frames(20, 0);
    const SoundManager::Sound& reward = *game.sound->GetSound(IDs::SOUND_UI_REWARD, false);
    ASSERT_EQ(reward.limitNumber, 2);
    // Clips may still be loading; counting before they are ready would miss sounds.
    for (const engine::SoundRef& clip : reward.clip)
        while (!clip->IsReady()) usleep(1000);
    // Each round lasts two frames of 0.03 seconds. Twenty calls in the first round start one
    // sound, since the effect rests after a start; the second round adds another, and from then on
    // the limit of 2 holds.
    for (int expected : {1, 2, 2, 2, 2}) {
        for (int frame = 0; frame < 2; ++frame) {
            for (int i = 0; i < 10; ++i) game.sound->PlaySFX(IDs::SOUND_UI_REWARD);
            EXPECT_EQ(CountSounding(), expected);
            game.run.Frames(1, 0.03f);
        }
    }
    EXPECT_EQ(game.Playing("Sfx_Battle"), 0);
    game.run.Frames(1, 2);
    game.sound->PlaySFX(IDs::SOUND_UI_REWARD);
    EXPECT_EQ(game.Playing("Sfx_UI"), 1);
    game.sound->StopAllSFX(IDs::SOUND_UI_REWARD, false);
    EXPECT_EQ(game.Playing("Sfx_UI"), 0);
    SoundManager::Sound withoutItsFile;
    // A clip may be null, and stopping such a sound must cope with that.
    withoutItsFile.clip = {nullptr};
    game.sound->StopAllSFX(&withoutItsFile, false);

    // When all sources are busy with others, one of them gives way.
    for (int number = 1; number <= 6; ++number) game.sound->PlaySFX(number);
    EXPECT_EQ(game.Playing("Sfx_UI"), SoundManager::TOTAL_UI_SOURCE);
    // Nothing is expected of these two calls except that they return.
    game.sound->PlaySFX(0);
    game.sound->PlaySFX(99);
}

TEST(SoundManager, ClipsTakeTurns) {
    Device device;
    SoundGame game(device);
    SoundManager::Sound* steps = game.sound->GetSound(IDs::SOUND_CB_MONSTER_WALK, false);
    ASSERT_EQ(steps->clip.size(), 3u);
    // NextClip moves on before it answers: from place 0 to 1, then 2, then round to 0.
    for (int place : {1, 2, 0, 1}) EXPECT_EQ(steps->NextClip(), steps->clip[size_t(place)]);
}

TEST(SoundManager, MusicFadesAndObeysItsSwitch) {
    Device device;
    SoundGame game(device);
    game.sound->PlayMusic(IDs::MUSIC_MAINMENU, true);  // before the manager has set itself up
    game.run.Frames(1, 0);
    EXPECT_TRUE(game.music->IsPlaying());
    // No time has passed in the frame, so the fade still stands at its beginning.
    EXPECT_EQ(game.music->volume, 0);
    game.run.Frames(40, 0.1f);
    EXPECT_EQ(game.music->volume, 1);
    game.sound->StopMusic(true);
    game.run.Frames(5, 0.1f);
    // The fade out is still under way after 0.5 seconds and has ended after 1.5. The volume then
    // returns to 1, ready for the next piece.
    EXPECT_TRUE(game.music->IsPlaying());
    game.run.Frames(10, 0.1f);
    EXPECT_FALSE(game.music->IsPlaying());
    EXPECT_EQ(game.music->volume, 1);

    game->GameConfigGroup()->SetEnableMusic(false);
    // Music asked for while the switch is off is remembered and starts when it is switched on.
    game.sound->PlayMusic(IDs::MUSIC_CB_MAP1, false);
    EXPECT_FALSE(game.music->IsPlaying());
    game->GameConfigGroup()->SetEnableMusic(true);
    EXPECT_TRUE(game.music->IsPlaying());
    EXPECT_EQ(game.music->clip, game.sound->GetSound(IDs::MUSIC_CB_MAP1, true)->CurrentClip());
}

TEST(SoundManager, IsSilentFromTheStartWhenSwitchedOff) {
    Device device;
    {
        GameRun game(device);
        game->GameConfigGroup()->SetEnableMusic(false);
        game->GameConfigGroup()->SetEnableSFX(false);
    }
    SoundGame game(device);
    game.sound->PlayMusic(IDs::MUSIC_MAINMENU, false);
    game.run.Frames(20, 0);
    EXPECT_FALSE(game.music->IsPlaying());
    game.sound->PlaySFX(IDs::SOUND_UI_REWARD);
    EXPECT_EQ(game.Playing("Sfx_UI"), 0);
    game->GameConfigGroup()->SetEnableSFX(true);
    game.sound->PlaySFX(IDs::SOUND_UI_REWARD);
    EXPECT_EQ(game.Playing("Sfx_UI"), 1);
    game.sound->GetObject()->Destroy();
    game.run.Frames(1, 0);
    // A listener left behind would be called on a destroyed manager at the next switch.
    EXPECT_FALSE(game->GameConfigGroup()->onEnableSFX.HasListeners());
}
