#pragma once
#include <vector>

#include "engine/scene/Object.h"

class AnimPlay;
class AnimSpineEffectPlay;
class AnimUnitSkillBasic;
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

// What the pools of a battle (ControlPoolsGP, on the same object) make their copies from. The file
// assets/effects/Pools.json says what each one shows.
//
// Word parts: chem slash, tim purple, xanh blue, vang yellow, trang white, hong pink, loe flash, dap vao
// smash, tu luc gathering strength, set lightning, tron round. U and a number name the battle unit whose
// effect it is.
class PoolTemplates : public engine::Component {
public:
    engine::Ref<engine::Object> mExplosion1, mExplosionPoisonFly, mArrowSkillU41, mHitBloodMelee,
        mHitBloodRange, mBulletHitArmor, mBloodCrit, mGroundDust, mExplosionVehicle, mGoldDrop, mBonusDrop,
        mFoodDrop, mNitroSkillExplosion, mPoisonExplosion, mExplosionBox, mDustEffect;
    engine::Ref<AnimPlay> mBlood;
    engine::Ref<BaseArea> mSmallFire, mAreaOil, mAreaMedkit, mAreaFire1, mAreaWater, mAreaIce, mAreaSmoke,
        mAreaThunder, mLighting;
    engine::Ref<SkillBoomItem> mBoomSkill, mNitroSkill;
    engine::Ref<WaterBoom> mBoomWaterSkill;
    engine::Ref<EffectOnUnit> mEffectPoison, mEffectBurnFire, mEffectThunder, mEffectStun, mEffectFreeze,
        mEffectRegenHp;
    engine::Ref<EffectPWBuff> mEffectPWUnit;
    engine::Ref<EffectAnimPlay> mBulletHit1, mBulletHit2, mBulletHit3, mBulletHit4, mBulletHit5Crit,
        mWarningSkillBoss, mReloadGunIcon;
    engine::Ref<AnimUnitSkillBasic> mU2Skill_1, mU2Skill_2, mU12Skill_1, mU12Skill_2, mU49Skill_1,
        mU49Skill_2, mU13Skill_1, mU13Skill_2, mU13Skill_crit, mU3Skill_1, mU3Skill_crit, mU1Skill_1,
        mU1Skill_2, mU7Skill_1, mU27Skill_1, mU25Skill_1, mU25Skill_crit, mU29Skill_2, mU32Skill_1,
        mU32Skill_crit, mU8Skill_crit, mU24Skill_2, mU1001Skill_1, mU9Skill_1, mU16Skill_crit, mU16Skill_1,
        mU16Skill_2, mU18Skill_crit, mU18Skill_1;
    engine::Ref<AnimSpineEffectPlay> mEffectRedChem, mEffectFireLine, mEffectHitBlue1, mEffectHitTim,
        mEffectHitXTim, mEffectChemTim, mEffectDapVaoTrang, mEffectHitLoeXanh, mEffectExplosionTim,
        mEffectTuLucVang, mEffectTuLucTrang, mEffectTuLucSet, mEffectTuLucTronHong, mEffectU48_1,
        mEffectU13_2, mEffectU3_1, mEffectU4_1, mEffectU7_ATK_2, mEffectU7_2, mEffectU6_1,
        mEffectU22_crit_hit, mEffectU22_1, mEffectU5_1, mEffectU29_1, mEffectHitBulletU14, mEffectHitBulletU8,
        mEffectExplosionFly, mEffectHitBulletU16, mEffectU16_crit_hit, mEffectU16_1_hit, mEffectU16_2_hit,
        mEffectU18_1, mEffectExplosionMagic1, mEffectExplosionMagic2, mEffectU13_hit, mEffectU15_hit,
        mEffectU20_hit, mEffectU10_hit, mEffectU15_1, mEffectU20_1, mEffectU14_2;
    std::vector<engine::Ref<BulletController>> mBuiltInBulletController;  // pool 1 first
    engine::Ref<TextHelpUnit> mTextHelp;
    engine::Ref<TextLostHp> mTextLostHp;
    engine::Ref<TextNodeUnit> mTextNode;
    engine::Ref<SpeechUnit> mSpeechBubble;
    engine::Ref<ValueAddIcon> mValueAdd;
    engine::Ref<TextNoice> mTextNoice;
    engine::Ref<GoldKill> mTextGoldKill;
    engine::Ref<DropItemDie> mDropItemDie;
    engine::Ref<BulletShell> mBulletShell;
    engine::Ref<FXPartSpread> mPartSpread;
    engine::Ref<ShowRangeAttack> mShowRangeAttack;
    engine::Ref<LineDirecAtk> mLineDirecAtk;
    engine::Ref<RangeAtkCB> mRangeAtkCB;

    FIELDS(PoolTemplates, mExplosion1, mExplosionPoisonFly, mArrowSkillU41, mHitBloodMelee, mHitBloodRange,
           mBulletHitArmor, mBloodCrit, mGroundDust, mExplosionVehicle, mGoldDrop, mBonusDrop, mFoodDrop,
           mNitroSkillExplosion, mPoisonExplosion, mExplosionBox, mDustEffect, mBlood, mSmallFire, mAreaOil,
           mAreaMedkit, mAreaFire1, mAreaWater, mAreaIce, mAreaSmoke, mAreaThunder, mLighting, mBoomSkill,
           mNitroSkill, mBoomWaterSkill, mEffectPoison, mEffectBurnFire, mEffectThunder, mEffectStun,
           mEffectFreeze, mEffectRegenHp, mEffectPWUnit, mBulletHit1, mBulletHit2, mBulletHit3, mBulletHit4,
           mBulletHit5Crit, mWarningSkillBoss, mReloadGunIcon, mU2Skill_1, mU2Skill_2, mU12Skill_1,
           mU12Skill_2, mU49Skill_1, mU49Skill_2, mU13Skill_1, mU13Skill_2, mU13Skill_crit, mU3Skill_1,
           mU3Skill_crit, mU1Skill_1, mU1Skill_2, mU7Skill_1, mU27Skill_1, mU25Skill_1, mU25Skill_crit,
           mU29Skill_2, mU32Skill_1, mU32Skill_crit, mU8Skill_crit, mU24Skill_2, mU1001Skill_1, mU9Skill_1,
           mU16Skill_crit, mU16Skill_1, mU16Skill_2, mU18Skill_crit, mU18Skill_1, mEffectRedChem,
           mEffectFireLine, mEffectHitBlue1, mEffectHitTim, mEffectHitXTim, mEffectChemTim,
           mEffectDapVaoTrang, mEffectHitLoeXanh, mEffectExplosionTim, mEffectTuLucVang, mEffectTuLucTrang,
           mEffectTuLucSet, mEffectTuLucTronHong, mEffectU48_1, mEffectU13_2, mEffectU3_1, mEffectU4_1,
           mEffectU7_ATK_2, mEffectU7_2, mEffectU6_1, mEffectU22_crit_hit, mEffectU22_1, mEffectU5_1,
           mEffectU29_1, mEffectHitBulletU14, mEffectHitBulletU8, mEffectExplosionFly, mEffectHitBulletU16,
           mEffectU16_crit_hit, mEffectU16_1_hit, mEffectU16_2_hit, mEffectU18_1, mEffectExplosionMagic1,
           mEffectExplosionMagic2, mEffectU13_hit, mEffectU15_hit, mEffectU20_hit, mEffectU10_hit,
           mEffectU15_1, mEffectU20_1, mEffectU14_2, mBuiltInBulletController, mTextHelp, mTextLostHp,
           mTextNode, mSpeechBubble, mValueAdd, mTextNoice, mTextGoldKill, mDropItemDie, mBulletShell,
           mPartSpread, mShowRangeAttack, mLineDirecAtk, mRangeAtkCB)

    // Each template once; none stands for a field that is not set.
    std::vector<engine::Object*> All() const;
};
