/*
 * Turns the player's progress and the caller's arguments into gold, prices and strengths, and
 * draws places by weight. Wins and Boss read that progress from GameData, which must exist before
 * the formulas that use them are called. The attack formulas of heroes and enemies pass on to the
 * health ones, so a change there moves both. The only state changed here is the pair of counters
 * behind the chest on the main panel.
 */
#include "model/economy/LogicAPI.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/design/TypeManager.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"

static int Wins() { return GameData::Instance()->MissionsGroup()->CountMissionWin(); }
static int Boss() { return GameData::Instance()->GameConfigGroup()->PlayingBoss(); }

// ---- gold and gems

int LogicAPI::GetRewardGoldByMission(int factor, int value) {
    // A gift code may name any amount.
    double gold = double(factor) * value * (52 * Wins() + 520);
    return int(std::min<double>(gold, std::numeric_limits<int>::max()));
}
int LogicAPI::GetRewardGoldLoseByMission(int factor, int value, int kills) {
    // The second figure caps the pay by kills. After 10 wins, factors 1 and 1 give 780; 8 kills
    // allow 8 * 10 * 5 + 200 = 600, so 600 is paid.
    return std::min(factor * value * (26 * Wins() + 520), kills * Wins() * 5 + 200);
}
int LogicAPI::GetRewardGoldWinByPVP(int factor, int value, int /*kills*/) {
    return factor * value * (26 * Wins() + 520);
}
int LogicAPI::GetRewardGoldLoseByPVP(int factor, int value, int /*kills*/) {
    return factor * value * (10 * Wins() + 520);
}
int LogicAPI::GetRewardGoldBoss() { return 3500 * Boss(); }
int LogicAPI::GetRewardGemBoss() { return 30 * Boss() + 70; }
int LogicAPI::GoldBonus(int bonusCount, int goldEarned) { return std::min(2 * goldEarned, 50 * bonusCount); }

// ---- heroes

int LogicAPI::GetHeroLevelMax(int /*rank*/) { return HERO_LEVEL_MAX; }
int LogicAPI::GetHeroRankMax() { return HERO_RANK_MAX; }

float LogicAPI::GetHeroHP(float base, int level, int rank) {
    if (Config::gpTestStage) return base;
    // Each level past the first adds 5% of the base and each such rank 120%: base 100 at level 5
    // and rank 2 is 100 + 20 + 120 = 240.
    return base + 0.05f * base * float(level - 1) + 0.05f * base * float(24 * rank - 24);
}
float LogicAPI::GetHeroAtk(float base, int level, int rank) { return GetHeroHP(base, level, rank); }

float LogicAPI::GetHeroATKSpeed(float base, int level, int rank) {
    if (Config::gpTestStage) return base;
    // From rank 2 on the level no longer counts and the full 24 steps are taken, which leaves 40%
    // of the base unless maxSpeedAtk is more.
    int steps = rank < 2 ? level - 1 : HERO_LEVEL_MAX - 1;
    return std::max(ConfigGP::maxSpeedAtk, base - 0.025f * base * float(steps));
}

int LogicAPI::GetHeroCostUpgrade(int level, int rank, int /*rarity*/) {
    return 20 * rank * (level - 1) + 100;
}
int LogicAPI::GetHeroCostUpRank(int rank, int rarity) {
    if (rank < 2) return 40;
    // Rarities 1 to 4 step by 20 to 50, others by 10. Rarity 4 costs 50 * 2 + 40 = 140 at rank 3;
    // at rank 7 the sum is 340 and is held at 300.
    int step = rarity >= 1 && rarity <= 4 ? 10 * rarity + 10 : 10;
    return std::min(300, step * (rank - 1) + 40);
}

// ---- the food truck and its cook

VehicleLevelDefinition LogicAPI::GetVehicleLevelDefinition(int level) {
    return {.level = level,
            .cost = GetCoinUpdateVehicle(level),
            .startingFood = std::min(5 * level + 15, START_FOOD),
            .hp = float(1000 * level + 7000),
            .atk = float(4 * level + 16),
            .skin = "default"};
}
FoodGuyLevelDefinition LogicAPI::GetFoodGuyLevelDefinition(int level) {
    return {.level = level, .cost = GetCoinUpdateFoodGuy(level), .foodSpeed = 5 * level + 5, .skin = "1"};
}
int LogicAPI::GetCoinUpdateVehicle(int level) { return 2000 * level; }
int LogicAPI::GetCoinUpdateFoodGuy(int level) { return 2000 * level; }

// ---- enemies

float LogicAPI::GetBonusEnemy(int level) {
    // The first band that fits wins, so they must stay in rising order. The table is built at each
    // call, so a bonus changed at run time counts at once.
    const std::pair<int, float> bands[] = {
        {STAGE_CHECK_1, ENEMY_BONUS_BY_MAP_1_TO_10},  {STAGE_CHECK_2, ENEMY_BONUS_BY_MAP_11_TO_19},
        {STAGE_CHECK_3, ENEMY_BONUS_BY_MAP_20_TO_28}, {STAGE_CHECK_4, ENEMY_BONUS_BY_MAP_29_TO_37},
        {STAGE_CHECK_5, ENEMY_BONUS_BY_MAP_38_TO_46}, {STAGE_CHECK_6, ENEMY_BONUS_BY_MAP_47_TO_55},
        {STAGE_CHECK_7, ENEMY_BONUS_BY_MAP_56_TO_64}, {STAGE_CHECK_8, ENEMY_BONUS_BY_MAP_65_TO_73},
        {STAGE_CHECK_9, ENEMY_BONUS_BY_MAP_74_TO_82}};
    for (auto [last, bonus] : bands)
        if (level <= last) return bonus;
    return ENEMY_BONUS_BY_MAP;
}

int LogicAPI::GetEnemyHP(int base) {
    if (Config::gpTestStage) return 0;
    // The rate is that of the mission after the last win. With 23 wins, 20 steps at 0.006 on a
    // base of 1010 make 121.2, floored to 121.
    int steps = std::max(Wins() - START_COUNT_MISSION_HESO, 0);
    return int(std::floor(float(steps) * GetBonusEnemy(Wins() + 1) * float(base)));
}
int LogicAPI::GetEnemyAtk(int base) { return GetEnemyHP(base); }
int LogicAPI::GetAtkBonusSurfaceArea(int base) { return GetEnemyHP(base); }

int LogicAPI::GetEnemyHPModeBoss(int base, int level) {
    if (Config::gpTestStage) return 0;
    int boss = Boss();
    // Bosses 1 to 3 ignore the level and get negative steps. Boss 1 on a base of 1010 gives
    // -277.75, which floor takes down to -278.
    int steps = boss == 1 ? -11 : boss == 2 ? -9 : boss == 3 ? -5 : level - 1;
    return int(std::floor(float(steps) * ENEMY_BONUS_BY_MAP * float(base)));
}
int LogicAPI::GetEnemyAtkModeBoss(int base, int level) { return GetEnemyHPModeBoss(base, level); }

// ---- features

bool LogicAPI::CanShowUpgrade() { return Wins() >= 1; }
bool LogicAPI::CanShowWheelPanel() { return Wins() >= 2; }
bool LogicAPI::CanShowWatchGetGemPanel() { return Wins() >= 2; }
bool LogicAPI::CanShowPreUnit() { return Wins() >= 3; }
bool LogicAPI::CanShowBossPanel() { return Wins() >= 5; }
bool LogicAPI::CanShowRatePanel() { return Wins() >= 10; }

static bool HasInTeam(int heroes) {
    return std::ranges::count_if(GameData::Instance()->UnitsGroup()->GetEquippedUnits(),
                                 &UnitData::Unlocked) >= heroes;
}
bool LogicAPI::CanShowSafe1Panel() { return HasInTeam(3); }
bool LogicAPI::CanShowSafe2Panel() { return HasInTeam(5); }
bool LogicAPI::CanShowSafe3Panel() { return HasInTeam(7); }

int LogicAPI::LevelUnlocedkBoss(int boss) { return boss == 1 ? 11 : boss == 2 ? 21 : boss == 3 ? 35 : 9999; }

bool LogicAPI::CanShowNormalChestOnMainPanelAfterWinMission(int mainMenuShowCount) {
    if (Wins() < 5) return false;
    bool isSure = mainMenuShowCount == 0 || (Wins() == 6 && mainMenuShowCount > 0);
    // Each call moves the counters, so asking twice for one win counts as two. After a showing
    // they are 2 and 0: two calls are refused, then a draw may refuse up to three more, and the
    // sixth shows the chest.
    if (!isSure &&
        (countLockDaXuatHien >= 1 || (countLockChuaXuatHien < 5 && engine::Random::Range(0, 2) == 1))) {
        --countLockDaXuatHien;
        ++countLockChuaXuatHien;
        return false;
    }
    countLockDaXuatHien = 2;
    countLockChuaXuatHien = 0;
    return true;
}

int LogicAPI::GetTypeMoodUnitUI(int stageLevel, int rank, int level) {
    // Ranks chain 25 levels each: rank 2 at level 3 is 28, which is weaker than stage 33 but much
    // weaker than stage 34.
    int power = level + HERO_LEVEL_MAX * (rank - 1);
    if (power < stageLevel - LEVEL_VERRY_LOW_CHENH) return TypeManager::TYPE_MOOD_UI_UNIT_VERRY_LOW_LV;
    if (power < stageLevel) return TypeManager::TYPE_MOOD_UI_UNIT_LOW_LV;
    return power < stageLevel + LEVEL_VERRY_HIGHT_CHENH ? TypeManager::TYPE_MOOD_UI_UNIT_HIGHT_LV
                                                        : TypeManager::TYPE_MOOD_UI_UNIT_VERRY_HIGHT_LV;
}

// ---- luck

int LogicAPI::CalcRandomWithChances(const std::vector<int>& weights) {
    return CalcRandomWithChances(std::vector<float>(weights.begin(), weights.end()));
}

int LogicAPI::CalcRandomWithChances(const std::vector<float>& weights) {
    float total = std::accumulate(weights.begin(), weights.end(), 0.0f);
    if (!(total > 0)) return -1;
    float drawn = engine::Random::Range(0.0f, total);
    float sum = 0;
    // With weights 1 and 3, a draw of 2.5 passes the sum 1 and stops at 4, place 1.
    for (size_t i = 0; i < weights.size(); ++i)
        if (drawn < (sum += weights[i])) return int(i);
    return 0;
}

std::vector<int> LogicAPI::CalcRandomWithChancesNotDuplicate(const std::vector<int>& weights, int amount) {
    std::vector<int> candidates(weights.size());
    std::iota(candidates.begin(), candidates.end(), 0);
    // All places are given back in their order here, whatever their weights, even 0.
    if (amount >= int(weights.size())) return candidates;
    std::vector<int> drawn;
    int total = std::accumulate(weights.begin(), weights.end(), 0);
    if (total <= 0) return drawn;
    for (int i = 0; i < amount; ++i) {
        int left = engine::Random::Range(0, total);
        auto found =
            std::ranges::find_if(candidates, [&](int place) { return (left -= weights[size_t(place)]) < 0; });
        // When the candidates left weigh 0 together, none takes the count below 0; the first one
        // then fills the amount.
        if (found == candidates.end()) found = candidates.begin();
        drawn.push_back(*found);
        total -= weights[size_t(*found)];
        candidates.erase(found);
    }
    return drawn;
}
