#include "battle/effects/PoolTemplates.h"

#include "battle/field/GoldKill.h"
#include "battle/hud/Notices.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/EffectOnUnit.h"
#include "units/effects/EffectPWBuff.h"
#include "units/effects/debris/BulletShell.h"
#include "units/effects/debris/DropItemDie.h"
#include "units/effects/debris/FXPartSpread.h"
#include "units/effects/players/AnimPlay.h"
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

REGISTER_COMPONENT(PoolTemplates)
