#pragma once
#include "engine/base/Delegate.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/touch/TouchListener.h"

namespace engine {

class ToggleGroup;

// Is on or off, and changes at a click.
class Toggle : public Component, public PressListener {
public:
    FIELDS(Toggle, on, mark, group)
    Ref<Object> mark;  // shown while it is on
    Ref<ToggleGroup> group;

    Event<bool> changed;

    bool IsOn() const { return on; }
    void SetOn(bool value);
    void SetOnSilently(bool value);

    void OnEnable() override;
    void OnDisable() override;
    void OnClick(const WidgetTouch& touch) override;

protected:
    // Called whenever it may look different, silent changes included.
    virtual void ShowState();

private:
    bool Change(bool value);

    bool on = false;
};

// Keeps at most one of its toggles on, and at least one unless it allows none.
class ToggleGroup : public Component {
public:
    FIELDS(ToggleGroup, allowsNone)
    bool allowsNone = false;

    Toggle* Active() const;  // the one that is on
    void OnStart() override;

private:
    friend class Toggle;
    bool HasOnBeside(const Toggle* one) const;

    std::vector<Ref<Toggle>> mToggles;
};

}  // namespace engine
