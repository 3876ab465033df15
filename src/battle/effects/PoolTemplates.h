#pragma once
#include <set>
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

// The templates, by the component at their root: each name becomes a member and an authored field.
// clang-format off
#define POOL_TEMPLATES(KIND)                                                                                 \
    KIND(engine::Object, mExplosion1, mExplosionPoisonFly, mArrowSkillU41, mHitBloodMelee, mHitBloodRange,   \
         mBulletHitArmor, mBloodCrit, mGroundDust, mExplosionVehicle, mGoldDrop, mBonusDrop, mFoodDrop,      \
         mNitroSkillExplosion, mPoisonExplosion, mExplosionBox, mDustEffect)                                 \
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
    KIND(AnimUnitSkillBasic, mU2Skill_1, mU2Skill_2, mU12Skill_1, mU12Skill_2, mU49Skill_1, mU49Skill_2,     \
         mU13Skill_1, mU13Skill_2, mU13Skill_crit, mU3Skill_1, mU3Skill_crit, mU1Skill_1, mU1Skill_2,        \
         mU7Skill_1, mU27Skill_1, mU25Skill_1, mU25Skill_crit, mU29Skill_2, mU32Skill_1, mU32Skill_crit,     \
         mU8Skill_crit, mU24Skill_2, mU1001Skill_1, mU9Skill_1, mU16Skill_crit, mU16Skill_1, mU16Skill_2,    \
         mU18Skill_crit, mU18Skill_1)                                                                        \
    KIND(AnimSpineEffectPlay, mEffectRedChem, mEffectFireLine, mEffectHitBlue1, mEffectHitTim,               \
         mEffectHitXTim, mEffectChemTim, mEffectDapVaoTrang, mEffectHitLoeXanh, mEffectExplosionTim,         \
         mEffectTuLucVang, mEffectTuLucTrang, mEffectTuLucSet, mEffectTuLucTronHong, mEffectU48_1,           \
         mEffectU13_2, mEffectU3_1, mEffectU4_1, mEffectU7_ATK_2, mEffectU7_2, mEffectU6_1,                  \
         mEffectU22_crit_hit, mEffectU22_1, mEffectU5_1, mEffectU29_1, mEffectHitBulletU14,                  \
         mEffectHitBulletU8, mEffectExplosionFly, mEffectHitBulletU16, mEffectU16_crit_hit,                  \
         mEffectU16_1_hit, mEffectU16_2_hit, mEffectU18_1, mEffectExplosionMagic1, mEffectExplosionMagic2,   \
         mEffectU13_hit, mEffectU15_hit, mEffectU20_hit, mEffectU10_hit, mEffectU15_1, mEffectU20_1,         \
         mEffectU14_2, mEffectSeaBreeze, mEffectQuickRepair)                                                 \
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

// What the pools of a battle (ControlPoolsGP, on the same object) make their copies from. The file
// assets/effects/Pools.json says what each one shows.
//
// Word parts: chem slash, tim purple, xanh blue, vang yellow, trang white, hong pink, loe flash, dap vao
// smash, tu luc gathering strength, set lightning, tron round. U and a number name the battle unit whose
// effect it is.
class PoolTemplates : public engine::Component {
public:
    std::vector<engine::Ref<BulletController>> mBuiltInBulletController;  // pool 1 first
    POOL_TEMPLATES(POOL_MEMBERS)
    FIELDS(PoolTemplates, mBuiltInBulletController POOL_TEMPLATES(POOL_NAMES))

    // Each template once; none stands for a field that is not set.
    std::vector<engine::Object*> All() const;
    engine::Ref<AnimUnitSkillBasic> OfItem(
        int idItem) const;  // that a skill drops; none if it has no picture

    // What a battle of these kinds of units, whose skills drop these items, can show: each template in each
    // of its scales, the largest first. In MainGamePlay.Effects.cpp, beside the tables that say so.
    struct Shown {
        engine::Object* effect;
        float scale;
    };
    std::vector<Shown> ShownBy(const std::set<int>& kinds, const std::set<int>& items) const;
};

#undef POOL_NAMES
#undef POOL_MEMBERS
#undef POOL_TEMPLATES
