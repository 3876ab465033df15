#include "engine/scene/World.h"

#include <algorithm>

#include "engine/base/Prefetch.h"
#include "engine/data/Resources.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/WorldState.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"

namespace engine {

World::State& World::Get() {
    static auto* state = new State;  // outlives the statics of the game
    return *state;
}

World::State::State() {
    scenes.push_back(std::make_unique<Scene>("Kept"));
    active = scenes[0].get();
}

void World::Run(Component& component, void (Component::*hook)(), const char* name) {
    try {
        (component.*hook)();
    } catch (const std::exception& error) {
        Log::Exception(std::string(component.mType->name) + "::" + name + " on " + component.mObject->Name() +
                       ": " + error.what());
    }
}

// ---- running components

void World::State::List(Component& component) {
    if (component.mRunIndex >= 0 || component.mSkips == Component::kAllPasses) return;
    component.mRunIndex = int(running.size());
    running.push_back({&component, component.mSkips});
}

void World::State::Unlist(Component& component) {
    if (component.mRunIndex < 0) return;
    running[size_t(component.mRunIndex)] = {};
    component.mRunIndex = -1;
    ++gaps;
}

void World::State::SetRunning(Component& component, bool runs) {
    if (!runs)
        Unlist(component);
    else if (component.mStarted)
        List(component);
    else
        unstarted.push_back(&component);
}

void World::State::StartNew() {
    // What starts here may create more.
    for (size_t i = 0; i < unstarted.size(); ++i) {
        Component* component = unstarted[i];
        if (!component || component->mStarted || !component->mRunning) continue;
        component->mStarted = true;
        Run(*component, &Component::OnStart, "OnStart");
        if (component->mRunning) List(*component);
    }
    unstarted.clear();
    hasBegun = true;
}

void World::State::RunPass(Component::Pass pass, void (Component::*hook)(), const char* name) {
    constexpr size_t kAhead = 4;
    for (size_t i = 0, count = running.size(); i < count; ++i) {
        if (running[i].skips & pass) continue;
        if (i + kAhead < count) Prefetch(running[i + kAhead].component);
        Component& component = *running[i].component;
        Run(component, hook, name);
        if (component.mSkips == Component::kAllPasses) Unlist(component);
        if (running[i].component) running[i].skips = component.mSkips;
    }
}

void World::FixedUpdate() {
    Get().StartNew();
    Get().RunPass(Component::kFixedUpdate, &Component::FixedUpdate, "FixedUpdate");
}
void World::Update() {
    Get().StartNew();
    Get().RunPass(Component::kUpdate, &Component::Update, "Update");
}
void World::LateUpdate() { Get().RunPass(Component::kLateUpdate, &Component::LateUpdate, "LateUpdate"); }

bool World::HasBegun() { return Get().hasBegun; }

void World::EndFrame() {
    State& state = Get();
    state.DestroyDue();
    state.ContinueLoads();
    if (state.gaps > state.running.size() / 2) {
        std::erase_if(state.running, [](const State::Running& entry) { return !entry.component; });
        for (size_t i = 0; i < state.running.size(); ++i) state.running[i].component->mRunIndex = int(i);
        state.gaps = 0;
    }
}

namespace {
template <class Call>
void SendToAll(const char* name, Call call) {
    std::vector<Ref<Component>> receivers;
    for (const auto& scene : World::Scenes())
        for (const auto& root : scene->Roots())
            for (Component* component : root->GetComponentsInChildren<Component>())
                if (component->IsRunning()) receivers.push_back(component);
    for (const auto& receiver : receivers) {
        if (!receiver) continue;
        try {
            call(*receiver);
        } catch (const std::exception& error) {
            Log::Exception(std::string(name) + " on " + receiver->GetObject()->Name() + ": " + error.what());
        }
    }
}
}  // namespace

void World::SendPause(bool paused) {
    SendToAll("OnPause", [=](Component& component) { component.OnPause(paused); });
}
void World::SendFocus(bool focused) {
    SendToAll("OnFocus", [=](Component& component) { component.OnFocus(focused); });
}
void World::SendQuit() {
    SendToAll("OnQuit", [](Component& component) { component.OnQuit(); });
}

// ---- destruction

void World::State::DestroyLater(Object* object, float seconds) {
    doomed.push_back({object, seconds > 0 ? Time::Scaled() + seconds : 0});
}

void World::State::RemoveLater(Component* component) { removed.push_back(component); }

void World::State::DestroyNow(Object* object) {
    object->RefreshRunning(false);
    object->SendDestroy();
    // A template or a part of one is owned by whoever keeps it.
    if (object->mParent || object->mScene) object->Detach();
}

void World::State::DestroyDue() {
    auto due = [](const Doomed& doom) { return doom.when <= Time::Scaled(); };
    // The hooks of what is destroyed may doom more.
    for (bool any = true; any;) {
        any = false;
        for (size_t i = 0; i < doomed.size(); ++i) {
            if (!due(doomed[i])) continue;
            Ref<Object> object = doomed[i].object;
            doomed.erase(doomed.begin() + long(i--));
            if (object) DestroyNow(object);
            any = true;
        }
    }
    for (size_t i = 0; i < removed.size(); ++i) {
        Component* component = removed[i];
        if (!component) continue;
        Object* object = component->mObject;
        component->SetEnabled(false);
        component->StopRoutines();
        if (component->mLife == Component::Life::Created) Run(*component, &Component::OnDestroy, "OnDestroy");
        if (object->mRect == component) object->mRect = nullptr;
        std::erase_if(object->mComponents, [&](auto& owned) { return owned.get() == component; });
    }
    removed.clear();
}

void World::State::DestroyScene(Scene* scene) {
    // Hooks may add roots.
    for (size_t i = 0; i < scene->mRoots.size(); ++i) scene->mRoots[i]->RefreshRunning(false);
    while (!scene->mRoots.empty()) DestroyNow(scene->mRoots.back().get());
    if (scene == scenes[0].get()) return;
    if (active == scene) active = scenes[0].get();
    std::erase_if(scenes, [&](auto& owned) { return owned.get() == scene; });
}

void World::Clear() {
    State& state = Get();
    state.loads.clear();
    state.unloads.clear();
    while (state.scenes.size() > 1) state.DestroyScene(state.scenes.back().get());
    state.DestroyScene(state.scenes[0].get());
    state.doomed.clear();
    state.removed.clear();
    state.unstarted.clear();
    state.running.clear();
    state.gaps = 0;
    state.hasBegun = true;
}

// ---- scenes

// The roots of its file, and how many of them have been read.
struct SceneLoad::Source {
    explicit Source(const std::string& name) : reader(JsonPlace{name}) {}
    TemplateReader reader;
    Json roots;
    size_t next = 0;
    std::unique_ptr<Object> loaded;  // once all are read
};

SceneLoad::SceneLoad() = default;
SceneLoad::~SceneLoad() = default;

std::span<const std::unique_ptr<Scene>> World::Scenes() { return Get().scenes; }
Scene* World::ActiveScene() { return Get().active; }

Scene* World::CreateScene(const std::string& name) {
    Get().scenes.push_back(std::make_unique<Scene>(name));
    return Get().active = Get().scenes.back().get();
}

bool World::IsSceneLoaded(const std::string& name) {
    return std::ranges::any_of(Scenes(), [&](const auto& scene) { return scene->name == name; });
}

void World::UnloadScene(const std::string& name) { Get().unloads.push_back(name); }

void World::KeepAcrossScenes(Object* object) {
    while (object->mParent) object = object->mParent;
    if (object->mScene && object->mScene != Get().scenes[0].get())
        Object::Attach(object->Detach(), nullptr, Get().scenes[0].get());
}

Object* World::FindObject(std::string_view path) {
    size_t end = path.find('/');
    for (const auto& scene : Scenes())
        for (const auto& root : scene->Roots()) {
            if (root->Name() == path) return root.get();
            if (end != path.npos && root->Name() == path.substr(0, end))
                if (Object* found = root->Find(path.substr(end + 1))) return found;
            if (Object* found = root->Find(path)) return found;
        }
    return nullptr;
}

std::shared_ptr<SceneLoad> World::LoadScene(const std::string& name, bool additive) {
    auto load = std::make_shared<SceneLoad>();
    load->mName = name;
    load->mAdditive = additive;
    load->mSource = std::make_unique<SceneLoad::Source>(load->mName);
    auto text = Resources::Text("scenes/" + name);
    if (!text) Log::Error("There is no scene " + name);
    Json json = text ? ParseJson(*text, {load->mName}) : Json();
    if (json.contains("children") && json["children"].is_array())
        load->mSource->roots = std::move(json["children"]);
    else if (!json.is_null())
        JsonPlace{load->mName}.Member("children").Expected("the list of its objects");
    Get().loads.push_back(load);
    return load;
}

void World::State::ContinueLoads() {
    for (const std::string& name : std::exchange(unloads, {}))
        for (size_t i = scenes.size(); i-- > 1;)
            if (scenes[i]->name == name) DestroyScene(scenes[i].get());

    for (size_t i = 0; i < loads.size(); ++i) {
        auto load = loads[i];
        auto& [reader, roots, next, loaded] = *load->mSource;
        if (next < roots.size()) {
            reader.Build(roots[next++]);
            load->mProgress = 0.9f * float(next) / float(roots.size());
            continue;
        }
        if (!loaded) {
            loaded = reader.Finish();
            load->mProgress = 0.9f;
            for (const auto& root : loaded->Children())
                for (const auto& component : root->Components())
                    Run(*component, &Component::OnLoading, "OnLoading");
        }
        if (load->allowActivation) {
            loads.erase(loads.begin() + long(i--));
            Activate(*load);
        }
    }
}

void World::Activate(SceneLoad& load) {
    State& state = Get();
    std::unique_ptr<Object> loaded = std::move(load.mSource->loaded);
    if (!load.mAdditive)
        while (state.scenes.size() > 1) state.DestroyScene(state.scenes.back().get());
    Scene* scene = CreateScene(load.mName);
    std::vector<Ref<Object>> roots;
    while (!loaded->mChildren.empty())
        roots.push_back(Object::Attach(loaded->mChildren[0]->Detach(), nullptr, scene));
    for (const auto& root : roots)
        if (root && root->mActive) root->CreateComponents();
    for (const auto& root : roots)
        if (root) root->Refresh();
    state.hasBegun = false;
    load.mProgress = 1;
    load.mDone = true;
    try {
        load.completed();
    } catch (const std::exception& error) {
        Log::Exception("After loading the scene " + load.mName + ": " + error.what());
    }
}

}  // namespace engine
