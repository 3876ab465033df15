/*
 * Runs each announced load or unload as a routine that looks at it once a frame and reports to the
 * caller's delegates. A load is held back from activation until progress has reached 1 and
 * completion has been told, so the caller can still act in the old scene. The routines take their
 * arguments by value, since they outlive the call that started them.
 */
#include "framework/scene/SceneLoader.h"

#include <algorithm>

#include "engine/draw/Preload.h"
#include "engine/time/Routine.h"

namespace Utilities::Common {

namespace {

constexpr float kFakeShare = 0.2f;

engine::Routine Follow(std::shared_ptr<engine::SceneLoad> load, bool autoActive,
                       SceneLoader::OnProgress onProgress, SceneLoader::OnCompleted onCompleted,
                       float minimumSeconds) {
    onProgress(0);
    double start = engine::Time::SinceStart();
    // With a minimum time the bar runs from -0.2 to 0.8 here, which leaves the last fifth for the
    // waiting time.
    float offset = minimumSeconds > 0 ? kFakeShare : 0;
    for (float fraction = 0; fraction < 1 && !load->IsDone();) {
        // A load that waits for its activation stands at 0.9.
        fraction = std::clamp(load->Progress() / 0.9f, 0.f, 1.f);
        onProgress(fraction - offset);
        co_await engine::NextFrame();
    }
    // A load of 1 second with a minimum of 3 leaves a rest of 2; when 1 of these has passed, the
    // bar stands at 0.8 + 0.5 * 0.2 = 0.9. A load that took longer than the minimum skips the
    // loop.
    float rest = minimumSeconds - float(engine::Time::SinceStart() - start);
    for (float passed = engine::Time::Delta(); rest > 0 && passed <= rest; passed += engine::Time::Delta()) {
        onProgress(1 - kFakeShare + passed / rest * kFakeShare);
        co_await engine::NextFrame();
    }
    // Else the scene's first frame would wait for its pictures, and the screen with it.
    while (engine::Preload::IsUnderWay()) co_await engine::NextFrame();
    onProgress(1);
    onCompleted();
    if (autoActive) load->allowActivation = true;
}

engine::Routine FollowUnload(std::string scene, SceneLoader::OnProgress onProgress,
                             SceneLoader::OnCompleted onCompleted) {
    onProgress(0);
    co_await engine::WaitUntil([&] { return !engine::World::IsSceneLoaded(scene); });
    onProgress(1);
    onCompleted();
}

}  // namespace

std::shared_ptr<engine::SceneLoad> SceneLoader::LoadScene(const std::string& scene, bool additive,
                                                          bool autoActive, OnProgress onProgress,
                                                          OnCompleted onCompleted, float minimumSeconds) {
    if (additive && engine::World::IsSceneLoaded(scene)) {
        onProgress(1);
        onCompleted();
        return nullptr;
    }
    auto load = engine::World::LoadScene(scene, additive);
    // Must be set before the routine starts, else the scene could take over before onCompleted is
    // called.
    load->allowActivation = false;
    engine::Routines::Start(
        Follow(load, autoActive, std::move(onProgress), std::move(onCompleted), minimumSeconds));
    return load;
}

void SceneLoader::LoadScene(const std::string& scene, bool additive) {
    if (!engine::World::IsSceneLoaded(scene)) engine::World::LoadScene(scene, additive);
}

void SceneLoader::UnloadScene(const std::string& scene, OnProgress onProgress, OnCompleted onCompleted) {
    if (!engine::World::IsSceneLoaded(scene)) {
        onProgress(1);
        onCompleted();
        return;
    }
    engine::World::UnloadScene(scene);
    engine::Routines::Start(FollowUnload(scene, std::move(onProgress), std::move(onCompleted)));
}

}  // namespace Utilities::Common
