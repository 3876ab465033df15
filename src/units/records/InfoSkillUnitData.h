#pragma once
#include <vector>

#include "model/design/unit/InfoSkillUnit.h"

class BaseUnit;
struct BaseUnitData;
struct InfoAttackUnit;

// One skill of one unit: its design, tuned to its level, with its cool-down, its charges and the time for
// which it acts. It lies in its unit's AllSkillInfoSkillUnitData and is changed in place; bind it with
// SetInfo before anything else. The source lies in units/skills.
struct InfoSkillUnitData {
    InfoSkillUnitData() = default;
    explicit InfoSkillUnitData(const InfoSkillUnit& design);

    InfoSkillUnit basedata;
    BaseUnit* baseUnit = nullptr;
    int keySkillInList = 0;
    int typeSkillCurr = 0;   // its SKILL_TYPE_ now: a skill for the player's tap can become automatic
    int indexAnimLink = -1;  // its animation; -1 for none
    int level = 0;
    int countUseSkill = 0;
    int typeAttack = 0, raceAttack = 0;  // of the hit that the unit answered last
    bool isActive = false;               // its timers run
    bool isDangControl = false;          // only the player's button sets it off (dang: being)

    bool isCdDone = true;
    float countTimeCdUse = 0;  // left of the cool-down
    int countStackCanUse = 0;
    bool isActiveCdDelayStack = false;  // between two charges
    float cdDelayStack = 0;
    bool isActiveTime = false;
    float countTimeActiveSkill = 0;

    // A skill without an animation of its own takes a free slot of the unit for added skills.
    void SetInfo(BaseUnit& unit);
    // For a skill that the unit performs once for another: it uses a free slot without keeping it.
    void LendTo(BaseUnit& unit);
    void SetLevel(int newLevel);
    void SetIndexSkillInList(int key) { keySkillInList = key; }
    void SetIsDangControl(bool held) { isDangControl = held; }
    void SetUpdateActiveSkill() { isActive = true; }
    void UnSetUpdateActiveSkill() { isActive = false; }
    void SetValueCanActive(bool ready);
    void SetupFirstCd();

    bool CheckCanActiveSkill() const;                      // cooled down, or with a charge left
    bool CheckActive(const BaseUnitData& unitData) const;  // the unit has it at all
    bool CheckUse(const BaseUnitData& unitData) const;     // it may go off now
    // The attack that it names; the all-zero one when it names none.
    const InfoAttackUnit& Attack() const;

    void ActiveSkill();  // books one use
    void UpdateCountdown(float deltaTime);

private:
    int FindFreeSlot() const;
    void RefreshInfoLevelSkill();
    void ActiveCountDownSkill(float seconds);
    void ActiveCountDownSkillDone();
    void ActiveTime();
    void UpdateActiveTime(float deltaTime);
    void SetEffectOnUnit(bool on);
    bool Hold(const std::vector<ListConditionAction>& groups) const;
};
