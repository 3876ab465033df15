#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "menus/HomeTest.h"
#include "menus/start/LoadingPanel.h"
#include "menus/tutorials/Spotlight.h"
#include "menus/tutorials/TutorialsManager.h"
#include "model/GameEvents.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/TutorialsGroup.h"

class Lessons : public HomeTest {
protected:
    bool Masked() { return Shows("Tutorials/mask"); }
    bool PointsAt(const char* widget) {
        auto place = [](const char* name) {
            return engine::World::FindObject(name)->Rect()->WorldBounds().Center();
        };
        return Masked() && (place("Tutorials/hole") - place(widget)).Length() < 0.05f;
    }
    static bool IsDusky() {
        return engine::World::FindObject("Tutorials/hole")->GetComponent<Spotlight>()->IsRunning();
    }
    void PressHole() {
        EXPECT_TRUE(Masked());
        Press("Tutorials/hole");
    }
    static bool Learned(int tutorial) { return TutorialsManager::IsCompleted(tutorial); }
};

TEST_F(Lessons, UpgradingIsLearnedThroughTheHoleWhateverTheBackKeyDoes) {
    ComeHome("wins=1 gold=520");
    Press("btnFight");
    EXPECT_EQ(Top(), "MainMenuPanel");
    Back();
    EXPECT_FALSE(Masked());  // the question whether to quit can be answered
    Press("btnStay");
    EXPECT_TRUE(PointsAt("hero1/tap"));
    PressHole();
    for (int press = 0; press < 2; ++press) {
        Back();
        EXPECT_TRUE(PointsAt("UpgradeHeroPanel/btnUpgrade"));
        PressHole();
    }
    EXPECT_EQ(Hero(1).Level(), 3);
    EXPECT_FALSE(Masked());
    Back();
    EXPECT_TRUE(PointsAt("btnFight"));
    EXPECT_TRUE(probe.Press("Tutorials/hole"));
    EXPECT_FALSE(Masked()) << "the next panel is never seen through the hole";
    probe.Wait(0.25f);
    EXPECT_TRUE(Learned(TutorialsGroup::UPGRADE_UNIT));
    EXPECT_EQ(Top(), "MissionDetailPanel");
    EXPECT_EQ(Reported("first_upgrade"), 0);
}

TEST_F(Lessons, TheMaskDimsAllButItsHole) {
    Play("size 480x270");
    ComeHome("wins=1 gold=520");
    ASSERT_TRUE(PointsAt("hero1/tap"));
    engine::Object& hole = *engine::World::FindObject("Tutorials/hole");
    const engine::Vec2 inside = probe.PlaceOnScreen(hole), outside{470, 135};
    auto light = [](engine::Vec2 pixel) {
        engine::Screen::DrawFrame();
        return engine::Screen::GetPainter().PixelAt(pixel).g;
    };
    const float lit = light(inside), dimmed = light(outside);
    hole.SetActive(false);
    EXPECT_EQ(lit, light(inside));
    EXPECT_LT(dimmed, 0.7f * light(outside));
}

TEST_F(Lessons, TheScreenDoesNotFlashAsTheirDuskComesAndGoes) {
    Play("size 480x270");
    ComeHome("wins=1 gold=520");
    auto light = [] {
        engine::Screen::DrawFrame();
        return engine::Screen::GetPainter().PixelAt({20, 10}).g;
    };
    const float dusk = light();
    Back();  // the question whether to quit
    Play("key Escape");
    EXPECT_NEAR(light(), dusk, 0.02f);
    for (const char* pressed : {"Tutorials/hole", "Tutorials/hole", "Tutorials/hole",
                                "UpgradeHeroPanel/btnBack", "Tutorials/hole"}) {
        EXPECT_TRUE(probe.Press(pressed));
        for (int frame = 0; frame < 15; ++frame) {
            EXPECT_LT(light(), dusk + 0.02f) << pressed << ", frame " << frame;
            probe.Wait(0);
        }
    }
    EXPECT_EQ(Top(), "MissionDetailPanel");
}

TEST_F(Lessons, UpgradingEndsWithoutGoldAndIsLeftOutForAStrongHero) {
    ComeHome("wins=1");
    for (int press = 0; press < 3; ++press) PressHole();
    Press("UpgradeHeroPanel/btnBack");
    EXPECT_TRUE(PointsAt("btnFight"));
    ComeHome("level=4");
    EXPECT_TRUE(PointsAt("btnFight"));
}

TEST_F(Lessons, TheBoxFollowsTheRescueAndLeavesNoMaskBehind) {
    ComeHome("wins=3 taught untaught=4 untaught=7 rescue=2");
    EXPECT_TRUE(PointsAt("btnRescue"));
    EXPECT_FALSE(IsDusky()) << "nobody is presented in the dark";
    PressHole();
    EXPECT_TRUE(Learned(TutorialsGroup::CLAIM_UNIT));
    probe.Wait(1);
    Main().PopTillOneLeft();
    probe.Wait(0.5f);

    Press("btnFight");
    Back();
    EXPECT_TRUE(PointsAt("btnGet"));
    EXPECT_TRUE(IsDusky());
    PressHole();
    probe.Wait(2.5f);
    EXPECT_FALSE(Masked());  // over the gift
    Back();
    Back();
    EXPECT_TRUE(PointsAt("MissionDetailPanel/btnPlay"));
    PressHole();
    EXPECT_TRUE(Main().LoadingPanel()->IsLoading());
    EXPECT_FALSE(Masked());
    EXPECT_FALSE(Learned(TutorialsGroup::PRE_UNIT));  // that is the battle's to say
}

TEST_F(Lessons, OneWaitsForTheOtherAndCanBeSkipped) {
    ComeHome("wins=2 level=4");
    for (int twice = 0; twice < 2; ++twice)
        Utilities::Common::EventDispatcher::Raise(TutorialTriggeredEvent(TutorialsGroup::WHEEL));
    probe.Wait(0.5f);
    EXPECT_TRUE(PointsAt("btnFight"));
    TutorialsManager::Instance()->SkipFixedTutotiral();
    probe.Wait(0.5f);
    EXPECT_FALSE(Learned(TutorialsGroup::UPGRADE_UNIT));
    EXPECT_TRUE(PointsAt("btnWheel"));
    PressHole();
    Back();
    PressHole();
    EXPECT_FALSE(Masked());
    EXPECT_EQ(Top(), "SpinningWheel");  // still turning
    probe.run.Frames(105, 0.1f);
    EXPECT_TRUE(Learned(TutorialsGroup::WHEEL));
    TutorialsManager::Instance()->TriggerTutorial(TutorialsGroup::WHEEL);
    EXPECT_FALSE(TutorialsManager::Instance()->IsShowingFixedTut());
    EXPECT_FALSE(Masked());
}
