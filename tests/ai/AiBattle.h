#pragma once
#include <gtest/gtest.h>

#include "ai/actions/ActionAI.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/plans/CoreMainGameHelper.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/player/BattleRun.h"
#include "engine/data/Json.h"
#include "model/design/DesignFile.h"
#include "units/unit/BrainUnit.h"

// A battle on an empty road with a truck that does not shoot, in which nothing may be logged as an error. Its
// units have no skills but those that the test gives them.
class AiBattle : public testing::Test {
protected:
    using T = TypeManager;
    static constexpr int kGuard = 2, kGunner = 14, kDevil = 1, kDog = 7;
    static constexpr const char* kTough = R"({"hpAdd": 1000000})";

    void SetUp() override {
        for (int idUnit : {kGuard, kGunner, kDevil, kDog}) GiveSkills(idUnit, "[]");
        ASSERT_TRUE(battle.Start({}));
        battle.Game().baseUnitA->brainUnit->SetTimeScale(0);
    }
    void TearDown() override { EXPECT_EQ(battle.Errors(), ""); }

    // A record as design files write it.
    template <class Record>
    static Record Written(const std::string& text, const std::string& folder = "Datas/DataPlanAIUnit/") {
        const std::string path = folder + "Test";
        const engine::JsonPlace place{path};
        Record record;
        engine::ReadJson(DesignFile::Expand(engine::ParseJson(text, place), path), record, place);
        return record;
    }

    static BaseUnit& Hero(int idUnit, engine::Vec2 pos) {
        return BattleRun::Place(idUnit, BattleRun::kHeroes, pos, kTough);
    }
    static BaseUnit& Devil(int idUnit, engine::Vec2 pos) {
        return BattleRun::Place(idUnit, BattleRun::kDevils, pos, kTough);
    }
    // A devil that only stands there.
    static BaseUnit& Dummy(engine::Vec2 pos) {
        BaseUnit& dummy = Devil(kDevil, pos);
        dummy.brainUnit->SetTimeScale(0);
        return dummy;
    }
    // The only guard, with plans of the test's own.
    static BaseUnit& GuardWith(const std::string& plans, engine::Vec2 pos = {0, -2}) {
        BaseUnit& guard = Hero(kGuard, pos);
        *BattleRun::Game().coreMainGameHelper->PlansOf(kGuard) = Written<AllPlanUse>(plans);
        PlansOf(guard).Setup();
        return guard;
    }
    // Gives a design these skills instead of its own, before its first unit comes.
    static void GiveSkills(int idUnit, const std::string& skills) {
        BattleRun::Design(idUnit).arrInfoSkillUnit =
            Written<std::vector<InfoSkillUnit>>(skills, "Datas/DataInfoUnit/");
        BattleRun::Design(idUnit).listIdSkillControl.clear();
    }
    static void MoveTo(BaseUnit& unit, engine::Vec2 pos) {
        unit.baseUnitData.position = unit.baseUnitData.positionOld = pos;
        unit.triggerMethodBaseUnitData.triggerUpdatePos();
    }

    static ControlPlanAI& PlansOf(const BaseUnit& unit) { return unit.Plans(); }
    static int PlanOf(const BaseUnit& unit) { return PlansOf(unit).khActive.typeKH; }
    static int ActionOf(const BaseUnit& unit) { return PlansOf(unit).TypeActionNow(); }
    static int TargetOf(const BaseUnit& unit) { return unit.baseUnitData.keyDicMainTarget; }
    bool UntilAction(const BaseUnit& unit, int typeAction, float seconds = 10) {
        return battle.Until([&] { return ActionOf(unit) == typeAction; }, seconds);
    }

    BattleRun battle;
};
