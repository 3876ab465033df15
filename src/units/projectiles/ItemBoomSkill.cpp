#include "units/projectiles/ItemBoomSkill.h"

#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/projectiles/Blast.h"

REGISTER_COMPONENT(ItemBoomSkill)

void ItemBoomSkill::SetInfo(int keyDicUnitDMG, const InfoUnitData& infoUnitDMG, int kind, engine::Vec3 from,
                            engine::Vec2 posEnd, const InfoBlow& infoAttack, float kcYMax) {
    mDamage = DmgUnitHelper::GetDmgIntoUnit({.keyDicUnit = keyDicUnitDMG,
                                             .typeHit = TypeManager::HIT_ATTACK_ALL,
                                             .typeVatThe = TypeManager::VATTHE_EXPLOSION},
                                            infoUnitDMG, EffectsHitOnDmg{}, infoAttack);
    idItemDrop = kind;
    posStart = from;
    mPosEnd = posEnd;
    mKcYFirst = kcYMax;
    mEct.Start(kcYMax == 0 ? mTimeActive * 0.25f : mTimeActive, {this, &ItemBoomSkill::ActionComp},
               {this, &ItemBoomSkill::UpdateMove});
}

void ItemBoomSkill::UpdateMove(float rate) {
    float flown = 1 - rate, height = animCurve.At(flown);
    float top = posStart.y + mKcYFirst;
    bool isRising = mKcYFirst != 0 && rate >= 0.5f;
    float y = isRising ? posStart.y + mKcYFirst * height : top + (mPosEnd.y - top) * (1 - height);
    GetObject()->SetPosition({engine::Lerp(posStart.x, mPosEnd.x, flown), y, GetObject()->Position().z});
}

void ItemBoomSkill::ActionComp() {
    ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
    engine::Vec3 place = GetObject()->Position();
    place.z = place.y + 500;
    GetObject()->SetPosition(place);
    switch (idItemDrop) {
        case TypeManager::ID_ITEM_DROP_BOOM_U14:
            pools.ShowExplosion1(place - engine::Vec3{0, 0.25f});
            break;
        case TypeManager::ID_ITEM_DROP_BOX_U22:
            pools.ShowExplosionBox(place);
            break;
        case TypeManager::ID_ITEM_DROP_CHAI_THUOC_U47:
            pools.ShowPoisonExplosion(place);
            break;
        case TypeManager::ID_ITEM_DROP_BOOM_U48:
            pools.ShowExplosion1(place);
            break;
        case TypeManager::ID_ITEM_DROP_ARROW:
            pools.ShowArrowSkillU41({mPosEnd, place.z});
            return mEct.Start(0.2f, {this, &ItemBoomSkill::ActiveAllExplosion});  // until the arrows are down
        default:
            engine::Log::Error("Active Complete Chua co item drop nay : " + std::to_string(idItemDrop));
            return Hide();
    }
    MainGamePlay::Instance->cameraShake->ShakeCameraLarge();
    ActiveAllExplosion();
}

// The first bomb spares all bases, the others only that of the zombies.
void ItemBoomSkill::ActiveAllExplosion() {
    unsigned mask = idItemDrop == TypeManager::ID_ITEM_DROP_BOOM_U14
                        ? BattleMainGame::layerMaskDamageAllUnit
                        : BattleMainGame::layerMaskDamageAll & ~(1u << Config::LAYER_MASK_BARRIER_ZOMBIE);
    mDamage.infoAttack.posStart = mDamage.infoAttackDPS.posStart = GetObject()->Position();
    QueueBlast(mDamage, mDamage.infoAttack.posStart, mask);
    Hide();
}

void ItemBoomSkill::Hide() {
    mEct.Stop();
    MainGamePlay::Instance->controlPoolsGP->Release(this);
}
