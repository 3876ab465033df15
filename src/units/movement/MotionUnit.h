#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "units/effects/KeyedTimer.h"
#include "units/records/ForeActiveData.h"

class ActionUnit;
class BaseUnit;
class EffectAnimPlay;
class LineDirecAtk;
class RangeAtkCB;
struct InfoSkillUnitData;

// The commands that a unit takes: stand, run, strike, die, be pushed, frozen or stunned. Each writes what the
// motion system needs and tells the unit's hub, where its figure listens.
class MotionUnit : public engine::Component {
public:
    FIELDS(MotionUnit)

    BaseUnit* baseUnit = nullptr;
    ActionUnit* actionUnit = nullptr;
    engine::Vec2 posEndMove;  // where it goes when it leaves the field or is thrown
    std::vector<ForeActiveData> listForeActive;
    // Cold or frost, and a stun: how long they last and what is left of that.
    bool isActiveTimeScale = false, isActiveStun = false;
    float timeActiveScale = 0, countTimeActiveScale = 0;
    float timeActiveStun = 0, countTimeActiveStun = 0;
    // The warnings of its attack that are on show.
    engine::Ref<LineDirecAtk> lineDirecAtk;
    engine::Ref<RangeAtkCB> rangeAreaAtk;
    engine::Ref<EffectAnimPlay> effectWarningSkill1;

    void OnCreate() override;
    void ResetPool();

    void IdleActive();
    void ActiveMove();
    void StopMove();
    void ActiveStopToActiveAction();
    void TiredStaminaActive();
    void AttackActive(int idAttack, engine::Object* target, engine::Vec3 posTarget);
    // Its first attack, without turning or warning.
    void AutoAttackActive(engine::Object* target, engine::Vec3 posTarget);
    void SkillAction(const InfoSkillUnitData& infoSkill);
    void DieActive(float timeDie);  // in battle seconds
    void FaceDieActive(float timeDie);
    void ReloadActive();
    void BeHitActive();
    void AppearActive();
    void ChargeActive();

    // Takes the place of a knock-back that has moved the unit less than this one will; otherwise they add up.
    void ActiveKnockBack(engine::Vec2 direction, float distanceKnockBack, float timeKnockBack);
    void AddMoveMore(engine::Vec2 direction, float speedMoveMore, float timeMoveMore);
    void ClearForeOnUnit() { listForeActive.clear(); }
    void SetPositionMove(float x, float y) { posEndMove = {x, y}; }

    // While it is slowed, only as slow or slower takes hold.
    void ActiveSetTimeScale(float timeScale, float seconds);
    void RemoveActiveTimeScale();
    void ActiveSetStun(float seconds);
    void RemoveActiveStun();

    void TrFlip();
    void DoiMatTarget(engine::Vec3 pos);  // turns its face there (doi mat)

private:
    void RaiseAttack(int idAttack, engine::Object* target);

    // The devils' base goes up in a chain of explosions.
    void DieActive1002();
    void ArmExplosion();
    void ExplosionDie();
    KeyedTimer eCd, eCtSkill;  // the next explosion, and the end of them
};
