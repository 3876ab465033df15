#pragma once
#include "engine/base/Ref.h"
#include "engine/data/Fields.h"

namespace engine {

class Object;
class Routine;
class RoutineHandle;
struct ComponentType;

// A piece of behaviour on an object. Override the hooks that you need; a failure in one is logged and the
// game goes on without that call. Call no hook of Component itself: it only notes that there is none.
//
// The authored fields of a type are named once with FIELDS, and REGISTER_COMPONENT(Type) in its .cpp lets
// objects have one and templates name it.
class Component : public Referable {
public:
    FIELDS(Component)

    Object* GetObject() const { return mObject; }
    // Own flag; a component runs when it is enabled and its object is active with all its parents.
    bool IsEnabled() const { return mEnabled; }
    void SetEnabled(bool enabled);
    bool IsRunning() const { return mRunning; }
    const ComponentType& Type() const { return *mType; }

    template <class T>
    T* GetComponent() const;

    // Runs the first segment at once. The routine ends when this component's object is deactivated or
    // destroyed.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    virtual void OnLoading() {}  // on the roots of a scene that has been read and waits for its turn
    virtual void OnCreate() {}   // once, when the object is active in a scene for the first time
    virtual void OnEnable() {}   // each time it begins to run, inside the activating call
    virtual void OnStart() {}    // once, before its first update
    virtual void FixedUpdate() { mSkips |= kFixedUpdate; }
    virtual void Update() { mSkips |= kUpdate; }
    virtual void LateUpdate() { mSkips |= kLateUpdate; }
    virtual void OnDisable() {}  // inside the deactivating call
    virtual void OnDestroy() {}  // only if it was created
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnQuit() {}

protected:
    Component() = default;

private:
    friend class Object;
    friend class World;
    enum Pass : unsigned char { kFixedUpdate = 1, kUpdate = 2, kLateUpdate = 4, kAllPasses = 7 };

    Object* mObject = nullptr;
    const ComponentType* mType = nullptr;
    int mRunIndex = -1;        // place in the world's list of running components
    unsigned char mSkips = 0;  // passes whose hook is not overridden; learned at the first call
    enum class Life : unsigned char { New, Creating, Created, Destroyed };
    Life mLife = Life::New;
    bool mEnabled = true, mRunning = false, mStarted = false;
};

}  // namespace engine
