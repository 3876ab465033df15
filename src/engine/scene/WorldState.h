#pragma once
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

// What the scene layer itself keeps of the run; the game uses World.
struct World::State {
    struct Doomed {
        Ref<Object> object;
        double when;
    };

    struct Running {
        Component* component = nullptr;               // none: a gap
        unsigned char skips = Component::kAllPasses;  // as its own, so that a pass need not look at it
    };

    std::vector<std::unique_ptr<Scene>> scenes;  // the first holds what survives scene loads
    Scene* active = nullptr;
    std::vector<std::shared_ptr<SceneLoad>> loads;
    std::vector<std::string> unloads;
    std::vector<Doomed> doomed;
    std::vector<Ref<Component>> removed;
    std::vector<Ref<Component>> unstarted;
    std::vector<Running> running;  // started ones, in the order in which they began
    size_t gaps = 0;
    bool hasBegun = true;

    State();
    void SetRunning(Component& component, bool runs);
    void DestroyLater(Object* object, float seconds);
    void RemoveLater(Component* component);
    void StartNew();
    void RunPass(Component::Pass pass, void (Component::*hook)(), const char* name);
    void DestroyNow(Object* object);
    void DestroyDue();
    void DestroyScene(Scene* scene);
    void ContinueLoads();
    void List(Component& component);
    void Unlist(Component& component);
};

}  // namespace engine
