#include "balance/CampaignPlayer.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/TestRun.h"
#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"

const CampaignPlayer::Habits CampaignPlayer::kPatient{
    .name = "patient", .battlesInARow = 3, .minutesAway = 8 * 60};
const CampaignPlayer::Habits CampaignPlayer::kImpatient{.name = "impatient",
                                                        .battlesInARow = 40,
                                                        .minutesAway = 8 * 60,
                                                        .watchesAdverts = true,
                                                        .spinsForGems = true,
                                                        .raisesFavourites = true};

static GameData& Game() { return *GameData::Instance(); }

// ---- strengths

// How much a hero can do before he falls: health times damage a second, as a length beside the first hero's.
static float PowerOf(const CharacterData& hero) {
    bool isMelee = hero.baseData().mainAttackType == IDs::MELEE;
    float power = std::sqrt(hero.GetHP(true) * hero.GetAtk(isMelee, true) / hero.GetAtkSpeed(isMelee, true));
    const CharacterDefinition& first = Game().UnitsGroup()->GetCharacterData(1)->baseData();
    return power / std::sqrt(first.hp * first.meleeAtk / first.meleeAtkSpeed);
}

std::vector<CharacterData*> CampaignPlayer::Team() const {
    std::vector<CharacterData*> team;
    for (int id : Game().UnitsGroup()->CharactersEquipped())
        team.push_back(Game().UnitsGroup()->GetCharacterData(id));
    std::ranges::sort(team, std::greater(), [](CharacterData* hero) { return PowerOf(*hero); });
    return team;
}

// The field holds about five kinds of heroes at a time; a smaller team calls the same ones again. The cook
// decides how many come.
float CampaignPlayer::Strength() const {
    auto team = Team();
    size_t count = std::min<size_t>(team.size(), 5);
    float sum = 0;
    for (size_t i = 0; i < count; ++i) sum += PowerOf(*team[i]);
    float variety = 1 + 0.05f * float(count - 1);
    float food = float(100 + Game().FoodGuyData()->GetFoodSpeed()) / 110;
    return sum / float(count) * variety * food;
}

static float EnemyGrowth() { return 1 + float(LogicAPI::GetEnemyHP(10000)) / 10000; }

// What a stage is meant to ask for: the first ones are won by anybody, then each asks for a little more.
// Whatever the growth of the enemies does not bring by itself is brought by the waves.
float CampaignPlayer::Enemy() const {
    float wins = float(Game().MissionsGroup()->CountMissionWin());
    return 0.7f + 0.18f * wins * wins / (wins + 8);
}

// ---- a visit

void CampaignPlayer::Pass(int minutes) {
    mRun.clock->Advance(minutes * 60);
    mRun.engine.Frame();
}

// The three bosses can be fought once each; they are weaker than the missions at which they open.
void CampaignPlayer::FightBoss() {
    int level = Game().MissionsGroup()->CountMissionWin() + 1;
    if (level < LogicAPI::LevelUnlocedkBoss(Game().GameConfigGroup()->PlayingBoss())) return;
    Pass(kMinutesPerBattle);
    TakeHome(Game().MissionsGroup()->Cleared(Config::TYPE_MODE_BOSS, {}));
}

bool CampaignPlayer::Fight() {
    MissionsGroup& missions = *Game().MissionsGroup();
    // The box before a battle is free once, then costs an advert.
    if (LogicAPI::CanShowPreUnit() && (mHabits.watchesAdverts || missions.CountRequestWinStreak() == 0))
        missions.ClaimRandomWinStreak();
    Pass(kMinutesPerBattle);
    float luck = engine::Random::Range(0.9f, 1.1f);
    bool won = Strength() * luck >= Enemy();
    std::map<int, int> kills{{IDs::UNIT_11_DEVIL, 20}};
    if (won && missions.CountMissionWin() == 3) {
        Game().TutorialsGroup()->Finish(TutorialsGroup::PRE_UNIT);
        missions.AddCountRequestWinStreak();
    }
    TakeHome(won ? missions.Cleared(Config::TYPE_MODE_DESTROY_BARRIER, kills)
                 : missions.Lose(Config::TYPE_MODE_DESTROY_BARRIER, kills));
    return won;
}

void CampaignPlayer::TakeHome(const std::vector<RewardInfo>& rewards) {
    for (const RewardInfo& reward : rewards) {
        if (reward.Type() != IDs::REWARD_TYPE_UNLOCK_CHARACTER)
            LogicAPI::ClaimReward(reward);
        else if (!Game().UnitsGroup()->GetUnit(false, reward.Id())->Unlocked())
            Game().UnitsGroup()->RemainShowClaimHero(reward.Id());
    }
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
    int waiting = units.ClaimHeroId(), lent = missions.PreUnitIdWinstreakBox();
    if (waiting != -1) {
        RescueHero(waiting);
    } else if (lent != -1 && Game().TutorialsGroup()->IsFinished(TutorialsGroup::PRE_UNIT) &&
               !units.GetUnit(false, lent)->Unlocked()) {
        if (mHabits.watchesAdverts || units.CountClaimHero() == 0) RescueHero(lent);
        missions.SetPreUnitIdWinstreakBox(-1);
    } else if (mHabits.watchesAdverts && level != mLastBox && HasMysteryBox(level)) {
        OpenMysteryBox();
        mLastBox = level;
    }

    if (LogicAPI::CanShowWheelPanel() && Game().WheelData()->FreeSpin()) SpinWheel(true);
    if (LogicAPI::CanShowWatchGetGemPanel() && mHabits.watchesAdverts) WatchAdverts();
    EmptySafes();
    FightBoss();
    Spend();
    if (LogicAPI::CanShowWheelPanel() && mHabits.spinsForGems)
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

// Those of the shop, which pay gems and gold a few times in eight hours.
void CampaignPlayer::WatchAdverts() {
    GameConfigGroup& config = *Game().GameConfigGroup();
    for (; config.CheckCanWhatchGetGem(); config.WatchGetGemDone())
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 50});
    for (; config.CheckCanWhatchGetGold(); config.WatchGetGoldDone())
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_GOLD_FACTOR, 3, 1});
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

// Buys until nothing can be paid any more: ranks, then levels; now and then the cook and the truck get their
// turn.
void CampaignPlayer::Spend() {
    if (!LogicAPI::CanShowUpgrade()) return;
    CurrenciesGroup& purse = *Game().CurrenciesGroup();
    for (bool bought = true; bought;) {
        bought = false;
        auto team = Team();
        if (!mHabits.raisesFavourites) std::ranges::reverse(team);
        for (CharacterData* hero : team)
            if (hero->IsMaxLevel() && purse.Pay(IDs::CURRENCY_CASH, hero->GetCostUpRank()))
                bought = hero->RankUp();
        for (CharacterData* hero : team) {
            if (bought) break;
            if (!hero->IsMaxLevel() && purse.Pay(IDs::CURRENCY_GOLD, hero->GetCostUpgrade()))
                bought = hero->LevelUp();
        }
        int wins = Game().MissionsGroup()->CountMissionWin();
        FoodGuyData& cook = *Game().FoodGuyData();
        VehicleData& truck = *Game().VehicleData();
        if (!cook.IsMaxLevel() && wins > 8 * cook.Level() &&
            purse.Pay(IDs::CURRENCY_GOLD, cook.GetCurrentCostUpgrade()))
            bought = cook.LevelUp();
        if (wins > 6 * truck.Level() && purse.Pay(IDs::CURRENCY_GOLD, truck.GetCurrentCostUpgrade()))
            bought = truck.LevelUp();
    }
}

std::vector<CampaignPlayer::Step> CampaignPlayer::Play(int missions) {
    constexpr int kGivesUp = 50;
    std::vector<Step> steps;
    double start = mRun.clock->steady;
    int battles = 0;
    for (int mission = 1; mission <= missions; ++mission) {
        int tries = 0;
        float strength = 0, enemy = 0, growth = 0;
        for (bool won = false; !won && tries < kGivesUp; ++tries) {
            strength = Strength(), enemy = Enemy(), growth = EnemyGrowth();
            won = Fight();
            VisitHome();
            if (++battles % mHabits.battlesInARow == 0) {
                Pass(mHabits.minutesAway);
                VisitHome();
            }
        }
        auto team = Team();
        auto progress = [](CharacterData* hero) {
            return float(hero->Rank()) + float(hero->Level() - 1) / 25;
        };
        float sum = 0;
        for (CharacterData* hero : team) sum += progress(hero);
        CharacterData* best = *std::ranges::max_element(team, {}, progress);
        steps.push_back({.mission = mission,
                         .tries = tries,
                         .hours = (mRun.clock->steady - start) / 3600,
                         .heroes = int(Game().UnitsGroup()->GetUnitsUnlocked().size()),
                         .team = int(team.size()),
                         .bestRank = best->Rank(),
                         .bestLevel = best->Level(),
                         .meanRank = sum / float(team.size()),
                         .truck = Game().VehicleData()->Level(),
                         .cook = Game().FoodGuyData()->Level(),
                         .gold = Game().CurrenciesGroup()->GetGold(),
                         .gems = Game().CurrenciesGroup()->GetCash(),
                         .strength = strength,
                         .enemy = enemy,
                         .growth = growth});
        if (tries == kGivesUp) break;
    }
    return steps;
}

std::string CampaignPlayer::Table(const std::vector<Step>& steps) {
    std::string table =
        "mission tries  hours heroes team  best  mean truck cook    gold  gems  strength  enemy  growth  "
        "waves\n";
    for (const Step& step : steps) {
        char line[160];
        std::snprintf(line, sizeof line,
                      "%7d %5d %6.1f %6d %4d %2d/%-2d %5.2f %5d %4d %7d %5d %9.2f %6.2f %7.2f %6.2f\n",
                      step.mission, step.tries, step.hours, step.heroes, step.team, step.bestRank,
                      step.bestLevel, double(step.meanRank), step.truck, step.cook, step.gold, step.gems,
                      double(step.strength), double(step.enemy), double(step.growth),
                      double(step.enemy / step.growth));
        table += line;
    }
    return table;
}
