/*
 * Checks units drawn by a FrameAnimator in place of a skeleton: their states, blows, look
 * directions and death pieces. Make builds a guard from JSON with the player component under test,
 * and the tests then command it through its motionUnit and actionUnit or let it fight by itself.
 * Results are read from the animator's current state, from the target's health or from the pools.
 */
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/Template.h"
#include "units/effects/debris/DropItemDie.h"
#include "units/figures/frames/AnimUnitH1.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

class FramePlayers : public UnitBattle {
protected:
    // A guard that is drawn in frames. "player" is the text of its components.
    BaseUnit& Make(const std::string& player, const std::string& children = "") {
        // The player text is put after a comma in the component list of Img, so it must hold at
        // least one component. The children may stay empty, which leaves an empty list.
        engine::JsonPlace place{"the test's unit"};
        auto written = engine::ParseJson(
            R"({"name": "Frames", "from": "Unit/Common", "active": true, "position": [0, -2, 498],
            "components": [{"type": "BaseUnit", "idUnit": 2}, {"type": "OtherHelpUnit", "trHeightUnit": "Img"}],
            "children": [{"name": "Img", "components": [{"type": "FrameAnimator", "states": "../tests/units/figures/states"}, )" +
                player + R"(], "children": [)" + children + "]}]}",
            place);
        BaseUnit& unit =
            *engine::Template::Read(written, place)->Copy(nullptr, "Frames")->GetComponent<BaseUnit>();
        // The unit gets its data and side before its skills are set up, and both happen before a
        // test receives it.
        unit.SetInfoUnitGetData(kGuard, kHeroes);
        unit.controlSkillUnit->FirstSetup({});
        return unit;
    }
    static std::string StateOf(const BaseUnit& unit) {
        return unit.trMySelf->GetComponentInChildren<engine::FrameAnimator>()->CurrentState();
    }
};

}  // namespace

TEST_F(FramePlayers, TheCallsOfAStateDealTheBlowUnlessIceHoldsIt) {
    BaseUnit& devil = Stand(kDevil, kDevils, {1, -2});
    BaseUnit& guard = Make(R"({"type": "AnimUnitE1", "attackMelee2": "attack1"})");
    auto hurt = [&] { return devil.unitHpData.hp < devil.unitHpData.maxHp; };
    ASSERT_TRUE(Until([&] { return StateOf(guard) == "attack1"; }, 3));
    // Time stands still for the guard for one second after attack1 has begun. The blow must not
    // fall meanwhile, but within 0.3 s afterwards, and the state must then return to idle.
    guard.motionUnit->ActiveSetTimeScale(0, 1);
    EXPECT_FALSE(Until(hurt, 1));
    EXPECT_TRUE(Until(hurt, 0.3f));
    EXPECT_TRUE(Until([&] { return StateOf(guard) == "idle"; }, 0.5f));
}

TEST_F(FramePlayers, ABossIdlesInTheDirectionOfItsTarget) {
    BaseUnit& boss = Make(R"({"type": "AnimUnitEPigBoss"})");
    for (auto [target, state] :
         {std::pair{engine::Vec3{-3, 0}, "idle2"}, {{0, 3}, "idle"}, {{3, -3}, "idle5"}}) {
        boss.actionUnit->LookTargetPosition({}, target, 0.5f, true);
        // The idle state is asked for again after each look, and it is read without a step in
        // between, so the choice must be made within this call.
        boss.motionUnit->IdleActive();
        EXPECT_EQ(StateOf(boss), state);
    }
}

TEST_F(FramePlayers, AGunnerRaisesItsHandForHalfASecond) {
    BaseUnit& gunner = Make(R"({"type": "AnimUnitH1", "handObject": ["Hand"]})",
                            R"({"name": "Hand", "components": [{"type": "HandObject"}]})");
    const engine::Object& hand = *gunner.trMySelf->Find("Hand");
    gunner.actionUnit->LookTargetPosition({}, {2, 1.5f}, 0.5f, true);
    Pass(0.4f);
    // A line to {2, 1.5} rises at about 36.9 degrees from the origin and at about 60.3 from the
    // gunner's place, so 45 is a snapped direction and not the exact one.
    EXPECT_NEAR(hand.LocalAngle(), 45, 0.01f);
    EXPECT_NEAR(gunner.awarenessUnitData.directionLookAtAngle, 45, 0.01f);
    // This makes 0.6 s in all, past the half second asked for, and the hand must be back at
    // exactly 0.
    Pass(0.2f);
    EXPECT_EQ(hand.LocalAngle(), 0);
}

TEST_F(FramePlayers, AGunnerHitsTheMomentThatItAttacks) {
    BaseUnit& devil = Stand(kDevil, kDevils, {1, -2});
    BaseUnit& gunner = Make(R"({"type": "AnimUnitH1"})");
    gunner.motionUnit->AutoAttackActive(devil.trMySelf, devil.baseUnitData.position);
    // The attack is already over when the call returns, before time has moved. The damage itself
    // shows after the next step.
    EXPECT_TRUE(gunner.baseUnitData.endAttackActive);
    Step();
    EXPECT_LT(devil.unitHpData.hp, devil.unitHpData.maxHp);
}

TEST_F(FramePlayers, ADeathDropsAPieceAtItsCall) {
    BaseUnit& guard = Make(R"({"type": "AnimUnit5"})");
    // The pieces are counted anew at each call, below the root object of the pools.
    auto pieces = [] {
        return Game().controlPoolsGP->GetObject()->GetComponentsInChildren<DropItemDie>().size();
    };
    guard.motionUnit->DieActive(5);
    // Nothing has dropped after 0.1 s, and exactly one piece is there after 0.3 s, so the drop
    // waits for its moment in the death and does not come with DieActive.
    Pass(0.1f);
    EXPECT_EQ(pieces(), 0u);
    Pass(0.2f);
    EXPECT_EQ(pieces(), 1u);
}
