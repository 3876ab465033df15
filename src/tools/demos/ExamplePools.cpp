/*
 * Spawns pooled objects at random places on a timer, and logs some waits, a benchmark and the
 * frame rate. The manager's Init has to run before anything is spawned or released, because the
 * pools container is built there. One endless routine of the spawner asks the manager for objects,
 * while the other changes the spacing of the places. Countdowns registered with the manager
 * advance in its LateUpdate.
 */
#include "tools/demos/ExamplePools.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "tools/debug/Benchmark.h"

namespace Utilities::Demo {

using Common::Debug;
using Common::WaitUtil;

REGISTER_COMPONENT(ExamplePoolsManager)
REGISTER_COMPONENT(ExampleSpawner)

namespace {
// The list must hold at least one object, as there is no answer for an empty one.
engine::Object* AnyOf(const std::vector<engine::Ref<engine::Object>>& objects) {
    return objects[size_t(engine::Random::Range(0, int(objects.size())))];
}
}  // namespace

ExamplePoolsManager* ExamplePoolsManager::Instance() {
    return engine::World::FindComponent<ExamplePoolsManager>();
}

void ExamplePoolsManager::Init() {
    constexpr int kInitialNumber = 3;
    mPoolsContainerTransform.emplace("Pools", kInitialNumber, GetObject());
    engine::Object* container = GetObject()->Children().back().get();
    // The last child is taken to be the container that the emplace above has made, so no other
    // child may be added between the two lines.
    mPoolsContainerTransform->Add(
        std::make_shared<BuiltInTransformPool>(builtIn.Get(), kInitialNumber, container, true));
}

void ExamplePoolsManager::OnStart() {
    Common::Benchmark::Instance()->StartBenchmark(15, [](int fps, int minFps, int maxFps) {
        Debug::Log(Common::Format("Benmark Finished: FPS:{0} MinFPS:{1} MaxFPS:{2}", fps, minFps, maxFps));
    });
    StartWaits();
}

void ExamplePoolsManager::StartWaits() {
    // Shared by two lambdas that run after this method has returned, when a plain local would be
    // gone.
    auto counter = std::make_shared<int>(0);
    WaitUtil::Start(3, [](float) { Debug::Log("Wait 3s"); });
    WaitUtil::Start(5, [](float) { Debug::Log("Wait 5f"); });
    WaitUtil::Start(7, [](float) { Debug::Log("Wait 7f"); });
    WaitUtil::Start(9, [counter](float) {
        Debug::Log("Wait 9f");
        *counter = 9;
    });
    // Waits on a condition instead of a time: it comes true once the nine second wait has written
    // its 9.
    WaitUtil::Start([counter] { return *counter == 9; }, [] { Debug::Log("Wait till a = 9"); });
}

void ExamplePoolsManager::Update() {
    mFPSCounter.Update(engine::Time::Delta());
    if (mFPSCounter.updated) Debug::Log("FPS: " + std::to_string(mFPSCounter.fps));
}

void ExamplePoolsManager::LateUpdate() {
    mCountdownEventsManager.Update(engine::Time::Delta(), engine::Time::UnscaledDelta());
}

engine::Object* ExamplePoolsManager::Spawn(engine::Object* original, engine::Vec3 position) {
    engine::Object* item = mPoolsContainerTransform->Spawn(original, position);
    auto* pool = mPoolsContainerTransform->Get(original);
    // The cap is applied after the spawn: the eleventh active object of a kind makes 11 > 10, and
    // the first in the active list goes back to the pool.
    if (pool->ActiveList().size() > kMostOfAKind) pool->Release(pool->GetFromActive(0));
    return item;
}

void ExamplePoolsManager::Release(engine::Object* object, float pCountdown) {
    if (pCountdown == 0) {
        // Drops a countdown still pending for this object, which would otherwise release it a
        // second time later.
        UnRegistereWait(object->Id());
        return Release(object);
    }
    // The object's id is the key under which the zero case above can cancel this wait.
    auto event = std::make_shared<WaitUtil::CountdownEvent>(object->Id());
    event->waitTime = pCountdown;
    event->doSomething = {object, [this, object](float) { Release(object); }};
    RegisterWait(event);
}

void ExamplePoolsManager::RegisterWait(WaitUtil::Countdown event) {
    mCountdownEventsManager.Register(std::move(event));
    // Countdowns advance in LateUpdate, so the component is switched on for the new one to run
    // out.
    SetEnabled(true);
}

void ExampleSpawner::OnEnable() {
    StartRoutine(IE_Spawn());
    StartRoutine(IE_Align());
}

engine::Routine ExampleSpawner::IE_Spawn() {
    while (true) {
        co_await engine::Seconds(0.1f);
        ExamplePoolsManager* pools = ExamplePoolsManager::Instance();
        engine::Object* original = AnyOf(pools->templates);
        pools->Spawn(original, AnyOf(spawnPositions));
    }
}

engine::Routine ExampleSpawner::IE_Align() {
    while (true) {
        co_await engine::Seconds(1);
        alignment->cellDistance = engine::Random::Range(1.f, 3.f);
        alignment->AlignByTweener();
    }
}

}  // namespace Utilities::Demo
