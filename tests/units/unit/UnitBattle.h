#pragma once
#include <gtest/gtest.h>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/player/BattleRun.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/data/Json.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/design/DesignFile.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/ActionUnit.h"

// A battle on an empty road, in which the test places units and hits them. Nothing may be logged as an error.
class UnitBattle : public testing::Test, public BattleRun {
protected:
    static constexpr int kDevil = 1, kGuard = 2, kDog = 7, kHeadlessKnight = 11, kGunner = 14,
                         kMount = Config::ID_CB_UNIT_WILD_BULL;

    UnitBattle() : BattleRun(BattleSetup{}) {}
    void TearDown() override { EXPECT_EQ(Errors(), ""); }

    // A part of a design, in the words of the design files.
    template <class Record>
    static Record Written(const std::string& text) {
        engine::JsonPlace place{"the test's design"};
        Record record;
        engine::ReadJson(DesignFile::Expand(engine::ParseJson(text, place), "Datas/DataInfoUnit/Test"),
                         record, place);
        return record;
    }

    // One that stays where it is put.
    BaseUnit& Stand(int idUnit, int side, engine::Vec2 place = {0, -2}, const std::string& entry = "{}") {
        BaseUnit& unit = Place(idUnit, side, place, entry);
        unit.SetNotFindTarget();
        unit.motitionData.moveSpeed = unit.motitionData.speedJoinBattle = 0;
        Step(2);
        return unit;
    }

    // A blast of these fields that comes from the left, or from `by`. It arrives in the next step.
    static void Blast(BaseUnit& unit, const std::string& fields, const BaseUnit* by = nullptr) {
        auto blow =
            Written<InfoAttackUnit>(R"({"from": "Common#blast", "isNotCritDmg": true, )" + fields + "}");
        unit.infoMyself->AddDmgIntoVT(DmgUnitHelper::GetDmgIntoUnit(
            {.keyDicUnit = by ? by->Key() : -1,
             .typeHit = unit.IsAlly() ? TypeManager::HIT_ATTACK_ENEMY : TypeManager::HIT_ATTACK_ALLY,
             .typeVatThe = TypeManager::VATTHE_UNIT,
             .directionHit = {1, 0},
             .posStartHit = unit.baseUnitData.position - engine::Vec3{1, 0}},
            blow));
    }

    static bool IsGone(int key) { return !Game().GetUnitDic(key); }
    static engine::SkeletonRenderer& FigureOf(const BaseUnit& unit) {
        return *unit.trMySelf->GetComponentInChildren<engine::SkeletonRenderer>(true);
    }
    static std::string AnimationOf(const BaseUnit& unit) {
        return std::string(FigureOf(unit).Player().Current(0)->Name());
    }
};
