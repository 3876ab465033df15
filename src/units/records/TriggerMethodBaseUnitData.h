#pragma once

// What is asked of a unit at a moment when it must not change, because others still read it. The battle's
// step carries the requests out at its fixed places, and lowers each flag as it does so.
struct TriggerMethodBaseUnitData {
    bool activeSkill = false;
    bool areaFireWaitHide = false;  // the fire in front of which it waited is gone
    bool touchEventSkill = false;
    bool deleteUnit = false;
    bool findTarget = false;
    bool dieBienMatLuon = false;      // to vanish at once
    bool isHsUnit = false;            // to rise again (HS, hoi sinh: revive)
    bool isTriggerUpdatePos = false;  // its new place holds although it does not walk
    bool isTriggerCuongCheSkillDestroy =
        false;                    // a thrown thing met a wall and must go off (cuong che: forced)
    bool triggerStartKh = false;  // to start the plan (KH) that the next two name
    bool isTriggerPlan = false;
    int indexPlan = 0;

    void SetHsUnit() { isHsUnit = true; }
    void triggerUpdatePos() { isTriggerUpdatePos = true; }
    void triggerCuongCheSkillDestroy() { isTriggerCuongCheSkillDestroy = true; }
    void triggerStartKhActive(bool triggerPlan, int index) {
        isTriggerPlan = triggerPlan;
        indexPlan = index;
        triggerStartKh = true;
    }

    // At the end of a unit's step. Requests whose turn came earlier in the step wait for the next one.
    void ResetValue() { isHsUnit = isTriggerUpdatePos = triggerStartKh = false; }
    void ResetPool() { *this = {.isTriggerPlan = isTriggerPlan, .indexPlan = indexPlan}; }
};
