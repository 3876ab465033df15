#include "engine/scene/Object.h"

#include <algorithm>
#include <stdexcept>

#include "engine/scene/RectTransform.h"
#include "engine/scene/World.h"
#include "engine/scene/WorldState.h"

namespace engine {
namespace {
int sLastId = 0;
}

Object::Object(std::string name) : mId(++sLastId), mName(std::move(name)) {}
Object::~Object() = default;

Object* Object::Create(std::string name, Object* parent) {
    return Attach(std::unique_ptr<Object>(new Object(std::move(name))), parent, World::ActiveScene());
}

std::unique_ptr<Object> Object::CreateTemplate(std::string name) {
    return std::unique_ptr<Object>(new Object(std::move(name)));
}

// ---- activity

Scene* Object::GetScene() const {
    const Object* root = this;
    while (root->mParent) root = root->mParent;
    return root->mScene;
}

bool Object::ActiveInHierarchy() const {
    const Object* object = this;
    for (; object->mParent; object = object->mParent)
        if (!object->mActive) return false;
    return object->mActive && object->mScene;
}

void Object::SetActive(bool active) {
    if (mActive == active) return;
    mActive = active;
    Refresh();
}

void Object::Refresh() {
    if (ActiveInHierarchy()) CreateComponents();
    RefreshRunning(ActiveInHierarchy());  // asked again, since a hook may have changed it
}

// A hook may change the order of the children; then the walk begins anew, which repeats no hook.
template <class Act>
void Object::ForEachChild(Act act) {
    for (size_t i = 0; i < mChildren.size();) {
        Object* child = mChildren[i].get();
        act(*child);
        i = i < mChildren.size() && mChildren[i].get() == child ? i + 1 : 0;
    }
}

void Object::CreateComponent(Component& component) {
    if (component.mLife != Component::Life::New) return;
    component.mLife = Component::Life::Creating;
    World::Run(component, &Component::OnCreate, "OnCreate");
    component.mLife = Component::Life::Created;
}

// Everything is created before anything of it runs. Hooks may add components, hence the loops by index.
void Object::CreateComponents() {
    for (size_t i = 0; i < mComponents.size(); ++i) {
        CreateComponent(*mComponents[i]);
        if (!mActive) return;
    }
    ForEachChild([](Object& child) {
        if (child.mActive) child.CreateComponents();
    });
}

void Object::RefreshRunning(Component& component, bool active) {
    bool runs = active && component.mEnabled && component.mLife == Component::Life::Created;
    if (!active) component.StopRoutines();
    if (runs == component.mRunning) return;
    component.mRunning = runs;
    World::Get().SetRunning(component, runs);
    if (runs)
        World::Run(component, &Component::OnEnable, "OnEnable");
    else
        World::Run(component, &Component::OnDisable, "OnDisable");
}

void Object::RefreshRunning(bool active) {
    mGlide.Appear();
    if (!active) aside = {};
    // A hook that deactivates this has already seen to all that lies below.
    auto isOver = [&] { return active && !ActiveInHierarchy(); };
    for (size_t i = 0; i < mComponents.size() && !isOver(); ++i) RefreshRunning(*mComponents[i], active);
    ForEachChild([&](Object& child) {
        if (!isOver()) child.RefreshRunning(active && child.mActive);
    });
}

void Object::SendDestroy() {
    for (size_t i = 0; i < mComponents.size(); ++i) {
        Component& component = *mComponents[i];
        if (std::exchange(component.mLife, Component::Life::Destroyed) == Component::Life::Created)
            World::Run(component, &Component::OnDestroy, "OnDestroy");
    }
    ForEachChild([](Object& child) { child.SendDestroy(); });
}

void Object::Destroy(float afterSeconds) { World::Get().DestroyLater(this, afterSeconds); }

// ---- the tree

std::vector<std::unique_ptr<Object>>& Object::Siblings() {
    if (mParent) return mParent->mChildren;
    if (!mScene) throw std::logic_error("the template " + mName + " has no siblings");
    return mScene->mRoots;
}

int Object::SiblingIndex() const {
    if (!mParent && !mScene) return 0;
    auto& siblings = const_cast<Object*>(this)->Siblings();
    return int(std::ranges::find(siblings, this, [](auto& o) { return o.get(); }) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    if (!mParent && !mScene) return;
    auto& siblings = Siblings();
    auto from = siblings.begin() + SiblingIndex();
    auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

std::unique_ptr<Object> Object::Detach() {
    auto& siblings = Siblings();
    auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<Object> self = std::move(*place);
    siblings.erase(place);
    mParent = nullptr;
    mScene = nullptr;
    return self;
}

Object* Object::Attach(std::unique_ptr<Object> object, Object* parent, Scene* scene) {
    Object* attached = object.get();
    attached->mParent = parent;
    attached->mScene = parent ? nullptr : scene;
    attached->Siblings().push_back(std::move(object));
    return attached;
}

void Object::SetParent(Object* parent, bool keepWorldPlace) {
    if (!mParent && !mScene) return Log::Error("A template can't be moved: " + mName);
    for (const Object* above = parent; above; above = above->mParent)
        if (above == this) return Log::Error("An object can't become a child of its own subtree: " + mName);
    Vec3 position = keepWorldPlace ? Position() : Vec3{};
    float angle = keepWorldPlace ? Angle() : 0;
    Affine before = keepWorldPlace ? Place() : Affine{};
    Scene* scene = GetScene();
    if (parent != mParent) Attach(Detach(), parent, scene);
    if (mWatched && parent) parent->WatchMoves();
    NoteMove();
    if (keepWorldPlace) {
        // The scale is kept along both axes, a mirrored parent included.
        Affine above = mParent ? mParent->Place() : Affine{};
        Affine local = above.Inverse() * before;
        Vec2 x{local.a, local.b}, y{local.c, local.d};
        mScale = {x.Length(), local.Determinant() < 0 ? -y.Length() : y.Length()};
        if (before.Determinant() < 0 && mScale.y < 0) mScale = {-mScale.x, -mScale.y};
        SetPosition(position);
        SetAngle(angle);
    }
    Refresh();
}

Object* Object::Find(std::string_view path) const {
    size_t end = path.find('/');
    std::string_view name = path.substr(0, end);
    for (const auto& child : mChildren) {
        if (child->mName != name) continue;
        if (end == path.npos) return child.get();
        if (Object* found = child->Find(path.substr(end + 1))) return found;
    }
    for (const auto& child : mChildren)
        if (Object* found = child->Find(path)) return found;
    return nullptr;
}

// ---- copies

Object* Object::Copy(Object* parent, std::string name) const {
    Object* copy = Attach(CopyTemplate(std::move(name)), parent, World::ActiveScene());
    copy->Refresh();
    return copy;
}

std::unique_ptr<Object> Object::CopyTemplate(std::string name) const {
    CopiedObjects copied;
    std::unique_ptr<Object> copy(CopyInto(copied));
    copy->mName = std::move(name);
    for (auto [from, to] : copied)
        if (auto* component = dynamic_cast<const Component*>(from))
            component->mType->copyFields(*component, static_cast<Component&>(*to), copied);
    return copy;
}

Object* Object::CopyInto(CopiedObjects& copied) const {
    auto* copy = new Object(mName);
    copied[this] = copy;
    copy->mActive = mActive;
    copy->mPosition = mPosition;
    copy->mAngle = mAngle;
    copy->mScale = mScale;
    copy->layer = layer;
    copy->tag = tag;
    for (const auto& component : mComponents) {
        Component* twin = copy->AddComponent(*component->mType);
        twin->mEnabled = component->mEnabled;
        copied[component.get()] = twin;
    }
    for (const auto& child : mChildren) {
        copy->mChildren.emplace_back(child->CopyInto(copied));
        copy->mChildren.back()->mParent = copy;
    }
    return copy;
}

// ---- components

Component* Object::AddComponent(const ComponentType& type) {
    mComponents.push_back(type.create());
    Component* component = mComponents.back().get();
    component->mObject = this;
    component->mType = &type;
    if (auto* rect = dynamic_cast<RectTransform*>(component)) mRect = rect;
    if (ActiveInHierarchy()) {
        CreateComponent(*component);
        RefreshRunning(*component, ActiveInHierarchy());
    }
    return component;
}

void Object::RemoveComponent(Component* component) { World::Get().RemoveLater(component); }

// ---- places

Vec3 Object::LocalPosition() const {
    if (!mRect) return mPosition;
    return Vec3(mRect->AnchorReference() + mRect->anchoredPosition, mPosition.z);
}

void Object::SetLocalPosition(Vec3 position) {
    if (Vec2(position) != Vec2(mPosition)) mGlide.Leave(mPosition);
    mPosition = position;
    if (mRect) mRect->anchoredPosition = Vec2(position) - mRect->AnchorReference();
    NoteMove();
}

std::vector<Ref<Object>>& Object::Moved() {
    static auto* moved = new std::vector<Ref<Object>>;
    return *moved;
}

void Object::WatchMoves() {
    for (Object* object = this; object && !object->mWatched; object = object->mParent)
        object->mWatched = true;
}

void Object::ListMove() {
    mMoved = true;
    Moved().push_back(this);
}

Affine Object::Place() const {
    if (mRect || mAngle != 0) return mParent ? mParent->Place() * LocalPlace() : LocalPlace();
    // Nearly all that stands in the world is upright, which leaves half of the product out.
    const Affine above = mParent ? mParent->Place() : Affine{};
    const Vec2 origin = above * Vec2(mPosition);
    return {above.a * mScale.x, above.b * mScale.x, above.c * mScale.y,
            above.d * mScale.y, origin.x,           origin.y};
}

float Object::Depth() const { return mParent ? mParent->Depth() + mPosition.z : mPosition.z; }

Vec3 Object::Position() const {
    Vec3 local = LocalPosition();
    return mParent ? Vec3(mParent->Place() * Vec2(local), Depth()) : local;
}

Vec2 Object::Lag() const {
    const Vec2 lag = mGlide.Lag(mPosition);
    return mParent && lag != Vec2{} ? mParent->Place().Direction(lag) : lag;
}

void Object::SetPosition(Vec3 position) {
    if (mParent) position = Vec3(mParent->Place().Inverse() * Vec2(position), position.z - mParent->Depth());
    SetLocalPosition(position);
}

float Object::Angle() const {
    if (!mParent) return mAngle;
    // A mirrored parent turns the other way round.
    return mParent->Angle() + (mParent->Place().Determinant() < 0 ? -mAngle : mAngle);
}

void Object::SetAngle(float degrees) {
    if (mParent) degrees = (degrees - mParent->Angle()) * (mParent->Place().Determinant() < 0 ? -1.f : 1.f);
    SetLocalAngle(degrees);
}

}  // namespace engine
