/*
 * Runs a random battle and fails when a unit stays in a temporary state longer than that state may
 * last. The test loop tops up both sides, pesters one random unit and lets some steps pass, until
 * the battle's clock reaches its limit. Meanwhile Watch(), hooked into the steps, measures for
 * each unit and state how long it has held without a break. Chance comes from one generator,
 * mChance, so a seed sets the course.
 */
#include <map>
#include <random>

#include "ai/plans/ControlPlanAI.h"
#include "battle/steering/JoystickBase.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BrainUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

constexpr int kAllHeroes[] = {2, 3, 5, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 45, 48, 49};
constexpr int kAllDevils[] = {1, 4, 6, 7, 19, 20, 22, 23, 24, 25, 27, 29, 32, 50};

// What a unit may be for a while, and never for good.
struct PassingState {
    const char* name;
    float mostSeconds;
    bool (*holds)(const BaseUnit&);
};
// Watch() keys its clocks by the address of an entry, so the entries must stay where they are for
// the length of the test.
constexpr PassingState kPassingStates[] = {
    {"without health", 15, [](const BaseUnit& unit) { return unit.unitHpData.hp <= 0 || unit.isHpZero; }},
    {"out of play", 15,
     [](const BaseUnit& unit) { return !unit.baseUnitData.isShowInBattle && !unit.baseUnitData.IsRider(); }},
    {"a thrown thing", 12,
     [](const BaseUnit& unit) { return unit.baseUnitData.indexTag == TypeManager::TAG_INDEX_SOUL; }},
    {"in the air", 6,
     [](const BaseUnit& unit) {
         return unit.baseUnitData.heightGravity != 0 && !unit.baseUnitData.IsRider();
     }},
    {"slowed by nothing", 0.1f,
     [](const BaseUnit& unit) {
         return unit.brainUnit->timeScale != 1 && !unit.motionUnit->isActiveTimeScale;
     }},
    {"proof against all", 9, [](const BaseUnit& unit) { return unit.baseUnitData.isImmDmg; }},
    {"with an empty clip", 15, [](const BaseUnit& unit) { return unit.infoUnit.isActiveReloadBullet; }},
    // Among so many dead, one fan of the truck follows the other.
    {"in a skill", 12,
     [](const BaseUnit& unit) {
         return unit.baseUnitData.actionState == TypeManager::UNIT_STATE_ACTIVE_SKILL &&
                unit.idUnit != Config::ID_CB_BASE_ALLY;
     }},
    {"under a warning", 4,
     [](const BaseUnit& unit) {
         const MotionUnit& held = *unit.motionUnit;
         return held.lineDirecAtk || held.rangeAreaAtk || held.effectWarningSkill1;
     }},
    {"without a plan", 3,
     [](const BaseUnit& unit) {
         return unit.Plans().khActive.typeKH == TypeManager::KEHOACH_NONE && unit.brainUnit->timeScale > 0;
     }},
    {"seated on nobody", 3,
     [](const BaseUnit& unit) { return unit.baseUnitData.linkedMount && !unit.MountPartner(); }},
    {"steered by nobody", 0.1f,
     [](const BaseUnit& unit) {
         return unit.motitionData.activeJoystick && MainGamePlay::Instance->keyUnitControl < 0;
     }},
};

// The whole cast fights while chance stuns, freezes, throws, heals and kills them, and plays with the
// controls.
class Turmoil : public UnitBattle {
protected:
    // From 0 to count - 1. A count of 0 would divide by zero, so a list that is drawn from must
    // not be empty.
    int Draw(size_t count) { return int(mChance() % count); }
    // x runs from -5 to 4.9 and y from -1.3 down to -3.2: draws of 37 and 19 give {-1.3, -3.2}.
    engine::Vec2 Somewhere() { return {float(Draw(100)) / 10 - 5, -1.3f - float(Draw(20)) / 10}; }

    // Adds at most one hero and one devil per call, so a side that was wiped out fills up again
    // over several rounds.
    void Reinforce() {
        std::string entry = R"({"rank": )" + std::to_string(1 + Draw(4));
        if (Draw(6) == 0)
            entry += R"(, "arrInfoSkillAdd": [{"level": 1, "id": )" + std::to_string(1 + Draw(13)) + "}]";
        entry += "}";
        if (Units(kHeroes).size() < 7)
            Place(kAllHeroes[Draw(std::size(kAllHeroes))], kHeroes, Somewhere(), entry);
        if (Units(kDevils).size() < 6)
            Place(kAllDevils[Draw(std::size(kAllDevils))], kDevils, Somewhere(), entry);
        if (Units(0, kMount).empty()) Place(kMount, TypeManager::TAG_INDEX_WILD, Somewhere());
    }

    void Afflict(BaseUnit& unit) {
        const char* blows[] = {
            R"("raceAttack": "STUN", "timeActiveEffect": 1)",
            R"("raceAttack": "FREEZE", "timeActiveEffect": 1)",
            R"("raceAttack": "COLD", "timeActiveEffect": 1, "valueActiveEffect": 0.5)",
            R"("raceAttack": "LIGHTING", "timeActiveEffect": 0.3)",
            R"("raceAttack": "WIND")",
            R"("distanceKnockBack": 4, "timeKnockBack": 0.2, "distanceForeHeight": 1, "timeForeHeight": 0.4)",
            R"("raceAttack": "REGEN_HEAL")"};
        // One blow in five does a million damage; the rest do 1, so that mainly their side effect
        // counts.
        int harm = Draw(5) == 0 ? 1000000 : 1;
        Blast(unit, blows[Draw(std::size(blows))] + (R"(, "damAttack": )" + std::to_string(harm)));
    }

    void PlayWith(BaseUnit& hero) {
        MainGamePlay& game = Game();
        // Draws 6 and 7 both reach the default, so touching the hero's skill comes up twice as
        // often as each other choice.
        switch (Draw(8)) {
            case 0:
                return game.SetActiveControlUnit(hero.Key());
            case 1:
                return game.SetUnActiveControlUnit();
            case 2:
                return game.ActiveBtnA();
            case 3:
                return game.ActiveBtnSkill(1 + Draw(2));
            case 4:
                return game.isActiveAutoSpawnUnit ? game.UnActiveAutoSpawnUnit() : game.ActiveAutoSpawnUnit();
            case 5:
                // The swipe is not ended here, so the stick stays held into later steps; {0, 0} is
                // one of the nine directions.
                JoystickBase::OnSwipeStarted({});
                return JoystickBase::OnSwipeDirection({float(Draw(3) - 1), float(Draw(3) - 1)});
            default:
                return hero.TouchEventSkill();
        }
    }

    // Several things befall one unit within a few steps, for it is their order that goes wrong.
    void Pester() {
        std::vector<BaseUnit*> units = Units();
        BaseUnit& unit = *units[size_t(Draw(units.size()))];
        // Kept because a blow may remove the unit: the loop asks IsGone(key) before it touches
        // `unit` again.
        int key = unit.Key();
        if (&unit == Game().baseUnitA) return;
        for (int left = 1 + Draw(4); left > 0 && !IsGone(key); --left) {
            if (unit.IsAlly() && Draw(2) == 0)
                PlayWith(unit);
            else
                Afflict(unit);
            // A draw of 0 lets the next thing befall the unit within the same step.
            Step(Draw(3));
        }
    }

    void Watch() {
        for (const BrainUnit* brain : Game().listBrainUnit)
            for (const PassingState& state : kPassingStates) {
                const BaseUnit& unit = *brain->baseUnit;
                float& seconds = mSeconds[{unit.Key(), &state}];
                // The clock grows by one step while the state holds and falls back to 0 once it
                // does not; `before` keeps the old reading.
                float before =
                    std::exchange(seconds, state.holds(unit) ? seconds + BattleMainGame::deltaTime : 0);
                // True only in the step that crosses the limit, so a lasting state is reported
                // once. With a limit of 4 and steps of 0.5 it reports at 4.5; at 5, `before` is
                // already past 4.
                if (before <= state.mostSeconds && seconds > state.mostSeconds)
                    ADD_FAILURE() << "unit " << unit.idUnit << " stays " << state.name << ", in plan "
                                  << unit.Plans().khActive.typeKH << " at second " << Game().timePlayBattle;
            }
    }

    std::mt19937 mChance{1};
    std::map<std::pair<int, const PassingState*>, float> mSeconds;
};

}  // namespace

// LONG_RUN=1000 goes on for so many seconds, and SEED=2 takes another course.
TEST_F(Turmoil, LeavesNobodyStuckInAPassingState) {
    const char* longRun = std::getenv("LONG_RUN");
    if (const char* seed = std::getenv("SEED")) mChance.seed(unsigned(std::atoi(seed)));
    // This is another flag than isImmDmg, which Watch() tolerates for only 9 seconds.
    Game().baseUnitA->baseUnitData.isImmDmgBonus = true;
    // Watch() adds one deltaTime per call, so it has to run once in each step to keep battle time.
    stepped.Add([this] { Watch(); });
    while (Game().timePlayBattle < float(longRun ? std::atoi(longRun) : 30)) {
        Reinforce();
        Pester();
        Step(Draw(20));
    }
}
