#pragma once
#include <memory>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Glide.h"

namespace engine {

class RectTransform;
class Scene;
using CopiedObjects = std::unordered_map<const Referable*, Referable*>;

// A node of the scene tree: a name, a place, and components that give it behaviour. The order of children is
// the drawing order of widgets, last on top.
//
// An object that belongs to no scene is a template: nothing runs on it, and Copy makes objects from it.
class Object final : public Referable {
public:
    // Under the parent, or as a root of the active scene.
    static Object* Create(std::string name, Object* parent = nullptr);
    static std::unique_ptr<Object> CreateTemplate(std::string name);
    ~Object() override;

    // One number per object, shared by its components; never used twice in a run.
    int Id() const { return mId; }
    const std::string& Name() const { return mName; }
    void SetName(std::string name) { mName = std::move(name); }

    bool ActiveSelf() const { return mActive; }
    bool ActiveInHierarchy() const;
    // Runs the enable or disable hooks of the whole subtree before it returns.
    void SetActive(bool active);
    bool IsTemplate() const { return !GetScene(); }
    Scene* GetScene() const;

    // The subtree anew, under the parent or as a root of the active scene. References inside the subtree
    // point into the copy; the copy is as active as the original and named exactly as given.
    Object* Copy(Object* parent, std::string name) const;
    // The same as a template of its own.
    std::unique_ptr<Object> CopyTemplate(std::string name) const;
    // Puts a template below this one.
    Object* AddTemplateChild(std::unique_ptr<Object> child) {
        return Attach(std::move(child), this, nullptr);
    }
    // At the end of the frame, or of the frame in which the seconds (scaled) have passed. Until then it
    // lives.
    void Destroy(float afterSeconds = 0);

    Object* Parent() const { return mParent; }
    // Keeps the place in the world, or the place in relation to the parent. None makes it a root of its
    // scene.
    void SetParent(Object* parent, bool keepWorldPlace = true);
    std::span<const std::unique_ptr<Object>> Children() const { return mChildren; }
    void ReserveChildren(size_t more) { mChildren.reserve(mChildren.size() + more); }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }
    // A descendant by name or by path ("Panel/Buttons/btnOk"), depth first, inactive ones included.
    Object* Find(std::string_view path) const;

    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    float LocalAngle() const { return mAngle; }
    void SetLocalAngle(float degrees) {
        mAngle = degrees;
        NoteMove();
    }
    Vec2 LocalScale() const { return mScale; }
    void SetLocalScale(Vec2 scale) {
        mScale = scale;
        NoteMove();
    }
    Vec3 Position() const;  // in the world
    void SetPosition(Vec3 position);
    float Angle() const;
    void SetAngle(float degrees);
    Affine LocalPlace() const { return Affine::Place(LocalPosition(), mAngle, mScale); }
    Affine Place() const;  // from this object's plane to the world
    float Depth() const;
    // Where it is seen, which no rule may ask: off its place by what `aside` says, on the way between two
    // steps (Glide), and with all above it.
    Vec3 SeenPosition() const { return Position() + SeenAside(); }
    Vec3 SeenAside() const { return OwnAside() + (mParent ? mParent->SeenAside() : Vec3{}); }
    Vec3 OwnAside() const { return aside + Lag(); }
    // However short its way in this step, it is there at once.
    void Leap() { mGlide.Appear(); }
    // The layout rectangle of a widget; none for things in the world.
    RectTransform* Rect() const { return mRect; }

    // Lists this object, and each above it, in Moved when it has moved; who reads the list forgets the move.
    void WatchMoves();
    void ForgetMove() { mMoved = false; }
    static std::vector<Ref<Object>>& Moved();

    template <class T>
    T* AddComponent();
    Component* AddComponent(const ComponentType& type);
    void RemoveComponent(Component* component);  // at the end of the frame
    std::span<const std::unique_ptr<Component>> Components() const { return mComponents; }
    template <class T>
    T* GetComponent() const;
    template <class T>
    T* GetComponentInParent() const;  // on itself or the nearest ancestor
    template <class T>
    T* GetComponentInChildren(bool includeInactive = false) const;  // itself first, then depth first
    template <class T>
    std::vector<T*> GetComponentsInChildren(bool includeInactive = false) const;

private:
    friend class World;
    friend class RectTransform;
    friend class Component;

    explicit Object(std::string name);
    std::vector<std::unique_ptr<Object>>& Siblings();
    std::unique_ptr<Object> Detach();
    static Object* Attach(std::unique_ptr<Object> object, Object* parent, Scene* scene);
    Object* CopyInto(CopiedObjects& copied) const;
    // Runs the hooks that a change of activity brings, for the whole subtree.
    void Refresh();
    void CreateComponents();
    void RefreshRunning(bool active);
    static void CreateComponent(Component& component);
    static void RefreshRunning(Component& component, bool active);
    template <class Act>
    void ForEachChild(Act act);
    void SendDestroy();
    void NoteMove() {
        if (mWatched && !mMoved) ListMove();
    }
    void ListMove();
    Vec2 Lag() const;

    // All that tells its place lies in its first cache line.
    bool mActive = true, mWatched = false, mMoved = false;
    float mAngle = 0;
    Vec2 mScale{1, 1};
    Vec3 mPosition;
    Object* mParent = nullptr;
    RectTransform* mRect = nullptr;
    int mId;

public:             // down here, so that they stay out of that line
    int layer = 0;  // 0 to 31, for masks of cameras and queries
    std::string tag;

private:
    Scene* mScene = nullptr;  // of a root
    std::string mName;
    std::vector<std::unique_ptr<Component>> mComponents;
    std::vector<std::unique_ptr<Object>> mChildren;
    Glide mGlide;

public:  // beside what a frame reads with it
    // For whoever has it drawn elsewhere: along the world's axes, and until it disappears.
    Vec3 aside;
};

}  // namespace engine

#include "engine/scene/ObjectComponents.h"
