#pragma once
#include <optional>

#include "framework/debug/FPSCounter.h"
#include "framework/scene/PoolsContainer.h"
#include "framework/time/waits/WaitUtil.h"
#include "framework/ui/layout/HorizontalAlignment.h"

// How things are pooled and waited for.
namespace Utilities::Demo {

using BuiltInTransformPool = Common::CustomPool<engine::Object>;

// Hands out cubes and spheres, at most ten of a kind, and shows the waits and the benchmark in the log.
class ExamplePoolsManager : public engine::Component {
public:
    FIELDS(ExamplePoolsManager, templates, builtIn)
    std::vector<engine::Ref<engine::Object>> templates;
    engine::Ref<engine::Object> builtIn;  // the one of them that stands in the scene itself

    static constexpr size_t kMostOfAKind = 10;
    static ExamplePoolsManager* Instance();

    void Init();
    engine::Object* Spawn(engine::Object* original, engine::Vec3 position);
    engine::Object* Spawn(engine::Object* original, const engine::Object* point) {
        return Spawn(original, point->Position());
    }
    void Release(engine::Object* object) { mPoolsContainerTransform->Release(object); }
    // After so many seconds, in place of a release that still waits.
    void Release(engine::Object* object, float pCountdown);
    void RegisterWait(Common::WaitUtil::Countdown event);
    void UnRegistereWait(int id) { mCountdownEventsManager.UnRegister(id); }

    void OnStart() override;
    void Update() override;
    void LateUpdate() override;

private:
    void StartWaits();

    std::optional<Common::PoolsContainer<engine::Object>> mPoolsContainerTransform;
    Common::CountdownEventsManager mCountdownEventsManager;
    Common::FPSCounter mFPSCounter;
};

// Keeps the pools busy, at places that slide together and apart.
class ExampleSpawner : public engine::Component {
public:
    FIELDS(ExampleSpawner, spawnPositions, alignment)
    std::vector<engine::Ref<engine::Object>> spawnPositions;
    engine::Ref<Components::HorizontalAlignment> alignment;

    void OnEnable() override;

private:
    engine::Routine IE_Spawn();
    engine::Routine IE_Align();
};

}  // namespace Utilities::Demo
