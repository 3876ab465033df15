/*
 * Decides when objects end. One component looks at its children a frame after its start and then
 * keeps or destroys its object; the other counts the time since Play and switches its object off
 * when that is up.
 */
#include "framework/scene/Lifetime.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/time/Routine.h"

namespace Utilities::Common {

REGISTER_COMPONENT(DontDestroyObject)

namespace {
engine::Routine KeepOrDestroy(engine::Object* object) {
    co_await engine::NextFrame();
    if (object->Children().empty())
        object->Destroy();
    else
        engine::World::KeepAcrossScenes(object);
}
}  // namespace

void DontDestroyObject::OnStart() { StartRoutine(KeepOrDestroy(GetObject())); }

void CFX_Component::Initialize() {
    // The flag is set before Validate runs, so a Validate that asks for GetLifeTime does not start
    // itself again.
    if (!std::exchange(mInitialized, true)) Validate();
}

float CFX_Component::GetLifeTime() {
    Initialize();
    return lifeTime;
}

void CFX_Component::Play(bool autoDeactive, float customLifeTime) {
    mElapsedTime = 0;
    mAutoDeactive = autoDeactive;
    mCustomLifeTime = customLifeTime > 0 ? customLifeTime : GetLifeTime();
}

void CFX_Component::Update() {
    // A lifetime of zero or less never runs out.
    if (!mAutoDeactive || mCustomLifeTime <= 0) return;
    mElapsedTime += engine::Time::Delta();
    if (mElapsedTime < mCustomLifeTime) return;
    // Cleared first, so the end comes once for each Play.
    mAutoDeactive = false;
    Clear();
    Stop();
    onHidden();
    GetObject()->SetActive(false);
}

void CFX_Component::SetSortingOrder(int order) {
    Initialize();
    for (const auto& renderer : renderers)
        if (renderer) renderer->order = order;
}

}  // namespace Utilities::Common
