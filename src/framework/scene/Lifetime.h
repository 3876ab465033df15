#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/draw/Drawable.h"

namespace Utilities::Common {

// Keeps its object across scene loads, or destroys it when nothing stands below it after its first frame.
class DontDestroyObject : public engine::Component {
public:
    FIELDS(DontDestroyObject)
    void OnStart() override;
};

// The base of effects that are over after a time.
class CFX_Component : public engine::Component {
public:
    FIELDS(CFX_Component)

    engine::Delegate<void()> onHidden;

    float GetLifeTime();
    // With autoDeactive, the object is switched off at the end: after the own time of the effect, or after
    // another one that is given.
    void Play(bool autoDeactive, float customLifeTime = 0);
    virtual void Stop() = 0;
    virtual void Clear() = 0;
    void SetSortingOrder(int order);

    void OnStart() override { Initialize(); }
    void Update() override;

protected:
    virtual void Validate() = 0;  // finds out lifeTime and renderers, once

    std::vector<engine::Ref<engine::Drawable>> renderers;
    float lifeTime = 0;

private:
    void Initialize();

    bool mInitialized = false, mAutoDeactive = false;
    float mElapsedTime = 0, mCustomLifeTime = 0;
};

}  // namespace Utilities::Common
