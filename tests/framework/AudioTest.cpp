/*
 * Checks the playing of effects and music and the lookup of clips by name, id or index. Effects
 * are judged by counting the playing sources beneath the manager's object, music by the source on
 * its child called Music. The calls go to the base class by name where clips are passed directly.
 * The last test needs a manager in place before the effect component plays its ids.
 */
#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/data/Json.h"
#include "framework/sound/AudioCollection.h"
#include "framework/sound/AudioManager.h"
#include "framework/sound/AudioSFX.h"

using namespace engine;
using namespace Utilities::Components;

TEST(Audio, LimitsPlaysAndVariesPitch) {
    TestRun run;
    auto* manager = Object::Create("sound")->AddComponent<AudioManager>();
    Ref<AudioManager> second = Object::Create("second")->AddComponent<AudioManager>();
    run.Frames(1);
    EXPECT_EQ(AudioManager::Instance(), manager);
    // The later manager is gone after one frame, and the first remains the instance.
    EXPECT_FALSE(second);

    SoundRef clip = SoundClip::Load("sound/effects/06_game_over_a");
    auto playing = [&] {
        int count = 0;
        for (AudioSource* source : manager->GetObject()->GetComponentsInChildren<AudioSource>())
            count += source->IsPlaying();
        return count;
    };
    // The third play exceeds the limit of 2 and must not sound.
    for (int i = 0; i < 3; ++i) manager->BaseAudioManager::PlaySFX(clip, 2, false);
    EXPECT_EQ(playing(), 2);
    manager->BaseAudioManager::StopSFX(clip);
    EXPECT_EQ(playing(), 0);
    manager->BaseAudioManager::PlaySFX(clip, 0, true);
    EXPECT_EQ(playing(), 1) << "goes on, and has no limit";
    manager->BaseAudioManager::StopSFX(clip);

    int lower = 0;
    for (int i = 0; i < 400; ++i) {
        manager->BaseAudioManager::PlaySFX(clip, 1, false, 2);
        for (AudioSource* source : manager->GetObject()->GetComponentsInChildren<AudioSource>())
            if (source->IsPlaying()) {
                EXPECT_GE(source->pitch, 0.5f);
                EXPECT_LE(source->pitch, 2);
                lower += source->pitch < 1;
            }
        manager->BaseAudioManager::StopSFX(clip);
    }
    // Pitches below and above 1 should be equally likely. For 400 fair draws the standard
    // deviation is 10, so 50 leaves ample room, while an even spread from 0.5 to 2 would give
    // about 133 and fail.
    EXPECT_NEAR(lower, 200, 50);
}

TEST(Audio, MusicStopsAndComesBack) {
    TestRun run;
    auto* manager = Object::Create("sound")->AddComponent<AudioManager>();
    auto* music = manager->GetObject()->Find("Music")->GetComponent<AudioSource>();
    SoundRef clip = SoundClip::Load("sound/effects/06_game_over_a");
    manager->EnableMusic(false);
    // Music asked for while it is disabled stays silent but is remembered, and starts once
    // enabled.
    manager->BaseAudioManager::PlayMusic(clip, true, 0, 0.5f);
    EXPECT_FALSE(music->IsPlaying());
    manager->EnableMusic(true);
    EXPECT_TRUE(music->IsPlaying());
    manager->StopMusic(0.1f);
    // Three frames end within the fade of 0.1 seconds, with the volume already falling; four more
    // go past it.
    run.Frames(3);
    EXPECT_LT(music->volume, 0.5f);
    EXPECT_TRUE(music->IsPlaying());
    run.Frames(4);
    EXPECT_FALSE(music->IsPlaying());
    // Music that was stopped must not come back by switching music off and on.
    manager->EnableMusic(false);
    manager->EnableMusic(true);
    EXPECT_FALSE(music->IsPlaying());
}

TEST(Audio, CollectionsFindTheirClips) {
    TestRun run;
    HybirdAudioCollection sounds;
    sounds.SFXClips = {{"Step", 4, 2, SoundClip::Load("sound/effects/03_click_a")}};
    int index = 0;
    EXPECT_EQ(sounds.GetClip("sTEP", false, &index), &sounds.SFXClips[0]);
    // The index still holds 0 from the search before, so -1 shows that a failed search sets it
    // too.
    EXPECT_EQ(sounds.GetClipById(5, false, &index), nullptr);
    EXPECT_EQ(index, -1);
    AudioCollection plain;
    // The empty first slot must be stepped over by the search for a name, yet still count for the
    // index.
    plain.sfxClips = {nullptr, sounds.SFXClips[0].clip};
    EXPECT_EQ(plain.GetSFXClip("03_click_a", &index), plain.sfxClips[1]);
    EXPECT_EQ(index, 1);
    EXPECT_EQ(plain.GetSFXClip(-1), nullptr);

    Object::Create("sound")->AddComponent<HybirdAudioManager>();
    auto* effect = Object::Create("effect")->AddComponent<HybirdAudioSFX>();
    ReadFields(Json::parse(R"({"mIdStrings": ["none", "neither"]})"), *effect, JsonPlace{"effect"});
    effect->PlaySFX();
    effect->StopSFX();
    EXPECT_EQ(run.errors, (std::vector<std::string>{"Not found SFX id none", "Not found SFX id neither"}));
}
