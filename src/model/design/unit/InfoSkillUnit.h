#pragma once
#include <vector>

#include "engine/base/Math.h"
#include "engine/data/Fields.h"
#include "model/design/plans/ConditionAction.h"

// Something that a skill drops or throws.
struct InfoSkillItemDrop {
    int typeItem = 0;
    int idAtkItem = 0;
    float delayDropItem = 0;
    int typeItemMove = 0, typeItemUnitMove = 0;
    float timeMoveItem = 0, sppedMoveItem = 0;
    float kcXCompareStart = 0, kcYCompareStart = 0;
    float timeActiveDMG = 0;
    FIELDS(InfoSkillItemDrop, typeItem, idAtkItem, delayDropItem, typeItemMove, typeItemUnitMove,
           timeMoveItem, sppedMoveItem, kcXCompareStart, kcYCompareStart, timeActiveDMG)
};

// One number of a skill that grows with its level.
struct InfoAbilityLevelSkill {
    int typeAbilityLU = 0;      // a TYPE_ABILITY_LU_ of TypeManager
    std::vector<float> values;  // for each level
    FIELDS(InfoAbilityLevelSkill, typeAbilityLU, values)
};

struct InfoLevelSkill {
    int levelMax = 0;
    std::vector<InfoAbilityLevelSkill> infoAbilityLevelSkills;
    FIELDS(InfoLevelSkill, levelMax, infoAbilityLevelSkills)

    int GetIndexAbilityLevelSkill(int typeAbilityLU) const;  // -1 for none
};

// An emitter (bo phat): a skill that throws its items in turns. Each list has one entry for each turn.
struct BoPhatSkillData {
    int id = 0;  // 0 for no emitter
    float standTimeActive = 0;
    bool isFocusTarget = false;
    std::vector<float> delayTimeFire, distanceItem;
    std::vector<int> typeAngleFire;  // TYPE_ANGLE_BP_FIRE_ of TypeManager
    std::vector<float> minAngle, maxAngle, minMainAngleFire, maxMainAngleFire;
    std::vector<int> amountItem;
    std::vector<float> delayFireItemInTurn, speedItem;
    std::vector<engine::Vec2> offsetFire;
    FIELDS(BoPhatSkillData, id, standTimeActive, isFocusTarget, delayTimeFire, distanceItem, typeAngleFire,
           minAngle, maxAngle, minMainAngleFire, maxMainAngleFire, amountItem, delayFireItemInTurn, speedItem,
           offsetFire)

    static const BoPhatSkillData defauntData;  // stands for an unknown emitter
};
inline const BoPhatSkillData BoPhatSkillData::defauntData{};

// One skill: when it becomes ready, when it is used and what it does. The kinds are numbers of TypeManager.
struct InfoSkillUnit {
    int id = 0;
    bool disnable = false;
    bool isDataOutMy = false;             // belongs to the table of added skills, not to a unit
    std::vector<int> arrCanSlotSkillAdd;  // where an added skill finds its animation
    // Units linked to this one follow, one after the other, with the skill idSkillLink.
    bool isUseUnitLink = false, isDataOutMySkillLink = false;
    int idSkillLink = 0;
    float delaySkillLink = 0;
    bool isChangeRangeGoalTarget = false;  // its reach counts when the unit looks for targets
    int stack = 0, amountCdStack = 0;      // charges, and how many come back at a time; 0: all
    float delayStack = 0;                  // between two charges
    int typeSkill = 0;                     // the moment that sets it off
    int idSkill = 0;                       // what it does
    int indexSkill = 0;                    // its animation
    float typeAttackTomUnit = 0;           // 1: it grabs
    engine::Vec2 sizeCollActiveTom;
    float timeActive = 0, value = 0;
    std::vector<InfoSkillItemDrop> infoItemDrops;
    float countDown = 0;  // seconds until it is ready again; below 0 it can be used once
    float firstCountDown = 0;
    std::vector<ListConditionAction> listDkActive, listDkUseSkill;
    float countTimeActive = 0;
    int idAttack = 0;         // the unit's attack, counted from 1
    std::vector<int> idUnit;  // whom it calls
    int orderData = 0;
    engine::Vec2 sizeCollActive;  // how near a target must be; -1: as near as the unit looks for targets
    engine::Vec2 minPos, maxPos;  // where those it calls appear, beside the unit
    int typeSkillSummonUnit = 0, typeAppearSummon = 0;
    float addStatCloneHp = 0, addStatCloneAtk = 0, addStatCloneSpeed = 0, addStatCloneAtkSpeed = 0;
    float addStatCloneSize = 0;
    int typeGroup = 0;  // their side; -1: the unit's own
    InfoLevelSkill infoLevelSkill;
    float percentDmgBase = 0;  // 1, unless its level says otherwise
    BoPhatSkillData boPhatSkillData;
    FIELDS(InfoSkillUnit, id, disnable, isDataOutMy, arrCanSlotSkillAdd, isUseUnitLink, isDataOutMySkillLink,
           idSkillLink, delaySkillLink, isChangeRangeGoalTarget, stack, amountCdStack, delayStack, typeSkill,
           idSkill, indexSkill, typeAttackTomUnit, sizeCollActiveTom, timeActive, value, infoItemDrops,
           countDown, firstCountDown, listDkActive, listDkUseSkill, countTimeActive, idAttack, idUnit,
           orderData, sizeCollActive, minPos, maxPos, typeSkillSummonUnit, typeAppearSummon, addStatCloneHp,
           addStatCloneAtk, addStatCloneSpeed, addStatCloneAtkSpeed, addStatCloneSize, typeGroup,
           infoLevelSkill, percentDmgBase, boPhatSkillData)

    static const InfoSkillUnit defauntData;  // stands for an unknown skill
};
inline const InfoSkillUnit InfoSkillUnit::defauntData{};

// A skill of the table of added skills that a design or a stage gives to a unit.
struct InfoSkillAddIntoUnitData {
    int id = 0;
    int level = 0;
    FIELDS(InfoSkillAddIntoUnitData, id, level)
};

// The same with levels and an emitter of its own.
struct EditSkillAddData {
    int id = 0;
    InfoLevelSkill infoLevelSkill;
    BoPhatSkillData boPhatSkillData;
    FIELDS(EditSkillAddData, id, infoLevelSkill, boPhatSkillData)
};
