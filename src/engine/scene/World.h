#pragma once
#include <memory>
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"

namespace engine {

// The root objects of one loaded scene. A scene file has the form of a template whose children are the roots.
class Scene {
public:
    explicit Scene(std::string name) : name(std::move(name)) {}
    const std::string name;
    std::span<const std::unique_ptr<Object>> Roots() const { return mRoots; }

private:
    friend class Object;
    friend class World;
    std::vector<std::unique_ptr<Object>> mRoots;
};

// A scene on its way. It is read a root at a time, so that the screen goes on moving.
class SceneLoad {
public:
    SceneLoad();
    ~SceneLoad();
    float Progress() const { return mProgress; }  // at most 0.9 until the scene may be activated
    bool IsDone() const { return mDone; }
    bool allowActivation = true;
    Event<> completed;  // after all its objects have been created

private:
    friend class World;
    std::string mName;
    bool mAdditive = false, mDone = false;
    float mProgress = 0;
    struct Source;
    std::unique_ptr<Source> mSource;
};

// All loaded scenes and the passes of a frame over their objects.
class World {
public:
    // Reads assets/scenes/NAME.json. Replaces the loaded scenes at the end of a frame, unless additive.
    static std::shared_ptr<SceneLoad> LoadScene(const std::string& name, bool additive = false);
    static void UnloadScene(const std::string& name);
    static bool IsSceneLoaded(const std::string& name);
    static std::span<const std::unique_ptr<Scene>> Scenes();
    // New root objects join it.
    static Scene* ActiveScene();
    // An empty scene made by code, active from now on.
    static Scene* CreateScene(const std::string& name);
    // From now on the object (with its root) survives scene loads.
    static void KeepAcrossScenes(Object* object);

    // The first in the loaded scenes.
    template <class T>
    static T* FindComponent(bool includeInactive = false) {
        for (const auto& scene : Scenes())
            for (const auto& root : scene->Roots())
                if (T* found = root->GetComponentInChildren<T>(includeInactive)) return found;
        return nullptr;
    }
    static Object* FindObject(std::string_view path);  // inactive ones included

    // The passes, in the order in which the main loop calls them.
    static void FixedUpdate();
    static void Update();
    static void LateUpdate();
    static void EndFrame();  // destroys, then changes scenes
    static bool HasBegun();  // false after a change of scenes: until the next frame all looks as it is stored
    static void SendPause(bool paused);
    static void SendFocus(bool focused);
    static void SendQuit();
    // Destroys everything at once; for the end of a run.
    static void Clear();

private:
    friend class Object;
    friend class Component;
    struct State;
    static State& Get();
    static void Run(Component& component, void (Component::*hook)(), const char* name);
    static void Activate(SceneLoad& load);
};

}  // namespace engine
