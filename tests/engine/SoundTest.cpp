#include <SDL_mixer.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/storage/Files.h"

using namespace engine;

namespace {

// A tone of one second at 44,100 Hz.
void WriteTone(const std::filesystem::path& file) {
    std::string wave(
        "RIFF\x9c\x58\x01\0WAVEfmt "
        "\x10\0\0\0\x01\0\x01\0\x44\xac\0\0\x88\x58\x01\0\x02\0\x10\0data\x88\x58\x01\0",
        44);
    for (int i = 0; i < 44100; ++i) {
        auto sample = int16_t(8000 * std::sin(i * 0.06));
        wave.append(reinterpret_cast<char*>(&sample), 2);
    }
    Files::Write(file, wave);
}

}  // namespace

TEST(AudioSource, PlaysOverEachOtherAndKnowsWhenItIsDone) {
    TestFolder assets;
    WriteTone(assets.path / "tone.wav");
    TestRun run({}, assets.path);
    SoundRef tone = SoundClip::Load("tone");
    while (!tone->IsReady()) usleep(1000);
    EXPECT_NEAR(tone->Seconds(), 1, 0.01);

    auto* source = Object::Create("source")->AddComponent<AudioSource>();
    source->PlayOnce(tone);
    run.Frames(25);
    source->PlayOnce(tone);
    run.Frames(30);
    EXPECT_TRUE(source->IsPlaying());
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    run.Frames(100);
    source->Resume();
    run.Frames(15);
    EXPECT_TRUE(source->IsPlaying());
    run.Frames(10);
    EXPECT_FALSE(source->IsPlaying());

    source->clip = tone;
    source->loop = true;
    source->pitch = 2;
    source->Play();
    run.Frames(200);
    EXPECT_TRUE(source->IsPlaying());
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());

    source->PlayOnce(SoundClip::Load("nothing"));
    EXPECT_EQ(run.errors, std::vector<std::string>{"There is no sound nothing"});
}

TEST(AudioSource, ALoopGoesOnAloneAfterAPauseInItsSecondRound) {
    TestFolder assets;
    WriteTone(assets.path / "tone.wav");
    TestRun run({}, assets.path);
    SoundRef tone = SoundClip::Load("tone");
    while (!tone->IsReady()) usleep(1000);
    Sound::SetUp(true);  // the silent device is open by now
    auto* source = Object::Create("source")->AddComponent<AudioSource>();
    source->clip = tone;
    source->loop = true;
    source->Play();
    run.Frames(75);
    source->Pause();
    source->Resume();
    run.Frames(1);
    EXPECT_EQ(Mix_Playing(-1), 1);
}

TEST(AudioSource, WhatBeginsWhileThePlayerIsElsewhereWaitsForHim) {
    TestFolder assets;
    WriteTone(assets.path / "tone.wav");
    TestRun run({}, assets.path);
    SoundRef tone = SoundClip::Load("tone");
    while (!tone->IsReady()) usleep(1000);
    const int before = Mix_Paused(-1);
    Sound::PauseAll(true);
    Object::Create("source")->AddComponent<AudioSource>()->PlayOnce(tone);
    EXPECT_EQ(Mix_Paused(-1), before + 1);
    Sound::PauseAll(false);
    EXPECT_EQ(Mix_Paused(-1), 0);
}
