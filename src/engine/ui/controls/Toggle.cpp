/*
 * Switches a toggle on or off and keeps the members of its group in step. Both setters go through
 * Change, which may refuse; then they switch the others off, and SetOn also raises the event.
 * Toggles join the group's list when enabled and leave it when disabled.
 */
#include "engine/ui/controls/Toggle.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

// ---- one toggle

bool Toggle::Change(bool value) {
    if (on == value) return false;
    // The last one on can't go off in a group that needs one. A changeover passes, since the new
    // toggle is already on when the old one is told.
    if (!value && group && IsRunning() && !group->allowsNone && !group->HasOnBeside(this)) return false;
    on = value;
    ShowState();
    return true;
}

void Toggle::ShowState() {
    if (mark) mark->SetActive(on);
}

void Toggle::SetOn(bool value) {
    if (!Change(value)) return;
    // Goes over a copy, since a handler of another toggle's event may alter the list.
    if (on && group && IsRunning())
        for (const auto& other : std::vector(group->mToggles))
            if (other && other.Get() != this) other->SetOn(false);
    changed(on);
}

void Toggle::SetOnSilently(bool value) {
    if (!Change(value) || !on || !group || !IsRunning()) return;
    for (const auto& other : group->mToggles)
        if (other && other.Get() != this) other->SetOnSilently(false);
}

void Toggle::OnEnable() {
    ShowState();
    if (!group) return;
    // Looked up before this one joins, or it could find itself.
    Toggle* active = group->Active();
    group->mToggles.push_back(this);
    if (on && active) active->SetOnSilently(false);
}

void Toggle::OnDisable() {
    if (group)
        std::erase_if(group->mToggles, [&](const auto& member) { return !member || member.Get() == this; });
}

void Toggle::OnClick(const WidgetTouch&) {
    bool before = on;
    SetOn(!on);
    if (on != before) TouchRouter::Answered()();
}

// ---- their group

Toggle* ToggleGroup::Active() const {
    for (const auto& toggle : mToggles)
        if (toggle && toggle->IsOn()) return toggle;
    return nullptr;
}

bool ToggleGroup::HasOnBeside(const Toggle* one) const {
    return std::ranges::any_of(mToggles,
                               [&](Toggle* toggle) { return toggle && toggle != one && toggle->IsOn(); });
}

void ToggleGroup::OnStart() {
    if (!allowsNone && !Active() && !mToggles.empty()) mToggles[0]->SetOn(true);
}

REGISTER_COMPONENT(Toggle)
REGISTER_COMPONENT(ToggleGroup)

}  // namespace engine
