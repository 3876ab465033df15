#include <random>

#include "engine/ui/controls/Toggle.h"
#include "menus/HomeTest.h"
#include "menus/start/LoadingPanel.h"
#include "services/store/LocalStore.h"

// A child with two fingers and the back key. LONG_RUN gives it many more visits.
class RandomTouches : public HomeTest, public testing::WithParamInterface<int> {
protected:
    static void Tap(int finger, const engine::Object* widget) {
        engine::Affine toPixels = widget->GetComponentInParent<engine::Canvas>()->WorldToPixels();
        for (auto phase : {engine::Touch::Phase::Began, engine::Touch::Phase::Ended})
            engine::Input::FeedTouch(finger, phase, toPixels * widget->Rect()->WorldBounds().Center());
    }
    void TapAnyOf(const engine::Object* panel, int finger) {
        std::vector<engine::Object*> widgets;
        for (auto* listener : panel->GetComponentsInChildren<engine::Component>())
            if (dynamic_cast<engine::PressListener*>(listener)) widgets.push_back(listener->GetObject());
        if (!widgets.empty()) Tap(finger, widgets[random() % widgets.size()]);
    }
    // Videos and the store have screens of their own, which are somebody else's to test.
    void Pass(int frames) {
        probe.run.Frames(frames, 0.04f);
        if (auto* ads = Services::Get<LocalAdNetwork>(); !ads->UnitOnScreen().empty())
            ads->EndBreak(random() % 2);
        Services::Get<LocalStore>()->Answer(random() % 2);
    }
    bool IsLeaving() { return Main().LoadingPanel()->IsLoading(); }
    bool IsFreeAtHome() {
        return Top() == "MainMenuPanel" && !Shows("Tutorials/mask") && !Shows("backLayer");
    }

    void Romp(int steps) {
        for (int step = 0; step < steps && !IsLeaving(); ++step) {
            for (int finger : {0, 1})
                if (random() % 3) TapAnyOf(Main().TopPanel()->GetObject(), finger);
            if (random() % 6 == 0) Play("key Escape");
            Pass(2 + int(random() % 6));
        }
    }
    // By the hole of a lesson, else by the back key, else by any button of a panel that wants an answer.
    bool FindTheWayOut() {
        for (int step = 0; step < 120 && !IsLeaving() && !IsFreeAtHome(); ++step) {
            if (Shows("Tutorials/mask"))
                Tap(0, engine::World::FindObject("Tutorials/hole"));
            else if (step % 4 < 3)
                Play("key Escape");
            else
                TapAnyOf(Main().TopPanel()->GetObject(), 0);
            Pass(6);
        }
        return IsLeaving() || IsFreeAtHome();
    }

    std::mt19937 random{unsigned(GetParam())};
};

TEST_P(RandomTouches, LeadIntoNoDeadEnd) {
    const char* players[]{"wins=1 gold=300", "wins=3 taught untaught=4 untaught=7 rescue=2 gold=5000",
                          "wins=22 taught heroes=12 level=24 gold=50000 gems=500 boxes=2"};
    ComeHome(players[size_t(GetParam()) % std::size(players)]);
    Main().QuitPanel()->m_BtnQuit->SetEnabled(false);
    Romp(100);
    EXPECT_TRUE(FindTheWayOut()) << "It ends at " << Top();
    EXPECT_GE(Gold(), 0);
    EXPECT_GE(Gems(), 0);
}

INSTANTIATE_TEST_SUITE_P(Visits, RandomTouches, testing::Range(0, std::getenv("LONG_RUN") ? 150 : 3));
