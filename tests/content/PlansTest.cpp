#include <algorithm>
#include <map>

#include "ai/conditions/ConditionKinds.h"
#include "content/Content.h"
#include "engine/data/Resources.h"
#include "model/Config.h"
#include "model/design/KindNames.h"
#include "model/design/TypeManager.h"
#include "model/design/plans/PlanAction.h"
#include "model/design/unit/InfoUnit.h"

// A unit that runs on the spot or stands for good has a gap in its plans. These rules find the gaps.
namespace plan_rules {
namespace {

using T = TypeManager;
const std::string kPlanFile = "Datas/DataPlanAIUnit/PlanAIUnit", kDesignFile = "Datas/DataInfoUnit/InfoUnit";

std::string NameOf(const char* field, int kind) { return std::string(KindNames::ConstantOf(field, kind)); }

// The second of each holds exactly when the first does not.
const std::map<int, int> kOpposites = {
    {T::DKACTION_TARGET_NULL, T::DKACTION_TARGET_NOT_NULL},
    {T::DKACTION_TARGET_IS_NOT_BARRIER, T::DKACTION_TARGET_IS_BARRIER},
    {T::DKACTION_KC_TARGET_OUT, T::DKACTION_KC_TARGET_IN},
    {T::DKACTION_KC_TARGET_OUT_X, T::DKACTION_KC_TARGET_IN_X},
    {T::DKACTION_KC_TARGET_OUT_Y, T::DKACTION_KC_TARGET_IN_Y},
    {T::DKACTION_RANGE_ATTACK_OUT_X, T::DKACTION_RANGE_ATTACK_IN_X},
    {T::DKACTION_RANGE_ATTACK_OUT_Y, T::DKACTION_RANGE_ATTACK_IN_Y},
    {T::DKACTION_CD_ATTACK_SPEED_NOT_DONE, T::DKACTION_CD_ATTACK_SPEED_DONE},
    {T::DKACTION_NOT_IS_WILL_CRIT_ATTACK, T::DKACTION_IS_WILL_CRIT_ATTACK},
    {T::DKACTION_DONT_ACTIVE_RELOAD_BULLET, T::DKACTION_ACTIVE_RELOAD_BULLET},
    {T::DKACTION_JOYSTICK_NOT_ACTIVE, T::DKACTION_JOYSTICK_ACTIVE},
    {T::DKACTION_MOVE_DIRECTION_ZERO, T::DKACTION_MOVE_DIRECTION_NOT_ZERO},
};

// Something about a unit that is so or not, whatever else is.
struct Fact {
    int typeDk = 0, idAttack = 0;
    float value = 0;
    auto operator<=>(const Fact&) const = default;
};
using State = std::map<Fact, bool>;
const Fact kHasTarget{T::DKACTION_TARGET_NOT_NULL};

Fact FactOf(const ConditionAction& condition, const PlanAction& plan) {
    auto opposite = kOpposites.find(condition.typeDk);
    Fact fact{opposite != kOpposites.end() ? opposite->second : condition.typeDk, 0, condition.kcAction};
    if (fact.typeDk == T::DKACTION_RANGE_ATTACK_IN_X || fact.typeDk == T::DKACTION_RANGE_ATTACK_IN_Y)
        fact.idAttack = condition.idAttack ? condition.idAttack : plan.idAttack;
    return fact;
}

bool MayStart(const PlanAction& plan, const State& state) {
    if (plan.tileGetKH <= 0 || (PlanAction::NeedsTarget(plan.typeKH) && !state.at(kHasTarget))) return false;
    auto holds = [&](const ConditionAction& condition) {
        const ConditionKind* kind = ConditionKind::Of(condition.typeDk);
        if (!kind || (kind->needsTarget && !state.at(kHasTarget))) return false;
        return condition.typeDk == T::DKACTION_NONE ||
               state.at(FactOf(condition, plan)) != kOpposites.contains(condition.typeDk);
    };
    return plan.dkKh.empty() || std::ranges::any_of(plan.dkKh, [&](const ListConditionAction& group) {
               return std::ranges::all_of(group.dkActions, holds);
           });
}

void CoversEveryState(const std::vector<PlanAction>& plans, const std::string& place) {
    State state{{kHasTarget, false}};
    for (const PlanAction& plan : plans)
        for (const ListConditionAction& group : plan.dkKh)
            for (const ConditionAction& condition : group.dkActions) state[FactOf(condition, plan)];

    for (unsigned bits = 0; bits < 1u << state.size(); ++bits) {
        for (unsigned bit = 0; auto& fact : state) fact.second = bits >> bit++ & 1;
        if (std::ranges::any_of(plans, [&](const PlanAction& plan) { return MayStart(plan, state); }))
            continue;
        std::string facts;
        for (const auto& [fact, isSo] : state)
            facts += (isSo ? " " : " not ") + NameOf("typeDk", fact.typeDk) + ",";
        return Tell(place + ": no plan starts when" + facts + " so the unit would do nothing");
    }
}

// No figure of ours reports the end of a charge or of appearing, and the two bases report no end at all.
bool NeverHolds(int typeDk, int idUnit) {
    const bool isBase = idUnit == Config::ID_CB_BASE_ALLY || idUnit == Config::ID_CB_BASE_ZOMBIE;
    if (typeDk == T::DKACTION_END_ACTIVE_ATTACK || typeDk == T::DKACTION_END_ACTIVE_SKILL) return isBase;
    return Ids{T::DKACTION_END_ACTIVE_CHARGE, T::DKACTION_END_ACTIVE_APPEAR,
               T::DKACTION_RANGE_ATTACK_IN,   T::DKACTION_RANGE_ATTACK_OUT,
               T::DKACTION_ID_SKILL,          T::DKACTION_ACTIVE_TRIGGER_DELAY_ATTACK}
        .contains(typeDk);
}

void ComesToAnEnd(const InfoActionAI& action, const PlanAction& plan, int idUnit, const std::string& place) {
    auto canHold = [&](const ListConditionAction& group) {
        return std::ranges::none_of(group.dkActions,
                                    [&](const auto& c) { return NeverHolds(c.typeDk, idUnit); });
    };
    const bool holdsTheUnit =
        Ids{T::ACTION_ATTACK, T::ACTION_ACTIVE_SKILL, T::ACTION_CHARGE_BEFORE_ATK, T::ACTION_APPEAR}.contains(
            action.typeAction);
    if (action.dkEndAction.empty() && !holdsTheUnit) return;
    Expect(std::ranges::any_of(action.dkEndAction, canHold) || std::ranges::any_of(plan.dkEndKh, canHold),
           place + ": " + NameOf("typeAction", action.typeAction) +
               " waits for what its figure never reports; add a COUNT_TIME group");
}

// The kinds of trigger plan that something in the design can call for.
Ids TriggersOf(const InfoUnit& unit) {
    if (unit.typeVatThe == T::VATTHE_SOUL)
        return {T::KEHOACH_MOVE_FOLLOW, T::KEHOACH_MOVE_TO, T::KEHOACH_MOVE_TO_DIRECTION};
    Ids plans{T::KEHOACH_DIE};
    auto add = [&plans](bool isNeeded, Ids kinds) {
        if (isNeeded) plans.merge(kinds);
    };
    add(unit.typeVatThe == T::VATTHE_UNIT, {T::KEHOACH_APPEAR, T::KEHOACH_WAIT_TARGET, T::KEHOACH_BE_HIT});
    add(!unit.isNotBeStun, {T::KEHOACH_BE_STUN});
    add(!unit.guns.empty() && !unit.isAutoReloadBullet, {T::KEHOACH_RELOAD});
    add(unit.infoStaminaUnitData.maxMaxStamina > 0, {T::KEHOACH_TIRED});
    add(unit.isCanControl, {T::KEHOACH_TOUCH_ATTACK, T::KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH});
    add(unit.canRideMount, {T::KEHOACH_ACTIVE_RIDE_ON_MOUNT, T::KEHOACH_ACTIVE_DROP_OUT_MOUNT});
    add(unit.isMount, {T::KEHOACH_ACTIVE_WAIT_RIDE_ON_MOUNT, T::KEHOACH_ACTIVE_DISOBEY_MOUNT});
    add(unit.isMount || unit.id == Config::ID_CB_BASE_ALLY, {T::KEHOACH_ALLY_MOVE_FINISH});
    const std::map<int, int> planOfSkill = {
        {T::IDSKILL_HS, T::KEHOACH_HS},
        {T::IDSKILL_IMM_EXPLOSION, T::KEHOACH_IMM_EXPLOSION},
        {T::IDSKILL_EVADE_MELEE, T::KEHOACH_EVADE_MELEE},
        {T::IDSKILL_BLINK_TARGET_BACK, T::KEHOACH_BLINK_TARGET_BACK},
        {T::IDSKILL_ATTACK, T::KEHOACH_ACTIVE_SKILL_ATTACK},
        {T::IDSKILL_JUMP_TO_RANGER, T::KEHOACH_ACTIVE_SKILL_ATTACK},
        {T::IDSKILL_FIRST_ATTACK, T::KEHOACH_ACTIVE_SKILL_ATTACK},
    };
    for (const InfoSkillUnit& skill : unit.arrInfoSkillUnit) {
        auto own = planOfSkill.find(skill.idSkill);
        plans.insert(own != planOfSkill.end() ? own->second : T::KEHOACH_ACTIVE_SKILL_TU_TAT);
        add(skill.typeSkill == T::SKILL_TYPE_TOUCH_SKILL, {T::KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH});
    }
    return plans;
}

// The trigger of an opening charge is never lowered.
void ChargesOnlyOnce(const std::vector<PlanAction>& triggerPlans, const InfoUnit& unit,
                     const std::string& place) {
    auto charge = std::ranges::find(unit.arrInfoSkillUnit, T::IDSKILL_FIRST_ATTACK, &InfoSkillUnit::idSkill);
    if (charge == unit.arrInfoSkillUnit.end()) return;
    const int number = int(charge - unit.arrInfoSkillUnit.begin()) + 1;
    auto countsUses = [number](const ListConditionAction& group) {
        return std::ranges::any_of(group.dkActions, [number](const ConditionAction& condition) {
            return condition.typeDk == T::DKACTION_COUNT_USE_SKILL && condition.indexSkill == number;
        });
    };
    for (const PlanAction& plan : triggerPlans)
        Expect(plan.typeKH != T::KEHOACH_ACTIVE_SKILL_ATTACK ||
                   (!plan.dkKh.empty() && std::ranges::all_of(plan.dkKh, countsUses)),
               place + ": the charge would come for ever; ask COUNT_USE_SKILL of skill " +
                   std::to_string(number));
}

void CanBeReached(const InfoActionAI& action, const InfoUnit& unit, const std::string& place) {
    if (action.idAttack == 0) return;
    const std::string named = place + ": idAttack: the design's attack " + std::to_string(action.idAttack);
    if (action.idAttack < 0 || size_t(action.idAttack) > unit.arrInfoAttackUnit.size())
        return Tell(named + " is not there");
    const InfoAttackUnit& attack = unit.arrInfoAttackUnit[size_t(action.idAttack - 1)];
    Expect(attack.minRangeAttackX == 0, named + " has a minRangeAttackX, to which units never back away");
    Expect(attack.minRangeAttackY < 0 && attack.maxRangeAttackY > 0, named + " must reach both up and down");
}

// Heroes draw their distance up to 1 beyond rangeAttackX; with a shorter reach they would all stand in one
// line.
void FormsRanks(const PlanAction& plan, const InfoUnit& unit, const std::string& place) {
    if (plan.typeKH != T::KEHOACH_MOVE_MAX_RANGE || unit.isZombie || unit.arrInfoAttackUnit.empty()) return;
    Expect(unit.arrInfoAttackUnit[0].maxRangeAttackX >= unit.rangeAttackX + 1,
           place + ": attack 1 of the design must reach 1 beyond its rangeAttackX");
}

void SuitsTheDesign(const AllPlanUse& plans, const InfoUnit& unit, const std::string& place) {
    for (int kind : TriggersOf(unit))
        Expect(std::ranges::count(plans.arrPlanTrigger, kind, &PlanAction::typeKH),
               place + ": the design calls for a trigger plan " + NameOf("typeKH", kind));
    ChargesOnlyOnce(plans.arrPlanTrigger, unit, place);
    if (unit.isCanControl || unit.isMount)
        CoversEveryState(
            unit.isTypeRange ? plans.arrPlanTriggerAutoAttack : plans.arrPlanTriggerAutoAttackMelee,
            place + ": under the stick");
    for (const PlanAction& plan : plans.arrXLAttackTarget) {
        FormsRanks(plan, unit, place);
        for (const InfoActionAI& action : plan.listInfoActionAI) CanBeReached(action, unit, place);
    }
}

void IsSound(const AllPlanUse& plans, int idUnit, const std::string& place) {
    CoversEveryState(plans.arrXLAttackTarget, place + ": arrXLAttackTarget");
    for (const auto* list : {&plans.arrXLAttackTarget, &plans.arrPlanTrigger, &plans.arrPlanTriggerAutoAttack,
                             &plans.arrPlanTriggerAutoAttackMelee})
        for (const PlanAction& plan : *list) {
            Expect(!plan.listInfoActionAI.empty(), place + ": a plan has no action");
            for (const InfoActionAI& action : plan.listInfoActionAI)
                ComesToAnEnd(action, plan, idUnit, place + ": " + NameOf("typeKH", plan.typeKH));
        }
}

void NamesOnlyKindsThatExist(const Row& file) {
    auto exists = [](const Row& row, const char* field) {
        row.Expect(!NameOf(field, row[field]).empty(), field, "there is no such kind");
    };
    for (const Row& action : file.RowsAnywhere("listInfoActionAI")) exists(action, "typeAction");
    for (const Row& condition : file.RowsAnywhere("dkActions")) exists(condition, "typeDk");
    for (const char* field : {"dkKh", "dkEndKh", "dkAction", "dkEndAction"})
        for (const Row& group : file.RowsAnywhere(field))
            group.Expect(group.Count("dkActions") > 0, "dkActions", "an empty group is no condition");
}

}  // namespace

TEST_F(Content, PlanSets) {
    const Ids planned = FilesOf(kPlanFile), designed = FilesOf(kDesignFile);
    for (int id : planned) {
        const std::string path = kPlanFile + std::to_string(id);
        File(path).Object().IsA<SetInfoPlanUnitScriptable>();
        NamesOnlyKindsThatExist(File(path).Object());
        const AllPlanUse& plans = Loaded<SetInfoPlanUnitScriptable>(path).allPlanUse;
        IsSound(plans, id, path);
        if (!designed.contains(id)) continue;
        const InfoUnit& unit = Loaded<SetInfoUnitScriptable>(kDesignFile + std::to_string(id)).infoUnit;
        SuitsTheDesign(plans, unit, path);
        for (const Row& condition : File(path).Object().RowsAnywhere("dkActions"))
            condition.Expect(condition["indexSkill"] <= int(unit.arrInfoSkillUnit.size()), "indexSkill",
                             "the design has no such skill");
    }
}

TEST_F(Content, GapsInPlansAreNamed) {
    const AllPlanUse sound = Loaded<SetInfoPlanUnitScriptable>(kPlanFile + "2").allPlanUse;
    IsSound(sound, 2, "Guard");
    if (!TakeFaults().empty()) return;  // which PlanSets tells
    auto expectGap = [](const AllPlanUse& plans, const char* told) {
        IsSound(plans, 2, "Guard");
        const std::vector<std::string> faults = TakeFaults();
        EXPECT_TRUE(faults.size() == 1 && faults[0].find(told) != faults[0].npos) << told;
    };
    for (size_t i = 0; i < sound.arrXLAttackTarget.size(); ++i) {
        AllPlanUse plans = sound;
        plans.arrXLAttackTarget.erase(plans.arrXLAttackTarget.begin() + long(i));
        expectGap(plans, "no plan starts when");
    }
    AllPlanUse plans = sound;
    std::ranges::find(plans.arrPlanTrigger, T::KEHOACH_APPEAR, &PlanAction::typeKH)
        ->listInfoActionAI[0]
        .dkEndAction.pop_back();
    expectGap(plans, "waits for what its figure never reports");
}

}  // namespace plan_rules
