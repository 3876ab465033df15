/*
 * Splits a unit into rows for itself, its guns, attacks and skills. Most rows derive from their
 * record and pass on its fields through FIELDS_OF_ROW, except those in brackets, which are
 * replaced by ids or plain numbers or dropped. Bracketed names are compared as text, so renaming a
 * field in a record means renaming it here as well.
 */
#pragma once
#include "framework/common/Attributes.h"
#include "model/design/tables/FieldsOfRow.h"
#include "model/design/unit/InfoUnit.h"

// The flat tables of units. Lists of numbers hold the ids of rows of the other tables; sizes and places are
// split into two numbers.

struct InfoUnitDefinition : InfoUnit, InfoStaminaUnitData {
    int idUnit = 0;
    std::vector<int> arrIdSkillAdd, arrLevelSkillAdd;  // side by side
    // The attack and skill lists hide the record's lists of the same names, which hold whole
    // records. The brackets below must name them, or each name would be visited twice with
    // different types.
    std::vector<int> guns, arrInfoAttackUnit, arrInfoSkillUnit;
    // The macro passes on the fields of one record only, so those of the second base, the stamina
    // data, are listed one by one. Line breaks within the brackets become single spaces in the
    // text, which IsNameListed accepts before a name.
    FIELDS_OF_ROW(InfoUnitDefinition, InfoUnit,
                  (arrInfoSkillAdd, guns, typeInBattle, infoStaminaUnitData, arrInfoAttackUnit,
                   arrInfoSkillUnit, arrEditSkillAddData),
                  idUnit, arrIdSkillAdd, arrLevelSkillAdd, guns, arrInfoAttackUnit, arrInfoSkillUnit,
                  minMaxStamina, maxMaxStamina, minStaminaActive, maxStaminaActive, minTimeRegen1Stamina,
                  maxTimeRegen1Stamina, minStaminaUseAttack, minStaminaUseSkill, minStaminaUseRun,
                  minStaminaUseBeHit, maxStaminaUseAttack, maxStaminaUseSkill, maxStaminaUseRun,
                  maxStaminaUseBeHit, isUseWhenRegenAttack, isUseWhenRegenSkill, isUseWhenRegenRun)
};

struct InfoGunDefinition : InfoGun {
    FIELDS_WITH_BASE(InfoGunDefinition, InfoGun)
};

struct InfoAttackUnitDefinition : InfoAttackUnit {
    float sizeCollX = 0, sizeCollY = 0, offsetCollX = 0, offsetCollY = 0;
    // The two boxes come back as four numbers, but damRateAttack and idBulletGun have no column in
    // their place, so a row leaves them at 0.
    FIELDS_OF_ROW(InfoAttackUnitDefinition, InfoAttackUnit,
                  (damRateAttack, idBulletGun, sizeColl, offsetColl), sizeCollX, sizeCollY, offsetCollX,
                  offsetCollY)
};

struct InfoSkillDefinition : InfoSkillUnit {
    // What it drops, side by side.
    std::vector<int> typeItem, idAtkItem;
    // Entry n of each list belongs to the same drop, so the lists must stay equally long:
    // idAtkItem {4, 7} with delayDropItem {0, 0.5} gives the second drop attack 7 and delay 0.5.
    std::vector<float> delayDropItem;
    std::vector<int> typeItemMove, typeItemUnitMove;
    std::vector<float> timeMoveItem, sppedMoveItem, kcXCompareStart, kcYCompareStart, timeActiveDMG;
    std::vector<int> listDkActive, listDkUseSkill;
    float sizeCollActiveTomX = 0, sizeCollActiveTomY = 0, sizeCollActiveX = 0, sizeCollActiveY = 0;
    float minPosX = 0, minPosY = 0, maxPosX = 0, maxPosY = 0;
    int idBoPhatSkill = 0;
    FIELDS_OF_ROW(InfoSkillDefinition, InfoSkillUnit,
                  (sizeCollActiveTom, infoItemDrops, listDkActive, listDkUseSkill, sizeCollActive, minPos,
                   maxPos, infoLevelSkill, percentDmgBase, boPhatSkillData),
                  typeItem, idAtkItem, delayDropItem, typeItemMove, typeItemUnitMove, timeMoveItem,
                  sppedMoveItem, kcXCompareStart, kcYCompareStart, timeActiveDMG, listDkActive,
                  listDkUseSkill, sizeCollActiveTomX, sizeCollActiveTomY, sizeCollActiveX, sizeCollActiveY,
                  minPosX, minPosY, maxPosX, maxPosY, idBoPhatSkill)
};

struct BoPhatSkillDefinition : BoPhatSkillData {
    // One offset is split over both lists: the first x goes with the first y.
    std::vector<float> offsetFireX, offsetFireY;
    FIELDS_OF_ROW(BoPhatSkillDefinition, BoPhatSkillData, (offsetFire), offsetFireX, offsetFireY)
};

// What a skill gains with its levels.
struct InfoSkillLevel : Utilities::Common::AttributesCollection {
    int id = 0;
    // The base needs no namespace here, since a class inherits the plain name of its base.
    FIELDS_WITH_BASE(InfoSkillLevel, AttributesCollection, id)
};
