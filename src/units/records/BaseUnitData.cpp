/*
 * These setters write values that are read together in one go, such as a target's place with its
 * key, or an attack with its table and skill. Both target setters share keyTargetAttackUnit, so
 * the later call decides the key while each place is kept. ResetValue starts the unit's state
 * afresh, and ResetLateUpdate drops what counts for one step only.
 */
#include "units/records/BaseUnitData.h"

// The new record is built in full from the old values before it is assigned. A field that is not
// listed falls back to its default in the struct, so keySkillUse becomes -1, not 0. A new field
// that must outlast a reset has to be added here, in the order of declaration.
void BaseUnitData::ResetValue() {
    *this = {.idUnit = idUnit,
             .typeVatThe = typeVatThe,
             .keyDicMain = keyDicMain,
             .myRace = myRace,
             .indexTag = indexTag,
             .facingRight = facingRight,
             .facingRightMount = facingRightMount,
             .isActiveMovePathfinding = isActiveMovePathfinding,
             .girdPosNow = girdPosNow,
             .girdPosTargetNow = girdPosTargetNow,
             .idAttackTouchAttackUse = idAttackTouchAttackUse,
             .isActiveAIFire = isActiveAIFire,
             .goalChangeTargetMinRangeX = goalChangeTargetMinRangeX,
             .goalChangeTargetMaxRangeX = goalChangeTargetMaxRangeX,
             .goalChangeTargetMinRangeY = goalChangeTargetMinRangeY,
             .goalChangeTargetMaxRangeY = goalChangeTargetMaxRangeY,
             .typeAttackBeHitNow = typeAttackBeHitNow,
             .raceAttackBeHitNow = raceAttackBeHitNow};
}

void BaseUnitData::ResetLateUpdate() {
    // ResetValue carries these two over, so this is where the hit is forgotten.
    typeAttackBeHitNow = raceAttackBeHitNow = 0;
    endSkillActive = endAttackActive = endChargeActive = endActiveAppear = false;
}

void BaseUnitData::SetPostionTarget(engine::Vec3 positionTarget, int keyTarget, int typeVatTheTarget) {
    positionTargetAttack = positionTarget;
    // With the unit at y 2 and the base at y 5, the target lies at y 2. The unit's y is copied now
    // and does not follow it later.
    if (typeVatTheTarget == TypeManager::VATTHE_BARRIER_MISSION) positionTargetAttack.y = position.y;
    keyTargetAttackUnit = keyTarget;
}

void BaseUnitData::SetPositionTargetAttackSkillOutMy(engine::Vec3 positionTarget, int keyTarget) {
    positionTargetAttackSkillOutMy = positionTarget;
    keyTargetAttackUnit = keyTarget;
}

void BaseUnitData::SetIdAttackNow(int idAttack, bool isOutDataMy, int keySkill) {
    indexAttackUse = idAttack;
    indexAttackUseDataOutMy = isOutDataMy;
    keySkillOnAttack = keySkill;
}

void BaseUnitData::SetIdSkillNow(int keySkill, float minX, float maxX, float minY, float maxY) {
    keySkillUse = keySkill;
    SetRangeSkillCheck(minX, maxX, minY, maxY);
}

void BaseUnitData::SetRangeSkillCheck(float minX, float maxX, float minY, float maxY) {
    minRangeSkillX = minX;
    maxRangeSkillX = maxX;
    minRangeSkillY = minY;
    maxRangeSkillY = maxY;
}

void BaseUnitData::SetIsChangeAtkGroup(int idGroupAtk) {
    idGroupAtkChange = idGroupAtk;
    isChangeAtkGroup = true;
}

void BaseUnitData::SetGoalTargetRange(float minX, float maxX, float minY, float maxY) {
    goalChangeTargetMinRangeX = minX;
    goalChangeTargetMaxRangeX = maxX;
    goalChangeTargetMinRangeY = minY;
    goalChangeTargetMaxRangeY = maxY;
}
