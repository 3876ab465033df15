#include "menus/tutorials/TutorialsManager.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

REGISTER_COMPONENT(TutorialsManager)

TutorialsManager* TutorialsManager::instance() {
    static engine::Ref<TutorialsManager> instance;
    if (!instance) instance = engine::World::FindComponent<TutorialsManager>();
    return instance;
}
