// What the home screen offers unasked when the player comes home.
#include "menus/home/MainMenuPanel.h"
#include "engine/storage/Preferences.h"
#include "menus/home/MainPanel.h"
#include "menus/start/SmallPanels.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/ads/AdsController.h"

using CoreGameBase::UI::MainPanel;
using engine::Preferences;

static bool OwnsHero(int id) {
    CharacterData* hero = GameData::Instance()->UnitsGroup()->GetCharacterData(id);
    return !hero || hero->Unlocked();  // nobody can be rescued who does not exist
}

static bool LevelHasMysteryBox(int level) {
    if (level >= 20) return level % 2 == 0;
    if (level == 8) return !OwnsHero(IDs::UNIT_3_KNIGHT);
    return level >= 6 && level % 3 == 0;
}

static void OfferAdvert() { AdsController::Instance()->ShowInterAd(); }

// The box comes once for a level, and again at every fourth visit of a player who is stuck there.
static void OfferMysteryBox(int wins) {
    constexpr int kVisitsForAnother = 4;
    std::string shownKey = "ShowMysteryLevel" + std::to_string(wins);
    if (Preferences::GetInt(shownKey) == 0) {
        Preferences::SetInt(shownKey, 1);
    } else {
        int visits = Preferences::GetInt("SkipMystery") + 1;
        Preferences::SetInt("SkipMystery", visits < kVisitsForAnother ? visits : 0);
        if (visits < kVisitsForAnother) return OfferAdvert();
    }
    MainPanel::instance()->ShowOpenChestPanel();
}

// The question waits for a visit at which no hero does.
void MainMenuPanel::OfferRatingOrAdvert() {
    bool isDue = LogicAPI::CanShowRatePanel() && !GameData::Instance()->GameConfigGroup()->Rated() &&
                 !RatePanel::isShowed && showCount >= 1 && MainPanel::instance()->CanBeRated();
    if (!isDue)
        OfferAdvert();
    else if (MainPanel::instance()->TopPanel() == this)
        MainPanel::instance()->ShowRatePanelIfAvailable();
}

void MainMenuPanel::Welcome() {
    GameData& game = *GameData::Instance();
    MissionsGroup& missions = *game.MissionsGroup();
    int wins = missions.CountMissionWin();
    int waiting = game.UnitsGroup()->ClaimHeroId(), lent = missions.LentHeroToRescue();

    if (waiting != -1) {
        if (OwnsHero(waiting)) return OfferMysteryBox(wins);
        MainPanel::instance()->ShowRescueHeroPanel(waiting);
        ++LogicAPI::countLockChuaXuatHien;
    } else if (lent != -1) {
        if (OwnsHero(lent)) return OfferMysteryBox(wins);
        MainPanel::instance()->ShowRescueHeroPanel(lent);
        if (missions.CountRequestWinStreak() >= 2) missions.SetPreUnitIdWinstreakBox(-1);
    } else if (LevelHasMysteryBox(wins + 1)) {
        return OfferMysteryBox(wins);
    }
    OfferRatingOrAdvert();
}
