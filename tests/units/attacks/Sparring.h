#pragma once
#include <gtest/gtest.h>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/player/BattleRun.h"
#include "engine/data/Json.h"
#include "model/design/DesignFile.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BrainUnit.h"

// A real battle in which one fighter of a made-up design practises on dummies, out of the truck's reach. All
// have round numbers, so that what a dummy has lost tells which hits it took.
class Sparring : public testing::Test {
protected:
    using T = TypeManager;
    using Losses = std::vector<int>;
    static constexpr int kHeroes = BattleRun::kHeroes, kDevils = BattleRun::kDevils;
    static constexpr int kGuard = 2, kGunner = 14, kDevil = 1;
    static constexpr float kLane = -2.2f;

    void TearDown() override { EXPECT_EQ(battle.Errors(), ""); }

    // Gives a kind of unit 1000 health, an attack of 100 and a plain blow, and then the members given.
    static void Redesign(int idUnit, const std::string& members) {
        engine::JsonPlace place{"Datas/DataInfoUnit/Sparring"};
        engine::Json design = engine::ParseJson(R"({
            "from": "Common#hero", "hp": 1000, "atkMeleeBase": 100, "atkRangeBase": 100, "speedMin": 15, "speedMax": 15,
            "speedAttack": 1, "speedAttackRange": 1, "arrTypeDie": [1], "arrRateTypeDie": [1],
            "arrInfoAttackUnit": [{"from": "Common#blow"}]})",
                                                place);
        design.update(engine::ParseJson("{" + members + "}", place));
        design["id"] = idUnit;
        engine::ReadJson(DesignFile::Expand(design, "Datas/DataInfoUnit/Sparring"),
                         BattleRun::Design(idUnit) = {}, place);
    }

    // A new battle, with the fighter at x 1.
    BaseUnit& Begin(const std::string& members, int idUnit = kGuard, const std::string& entry = "{}",
                    int side = kHeroes) {
        EXPECT_TRUE(battle.Start({}));
        dummies.clear();
        Redesign(kDevil, dummyDesign);
        Redesign(idUnit, members);
        return BattleRun::Place(idUnit, side, {1, kLane}, entry);
    }
    // It neither thinks nor walks.
    static BaseUnit& Still(BaseUnit& unit) {
        unit.brainUnit->SetTimeScale(0);
        return unit;
    }
    BaseUnit& Dummy(float x, float aside = 0, int side = kDevils) {
        BaseUnit& dummy = Still(BattleRun::Place(kDevil, side, {x, kLane + aside}));
        dummy.motionUnit->DoiMatTarget({1, kLane});
        return *dummies.emplace_back(&dummy);
    }

    static int Lost(const BaseUnit& unit) { return unit.unitHpData.maxHp - unit.unitHpData.hp; }
    Losses AllLost() const {
        Losses losses;
        for (const BaseUnit* dummy : dummies) losses.push_back(Lost(*dummy));
        return losses;
    }
    bool UntilHurt(const BaseUnit& unit, float seconds = 4) {
        int before = Lost(unit);
        return battle.Until([&] { return Lost(unit) > before; }, seconds);
    }
    // As if its animation had reached that blow of its first attack.
    void Strike(BaseUnit& unit, int event = 0) {
        unit.otherHelp->AttackActiveDmg(event, 0, false, 1, false);
        battle.Step();
    }
    static InfoSkillUnitData& SkillOf(BaseUnit& unit, int index = 0) {
        return unit.controlSkillUnit->allSkillUnitData.arrInfoSkillUnitData.at(size_t(index));
    }

    BattleRun battle;
    std::string dummyDesign;
    std::vector<BaseUnit*> dummies;
};
