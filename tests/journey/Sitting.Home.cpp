// What the player wants at home, and does on each panel to get it.
#include <map>

#include "journey/Sitting.h"
#include "menus/home/AllPanels.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "services/cloud/CloudInfo.h"

using CoreGameBase::UI::MainPanel;
using enum Belongings::Kind;

namespace {

constexpr int kWinsOfASitting = 3, kWinsBeforePurchase = 4, kGemsForGoldBox = 60, kHeroesOfAFormation = 5;

MainPanel& Panels() { return *MainPanel::instance(); }

// At level 2 the upgrade falls due with the 13th win, since wins must exceed 6 * 2, and then only
// if the gold suffices.
template <class Upgradable>
bool IsUpgradeDue(const Upgradable& thing, int wins, int gold) {
    constexpr int kWinsPerLevel = 6;
    return !thing.IsMaxLevel() && wins > kWinsPerLevel * thing.Level() &&
           gold >= thing.GetCurrentCostUpgrade();
}

}  // namespace

// Picks the visit by the name of the top panel's object. A visit does at most a step or two and
// returns; the main loop calls again for whatever is on top then. A panel in neither table gets no
// press, and if it stays, CheckProgress ends the sitting in time.
void Sitting::AtPanel(const std::string& name) {
    static const std::map<std::string, void (Sitting::*)()> kVisits{
        {"MainMenuPanel", &Sitting::AtHome},       {"MissionDetailPanel", &Sitting::AtMission},
        {"BossPopup", &Sitting::AtBoss},           {"UpgradeHeroPanel", &Sitting::AtHero},
        {"UpgradeFoodPanel", &Sitting::AtTruck},   {"UpgradeVehiclePanel", &Sitting::AtTruck},
        {"ShopPanel", &Sitting::AtShop},           {"SpinningWheel", &Sitting::AtWheel},
        {"SafePopup", &Sitting::AtSafes},          {"OpenChestPanel", &Sitting::AtMysteryBox},
        {"UIPVPLobby", &Sitting::AtLobby},         {"UIPVP", &Sitting::AtFormation},
        {"PopupLeaderboard", &Sitting::AtRanking}, {"QuitPanel", &Sitting::AtQuit}};
    static const std::map<std::string, std::string> kOnlyAnswers{{"RewardsPopup", "btnContinue"},
                                                                 {"RescueHeroPanel", "btnRescue"},
                                                                 {"RatePanel", "btnClose"},
                                                                 {"UICloudOrLocal", "current/btnChoose"}};
    if (auto visit = kVisits.find(name); visit != kVisits.end()) (this->*visit->second)();
    if (auto answer = kOnlyAnswers.find(name); answer != kOnlyAnswers.end())
        Press(name + "/" + answer->second);
}

// ---- wishes

bool Sitting::IsTimeToQuit() const {
    // A sitting that began with 5 wins ends at 8, or earlier once AtHome has found nothing left to
    // do.
    return mDiary.isAtItsEnd || Count(Wins) >= mWinsAtStart + kWinsOfASitting;
}

// All gems become gold.
bool Sitting::WantsToShop() const {
    // From the fourth win on there are three reasons to go: the starter pack is not bought, a pack
    // is owed after a defeat, or the gems suffice for the gold box. AtShop chooses its offer in
    // this same order.
    return Count(Wins) >= kWinsBeforePurchase && (!GameData::Instance()->GameConfigGroup()->BuyStartPack() ||
                                                  mDiary.packsOwed > 0 || Count(Gems) >= kGemsForGoldBox);
}

// Holds from the fifth hero until the ranking has been seen, which is the last step of the way
// through lobby, formation and duel.
bool Sitting::WantsRivals() const { return Count(Heroes) >= kHeroesOfAFormation && !Has(Diary::SeeRanking); }

// The Guard until he has evolved, then the weakest of the first four.
CharacterData* Sitting::HeroToRaise() const {
    constexpr size_t kFavourites = 4;
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    if (!Has(Diary::EvolveByVideo)) return units.GetCharacterData(Constants::DEFAULT_CHARACTER_ID);
    std::vector<CharacterData*> team;
    for (int id : units.CharactersEquipped())
        if (team.size() < kFavourites) team.push_back(units.GetCharacterData(id));
    // The pair compares rank before level, so a hero of rank 1 at level 20 comes before one of
    // rank 2 at level 1. The team must not be empty here.
    return std::ranges::min(team, {},
                            [](const CharacterData* hero) { return std::pair(hero->Rank(), hero->Level()); });
}

bool Sitting::CanRaise(const CharacterData& hero) const {
    // At the highest level the next step is to evolve, which AtHero does by video, so gold matters
    // only below it.
    return hero.IsMaxLevel() ? !hero.IsMaxRank() : Count(Gold) >= hero.GetCostUpgrade();
}

// ---- the home screen

void Sitting::AtHome() {
    const MainMenuPanel& home = *Panels().MainMenuPanel();
    // While something covers the fight button, rewards may still be on their way, and the wallet
    // cannot be compared yet.
    if (!mGame.Reaches(*home.btnFight->GetObject())) return;
    Require(mLedger.CheckAtHome());
    GameData& game = *GameData::Instance();
    bool bossWaits = home.imgBossBuzz->ActiveInHierarchy();
    // The journey is over when the planned wins are reached, no boss waits and the rivals are done
    // with. IsTimeToQuit reads this flag, so it is set before that is asked.
    mDiary.isAtItsEnd = Count(Wins) >= mPlan.lastMission && !bossWaits && !WantsRivals();
    // Lessons may come late in the journey, so they are demanded only at its end.
    for (int lesson : {TutorialsGroup::UPGRADE_UNIT, TutorialsGroup::CLAIM_UNIT, TutorialsGroup::PRE_UNIT})
        if (mDiary.isAtItsEnd && !game.TutorialsGroup()->IsFinished(lesson))
            Require("Tutorial " + std::to_string(lesson) + " was never finished");
    if (IsTimeToQuit()) return GoBack();

    // The wishes stand in order of preference. A press that fails lets the next wish have its
    // turn, and one that succeeds ends the visit, as another screen may be opening.
    if (home.imgWheelBuzz->ActiveInHierarchy() && Press(home.btnWheel)) return;
    if (home.imgSafeBuzz->ActiveInHierarchy() && Press(home.btnSafe)) return;
    if (WantsToShop() && Press(home.btnShop)) return;
    if (IsUpgradeDue(*game.VehicleData(), Count(Wins), Count(Gold)) && Press("MainMenuPanel/truck/tap"))
        return;
    if (IsUpgradeDue(*game.FoodGuyData(), Count(Wins), Count(Gold)) && Press("MainMenuPanel/cook/tap"))
        return;
    for (const auto& button : home.btnCharacters)
        if (button->characterData == HeroToRaise() && CanRaise(*HeroToRaise()) && Press(button->objectTap))
            return;
    if (WantsRivals() && Press(home.btnPvp)) return;
    // A waiting boss goes before the next mission.
    Press(bossWaits ? home.btnBoss : home.btnFight);
}

// Asks the same question as AtHome, so that a wish to leave is not taken back here.
void Sitting::AtQuit() { Press(IsTimeToQuit() ? "btnQuit" : "btnStay"); }

// ---- battles

void Sitting::AtMission() {
    const MissionDetailPanel& mission = *Panels().MissionDetailPanel();
    // The box is wanted after a defeat, until it has been opened once, and whenever the play
    // button shows as disabled.
    bool wantsBox =
        mDiary.defeatsInARow > 0 || !Has(Diary::OpenBattleBox) || mission.btnPlayDisable->IsRunning();
    if (wantsBox && mission.btnGet->Enabled())
        Note(Diary::OpenBattleBox, Press(mission.btnGet));
    else
        Press(mission.btnPlay);
}

void Sitting::AtBoss() { Press("btnFightBoss"); }

void Sitting::AtLobby() {
    const UIPVPLobby& lobby = *Panels().UIPVPLobby();
    // A visible logout button is the sign that the player is logged in.
    Note(Diary::Login, lobby.m_ButtonLogout->IsRunning());
    if (!WantsRivals()) return GoBack();
    // Login comes first and ends the visit; a later visit finds the button out of reach and goes
    // on to the rival or the ranking.
    if (Press(lobby.m_ButtonLogin)) return;
    Has(Diary::FightRival) ? Press(lobby.m_ButtonRanking) : Press("rival0/btnAttack");
}

void Sitting::AtFormation() {
    const UIPVP& formation = *Panels().UIPVP();
    auto isFree = [](const auto& slot) { return slot->m_ChoosingHero == UISlot::kNobody; };
    // Each visit puts one more hero into the formation; the battle starts on the visit that finds
    // no slot free.
    if (std::ranges::none_of(formation.m_ASlots, isFree)) return void(Press(formation.m_ButtonBattle));
    for (const auto& card : formation.m_HeroSlots)
        if (!card->m_Selected->ActiveSelf() && Press(card)) return;
}

void Sitting::AtRanking() {
    // An empty list means waiting on this panel for another visit, not leaving it.
    if (CloudInfo::Instance()->Leaderboard().infos.empty()) return;
    Note(Diary::SeeRanking);
    GoBack();
}

// ---- growing

void Sitting::AtHero() {
    const UpgradeHeroPanel& panel = *Panels().UpgradeHeroPanel();
    std::vector<UnitData*> heroes = GameData::Instance()->UnitsGroup()->GetUnitsUnlocked();
    // The panel is matched to its hero by the name it displays, which must therefore belong to an
    // unlocked hero, as the result is used without a check.
    auto& hero =
        static_cast<CharacterData&>(**std::ranges::find(heroes, panel.txtName->text, &UnitData::GetName));
    Note(Diary::EvolveByVideo, hero.Rank() > 1);
    // A few levels at a visit, so that the others keep up without a walk for each level.
    constexpr int kLevelsAtAVisit = 5;
    // A hero who is not the one to raise is taken on to the next multiple of 5: from level 7 he
    // goes to 10, then the player leaves.
    if (!CanRaise(hero) || (&hero != HeroToRaise() && hero.Level() % kLevelsAtAVisit == 0)) return GoBack();
    if (hero.IsMaxLevel())
        Press(panel.btnEvolveAds);
    else
        Note(Diary::Upgrade, Buy(panel.btnUpgrade, Gold));
}

void Sitting::AtTruck() {
    // The cast holds because AtPanel sends only the food and vehicle panels here; the comparison
    // below tells which of them it is.
    auto* panel = static_cast<TruckUpgradePanel*>(Panels().TopPanel());
    if (!mGame.Reaches(*panel->mBtnUpgrade->GetObject())) return;
    Note(panel == Panels().FoodPanel() ? Diary::UpgradeCook : Diary::UpgradeTruck,
         Buy(panel->mBtnUpgrade, Gold));
    // Leaves whether or not the upgrade was bought; AtHome decides anew if another is due.
    GoBack();
}

// ---- gifts

void Sitting::AtShop() {
    const ShopPanel& shop = *Panels().ShopPanel();
    bool hasStarterPack = GameData::Instance()->GameConfigGroup()->BuyStartPack();
    Note(Diary::Purchase, hasStarterPack);
    if (!WantsToShop()) return GoBack();
    const ShopOffer* offer = !hasStarterPack        ? shop.recStarterPack
                             : mDiary.packsOwed > 0 ? shop.recCash1
                                                    : shop.recBoxGold;
    // An offer out of reach gets one pull at the list, and the next visit tries again. Only the
    // gold box is paid in gems and goes through the books; the packs are settled in the store
    // dialog, which AnswerDialog takes.
    if (ScrollTo(offer->btnBuy)) offer == shop.recBoxGold ? Buy(offer->btnBuy, Gems) : Press(offer->btnBuy);
}

void Sitting::AtWheel() {
    const SpinningWheel& wheel = *Panels().SpinningWheelPanel();
    if (wheel.IsTurning()) return;
    // Only a free turn is taken; any other text on the button ends the visit.
    if (wheel.txtBtnSpin->text == "Free")
        Note(Diary::SpinWheel, Press(wheel.mBtnSpin));
    else
        GoBack();
}

void Sitting::AtSafes() {
    for (const auto& safe : Panels().SafePopup()->itemExploreUIs) {
        // One safe is served at a visit. The way back is taken only when no safe can be unlocked
        // or claimed.
        if (Press(safe->btnUnlock)) return;
        if (Press(safe->btnClaim)) return Note(Diary::EmptySafe);
    }
    GoBack();
}

void Sitting::AtMysteryBox() { Note(Diary::OpenMysteryBox, Press("OpenChestPanel/btnOpen")); }
