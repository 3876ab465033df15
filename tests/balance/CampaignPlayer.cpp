#include "balance/CampaignPlayer.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/popups/PopupLose.h"
#include "battle/popups/WinPopup.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/gifts/ItemsGroup.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"

static GameData& Game() { return *GameData::Instance(); }
static int Wins() { return Game().MissionsGroup()->CountMissionWin(); }

static bool IsBossOpen() {
    return Wins() + 1 >= LogicAPI::LevelUnlocedkBoss(Game().GameConfigGroup()->PlayingBoss());
}

CampaignPlayer::CampaignPlayer(BattleRun& battle, Habits habits, uint64_t seed)
    : mBattle(battle), mHabits(std::move(habits)), mSeed(seed) {
    mBattle.Prepare({});
    engine::Random::Seed(seed);
    for (int id : mHabits.only)
        if (!Game().UnitsGroup()->GetCharacterData(id)->Unlocked()) RescueHero(id);
}

// ---- battles

std::vector<CampaignPlayer::Step> CampaignPlayer::PlayThrough(int lastMission) {
    std::vector<Step> steps;
    while (Wins() < lastMission && (steps.empty() || steps.back().won)) steps.push_back(PlayMission());
    return steps;
}

CampaignPlayer::Step CampaignPlayer::PlayMission() {
    Step step{.mission = Wins() + 1};
    while (!step.won && step.tries < kMostTries) {
        if (int defeats = step.tries++; defeats > 0) TakeHelp(defeats);
        NoteTeam(step);
        BattleResult result = Fight(Config::TYPE_MODE_DESTROY_BARRIER, step);
        step.won = result.outcome == "won";
        step.seconds = result.seconds;
        step.truckHealth = std::floor(double(result.truckHealth) * 1000) / 1000;
        if (step.won) NoteAnnouncedWaves(step);
        if (!step.won && mHabits.follows) Follow();
        step.won ? CelebrateWin() : VisitHome();
    }
    // A boss who was too strong is tried again after the next mission.
    if (step.won && IsBossOpen()) {
        int boss = Game().GameConfigGroup()->PlayingBoss();
        ++mBossTries;
        if (BattleResult result = Fight(Config::TYPE_MODE_BOSS, step); result.outcome == "won") {
            step.boss = boss;
            step.bossSeconds = result.seconds;
            step.bossTries = std::exchange(mBossTries, 0);
        }
        VisitHome();
    }
    return step;
}

// The battle's own popup pays what was won.
BattleResult CampaignPlayer::Fight(int menuMode, Step& step) {
    constexpr uint64_t kBattlesOfASeed = 10'000;
    size_t errorsBefore = mBattle.run.errors.size();
    BattleResult result{.outcome = "open"};
    BattlePlayer player(mBattle, mHabits.player);
    if (!mHabits.only.empty())
        for (const CharacterData* hero : Favourites())
            player.onlyCards.insert(player.onlyCards.end(),
                                    1 + size_t(std::ranges::count(mWantedMore, hero->Id())),
                                    hero->baseData().oldId);
    if (mBattle.StartNext(menuMode, mSeed * kBattlesOfASeed + mBattles++)) result = player.PlayOn();
    if (result.outcome == "won" && Watches(Videos::ForWins))
        mBattle.Game().controlUI->objPopupWin->ClaimReward();
    step.stuck += result.stuck;
    step.errors += int(mBattle.run.errors.size() - errorsBefore);
    return result;
}

void CampaignPlayer::SkipThrough(int lastMission) {
    MissionsGroup& missions = *Game().MissionsGroup();
    constexpr int kUsualTokens = 50;
    const std::map<int, int> kills{{IDs::UNIT_11_DEVIL, 20}};
    auto celebrate = [&](int mode, const std::map<int, int>& fallen) {
        std::vector<RewardInfo> rewards = missions.Cleared(mode, fallen);
        TakeHome(rewards);
        std::erase_if(rewards,
                      [](const RewardInfo& reward) { return reward.Type() != IDs::REWARD_TYPE_CURRENCY; });
        for (int share = 1; share < 3 && Watches(Videos::ForWins); ++share) TakeHome(rewards);
    };
    while (Wins() < lastMission) {
        if (Wins() % kMissionsPerDefeat == kMissionsPerDefeat - 1 && Wins() >= kMissionsWithoutDefeat) {
            TakeHome(missions.Lose(Config::TYPE_MODE_DESTROY_BARRIER, kills));
            TakeHelp(1);
        }
        if (Wins() == 3) Game().TutorialsGroup()->Finish(TutorialsGroup::PRE_UNIT);
        if (missions.GetCurrentMission().hasBonus)
            Game().CurrenciesGroup()->AddGold(
                LogicAPI::GoldBonus(kUsualTokens, LogicAPI::GetRewardGoldByMission(1, 1)));
        for (PowerUpItemData* powerUp : Game().ItemsGroup()->GetPowerUpItems()) powerUp->Use(1);
        celebrate(Config::TYPE_MODE_DESTROY_BARRIER, kills);
        mBattle.Pass(2);  // The timers of the safes get going.
        if (IsBossOpen()) celebrate(Config::TYPE_MODE_BOSS, {});
        CelebrateWin();
    }
}

void CampaignPlayer::NoteTeam(Step& step) {
    step.team.clear();
    for (int id : Game().UnitsGroup()->CharactersEquipped()) {
        const CharacterData& hero = *Game().UnitsGroup()->GetCharacterData(id);
        step.team += (step.team.empty() ? "" : ",") + std::to_string(id) + ":" +
                     std::to_string(hero.Level()) + ":" + std::to_string(hero.Rank());
    }
    step.truck = Game().VehicleData()->Level();
    step.cook = Game().FoodGuyData()->Level();
}

// A wave has come when the last of it stands on the field.
void CampaignPlayer::NoteAnnouncedWaves(Step& step) {
    const auto& waves = BattleRun::Game().controlStage->infoStage.listEventWaves;
    for (const InfoWave& wave : std::span(waves).first(waves.size() - 1)) {  // the last takes the truck
        double lastComes = wave.delayWave;
        for (const InfoEnemyWave& group : wave.listEnemys) lastComes += group.amount * group.delaySpawm;
        ++step.announced;
        step.announcedCame += step.seconds >= lastComes;
    }
}

// ---- at home

void CampaignPlayer::CelebrateWin() {
    mWantedMore.clear();
    VisitHome();
    if (Wins() > 1 && (Wins() - 1) % mHabits.missionsInARow == 0) Sleep();
}

// The favourite stays; in a full team whom the oldest advice named makes room. Who is named again comes more
// often at this mission.
void CampaignPlayer::Follow() {
    constexpr size_t kTeam = 6;
    CharacterData* hero = PopupLose::BestAdvice().hero;
    if (!hero || !hero->Unlocked()) return;
    if (std::ranges::count(mHabits.only, hero->Id()) > 0) return mWantedMore.push_back(hero->Id());
    if (mHabits.only.size() == kTeam) mHabits.only.erase(mHabits.only.begin() + 1);
    mHabits.only.push_back(hero->Id());
}

// The safes fill meanwhile.
void CampaignPlayer::Sleep() {
    constexpr int kSecondsAway = 8 * 3600;
    mBattle.run.clock->Advance(kSecondsAway);
    mBattle.Pass(2);
    VisitHome();
}

// What the game offers for videos: the shop's gold, once more with each defeat at this mission, and the box
// before the battle. From the third defeat on it is also time for bed.
void CampaignPlayer::TakeHelp(int defeats) {
    if (defeats >= 3) Sleep();
    if (!Watches(Videos::AfterDefeat)) return;
    for (int i = 0; i < defeats && LogicAPI::CanShowWatchGetGemPanel(); ++i)
        if (Game().GameConfigGroup()->CheckCanWhatchGetGold()) WatchForGold();
    Spend();
    if (LogicAPI::CanShowPreUnit() && (mHabits.only.empty() || mHabits.follows))
        Game().MissionsGroup()->ClaimRandomWinStreak();
}

void CampaignPlayer::TakeHome(const std::vector<RewardInfo>& rewards) {
    LogicAPI::ClaimRewardsOfBattle(rewards, 0);
}

void CampaignPlayer::RescueHero(int id) {
    LogicAPI::ClaimReward({IDs::REWARD_TYPE_UNLOCK_CHARACTER, id, 1});
    Game().UnitsGroup()->ClaimHero();
}

// Whether the home screen has a mystery box to show.
static bool HasMysteryBox(int level) {
    if (level < 12) return level == 6 || level == 8 || level == 9;
    return level < 20 ? level % 3 == 0 : level % 2 == 0;
}

void CampaignPlayer::VisitHome() {
    UnitsGroup& units = *Game().UnitsGroup();
    MissionsGroup& missions = *Game().MissionsGroup();
    units.CheckAddUnlockMapUnitBasic();
    int level = missions.CountMissionWin() + 1;
    int waiting = units.ClaimHeroId(), lent = missions.LentHeroToRescue();
    if (waiting != -1) {
        RescueHero(waiting);
    } else if (lent != -1 && !units.GetUnit(false, lent)->Unlocked()) {
        if (Watches(Videos::All) || units.CountClaimHero() == 0) RescueHero(lent);
        missions.SetPreUnitIdWinstreakBox(-1);
    } else if (Watches(Videos::All) && level != mLastBox && HasMysteryBox(level)) {
        OpenMysteryBox();
        mLastBox = level;
    }

    if (LogicAPI::CanShowWheelPanel() && Game().WheelData()->FreeSpin()) SpinWheel(true);
    if (LogicAPI::CanShowWatchGetGemPanel()) {  // a few of each in eight hours
        GameConfigGroup& shop = *Game().GameConfigGroup();
        for (; Watches(Videos::All) && shop.CheckCanWhatchGetGem(); shop.WatchGetGemDone())
            LogicAPI::ClaimReward({IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 50});
        while (Watches(Videos::ForGold) && shop.CheckCanWhatchGetGold()) WatchForGold();
    }
    EmptySafes();
    ChooseTeam();
    Spend();
    if (LogicAPI::CanShowWheelPanel() && mHabits.gems == Habits::Gems::ForSpins)
        while (Game().CurrenciesGroup()->Pay(IDs::CURRENCY_CASH, 50)) SpinWheel(false);
}

void CampaignPlayer::OpenMysteryBox() {
    GameConfigGroup& config = *Game().GameConfigGroup();
    int boxes = config.CountGetMysteryGift();
    int hero = Game().UnitsGroup()->GetIdUnitBasicMysteryBox();
    if (hero > 0) config.GetMysteryGiftAdd();
    if (hero > 0 && (boxes == 0 || boxes == 2))
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_UNLOCK_CHARACTER, hero, 1});
    else if (engine::Random::Range(0, 2) == 1 || boxes == 1)
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 50});
    else
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_GOLD_FACTOR, 2, 1});
}

void CampaignPlayer::SpinWheel(bool free) {
    WheelData& wheel = *Game().WheelData();
    RewardInfo won = (free ? wheel.SpinFree() : wheel.Spin(false)).reward;
    RewardInfo granted = LogicAPI::ClaimReward(won, false, true);
    wheel.AddCountRollRewardHeroGetGem();
    if (wheel.SpinCountGetBonus() < WheelData::kFullBonus) {  // the bar beside the wheel
        wheel.AddSpinCountGetReward(1);
        const std::map<int, RewardInfo> bonus{{2, {1, 2, 50}},
                                              {5, {1, 2, 100}},
                                              {10, {1, 2, 150}},
                                              {15, {1, 2, 200}},
                                              {20, {3, IDs::UNIT_24_ANNE_BONNY, 1}}};
        if (auto found = bonus.find(wheel.SpinCountGetBonus()); found != bonus.end())
            LogicAPI::ClaimReward(found->second);
    }
    if (granted.Type() == IDs::REWARD_TYPE_UNLOCK_CHARACTER) wheel.ResetCountRollRewardHeroGetGem();
}

void CampaignPlayer::WatchForGold() {
    LogicAPI::ClaimReward({IDs::REWARD_TYPE_GOLD_FACTOR, 3, 1});
    Game().GameConfigGroup()->WatchGetGoldDone();
}

void CampaignPlayer::EmptySafes() {
    SafeData& safes = *Game().SafeData();
    const bool shown[] = {LogicAPI::CanShowSafe1Panel(), LogicAPI::CanShowSafe2Panel(),
                          LogicAPI::CanShowSafe3Panel()};
    for (int safe = 0; safe < SafeData::kCount; ++safe) {
        if (shown[safe] && !safes.Unlock(safe)) safes.UnlockSafe(safe);
        if (!safes.CanClaimSafe(safe)) continue;
        Game().CurrenciesGroup()->AddGold(safes.ClaimSafe(safe));
        Game().CurrenciesGroup()->AddCash(safes.GetGemSafe(safe));
    }
}

// ---- the team

// Four heroes go all the way; two places are for those who answer the devils of the area.
std::vector<CharacterData*> CampaignPlayer::Favourites() const {
    constexpr int kGuard = 1, kGunner = 2, kFighter = 4, kWaterWitch = 5, kDarkWitch = 6, kWitch = 7,
                  kBlacksmith = 8, kRobin = 30;
    int area = Game().MissionsGroup()->GetCurrentMission().area;
    std::vector<int> ids{kGuard, kGunner, kFighter, kWitch};
    ids.push_back(area < 9 ? kBlacksmith : kRobin);
    ids.push_back(area < 5 ? kDarkWitch : kWaterWitch);
    if (!mHabits.only.empty()) ids = mHabits.only;

    std::vector<CharacterData*> heroes;
    for (int id : ids)
        if (CharacterData* hero = Game().UnitsGroup()->GetCharacterData(id); hero->Unlocked())
            heroes.push_back(hero);
    return heroes;
}

// Whoever else has joined stays until a favourite needs the place.
void CampaignPlayer::ChooseTeam() {
    UnitsGroup& units = *Game().UnitsGroup();
    std::vector<CharacterData*> favourites = Favourites();
    std::vector<int> others = units.CharactersEquipped();
    std::erase_if(others, [&](int id) { return std::ranges::count(favourites, id, &CharacterData::Id) > 0; });
    for (const CharacterData* hero : favourites) {
        if (units.HasEquippedUnit(false, hero->Id()) || units.EquipUnit(false, hero->Id())) continue;
        units.ReplaceUnit(false, others.back(), hero->Id());
        others.pop_back();
    }
}

// Now and then the cook and the truck get their turn, and the gold is kept for them. The rest of it goes to
// the favourite who is furthest behind. A rank costs a video, as the hero's panel has it, and gems buy the
// shop's gold.
void CampaignPlayer::Spend() {
    constexpr int kWinsPerCook = 8, kWinsPerTruck = 12, kGemsForGoldBox = 60;
    if (!LogicAPI::CanShowUpgrade()) return;
    CurrenciesGroup& purse = *Game().CurrenciesGroup();
    FoodGuyData& cook = *Game().FoodGuyData();
    VehicleData& truck = *Game().VehicleData();
    if (mHabits.only.empty() || mHabits.follows) {
        if (!cook.IsMaxLevel() && Wins() > kWinsPerCook * cook.Level()) {
            if (!purse.Pay(IDs::CURRENCY_GOLD, cook.GetCurrentCostUpgrade())) return;
            cook.LevelUp();
        }
        if (Wins() > kWinsPerTruck * truck.Level()) {
            if (!purse.Pay(IDs::CURRENCY_GOLD, truck.GetCurrentCostUpgrade())) return;
            truck.LevelUp();
        }
    }
    while (mHabits.gems == Habits::Gems::ForGold && purse.Pay(IDs::CURRENCY_CASH, kGemsForGoldBox))
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_GOLD_FACTOR, 3, 2});
    for (std::vector<CharacterData*> heroes = Favourites(); !heroes.empty();) {
        auto next = std::ranges::min_element(
            heroes, {}, [](const CharacterData* hero) { return std::pair(hero->Rank(), hero->Level()); });
        CharacterData& hero = **next;
        bool grows = hero.IsMaxLevel()
                         ? hero.RankUp()
                         : purse.Pay(IDs::CURRENCY_GOLD, hero.GetCostUpgrade()) && hero.LevelUp();
        if (!grows) heroes.erase(next);
    }
}
