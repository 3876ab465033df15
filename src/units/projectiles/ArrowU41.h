#pragma once
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "model/design/unit/InfoAttackUnit.h"
#include "units/effects/KeyedTimer.h"

class BaseUnit;

// An arrow that flies in an arc after its target and hits it on arrival, as hard as its shooter hits then. If
// the target dies meanwhile, it lands where that was last seen. Whoever shoots it puts it away again.
class ArrowU41 : public engine::Component {
public:
    FIELDS(ArrowU41, animCurve)

    engine::Curve animCurve;  // the share of the peak height along the flight

    // Without a peak (kcYMax 0) it lands at once.
    void SetInfo(engine::Vec3 posStart, const InfoBlow& infoAttack, const BaseUnit& pMyBase,
                 const BaseUnit& pTargetBase, float kcYMax, float speedXBullet);
    void ComArrowU41();  // it arrives now
    void ActiveHitArrow(const InfoBlow& infoAttack);
    void Hide() { mEct.Stop(); }

private:
    void UpdatePosTarget();
    void UpdateMove(float rest);
    void ActionComp();

    InfoBlow infoAttack;
    int mKeyShooter = 0, mKeyTarget = 0;
    engine::Vec3 posStart, posEndDie;  // the latter follows the target while it lives
    float mKcYFirst = 0;
    bool isTargetDie = false;
    KeyedTimer mEct;
};
