#include "menus/common/rewards/UIFXManager.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/debug/Debug.h"

REGISTER_COMPONENT(UIFXParticle)
REGISTER_COMPONENT(UIFXManager)

UIFXManager* UIFXManager::Instance() { return engine::World::FindComponent<UIFXManager>(); }

void UIFXManager::OnCreate() {
    if (Instance() != this) return GetObject()->Destroy();
    for (UIFXParticle* burst : {mFXGold, mFXGoldMini, mFXStar, mFXStarMini})
        mParticlePools.try_emplace(burst->GetObject()->Id(), burst, 0, GetObject());
}

UIFXParticle* UIFXManager::PlayFX(const UIFXParticle* burst, const engine::Object* target) {
    if (!target) {
        Utilities::Common::Debug::LogError("No Target");
        return nullptr;
    }
    auto pool = burst ? mParticlePools.find(burst->GetObject()->Id()) : mParticlePools.end();
    if (pool == mParticlePools.end()) return nullptr;
    pool->second.RelocateInactive();
    UIFXParticle* particle = pool->second.Spawn(target);
    particle->fx->Play();
    return particle;
}
