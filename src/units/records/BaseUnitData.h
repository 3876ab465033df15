#pragma once
#include "engine/base/Math.h"
#include "model/design/TypeManager.h"
#include "model/design/paths/Grid.h"

// How a unit is held by another (bi tom: being grabbed).
struct UnitBiTom {
    int stateBiTom = 0, typeBiTom = 0;
    int keyUnitTom = 0;  // who holds it
};

// What the systems of the battle know of a unit: who and where it is, what it does and to whom. A key is a
// unit's number in the battle's register; 0 or less means nobody. x runs along the field, y across the lane,
// z is the drawing order.
struct BaseUnitData {
    // These outlast a reset: the unit's creation and its set-up write them.
    int idUnit = 0;
    int typeVatThe = 0;  // its VATTHE_ of TypeManager (vat the: body)
    int keyDicMain = 0;
    int myRace = 0, indexTag = 0;  // its side: a TAG_INDEX_ of TypeManager
    bool facingRight = false, facingRightMount = false;
    bool isActiveMovePathfinding = false;  // it walks on the grid
    Grid::Cell girdPosNow{}, girdPosTargetNow{};
    int idAttackTouchAttackUse = 0;  // the attack of the player's button
    bool isActiveAIFire = false;     // it waits in front of a fire
    // Whoever comes into this window draws it off its way.
    float goalChangeTargetMinRangeX = 0, goalChangeTargetMaxRangeX = 0;
    float goalChangeTargetMinRangeY = 0, goalChangeTargetMaxRangeY = 0;
    int typeAttackBeHitNow = 0, raceAttackBeHitNow = 0;  // of the hit that it took in this step

    engine::Vec3 position;
    engine::Vec3 positionOld;      // when the step began
    float heightGravity = 0;       // of its picture above the ground
    float angleUnitRender = 0;     // of its picture
    bool isUpdateAngle2D = false;  // which then points the way that it goes
    int actionState = TypeManager::UNIT_STATE_IDLE;
    bool isShowInBattle = false;  // it is in play and can be a target
    UnitBiTom unitBiTom;

    int keySkillUse = -1;  // the skill that it uses, or will as soon as its plan comes to it
    float minRangeSkillX = 0, maxRangeSkillX = 0, minRangeSkillY = 0, maxRangeSkillY = 0;
    // What it strikes with, until it strikes with something else: an attack, of its own or from the table of
    // added ones ("out my"), and the skill that this belongs to; -1 for a plain attack.
    int indexAttackUse = -1;
    bool indexAttackUseDataOutMy = false;
    int keySkillOnAttack = -1;
    engine::Vec3 positionTargetAttack, positionTargetAttackSkillOutMy;
    int keyTargetAttackUnit = -1;
    int countAttackUnit = 0;  // for skills that come with every so many attacks

    int keyDicMainTarget = -1;
    float countTimeNotHasTarget = 0;
    bool isLockTarget = false;     // the search leaves its target alone
    bool isNotFindTarget = false;  // it does not search at all
    bool isFindAllMap = false;     // it searches both ways and without bounds
    bool isAutoTarget = true;
    int typeGoalUnit = TypeManager::TYPE_GOAL_UNIT_NORMAL;
    bool isChangeAtkGroup = false;  // it fights for the side idGroupAtkChange
    int idGroupAtkChange = -1;

    bool isImmDmgBonus = false;  // no hit reaches it
    bool isImmDmg = false, isImmDmgMelee = false, isImmDmgRange = false, isImmDmgExplosion = false;
    engine::Vec2 directionVangItemDie;  // where its pieces fly when it dies (vang: flung)
    int countClone = 0;                 // its generation

    bool requestRideMount = false;  // of a free mount: somebody touches it
    int keyDicUnitRequestRideMount = -1;
    bool linkedMount = false, isOnMount = false;  // mount or rider; the rider
    int keyDicMount = -1;                         // the other of the two

    // An animation ended; exactly one tick of the AI sees it.
    bool endSkillActive = false, endAttackActive = false, endChargeActive = false, endActiveAppear = false;

    void ResetValue();
    void ResetLateUpdate();
    bool IsRider() const { return linkedMount && isOnMount; }
    bool IsRidden() const { return linkedMount && !isOnMount; }

    // A base is struck from wherever one stands across the lane.
    void SetPostionTarget(engine::Vec3 positionTarget, int keyTarget, int typeVatTheTarget);
    void SetPositionTargetAttackSkillOutMy(engine::Vec3 positionTarget, int keyTarget);
    void SetIdAttackNow(int idAttack, bool isOutDataMy, int keySkill);
    void SetIdSkillNow(int keySkill, float minX, float maxX, float minY, float maxY);
    void SetRangeSkillCheck(float minX, float maxX, float minY, float maxY);
    void SetIsChangeAtkGroup(int idGroupAtk);
    void SetGoalTargetRange(float minX, float maxX, float minY, float maxY);
    void SetInfoBiTom(int stateBiTom, int typeBiTom, int keyUnitTom) {
        unitBiTom = {stateBiTom, typeBiTom, keyUnitTom};
    }
    void SetKeyDicMain(int key) { keyDicMain = key; }
    void SetTouchAttack(int idAttack) { idAttackTouchAttackUse = idAttack; }
    void triggerEndSkillActive() { endSkillActive = true; }
    void triggerEndAttackActive() { endAttackActive = true; }
    void triggerEndChargeActive() { endChargeActive = true; }
    void triggerEndActiveAppear() { endActiveAppear = true; }
};
