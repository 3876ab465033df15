#include "battle/effects/PoolTemplates.h"

#include "battle/field/GoldKill.h"
#include "battle/hud/Notices.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/TypeManager.h"
#include "units/effects/EffectOnUnit.h"
#include "units/effects/EffectPWBuff.h"
#include "units/effects/debris/BulletShell.h"
#include "units/effects/debris/DropItemDie.h"
#include "units/effects/debris/FXPartSpread.h"
#include "units/effects/items/AnimUnitSkillBasic.h"
#include "units/effects/players/AnimPlay.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/ground/BaseArea.h"
#include "units/overhead/SpeechUnit.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/overhead/markers/ShowRangeAttack.h"
#include "units/overhead/texts/TextHelpUnit.h"
#include "units/overhead/texts/TextLostHp.h"
#include "units/overhead/texts/TextNodeUnit.h"
#include "units/projectiles/BulletController.h"
#include "units/projectiles/WaterBoom.h"

namespace {

struct PictureOfItem {
    int idItem;
    engine::Ref<AnimUnitSkillBasic> PoolTemplates::*original;
};
constexpr PictureOfItem kPicturesOfItems[] = {
    {TypeManager::ID_ANIM_SKILL_UNIT_2_1, &PoolTemplates::mU2Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_2_2, &PoolTemplates::mU2Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_12_1, &PoolTemplates::mU12Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_12_2, &PoolTemplates::mU12Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_49_1, &PoolTemplates::mU49Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_49_2, &PoolTemplates::mU49Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_1, &PoolTemplates::mU13Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_2, &PoolTemplates::mU13Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_CRIT, &PoolTemplates::mU13Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_3_1, &PoolTemplates::mU3Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_3_CRIT, &PoolTemplates::mU3Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_1_1, &PoolTemplates::mU1Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_1_2, &PoolTemplates::mU1Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_7_1, &PoolTemplates::mU7Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_27_1, &PoolTemplates::mU27Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_25_1, &PoolTemplates::mU25Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_25_CRIT, &PoolTemplates::mU25Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_8_CRIT, &PoolTemplates::mU8Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_29_2, &PoolTemplates::mU29Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_32_CRIT, &PoolTemplates::mU32Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_32_1, &PoolTemplates::mU32Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_24_1, &PoolTemplates::mU25Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_24_2, &PoolTemplates::mU24Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_1001_1, &PoolTemplates::mU1001Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_9_1, &PoolTemplates::mU9Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_1, &PoolTemplates::mU16Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_2, &PoolTemplates::mU16Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_3, &PoolTemplates::mU16Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_18_1, &PoolTemplates::mU18Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_18_2, &PoolTemplates::mU18Skill_1},
};

void Gather(engine::Object* object, std::vector<engine::Object*>& all) {
    if (!object || std::ranges::find(all, object) == all.end()) all.push_back(object);
}
void Gather(const engine::Component* component, std::vector<engine::Object*>& all) {
    Gather(component ? component->GetObject() : nullptr, all);
}
void Gather(const std::vector<engine::Ref<BulletController>>& bullets, std::vector<engine::Object*>& all) {
    for (const auto& bullet : bullets) Gather(bullet, all);
}

}  // namespace

std::vector<engine::Object*> PoolTemplates::All() const {
    std::vector<engine::Object*> all;
    engine::ForEachField<PoolTemplates>([&](const char*, auto member) { Gather(this->*member, all); });
    return all;
}

engine::Ref<AnimUnitSkillBasic> PoolTemplates::OfItem(int idItem) const {
    const auto* picture = std::ranges::find(kPicturesOfItems, idItem, &PictureOfItem::idItem);
    return picture == std::end(kPicturesOfItems) ? nullptr : this->*picture->original;
}

REGISTER_COMPONENT(PoolTemplates)
