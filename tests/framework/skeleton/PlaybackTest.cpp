/*
 * Tests two ways of playing skeleton animations: the SkeletonExtensions helpers on a graphic, and
 * a ManagerSpine component on the same object. The fixture loads one skeleton for both. Each test
 * starts animations, advances time by hand and compares the track times and the callbacks
 * collected in heard.
 */
#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "framework/skeleton/ManagerSpine.h"
#include "framework/skeleton/SkeletonExtensions.h"

using CoreGameBase::UI::ManagerSpine;
using Utilities::Common::SkeletonExtensions;

class Playback : public testing::Test {
protected:
    Playback() {
        box->skeleton = engine::SkeletonData::Load("menus/box");
        box->Initialize();
    }
    // Members are built in this order, so the run exists before box is created.
    TestRun run;
    engine::SkeletonGraphic* box = engine::Object::Create("box")->AddComponent<engine::SkeletonGraphic>();
    std::string heard;
};

TEST_F(Playback, PlayQueuesWhatPlaysAlreadyAndPlayFromStartBeginsAnew) {
    auto hear = [&](engine::TrackEntry&) { heard += "done "; };
    SkeletonExtensions::Play(*box, "open", false, hear);
    box->Advance(1);
    // The animation is already playing, so this call must not restart it: the track time stays 1.
    SkeletonExtensions::Play(*box, "open", false, hear);
    SkeletonExtensions::Play(*box, "dance", false, hear);
    EXPECT_EQ(box->Player().Current(0)->TrackTime(), 1);
    box->Advance(2);
    EXPECT_EQ(heard, "done done ");
    SkeletonExtensions::PlayFromStart(*box, "open", false);
    EXPECT_EQ(box->Player().Current(0)->TrackTime(), 0);
}

TEST_F(Playback, CallbacksBelongToTheAnimationOfTheirTrack) {
    auto* spine = box->GetObject()->AddComponent<ManagerSpine>();
    auto openOn = [&](int track) {
        spine->PlayAnim("open", false, true, track);
        spine->SetAnimEvent([&](const std::string& event) { heard += event + " "; }, track);
        spine->SetDoneEvent([&] { heard += "done "; }, track);
    };
    openOn(2);
    // The same animation again keeps the callbacks of its track; a different one, like idleOpened
    // below, drops them.
    spine->PlayAnim("open", false, false, 2);
    EXPECT_FLOAT_EQ(spine->GetTimeOfEvent("open", 2), 0.9f);
    box->Advance(2);
    EXPECT_EQ(heard, "open done ");

    openOn(2);
    spine->PlayAnim("idleOpened", false, false, 2);
    box->Advance(2);
    openOn(0);
    // Passing -1 reaches track 0 as well, so its callbacks stay silent.
    spine->Clear(-1);
    box->Advance(2);
    EXPECT_EQ(heard, "open done ");
    EXPECT_EQ(engine::Object::Create("nothing")->AddComponent<ManagerSpine>()->GetNumOfEvent("open"), -1);
}
