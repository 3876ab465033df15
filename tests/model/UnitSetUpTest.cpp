/*
 * Checks how the fixed design of a unit and the player's progress become the InfoUnitData used in
 * one battle. The fixture sets the game mode, lets a new ManagerInfoUnit load the unit and returns
 * the result, which the tests compare with CharacterData, VehicleData or the design. The design is
 * a shared resource, so what a battle changes must stay in its own copy. The tests of perks put a
 * small table of their own in place of Data/UnitPerks.
 */
#include <gtest/gtest.h>

#include "engine/data/Resources.h"
#include "model/Config.h"
#include "model/GameRun.h"
#include "model/IDs.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/SetInfoIntoUnit.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/truck/VehicleData.h"

namespace {

class UnitSetUp : public testing::Test {
protected:
    // The mode is static and would otherwise leak into the tests that follow.
    ~UnitSetUp() override { Config::typeModeInGame = Config::TYPE_MODE_DESTROY_BARRIER; }

    // A unit of a new battle.
    InfoUnitData Load(int oldId, bool isArmyPlayer, int mode = Config::TYPE_MODE_DESTROY_BARRIER) {
        Config::typeModeInGame = mode;
        // A new manager each time, so that no unit prepared for an earlier battle is returned.
        auto* manager = engine::Object::Create("battle")->AddComponent<ManagerInfoUnit>();
        manager->SetInfoList({oldId}, isArmyPlayer);
        return manager->GetInfoUnit(oldId, isArmyPlayer);
    }
    static const InfoUnit& Design(int oldId) {
        return engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc + std::to_string(oldId))
            ->infoUnit;
    }

    // Must stand before the game, which is built on it: members are built in this order and
    // destroyed in reverse.
    Device device;
    GameRun game{device};
};

}  // namespace

TEST_F(UnitSetUp, HeroesAndTheTruckBringWhatThePlayerHasReached) {
    CharacterData& hero = *game->UnitsGroup()->GetCharacterData(IDs::UNIT_1_GUARD);
    // Level 5 and rank 2, which the check below joins into 2 * 10 + 5 = 25.
    hero.LoadInfo(1, 5, 2);
    for (bool isArmyPlayer : {true, false}) {
        InfoUnitData unit = Load(IDs::OLD_UNIT_1_GUARD, isArmyPlayer);
        EXPECT_EQ(unit.basedata.hp, int(hero.GetHP(isArmyPlayer)));
        EXPECT_EQ(unit.atkMeleeBase, int(hero.GetAtk(true, isArmyPlayer)));
        EXPECT_EQ(unit.basedata.courageCost, hero.baseData().foodRequired);
        EXPECT_EQ(unit.basedata.name, hero.baseData().name);
        EXPECT_EQ(unit.rankUnit * 10 + unit.level, 25);
        EXPECT_EQ(unit.idDataUnit, IDs::UNIT_1_GUARD);
        EXPECT_TRUE(unit.dataIsUnit);
    }
    // The same hero has more health on the player's side, which is why the loop asks for the
    // values of each side.
    EXPECT_GT(hero.GetHP(true), hero.GetHP(false));

    game->VehicleData()->LevelUp();
    InfoUnitData truck = Load(Config::ID_CB_BASE_ALLY, true);
    EXPECT_EQ(truck.basedata.hp, 9000);
    // Level 2 raises the attack from 20 to 24, for melee and range alike. The value inside
    // basedata keeps the one of the design.
    EXPECT_EQ(truck.atkMeleeBase, 24);
    EXPECT_EQ(truck.atkRangeBase, 24);
    EXPECT_EQ(truck.basedata.atkMeleeBase, Design(Config::ID_CB_BASE_ALLY).atkMeleeBase);
    EXPECT_TRUE(SetInfoIntoUnit::CheckUnlockUnit(IDs::OLD_UNIT_1_GUARD));
    EXPECT_FALSE(SetInfoIntoUnit::CheckUnlockUnit(IDs::OLD_UNIT_2_GUNNER));
    // The truck is no hero, so it does not count as an unlocked unit.
    EXPECT_FALSE(SetInfoIntoUnit::CheckUnlockUnit(Config::ID_CB_BASE_ALLY));
}

TEST_F(UnitSetUp, SkillsAreHurriedForOneBattleOnly) {
    const InfoSkillUnit& design = Design(IDs::OLD_UNIT_1_GUARD).arrInfoSkillUnit[0];
    const float countDown = design.countDown;
    // Gives the chance named in the first group of conditions, or 100 if none is named, since a
    // skill without such a condition is not left to luck.
    auto chanceOf = [](const InfoSkillUnit& skill) {
        for (const ConditionAction& condition : skill.listDkUseSkill.at(0).dkActions)
            if (condition.typeDk == TypeManager::DKACTION_XAC_SUAT) return condition.indexAction;
        return 100;
    };
    const int chance = chanceOf(design);
    ASSERT_EQ(design.listDkUseSkill.size(), 1u);
    // A design with a chance of 100 could not show the difference between sure and unchanged.
    ASSERT_LT(chance, 100);
    // The factor applies to the countdown, and isSure means a chance of 100. The two are
    // independent: a player without a win gets the sure skill at the usual countdown.
    struct {
        int mode, wins;
        bool isArmyPlayer;
        float factor;
        bool isSure;
    } cases[] = {{Config::TYPE_MODE_DESTROY_BARRIER_PVP, 5, true, 0.8f, true},
                 {Config::TYPE_MODE_DESTROY_BARRIER_PVP, 5, false, 0.8f, true},
                 {Config::TYPE_MODE_BOSS, 5, false, 0.5f, true},
                 {Config::TYPE_MODE_BOSS, 5, true, 1, false},
                 {Config::TYPE_MODE_DESTROY_BARRIER, 0, true, 1, true},
                 {Config::TYPE_MODE_DESTROY_BARRIER, 0, false, 1, false},
                 {Config::TYPE_MODE_DESTROY_BARRIER, 5, true, 1, false}};
    // Going through the cases twice shows that factors do not pile up: a design changed by the
    // first battle would give 0.8 * 0.8 = 0.64 in the second.
    for (int battle = 0; battle < 2; ++battle)
        for (auto [mode, wins, isArmyPlayer, factor, isSure] : cases) {
            game->MissionsGroup()->SetCountMissionWin(wins);
            InfoUnitData unit = Load(IDs::OLD_UNIT_1_GUARD, isArmyPlayer, mode);
            const InfoSkillUnit& skill = unit.basedata.arrInfoSkillUnit[0];
            EXPECT_FLOAT_EQ(skill.countDown, countDown * factor);
            EXPECT_EQ(chanceOf(skill), isSure ? 100 : chance);
        }
    EXPECT_EQ(design.countDown, countDown);
}

TEST(UnitPerks, OneOfNobodyIsNamedAndCostsNoHero) {
    // Perk 11 names a unit that does not exist, perk 12 one that does. The bad entry is reported
    // and left out, and neither the other perk nor the heroes are lost with it.
    Tables tables{{"UnitPerks", R"([{"id": 11, "unitId": 404}, {"id": 12, "unitId": 1}])"}};
    Device device;
    GameRun game(device, tables.path);
    EXPECT_EQ(game.run.errors.back(), "Data/UnitPerks: perk 11 is for unit 404, which Data/Units lacks");
    EXPECT_FALSE(game->UnitsGroup()->GetPerk(11));
    EXPECT_TRUE(game->UnitsGroup()->GetPerk(12));
    EXPECT_FALSE(game->UnitsGroup()->GetUnitsUnlocked().empty());
}

TEST(UnitPerks, CountOnceTheyAreReached) {
    Tables tables{{"UnitPerks", R"([
        {"id": 11, "unitId": 1, "requiredLevel": 1, "Attributes": [
            {"id": 13, "value": 12.7}, {"id": 15, "value": 99.9}, {"id": 32, "value": 50}, {"id": 106, "value": 777}]},
        {"id": 12, "unitId": 1, "requiredLevel": 5, "Attributes": [
            {"id": 13, "value": 30}, {"id": 15, "value": 100}, {"id": 106, "value": 999}]}])"}};
    Device device;
    GameRun game(device, tables.path);
    auto load = [] {
        // Starts from an empty unit, without a design, so that the checked values come from the
        // hero and his perks.
        InfoUnitData unit;
        unit.basedata.guns.resize(2);
        SetInfoIntoUnit::SetInfoUnitFromDataUnit(unit, IDs::OLD_UNIT_1_GUARD, true);
        return unit;
    };
    InfoUnitData young = load();
    // 12.7 loses its fraction in a whole number.
    EXPECT_EQ(young.basedata.fireResist, 12);
    // 99.9 is not enough: the protection from stun takes the full 100 that perk 12 brings.
    EXPECT_FALSE(young.basedata.isNotBeStun);
    // 50 percent is kept as the fraction 0.5.
    EXPECT_EQ(young.rateTeamDmg, 0.5f);
    EXPECT_EQ(young.basedata.hp, 777);
    // Raises the hero to level 5, which perk 12 requires.
    game->UnitsGroup()->GetCharacterData(1)->LoadInfo(1, 5, 1);
    InfoUnitData grown = load();
    // The 30 of the later perk replaces the 12 and is not added to it; health likewise becomes
    // 999.
    EXPECT_EQ(grown.basedata.fireResist, 30);
    EXPECT_TRUE(grown.basedata.isNotBeStun);
    EXPECT_EQ(grown.basedata.hp, 999);
}
