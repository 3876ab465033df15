#pragma once
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "menus/start/SmallPanels.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "probe/Probe.h"
#include "services/Services.h"
#include "services/ads/LocalAdNetwork.h"
#include "services/cloud/RFirebaseManager.h"

// As if the game had just been started: what opens by itself at home depends on the visits before.
inline void ForgetEarlierVisits() {
    MainMenuPanel::showCount = ConfigGP::countHint = 0;
    RatePanel::isShowed = false;
    Config::typeMenuInGameMode = Config::TYPE_MODE_DESTROY_BARRIER;
}

// A player at the home screen, who only touches what is there. Any error in the log fails the test.
class HomeTest : public testing::Test {
protected:
    HomeTest() { ForgetEarlierVisits(); }
    void TearDown() override { EXPECT_EQ(probe.run.errors, std::vector<std::string>{}); }

    // With the facts that the probe's step "player" knows.
    void ComeHome(const std::string& player) { Play("player " + player + "\nscene Home\nwait 0.7"); }
    void Play(const std::string& script) { EXPECT_TRUE(probe.DoAll(script)) << script; }
    // Both wait for what opens.
    void Press(const std::string& widget) { Play("press " + widget + "\nwait 0.25"); }
    void Back() { Play("key Escape\nwait 0.25"); }
    // Two fingers that are lifted in the same frame.
    void PressBoth(const std::string& one, const std::string& other) {
        Play("hold " + one + "\nhold " + other + "\nrelease\nwait 0.25");
    }
    void EndVideo(bool watched) {
        Services::Get<LocalAdNetwork>()->EndBreak(watched);
        probe.Wait(0.25f);
    }

    static CoreGameBase::UI::MainPanel& Main() { return *CoreGameBase::UI::MainPanel::instance(); }
    static GameData& Save() { return *GameData::Instance(); }
    static CharacterData& Hero(int id) { return *Save().UnitsGroup()->GetCharacterData(id); }
    static int Gold() { return Save().CurrenciesGroup()->GetGold(); }
    static int Gems() { return Save().CurrenciesGroup()->GetCash(); }
    static std::string Top() { return Main().TopPanel()->GetObject()->Name(); }
    static long Reported(const std::string& event) {
        return std::ranges::count(RFirebaseManager::analytics().LastEvents(), event, &AnalyticEvent::name);
    }
    bool Shows(const std::string& widget) { return probe.Read(widget, "active") == "true"; }
    std::string TextOf(const std::string& widget) { return probe.Read(widget, "Text.text"); }
    std::string Tooltip() { return Shows("UITooltips/bubble") ? TextOf("UITooltips/message") : ""; }
    template <class Component>
    static std::vector<Component*> AllShown() {
        return Main().GetObject()->GetComponentsInChildren<Component>();
    }

    Probe probe;
};
