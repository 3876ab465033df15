#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/components/Cover.h"
#include "engine/scene/Template.h"
#include "framework/debug/DevSetting.h"
#include "menus/HomeTest.h"
#include "menus/start/IntroPanel.h"
#include "menus/start/LoadingPanel.h"
#include "model/IDs.h"
#include "model/gifts/WheelData.h"
#include "model/settings/GameConfigGroup.h"
#include "model/sound/SoundManager.h"

class Navigation : public HomeTest {
protected:
    ~Navigation() override { storePage = ""; }
    std::string& storePage = DevSetting::Instance().profile.storePage;
};

TEST_F(Navigation, EveryPanelOpensOverTheDarkLayerAndClosesInThreeWays) {
    const std::pair<const char*, const char*> doors[]{{"btnFight", "MissionDetailPanel"},
                                                      {"btnBoss", "BossPopup"},
                                                      {"hero2/tap", "UpgradeHeroPanel"},
                                                      {"btnEditTeam", "EditTeamPanel"},
                                                      {"cook/tap", "UpgradeFoodPanel"},
                                                      {"truck/tap", "UpgradeVehiclePanel"},
                                                      {"btnShop", "ShopPanel"},
                                                      {"btnWheel", "SpinningWheel"},
                                                      {"btnSafe", "SafePopup"},
                                                      {"btnSetting", "SettingPanel"},
                                                      {"btnPvp", "UIPVPLobby"}};
    ComeHome("wins=4 taught heroes=9");
    auto tapCorner = [&] {
        engine::Input::FeedTouch(0, engine::Touch::Phase::Began, {4, 4});
        engine::Input::FeedTouch(0, engine::Touch::Phase::Ended, {4, 4});
        probe.Wait(0.1f);
    };
    const std::function<void()> waysOut[]{[&] { Back(); }, tapCorner, [&] { Press(Top() + "/btnClose"); }};
    for (auto [button, panel] : doors)
        for (const auto& leave : waysOut) {
            Press(std::string("MainMenuPanel/") + button);
            ASSERT_EQ(Top(), panel);
            EXPECT_EQ(engine::World::FindObject("backLayer")->SiblingIndex() + 1,
                      Main().TopPanel()->GetObject()->SiblingIndex());
            EXPECT_EQ(Main().MainMenuPanel()->fightGroup->opacity, 0);
            leave();
            ASSERT_EQ(Top(), "MainMenuPanel") << panel;
            EXPECT_FALSE(Shows("backLayer"));
            EXPECT_EQ(Main().MainMenuPanel()->fightGroup->opacity, 1);
        }
}

TEST_F(Navigation, TheBackKeyAsksAtHomeAndLeavesAloneWhatWantsAnAnswer) {
    ComeHome("wins=4 taught");
    Back();
    EXPECT_EQ(Top(), "QuitPanel");
    Press("btnStay");
    Main().ShowLoading();
    Back();
    EXPECT_EQ(Top(), "LoadingPanel");
    Main().HideLoading();
    Main().HideLoading();
    Back();
    Press("btnQuit");
    EXPECT_TRUE(engine::Input::HasPlayerLeft());
}

TEST_F(Navigation, TwoFingersOpenOnePanelAndCloseOne) {
    ComeHome("wins=4 taught");
    PressBoth("btnFight", "btnBoss");
    EXPECT_EQ(Main().StackCount(), 2);
    PressBoth(Top() + "/btnClose", Top() + "/btnClose");
    EXPECT_EQ(Top(), "MainMenuPanel");
}

TEST_F(Navigation, ComingHomeOffersWhatIsDue) {
    const std::pair<const char*, const char*> visits[]{
        {"taught wins=1", "MainMenuPanel"},
        {"wins=5", "OpenChestPanel"},
        {"", "MainMenuPanel"},  // the box of a level comes again at every fourth visit
        {"", "MainMenuPanel"},
        {"", "MainMenuPanel"},
        {"", "OpenChestPanel"},
        {"wins=6 lent=4", "RescueHeroPanel"},
        {"untaught=4", "MainMenuPanel"},
        {"taught lent=-1 wins=7 hero=3", "MainMenuPanel"},
        {"rescue=5", "RescueHeroPanel"},
        {"rescue=3", "OpenChestPanel"},  // whom the player has already
        {"rescue=-1 wins=11", "OpenChestPanel"},
        {"wins=12 rescue=5", "RescueHeroPanel"},
        {"rescue=-1", "RatePanel"},
        {"", "MainMenuPanel"},
        {"wins=20", "MainMenuPanel"},
        {"wins=21", "OpenChestPanel"}};
    storePage = "https://store";
    for (auto [player, offered] : visits) {
        Play(std::string("player ") + player + "\nscene Home\nwait 0.05");
        EXPECT_EQ(Top(), offered) << player;
    }
}

TEST_F(Navigation, ARatingIsAskedOnceWhereOneCanBeGivenAndNotAtTheFirstVisit) {
    storePage = "https://store";
    ComeHome("wins=12 taught");
    EXPECT_EQ(Top(), "MainMenuPanel");
    storePage = "";
    ComeHome("");
    EXPECT_EQ(Top(), "MainMenuPanel");
    storePage = "https://store";
    ComeHome("");
    std::vector<engine::Delegate<void(bool)>> reviews;
    Main().reviewFlow = [&](engine::Delegate<void(bool)> answer) { reviews.push_back(answer); };
    Press("btnRate");
    Press("btnRate");
    ASSERT_EQ(reviews.size(), 1u);
    storePage = "";  // or it would be opened now
    reviews[0](false);
    EXPECT_TRUE(Save().GameConfigGroup()->Rated());
    EXPECT_EQ(Top(), "MainMenuPanel");
}

TEST_F(Navigation, BadgesAndButtonsFollowTheProgress) {
    ComeHome("wins=1 taught gold=99");
    for (const char* hidden : {"btnWheel", "btnEditTeam", "btnCollection", "btnBoss/badge", "btnSafe/badge",
                               "hero1/upgrade", "hero2", "truck/upgrade"})
        EXPECT_FALSE(Shows(hidden)) << hidden;
    Play("player gold=2000");
    for (const char* shown :
         {"hero1/upgrade", "truck/upgrade", "cook/upgrade", "btnFight/hand", "btnShop/badge"})
        EXPECT_TRUE(Shows(shown)) << shown;

    // Two of the truck's items leave room for six heroes.
    ComeHome("wins=10 item=1 item=3 heroes=6 gold=99999 cook=5");
    if (Top() != "MainMenuPanel") Back();
    for (const char* hidden : {"btnEditTeam", "hero7", "cook/upgrade"}) EXPECT_FALSE(Shows(hidden)) << hidden;
    Play("player hero=30");
    for (const char* shown : {"btnEditTeam/badge", "btnBoss/badge", "btnSafe/badge"})
        EXPECT_TRUE(Shows(shown)) << shown;

    probe.Wait(0.5f);
    EXPECT_TRUE(Shows("btnWheel/badge"));
    Save().WheelData()->SpinFree();
    Main().MainMenuPanel()->ShowCountWheel(0);
    std::string time = TextOf("btnWheel/time");
    probe.Wait(2.1f);
    EXPECT_FALSE(Shows("btnWheel/badge"));
    EXPECT_LT(TextOf("btnWheel/time"), time);
}

TEST_F(Navigation, HeroesSayHowTheyFeelAboutTheNextMission) {
    ComeHome("wins=10 taught gold=100000 level=5");
    const MainMenuButtonCharacter& hero = *Main().MainMenuPanel()->btnCharacters[0];
    EXPECT_NE(TextOf("hero1/text").find("(Up Lv)"), std::string::npos);
    const std::pair<int, int> moodsByLevel[]{{5, 2}, {6, 1}, {10, 1}, {11, 4}, {15, 4}, {16, 5}};
    for (auto [level, mood] : moodsByLevel) {
        while (Hero(1).Level() < level) Hero(1).LevelUp();
        EXPECT_EQ(hero.typeMoodUnitUI, mood) << level;
    }
    for (int i = 0; i < 90 && !Shows("hero1/speech"); ++i) probe.Wait(0.1f);
    EXPECT_NE(TextOf("hero1/text").find("<sprite=5>"), std::string::npos);
    probe.Wait(2.1f);
    EXPECT_FALSE(Shows("hero1/speech"));
    Main().MainMenuPanel()->CheckShowSpeechUpgradeUnit();
    EXPECT_TRUE(Shows("wish"));
}

TEST_F(Navigation, ATeamDoesNotComplainInStep) {
    constexpr int kHeroes = 6;
    ComeHome("wins=12 taught heroes=6 level=4");
    for (int i = 0; i < 40; ++i) {
        int speaking = 0;
        for (int hero = 1; hero <= kHeroes; ++hero)
            speaking += Shows("hero" + std::to_string(hero) + "/speech");
        EXPECT_LT(speaking, kHeroes);
        probe.Wait(0.1f);
    }
}

TEST_F(Navigation, SkippingTheIntroStartsNoSecondLoad) {
    Play("scene Start\nwait 0.2");
    engine::World::FindComponent<IntroPanel>()->BtnSkip_Pressed();
    EXPECT_EQ(Reported("play_first_open_game"), 1);
    EXPECT_EQ(ConfigGP::countHint, 1);
}

TEST_F(Navigation, TheFirstLoadShowsTheTitleAndLaterOnesCoverTheScene) {
    auto draw = [] {
        for (int i = 0; i < 2; ++i) engine::Screen::DrawFrame();  // a cover is known from the frame before
    };
    Play("size 480x270\nscene Start\nwait 0.5");
    ASSERT_TRUE(Shows("Loading/loadingBar"));
    draw();
    EXPECT_GT(engine::Screen::GetPainter().PixelAt({20, 260}).b, 0.5f) << "the sky";

    ComeHome("wins=4 taught");
    Main().LoadGamePlayScreen();
    probe.Wait(0.5f);
    draw();
    EXPECT_TRUE(engine::Cover::Current());
}

TEST_F(Navigation, TheScreenNeitherFlashesNorDarkensAsAPanelCloses) {
    Play("size 480x270");
    ComeHome("wins=4 taught");
    auto lightOf = [](engine::Vec2 pixel) {
        engine::Screen::DrawFrame();
        return engine::Screen::GetPainter().PixelAt(pixel).g;
    };
    const engine::Vec2 sky{100, 262}, panel{240, 135};
    Press("btnSetting");
    const float before = lightOf(panel);
    Main().ShowGiftCodePanel();
    probe.Wait(0.3f);
    Main().TopPanel()->Back();
    probe.Wait(0);
    EXPECT_NEAR(lightOf(panel), before, 0.05f) << "the panel below is free at once";

    Main().TopPanel()->Back();
    float light = lightOf(sky);
    for (int frame = 0; frame < 15; ++frame) {
        probe.Wait(0);
        const float now = lightOf(sky);
        EXPECT_LT(std::abs(now - std::exchange(light, now)), 0.15f) << frame;
    }
    EXPECT_GT(light, 0.5f);
}

TEST_F(Navigation, EveryButtonIsHeardOrWhatItOpens) {
    ComeHome("wins=4 taught gold=100000");
    using Sounds = std::vector<int>;
    auto heard = [this](const std::string& button) {
        double before = engine::Time::SinceStart();
        button == "back" ? Back() : Press(button);
        Sounds begun;
        for (int sound : {IDs::SOUND_UI_POPUP_OPEN, IDs::SOUND_UI_POPUP_CLOSE, IDs::SOUND_UI_BUTTON_CLICK})
            if (SoundManager::Instance()->GetSound(sound, false)->playedAt > before) begun.push_back(sound);
        return begun;
    };
    EXPECT_EQ(heard("hero1/tap"), Sounds{IDs::SOUND_UI_POPUP_OPEN});
    EXPECT_EQ(heard("UpgradeHeroPanel/btnUpgrade"), Sounds{IDs::SOUND_UI_BUTTON_CLICK});
    EXPECT_EQ(heard("UpgradeHeroPanel/btnClose"), Sounds{IDs::SOUND_UI_POPUP_CLOSE});
    EXPECT_EQ(heard("btnSetting"), Sounds{IDs::SOUND_UI_POPUP_OPEN});
    EXPECT_EQ(heard("SettingPanel/music/switch"), Sounds{IDs::SOUND_UI_BUTTON_CLICK});
    EXPECT_EQ(heard("SettingPanel/title"), Sounds{}) << "which is no button";
    EXPECT_EQ(heard("SettingPanel/sound/switch"), Sounds{}) << "which silences itself";
    EXPECT_EQ(heard("SettingPanel/music/switch"), Sounds{});
    EXPECT_EQ(heard("SettingPanel/sound/switch"), Sounds{IDs::SOUND_UI_BUTTON_CLICK});
    EXPECT_EQ(heard("back"), Sounds{IDs::SOUND_UI_POPUP_CLOSE});
}

TEST_F(Navigation, HintsTakeTurnsAndTheBarNeverGoesBack) {
    ComeHome("wins=4 taught");
    int hints = int(Main().LoadingPanel()->listObjHint.size());
    ConfigGP::countHint = hints - 1;
    Main().LoadGamePlayScreen();
    Main().LoadGamePlayScreen();
    EXPECT_TRUE(Shows("hint" + std::to_string(hints)));
    EXPECT_FALSE(Shows("hint1"));
    EXPECT_EQ(ConfigGP::countHint, 0);
    float width = 0;
    for (int frame = 0; frame < 110; ++frame) {
        probe.Wait(0);
        ASSERT_EQ(engine::World::ActiveScene()->name, "Home");
        float before = std::exchange(width, Main().LoadingPanel()->mImgProcess->GetRect()->Size().x);
        EXPECT_GE(width, before);
    }
    EXPECT_GT(width, 0.8f * Main().LoadingPanel()->wMaxProcess);
}

template <class Panel>
static Panel* OpenTemplate() {
    engine::Object* original = engine::Template::Get(std::string("panels/") + Panel::kTypeName);
    engine::Ref<Panel> panel = original->GetComponent<Panel>();
    return CoreGameBase::UI::MainPanel::instance()->PushPanelToTop(panel);
}

TEST_F(Navigation, PanelsThatNothingOpensWorkToo) {
    ComeHome("wins=4 taught");
    int played = 0;
    OpenTemplate<EarlyAccessWarningPopup>()->Init([&] { ++played; });
    probe.Wait(0.25f);
    for (const char* widget : {"togIKnow", "btnPlay", "togIKnow", "btnPlay"})
        Press(std::string("EarlyAccessWarningPopup/") + widget);
    EXPECT_EQ(played, 1);
    EXPECT_EQ(Top(), "MainMenuPanel");

    CreditPanel* credits = OpenTemplate<CreditPanel>();
    probe.Wait(1);
    EXPECT_NEAR(credits->mContent->anchoredPosition.y, credits->mStartY + 80, 3);
}

TEST_F(Navigation, EveryTemplateCanBeRead) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/panels")) {
        std::filesystem::path name = file.path().lexically_relative("assets").replace_extension();
        if (file.path().extension() != ".json" || name.has_extension()) continue;
        EXPECT_TRUE(engine::Template::Get(name.string())) << name;
    }
}
