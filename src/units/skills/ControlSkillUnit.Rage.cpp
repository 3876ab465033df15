/*
 * Turns changes of the player's rage into buttons for the unit's skills of kind
 * SKILL_TYPE_TRIGGER. While the unit listens, a change of rage runs through those skills and adds
 * or removes a button for each price it meets. A press comes back through CheckActiveSkill, which
 * starts the aimed skill, takes the price off the rage and makes the skill current.
 */
#include "units/skills/ControlSkillUnit.h"
#include "battle/loop/MainGamePlay.h"
#include "units/unit/BaseUnit.h"

void ControlSkillUnit::ListenToRage(bool listen) {
    // A call that changes nothing ends here, so the listener is neither added twice nor removed
    // twice.
    if (std::exchange(mHearsRage, listen) == listen) return;
    engine::Event<int>& rageChanged = MainGamePlay::Instance->ActionAddRage;
    engine::Event<int>::Listener listener{this, &ControlSkillUnit::ActiveSkillCheckRage};
    listen ? rageChanged.Add(listener) : rageChanged.Remove(listener);
}

void ControlSkillUnit::ActiveSkillCheckRage(int rage) {
    if (!CanAct()) return;
    for (int key : allSkillUnitData.KeysOf(TypeManager::SKILL_TYPE_TRIGGER))
        OfferOrWithdraw(*allSkillUnitData.ByKey(key), rage);
}

// A skill's price stands among the conditions of its use.
void ControlSkillUnit::OfferOrWithdraw(const InfoSkillUnitData& skill, int rage) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const int key = skill.keySkillInList;
    for (const ListConditionAction& group : skill.basedata.listDkUseSkill)
        for (const ConditionAction& condition : group.dkActions) {
            if (condition.typeDk != TypeManager::DKACTION_RAGE_OUT) continue;
            int price = condition.indexAction;
            bool isOffered = battle.CheckHasSkillInScroll(key);
            if (rage < price && isOffered) battle.RemoveBtnSkillUnit(key);
            // With a price of 30, rage 29 removes a button that is showing and rage 30 adds one
            // that is not.
            if (rage >= price && !isOffered)
                return battle.AddBtnSkillUnit({this, &ControlSkillUnit::CheckActiveSkill},
                                              {key, skill.basedata.isDataOutMy, price});
        }
}

void ControlSkillUnit::CheckActiveSkill(const InfoCallBackUnitSkillBtn& offer) {
    // The button carries just a key, and the skill behind it may have gone since the offer.
    const InfoSkillUnitData* skill = allSkillUnitData.ByKey(offer.keySkillUse);
    if (!skill || skill->typeSkillCurr != TypeManager::SKILL_TYPE_TRIGGER ||
        skill->basedata.idSkill != TypeManager::IDSKILL_ATTACK_SKILL_TU_TAT)
        return;
    StartAimedSkill();
    MainGamePlay::Instance->AddRage(-offer.rageCost);
    SetCurrentSkill(*skill);
}
