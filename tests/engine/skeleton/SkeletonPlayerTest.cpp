#include "engine/skeleton/SkeletonPlayer.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/data/Resources.h"

using namespace engine;

namespace {

const std::filesystem::path kFigures = "tests/engine/skeleton/figures";

struct DrawnPart {
    std::string part;
    std::array<float, 6> place;
    FIELDS(DrawnPart, part, place)
};
struct ExpectedPose {
    std::string figure, animation, skin = "skin1", layer;
    float time = 0, aim = 0, layerTime = 0;
    bool sways = false;
    std::vector<DrawnPart> parts;
    FIELDS(ExpectedPose, figure, animation, skin, layer, time, aim, layerTime, sways, parts)
};

class SkeletonPlayerTest : public testing::Test {
protected:
    SkeletonPlayerTest() {
        player.SetData(SkeletonData::Load("characters/guard"));
        player.completed.Add([this](TrackEntry& entry) { calls += std::string(entry.Name()) + " done, "; });
        player.keyEvent.Add([this](TrackEntry& entry, const SkeletonEvent& event) {
            calls += std::string(entry.Name()) + ' ' + event.name + ", ";
        });
    }
    std::string Calls() { return std::exchange(calls, ""); }
    float TurnOf(const char* bone) {
        const auto& bones = player.Data()->bones;
        for (size_t i = 0; i < bones.size(); ++i)
            if (bones[i].name == bone) {
                Affine place = player.BonePlaces()[i];
                return std::atan2(place.b, place.a) * kRadiansToDegrees;
            }
        return NAN;
    }
    std::string Shown() {
        std::string shown;
        for (int part : player.ShownParts()) {
            const auto& p = player.Data()->art.parts[size_t(part)];
            shown += p.slot + (p.variant.empty() ? "" : "." + p.variant) +
                     (p.skin.empty() ? "" : "@" + p.skin) + ' ';
        }
        return shown;
    }

    TestRun run{{}, kFigures};
    std::string calls;
    SkeletonPlayer player;
};

}  // namespace

// The table comes from the first, slow player of the format, with which its authors drew and judged the
// figures.
TEST_F(SkeletonPlayerTest, PosesAsItsAuthorsSawIt) {
    std::vector<ExpectedPose> poses;
    ReadJson(ParseJson(*Resources::ReadFile(kFigures / "poses.json"), {"poses"}), poses, {"poses"});
    ASSERT_GT(poses.size(), 20u);
    for (const ExpectedPose& pose : poses) {
        SCOPED_TRACE(pose.figure + ' ' + pose.animation + ' ' + std::to_string(pose.time));
        SkeletonPlayer figure(SkeletonData::Load("characters/" + pose.figure));
        ASSERT_TRUE(figure.Data());
        figure.SetSkin(pose.skin);
        figure.SetAim(pose.aim);
        figure.Set(0, pose.animation, figure.Data()->FindAnimation(pose.animation)->loops);
        if (!pose.layer.empty()) figure.Set(1, pose.layer, false).SetTrackTime(pose.layerTime);
        if (pose.sways) {
            for (float t = 0; t < pose.time + 0.001f; t += 1 / 60.0f) {
                figure.BonePlaces();
                if (t + 0.001f < pose.time) figure.Advance(1 / 60.0f);
            }
        } else {
            figure.Current(0)->SetTrackTime(pose.time);
        }
        auto places = figure.BonePlaces();
        auto shown = figure.ShownParts();
        ASSERT_EQ(shown.size(), pose.parts.size());
        for (size_t i = 0; i < shown.size(); ++i) {
            const auto& part = figure.Data()->art.parts[size_t(shown[i])];
            EXPECT_EQ(pose.parts[i].part, part.slot + (part.variant.empty() ? "" : '.' + part.variant) +
                                              (part.skin.empty() ? "" : '@' + part.skin));
            const Affine& place = places[size_t(part.bone)];
            std::array<float, 6> numbers{place.a, place.b, place.c, place.d, place.e, place.f};
            for (size_t n = 0; n < 6; ++n)
                EXPECT_NEAR(numbers[n], pose.parts[i].place[n], n < 4 ? 0.002f : 0.3f)
                    << part.slot << ' ' << n;
        }
    }
    EXPECT_TRUE(run.errors.empty());
}

// The gunner holds her rifle in rows of her own.
TEST_F(SkeletonPlayerTest, ASecondNameOfTheRigMeansTheFiguresOwnAnimation) {
    player.SetData(SkeletonData::Load("characters/gunner"));
    auto turnIn = [&](const char* animation) {
        player.Set(0, animation, true).mix = 0;
        player.Current(0)->SetTrackTime(0.2f);
        return TurnOf("weapon");
    };
    float turn = turnIn("idle");
    EXPECT_NE(turn, turnIn("run"));
    EXPECT_EQ(turn, turnIn("idle1"));
    EXPECT_TRUE(run.errors.empty());
}

TEST_F(SkeletonPlayerTest, RaisesEventsAndEndsInOrder) {
    player.Set(0, "attack1", false);
    player.Advance(0.25f);
    EXPECT_EQ(Calls(), "");
    player.Advance(1);
    EXPECT_EQ(Calls(), "attack1 effect, attack1 attack, attack1 done, ");
    player.Advance(5);
    EXPECT_EQ(Calls(), "");
    player.Set(0, "attack1", true);
    player.Advance(0.66f * 1.5f);
    EXPECT_EQ(Calls(), "attack1 effect, attack1 attack, attack1 done, attack1 effect, attack1 attack, ");

    player.timeScale = 0.5f;
    player.Set(0, "attack1", false);
    player.Advance(0.5f);
    EXPECT_FLOAT_EQ(player.Current(0)->TrackTime(), 0.25f);
    player.timeScale = 0;
    player.Advance(100);
    EXPECT_EQ(Calls(), "");
}

TEST_F(SkeletonPlayerTest, QueuesBehindTheCurrentPassOrAfterATime) {
    player.Set(0, "hit", false);
    player.Queue(0, "idle", true);
    player.Advance(0.35f);
    EXPECT_EQ(player.Current(0)->Name(), "hit");
    player.Advance(0.05f);
    EXPECT_EQ(Calls(), "hit done, ");
    EXPECT_EQ(player.Current(0)->Name(), "idle");
    EXPECT_NEAR(player.Current(0)->TrackTime(), 0.04f, 1e-5f);

    player.Advance(1.3f);  // in the second pass
    Calls();
    player.Queue(0, "attack1", false);
    player.Queue(0, "run", true, 0.5f);
    player.Advance(1.2f);
    EXPECT_EQ(player.Current(0)->Name(), "idle");
    player.Advance(0.1f + 0.55f);
    EXPECT_EQ(Calls(), "idle done, attack1 effect, attack1 attack, ");
    EXPECT_EQ(player.Current(0)->Name(), "run");

    player.Queue(1, "attack1", false);  // nothing plays there
    EXPECT_EQ(player.Current(1)->Name(), "attack1");
}

TEST_F(SkeletonPlayerTest, ListenersMayChangeEverything) {
    int first = 0;
    TrackEntry& entry = player.Set(0, "attack1", false);
    Delegate<void(TrackEntry&)> again;
    entry.completed.Add([&](TrackEntry& done) {
        ++first;
        EXPECT_EQ(done.Name(), "attack1");
        player.Set(0, "idle", true);
    });
    again = Delegate<void(TrackEntry&)>([&](TrackEntry&) { player.completed.Remove(again); });
    player.completed.Add(again);
    player.Advance(10);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(player.Current(0)->Name(), "idle");
    EXPECT_EQ(player.Current(0)->TrackTime(), 0);

    // An animation that is replaced in its blow does not end.
    Calls();
    Delegate<void(TrackEntry&, const SkeletonEvent&)> stop([&](TrackEntry&, const SkeletonEvent& event) {
        if (&event == player.Data()->FindEvent("attack"))
            player.SetData(SkeletonData::Load("characters/devil"));
    });
    player.keyEvent.Add(stop);
    player.Set(0, "attack1", false);
    player.Advance(10);
    EXPECT_EQ(Calls(), "attack1 effect, attack1 attack, ");
    EXPECT_EQ(player.Current(0), nullptr);
}

TEST_F(SkeletonPlayerTest, FadesTheShortWayRound) {
    player.Set(0, "attack1", false).SetTrackTime(0.6599f);  // the arm has gone nearly once round
    float before = TurnOf("arm_front_upper");
    player.Set(0, "idle", true).mix = 0.2f;
    EXPECT_NEAR(TurnOf("arm_front_upper"), before, 0.5f);
    player.Advance(0.1f);
    EXPECT_NEAR(TurnOf("arm_front_upper"), before, 4);
    player.Set(0, "attack1", false).mix = 0;
    EXPECT_NEAR(TurnOf("arm_front_upper"), 0, 0.01f);

    // An upper track gives its bones back gradually.
    player.Set(0, "run", true).mix = 0;
    float below = TurnOf("torso");
    player.Set(1, "hit", false).SetTrackTime(0.06f);
    float above = TurnOf("torso");
    player.SetEmpty(1, 0.1f);
    EXPECT_NEAR(TurnOf("torso"), above, 0.01f);
    player.Advance(0.2f);
    EXPECT_GT(std::abs(TurnOf("torso") - below), 0.1f);
    player.Current(0)->SetTrackTime(0);
    player.Advance(0);
    EXPECT_NEAR(TurnOf("torso"), below, 0.01f);
}

TEST_F(SkeletonPlayerTest, ChangesSkinsAndParts) {
    EXPECT_NE(Shown().find("crest "), std::string::npos);
    player.SetSkin("skin3");
    EXPECT_NE(Shown().find("crest@skin3 "), std::string::npos);
    player.SetAttachment("weapon", "none");
    player.SetAttachment("eyes", "shut");
    EXPECT_EQ(Shown().find("weapon"), std::string::npos);
    EXPECT_NE(Shown().find("eyes.shut "), std::string::npos);
    player.Set(0, "hit", false);
    EXPECT_NE(Shown().find("eyes.hurt "), std::string::npos);
    player.ResetAttachments();
    EXPECT_NE(Shown().find("weapon "), std::string::npos);
}

TEST_F(SkeletonPlayerTest, LogsAMissingNameOnceAndDoesNothing) {
    player.Set(0, "idle", true);
    run.log.clear();
    for (int i = 0; i < 2; ++i) {
        player.Set(0, "fly", true).mix = 0;
        player.Queue(0, "fly", true).SetTrackTime(1);
        player.SetSkin("gold");
        player.SetAttachment("tail", "");
        player.SetAttachment("weapon", "axe");
        EXPECT_EQ(player.Point("elbow"), player.Data()->ground);
    }
    EXPECT_EQ(run.log.size(), 5u);
    player.Advance(3);
    EXPECT_EQ(player.Current(0)->Name(), "idle");
    EXPECT_EQ(player.Skin(), "skin1");
    EXPECT_FLOAT_EQ(player.Duration("attack1"), 0.66f);
    EXPECT_EQ(player.Duration("fly"), 0);
    EXPECT_EQ(player.EventTimes("attack1", "attack"), std::vector<float>{0.32f});

    SkeletonPlayer none;
    none.Set(0, "idle", true);
    none.Advance(1);
    EXPECT_TRUE(none.ShownParts().empty());
}

TEST_F(SkeletonPlayerTest, AimsTheBarrelAtAPlace) {
    player.SetData(SkeletonData::Load("characters/gunner"));
    Vec2 muzzle = player.Point("muzzle");
    EXPECT_NEAR(player.AimAt(muzzle + Vec2{200, 0}), 0, 0.01f);
    for (Vec2 target : {muzzle + Vec2{300, -150}, muzzle + Vec2{150, 100}}) {
        player.SetAim(player.AimAt(target));
        Vec2 way = target - player.Point("muzzle");
        Vec2 barrel = player.BonePlaces()[size_t(player.Data()->FindPoint("muzzle")->bone)].Direction({1, 0});
        EXPECT_NEAR(way.x * barrel.y - way.y * barrel.x, 0, 15);
    }
}

TEST(SkeletonFile, NamesWhatIsBrokenAndGivesNoFigure) {
    TestFolder folder;
    auto write = [&](const char* name, std::string_view text) { std::ofstream(folder.path / name) << text; };
    write("art.svg", "<svg>\n<g id=\"body\">\n<rect/>\n</g>\n</svg>\n");
    struct Case {
        const char *text, *error;
        bool figure;
    };
    const Case cases[] = {
        {R"({"art": "art.svg", "bones": {"root": [0, 9], "body": ["rot", 0, 5]}})",
         "bones: expected at most 64", false},
        {R"({"art": "art.svg", "bones": {"root": ["body", 0, 9], "body": ["root", 0, 5]}})",
         "bones: expected", false},
        {R"({"art": "art.svg", "bones": {"body": [0, 9]}})", "bones: expected a bone \"root\"", false},
        {R"({"art": "art.svg", "bones": {"root": [0, 9]}})",
         "slots: body: expected a bone instead of \"body\"", false},
        {R"({"art": "none.svg", "bones": {"root": [0, 9]}})",
         "art: expected a drawing, and there is no none.svg", false},
        {R"({"rig": "none", "art": "art.svg"})", "none.rig", false},
        {R"({"art": "art.svg", "bones": {"root": 5}})", "bones: root: expected [x, y]", false},
        {R"([1, 2])", "expected an object", false},
        {R"({"art": )", "broken", false},
        {R"({"art": "art.svg", "bones": {"root": [0, 9], "body": ["root", 0, 5]},
             "animations": {"a": {"t": [1, 0]}, "b": {"t": [0, 1], "body": {"r": ["x"]}, "arm": {"r": [0, 1]}},
                            "c": "d", "e": {"loop": true, "t": [0, 0]}, "f": 5, "h": "i", "i": "h",
                            "g": {"t": [0, 1], "loop": true, "body": {"like": "body"}, "ease": ["", "fast"]}}})",
         "a: t: expected moments that rise", true},
    };
    for (const Case& broken : cases) {
        SCOPED_TRACE(broken.text);
        TestRun run({}, folder.path);
        write("broken.json", broken.text);
        SkeletonRef figure = SkeletonData::Load("broken");
        EXPECT_EQ(bool(figure), broken.figure);
        std::string errors;
        for (const std::string& error : run.errors) errors += error + '\n';
        EXPECT_NE(errors.find(broken.error), std::string::npos) << errors;
        if (!figure) continue;
        SkeletonPlayer player(figure);
        for (const auto& [name, animation] : figure->animations) {
            player.Set(0, name, true);
            player.Advance(1.5f);
            EXPECT_EQ(player.BonePlaces().size(), 2u);
        }
    }
}

TEST(SkeletonArtTest, OneDrawingServesAllTheEndingsThatItCarries) {
    SkeletonArt art;
    ASSERT_TRUE(art.Read("<svg>\n<g id=\"patch.on+@skin2+.1/torn@skin3\">\n<path/>\n</g>\n</svg>"));
    std::string names;
    for (const auto& part : art.parts) {
        names += part.slot + '.' + part.variant + '@' + part.skin + ' ';
        EXPECT_EQ(part.text, art.parts[0].text);
    }
    EXPECT_EQ(names, "patch.on@ patch.@skin2 patch.1/torn@skin3 ");
}
