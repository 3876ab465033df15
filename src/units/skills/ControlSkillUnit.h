#pragma once
#include "engine/scene/Component.h"
#include "units/records/InfoCallBackUnitSkillBtn.h"
#include "units/skills/AllSkillInfoSkillUnitData.h"

// The skills of a unit, from what sets one off to what it does:
//
//  1. Something happens to the unit, and CheckSKillActive is asked with that SKILL_TYPE_ of TypeManager.
//  2. A skill of that kind answers. Most raise a trigger of the AI and become the unit's current skill.
//  3. The AI's plan books the use and plays the animation.
//  4. Its "skill" event raises the unit's flag activeSkill, which the step serves with ActiveSkillTrigger.
class ControlSkillUnit : public engine::Component {
public:
    FIELDS(ControlSkillUnit)

    AllSkillInfoSkillUnitData allSkillUnitData;
    BaseUnit* baseUnit = nullptr;
    bool isHasRangeSkill = false, isHasTouchSkill = false;

    // ControlSkillUnit.cpp: setting up, and which skill answers.
    void SetInfo(BaseUnit& unit);                                // once, when the unit is made
    void FirstSetup(const std::vector<InfoSkillUnit>& designs);  // each time that it enters a battle
    void RefreshCheckSkill();
    void ResetPool();
    // Timers and offers for rage start and stop.
    void SetActiveUpdateAllSkill();
    void UnSetActiveUpdateAllSkill();
    void ChangeSkillAuto() { allSkillUnitData.ChangeSkillAuto(); }
    void ChangeSkillUnAuto() { allSkillUnitData.ChangeSkillUnAuto(); }
    void AddSkill(const InfoSkillUnit& design) { allSkillUnitData.AddSkill(design); }
    void RemoveSkill(int keySkill) { allSkillUnitData.RemoveSkill(keySkill); }
    void UpdateTimeSkill(float deltaTime) { allSkillUnitData.UpdateSkillUnit(deltaTime); }

    bool CanAct() const;
    // A skill of that kind that may go off now, if there is one.
    InfoSkillUnitData* GetSkill(int typeSkill) { return allSkillUnitData.GetSkill(typeSkill); }
    InfoSkillUnitData* GetSkillTouchAttack() { return GetSkill(TypeManager::SKILL_TYPE_TOUCH_SKILL); }
    InfoSkillUnitData* GetSkillCountAttackActive() { return GetSkill(TypeManager::SKILL_TYPE_COUNT_ATTACK); }

    // True when a skill has taken the matter over. The last two tell of the hit that is about to land.
    bool CheckSKillActive(int typeSkill, int typeAttack = 0, int raceAttack = 0);
    bool CheckSKillActiveResulf(int typeSkill, InfoSkillUnitData* skill, bool isManual, int typeAttack = 0,
                                int raceAttack = 0);
    bool CheckEvadeHit(int typeAttack, int raceAttack);  // asks them, and says whether the hit is void
    bool CheckSkillControlUnitActive(int keySkill);      // the player has pressed its button
    bool RangeSkillActive(InfoSkillUnitData& skill);     // a foe has come near enough
    // Makes it the unit's skill in use, with the reach of its attack; the attack too, if it has an animation.
    void SetCurrentSkill(const InfoSkillUnitData& skill);

    // ControlSkillUnit.Effects.cpp: what a skill does.
    void ActiveSkillTrigger();  // the current skill, or the one that another unit has handed over
    void ActiveSkillTrigger(InfoSkillUnitData& skill);

    // ControlSkillUnit.Rage.cpp: skills that cost the player's rage.
    void ActiveSkillCheckRage(int rage);
    void CheckActiveSkill(const InfoCallBackUnitSkillBtn& offer);

private:
    bool Interrupt(bool& trigger);  // raises it and ends the running plan; always true
    bool StartAimedSkill();
    void AimAtTarget(engine::Vec3 withoutTarget);
    bool Answer(int typeSkill, InfoSkillUnitData& skill);
    bool AnswerPlanEnd(const InfoSkillUnitData& skill);
    bool AnswerHit(InfoSkillUnitData& skill);
    bool AnswerTouch(const InfoSkillUnitData& skill);
    bool AnswerDeath(InfoSkillUnitData& skill);
    bool AnswerTime(InfoSkillUnitData& skill);
    void AnswerLink();
    void BlowUp(const InfoSkillUnitData& skill);

    void ActiveSkill(int countEvent);
    void ActiveSkillTypeActiveNow(const InfoSkillUnit& skill);
    void ActiveSkillAttack(const InfoSkillUnit& skill, int countEvent);
    void HandToLinkedUnits(const InfoSkillUnit& skill);
    void TriggerSkillSummon(const InfoSkillUnit& skill);

    void ListenToRage(bool listen);
    void OfferOrWithdraw(const InfoSkillUnitData& skill, int rage);

    int mCountEventSkill = 0;  // of the current skill, so far
    bool mHearsRage = false;
};
