#pragma once
#include <vector>

#include "engine/scene/Object.h"

class AnimPlay;
class BaseArea;
class BulletController;
class BulletShell;
class DropItemDie;
class EffectAnimPlay;
class EffectOnUnit;
class EffectPWBuff;
class FXPartSpread;
class GoldKill;
class LineDirecAtk;
class RangeAtkCB;
class ShowRangeAttack;
class SkillBoomItem;
class SpeechUnit;
class TextHelpUnit;
class TextLostHp;
class TextNodeUnit;
class TextNoice;
class ValueAddIcon;
class WaterBoom;

// The templates, by the component at their root: each name becomes a member and an authored field.
// clang-format off
#define POOL_TEMPLATES(KIND)                                                                                 \
    KIND(engine::Object, mExplosion1, mExplosionPoisonFly, mArrowSkillU41, mHitBloodMelee, mHitBloodRange,   \
         mBulletHitArmor, mBloodCrit, mGroundDust, mExplosionVehicle, mGoldDrop, mBonusDrop, mFoodDrop,      \
         mNitroSkillExplosion, mPoisonExplosion, mExplosionBox, mDustEffect, mEffectExplosionFly, mEffectU3_1, \
         mEffectU18_1, mEffectExplosionMagic1, mEffectExplosionMagic2, mCrumble, mEffectXH) \
    KIND(AnimPlay, mBlood)                                                                                   \
    KIND(BaseArea, mSmallFire, mAreaOil, mAreaMedkit, mAreaFire1, mAreaWater, mAreaIce, mAreaSmoke,          \
         mAreaThunder, mLighting)                                                                            \
    KIND(SkillBoomItem, mBoomSkill, mNitroSkill)                                                             \
    KIND(WaterBoom, mBoomWaterSkill)                                                                         \
    KIND(EffectOnUnit, mEffectPoison, mEffectBurnFire, mEffectThunder, mEffectStun, mEffectFreeze,           \
         mEffectRegenHp)                                                                                     \
    KIND(EffectPWBuff, mEffectPWUnit)                                                                        \
    KIND(EffectAnimPlay, mBulletHit1, mBulletHit2, mBulletHit3, mBulletHit4, mBulletHit5Crit,                \
         mWarningSkillBoss, mReloadGunIcon)                                                                  \
    KIND(TextHelpUnit, mTextHelp)                                                                            \
    KIND(TextLostHp, mTextLostHp)                                                                            \
    KIND(TextNodeUnit, mTextNode)                                                                            \
    KIND(SpeechUnit, mSpeechBubble)                                                                          \
    KIND(ValueAddIcon, mValueAdd)                                                                            \
    KIND(TextNoice, mTextNoice)                                                                              \
    KIND(GoldKill, mTextGoldKill)                                                                            \
    KIND(DropItemDie, mDropItemDie)                                                                          \
    KIND(BulletShell, mBulletShell)                                                                          \
    KIND(FXPartSpread, mPartSpread)                                                                          \
    KIND(ShowRangeAttack, mShowRangeAttack)                                                                  \
    KIND(LineDirecAtk, mLineDirecAtk)                                                                        \
    KIND(RangeAtkCB, mRangeAtkCB)
// clang-format on
#define POOL_MEMBERS(Kind, ...) engine::Ref<Kind> __VA_ARGS__;
#define POOL_NAMES(Kind, ...) , __VA_ARGS__

// What the pools of a battle (ControlPoolsGP, on the same object) make their copies from, apart from what the
// designs of units and guns name themselves. The file assets/effects/Pools.json says what each one shows.
class PoolTemplates : public engine::Component {
public:
    std::vector<engine::Ref<BulletController>> mBuiltInBulletController;  // pool 1 first
    POOL_TEMPLATES(POOL_MEMBERS)
    FIELDS(PoolTemplates, mBuiltInBulletController POOL_TEMPLATES(POOL_NAMES))

    // Each template once; none stands for a field that is not set.
    std::vector<engine::Object*> All() const;
};

#undef POOL_NAMES
#undef POOL_MEMBERS
#undef POOL_TEMPLATES
