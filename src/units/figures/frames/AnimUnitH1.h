#pragma once
#include "units/figures/frames/Animation2dUnit.h"

// A gun or a hand with a FrameAnimator of its own.
class Animation2dGun : public engine::Component {
public:
    FIELDS(Animation2dGun, strIdle, strTriggerFire)
    std::string strIdle = "idle", strTriggerFire = "triggerFire";

    void OnEnable() override;
    void ActiveFire();
};

class Animation2dHand : public Animation2dGun {
public:
    FIELDS_WITH_BASE(Animation2dHand, Animation2dGun)
};

// A gun that passes from hand to hand, with the places from which it fires.
class GunObject : public engine::Component {
public:
    FIELDS(GunObject, id, posBulletFire, posBulletMuzzle, posBulletShell, animation2DGun)
    int id = 0;
    std::vector<engine::Ref<engine::Object>> posBulletFire, posBulletMuzzle, posBulletShell;
    engine::Ref<Animation2dGun> animation2DGun;

    void Hide();
};

class HandObject : public engine::Component {
public:
    FIELDS(HandObject, posGunObject, animation2DHand)
    engine::Ref<engine::Object> posGunObject;
    engine::Ref<Animation2dHand> animation2DHand;
};

// Which hand holds which guns.
struct HandByGunData {
    int indexHand = 0;
    std::vector<int> idGuns;
    FIELDS(HandByGunData, indexHand, idGuns)
};

// A gunner drawn in frames, whose hand turns to its target. Its shot falls the moment that it attacks.
class AnimUnitH1 : public Animation2dUnit {
public:
    FIELDS_WITH_BASE(AnimUnitH1, Animation2dUnit, gunObject, handObject, handByGunDatas)
    engine::Ref<GunObject> gunObject;
    std::vector<engine::Ref<HandObject>> handObject;  // the first holds any gun that no other does
    std::vector<HandByGunData> handByGunDatas;

    void UpdateMe(float deltaTime) override;

protected:
    void SetupInfo() override;
    void AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) override;

private:
    void LookTargetPosition(engine::Vec3 myPos, engine::Vec3 posTarget, float heightHalf, bool isMyRight);
    void TurnHand(engine::Vec2 direction, float angle);
    void UseGun(int id);
    int HandFor(int idGun) const;

    int indexHandNow = 0;
    float mSecondsToLowering = 0;
};
