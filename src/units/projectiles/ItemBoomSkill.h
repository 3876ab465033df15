#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Tween.h"
#include "units/effects/KeyedTimer.h"
#include "units/records/DamageIntoUnit.h"

struct InfoUnitData;

// A pooled thing that flies in an arc and bursts where it lands, on friend and foe alike: one of the
// ID_ITEM_DROP_ kinds of TypeManager. It is as strong as its thrower was at the throw.
class ItemBoomSkill : public engine::Component {
public:
    engine::Curve animCurve;  // the height: 0 at both ends and 1 in the middle
    float mTimeActive = 1;    // seconds of an arc; a flat throw takes a quarter
    FIELDS(ItemBoomSkill, animCurve, mTimeActive)

    // kcYMax is the height of the arc.
    void SetInfo(int keyDicUnitDMG, const InfoUnitData& infoUnitDMG, int idItemDrop, engine::Vec3 posStart,
                 engine::Vec2 posEnd, const InfoBlow& infoAttack, float kcYMax);
    void Hide();

private:
    void UpdateMove(float rate);
    void ActionComp();
    void ActiveAllExplosion();

    int idItemDrop = 0;
    DamageIntoUnit mDamage;
    engine::Vec3 posStart;
    engine::Vec2 mPosEnd;
    float mKcYFirst = 0;
    KeyedTimer mEct;
};
