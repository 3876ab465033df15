#include <gtest/gtest.h>

#include <functional>

#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/GameRun.h"
#include "model/design/TypeManager.h"
#include "model/design/stage/InfoEnemyWave.h"
#include "model/design/unit/InfoUnitData.h"
#include "model/economy/LogicAPI.h"
#include "units/damage/CheckBeHitSystem.h"
#include "units/damage/DmgUnitHelper.h"

namespace {

using T = TypeManager;

class Numbers : public testing::Test {
protected:
    Numbers() { Config::typeModeInGame = Config::TYPE_MODE_DESTROY_BARRIER; }
    ~Numbers() override { Config::typeModeInGame = Config::TYPE_MODE_DESTROY_BARRIER; }

    static InfoUnitData Fighter() {
        InfoUnit design{
            .id = 2, .hp = 200, .luck = 40, .critDmg = 3, .atkMeleeBase = 101, .atkRangeBase = 20};
        design.speedAttack = 1;
        design.speedAttackRange = 2;
        design.rangeAttackX = 0.7f;
        InfoUnitData unit(design);
        unit.SetupInfo();
        return unit;
    }
    static InfoBlow Blow() {
        return {.typeAttack = T::ATTACK_TYPE_MELEE, .damAttack = 1, .damRateAttack = 1};
    }
    static DamageIntoUnit HitBy(const InfoUnitData& unit, const InfoBlow& blow, bool isSkill = false,
                                float share = 1) {
        return DmgUnitHelper::GetDmgIntoUnit(
            {7, T::HIT_ATTACK_ALLY, T::VATTHE_UNIT, {1, 0}, {}, isSkill, share}, unit, EffectsHitOnDmg{},
            blow);
    }
};

TEST_F(Numbers, WhatAHitOf101Takes) {
    struct Case {
        const char* what;
        int type, element, expected;
        std::function<void(DamageIntoUnit&, InfoUnitData&)> change = [](auto&, auto&) {};
    };
    const Case cases[] = {
        {"a blow meets resistance and both armours", T::ATTACK_TYPE_MELEE, 0, 50 - 12},
        {"so does a pushing one", T::ATTACK_TYPE_MELEE_KNOCKBACK, T::ATTACK_RACE_STUN, 50 - 12},
        {"a shot meets a weakness and one armour", T::ATTACK_TYPE_RANGE, 0, 131 - 10},
        {"a blast meets nothing", T::ATTACK_TYPE_EXPLOTION, 0, 101},
        {"nor does thunder", T::ATTACK_TYPE_MELEE, T::ATTACK_RACE_THUNDER, 101},
        {"poison passes armour", T::ATTACK_TYPE_MELEE, T::ATTACK_RACE_POISON, 75},
        {"the fireproof lose 1", T::ATTACK_TYPE_MELEE, T::ATTACK_RACE_FIRE, 1},
        {"unless the attack has no least damage", T::ATTACK_TYPE_MELEE, T::ATTACK_RACE_FIRE, 0,
         [](auto& hit, auto&) { hit.infoAttack.baseData.damAttack = 0; }},
        {"luck makes a critical hit", T::ATTACK_TYPE_EXPLOTION, 0, 166,
         [](auto& hit, auto&) { hit.isCrit = true; }},
        {"but not on a base", T::ATTACK_TYPE_EXPLOTION, 0, 101,
         [](auto& hit, auto& victim) { hit.isCrit = true, victim.basedata.isBaseNormal = true; }},
        {"only the bonuses that fit count", T::ATTACK_TYPE_EXPLOTION, 0, 141,
         [](auto& hit, auto& victim) {
             hit.infoAttack.atkToFlyUnit = 40.9f, hit.infoAttack.atkToBossUnit = 30;
             victim.basedata.typeMove = T::TYPE_UNIT_MOVE_FLY;
         }},
        {"each of the first factors cuts off", T::ATTACK_TYPE_EXPLOTION, 0, 113,  // 151, 226, 113
         [](auto& hit, auto&) {
             hit.infoAttack.baseData.damRateAttack = hit.infoAttack.baseData.rateDamBySkill = 1.5f;
             hit.hesoDamXuyen = 0.5f;
         }},
        {"the last ones cut off once", T::ATTACK_TYPE_EXPLOTION, 0, 117,  // (5 + 151.5) * 1.5 * 0.5
         [](auto& hit, auto&) {
             hit.damAddMore = 5, hit.infoAttack.rateDamBonus = hit.hesoPWDMG = 1.5f, hit.hesoBulletDmg = 0.5f;
         }},
        {"protection comes after armour", T::ATTACK_TYPE_MELEE, 0, 19,
         [](auto&, auto& victim) { victim.ratePWResDMG = 0.5f; }},
        {"and leaves healing whole", T::ATTACK_TYPE_EXPLOTION, T::ATTACK_RACE_REGEN_HEAL, 101,
         [](auto&, auto& victim) { victim.ratePWResDMG = 0.5f; }},
        {"a spread excludes its upper end", T::ATTACK_TYPE_EXPLOTION, 0, 104,
         [](auto& hit, auto&) {
             hit.infoAttack.baseData.rdMinDam = 3, hit.infoAttack.baseData.rdMaxDam = 4;
         }},
        {"and needs both ends", T::ATTACK_TYPE_EXPLOTION, 0, 101,
         [](auto& hit, auto&) { hit.infoAttack.baseData.rdMaxDam = 900; }},
    };
    for (const Case& one : cases) {
        InfoUnitData victim(InfoUnit{
            .fireResist = 100, .poisonResist = 25, .meleeResist = 50, .rangeResist = -30, .armor = 10});
        victim.meleeArmor = 2;
        InfoBlow blow = Blow();
        blow.typeAttack = one.type;
        blow.raceAttack = one.element;
        DamageIntoUnit hit = HitBy(Fighter(), blow);
        one.change(hit, victim);
        EXPECT_EQ(victim.GetDamPhaiNhan(hit), one.expected) << one.what;
    }
}

TEST_F(Numbers, SkillsTakeAShareOfTheAttack) {
    InfoUnitData unit = Fighter();
    unit.atkMeleeBaseNotMultiWepaonAbility = 0;
    EXPECT_EQ(HitBy(unit, Blow(), true, 0.5f).baseDmgAtkMelee, 50);
    unit.atkMeleeBaseNotMultiWepaonAbility = 80;
    EXPECT_EQ(HitBy(unit, Blow(), true, 0.5f).baseDmgAtkMelee, 40);

    // A plain hit only remembers the share; the blast that follows it takes it.
    DamageIntoUnit plain = HitBy(unit, Blow(), false, 0.5f);
    EXPECT_EQ(plain.baseDmgAtkMelee, 101);
    DamageIntoUnit blast = DmgUnitHelper::GetExplosion(plain, {3, 4});
    EXPECT_EQ(blast.baseDmgAtkMelee, 50);
    EXPECT_EQ(blast.infoAttack.directionHit, engine::Vec2{});
    EXPECT_EQ(blast.mKeyDicUnit, 7);

    unit.isWillCritAttack = true;
    InfoBlow neverCritical = Blow();
    neverCritical.isNotCritDmg = true;
    EXPECT_TRUE(HitBy(unit, Blow()).isCrit);
    EXPECT_FALSE(HitBy(unit, neverCritical).isCrit);

    InfoBlow ground = Blow();
    ground.damAttack = 12.7f;
    EXPECT_EQ(
        Fighter().GetDamPhaiNhan(DmgUnitHelper::GetDmgIntoUnit({.typeHit = T::HIT_ATTACK_AREA}, ground)), 12);
}

TEST_F(Numbers, AStageEntryAndTheModeMakeTheUnit) {
    Device device;
    GameRun game(device);
    InfoEnemyWave entry{.typeTag = T::TAG_INDEX_ZOMBIE,
                        .rank = 2,
                        .level = 5,
                        .atkAdd = 9,
                        .hpAdd = 50,
                        .atkSpeedAdd = 0.98f,
                        .luckAdd = 10};
    entry.hpSizeAdd = entry.atkSizeAdd = 0.5f;
    auto enter = [&](int mode) {
        Config::typeModeInGame = mode;
        InfoUnitData unit(Fighter().basedata);
        unit.SetInfoUnit(&entry, false, false);
        unit.SetupInfo();
        return unit;
    };
    InfoUnitData unit = enter(Config::TYPE_MODE_DESTROY_BARRIER);
    EXPECT_EQ(unit.hp, 375);
    EXPECT_EQ(unit.atkMelee, 165);
    EXPECT_EQ(unit.atkSpeedMelee, 0.05f);
    EXPECT_EQ(unit.tileCrit, 12);
    EXPECT_FLOAT_EQ(unit.rateBonusCritDmg, 1.75f);
    EXPECT_TRUE(unit.maxRange >= 0.7f && unit.maxRange <= 1.7f);
    EXPECT_EQ(enter(Config::TYPE_MODE_SOLO_CLEAR_MAP).rateBonusCritDmg, 3);

    unit = enter(Config::TYPE_MODE_BOSS);
    EXPECT_EQ(unit.level, 16);
    EXPECT_EQ(unit.hp, 375 + LogicAPI::GetEnemyHPModeBoss(250, 16));

    unit = enter(Config::TYPE_MODE_DESTROY_BARRIER_PVP);
    EXPECT_EQ(unit.basedata.hp, int(LogicAPI::GetHeroHP(200, 5, 2)));
    EXPECT_EQ(unit.atkMeleeBaseNotMultiWepaonAbility, unit.atkMelee);
    EXPECT_GT(unit.atkMelee, 165);

    entry.hpAdd = -999;
    EXPECT_EQ(enter(Config::TYPE_MODE_DESTROY_BARRIER).hp, 1);
}

TEST_F(Numbers, OnlyBlowsAndShotsAreFollowedByAPause) {
    InfoUnitData unit = Fighter();
    for (int type : {T::ATTACK_TYPE_MELEE, T::ATTACK_TYPE_RANGE, T::ATTACK_TYPE_EXPLOTION})
        unit.basedata.arrInfoAttackUnit.emplace_back().typeAttack = type;
    auto pauseAfter = [&](int index) { return unit.ActiveDelayAttack(index), unit.timeWaitAttack; };
    EXPECT_EQ(pauseAfter(0), 1);
    EXPECT_EQ(pauseAfter(1), 2);
    EXPECT_EQ(pauseAfter(2), 0);
    unit.rateSpeedAttack = 1.5f;
    unit.amountBurst = 3;
    unit.bonusAtkSpeedBurst = 1;
    EXPECT_EQ(pauseAfter(1), (2 * 3 + 1 * 2) * 1.5f);
}

TEST_F(Numbers, DeathsAreDrawnByWeightAndRevivalsRunOut) {
    InfoUnitData unit = Fighter();
    unit.basedata.arrTypeDie = {1, 3, 4};
    unit.basedata.arrRateTypeDie = {3, 0, 1};
    engine::Random::Seed(1);
    int counts[5] = {};
    for (int i = 0; i < 1000; ++i) ++counts[unit.GetTypeDieNormal()];
    EXPECT_EQ(counts[3], 0);
    EXPECT_NEAR(counts[4], 250, 50);

    unit.indexRivive = 2;
    for (bool granted : {true, true, false}) EXPECT_EQ(unit.UseRivive(), granted);
}

TEST_F(Numbers, WhoFeelsWhoseHits) {
    auto felt = [](int body, int side) {
        std::string kinds;
        for (int kind = 0; kind <= T::HIT_ATTACK_SOUL; ++kind)
            if (CheckBeHitSystem::TakesHit(body, side, kind)) kinds += std::to_string(kind);
        return kinds;
    };
    EXPECT_EQ(felt(T::VATTHE_UNIT, T::TAG_INDEX_ALLY), "13456");
    EXPECT_EQ(felt(T::VATTHE_UNIT, T::TAG_INDEX_ENEMY), "23456");
    EXPECT_EQ(felt(T::VATTHE_UNIT, T::TAG_INDEX_ZOMBIE), "12456");
    EXPECT_EQ(felt(T::VATTHE_BARRIER_MISSION, T::TAG_INDEX_ENEMY), "234");
    EXPECT_EQ(felt(T::VATTHE_UNIT, T::TAG_INDEX_WILD), "");
    EXPECT_EQ(felt(T::VATTHE_SOUL, T::TAG_INDEX_ALLY), "");
}

}  // namespace

TEST_F(Numbers, AbilitiesOfAWorldRunRaiseTheUnit) {
    InfoUnitData unit = Fighter();
    unit.damAddAttack = 1000;  // what the stage added is forgotten
    unit.percentBaseAtk = 1.5f;
    unit.bonusAtkBoost = unit.bonusPercentMaxHp = unit.healingEffency = 0.5f;
    unit.bonusAtkSpeedBoost = 1;
    unit.RefreshInfoPickAbilitiesSkill();
    EXPECT_EQ(unit.atkMelee, 151 + 75);
    EXPECT_EQ(unit.hp, 300);
    EXPECT_EQ(unit.atkSpeedRange, 1);

    unit.valueRegenHpEndRound = 10;
    unit.percentRegenHpEndRound = unit.bonusPercentRegenHpKillBoost = 0.25f;
    EXPECT_EQ(unit.GetHpRegenEndStage(), 90);
    EXPECT_EQ(unit.GetHpRegenKillEnemy(10), 2) << "halves go to the even neighbour";
    EXPECT_EQ(unit.GetHpRegenKillEnemy(14), 4);
}
