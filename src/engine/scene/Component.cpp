#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    if (mEnabled == enabled) return;
    mEnabled = enabled;
    if (!mObject->ActiveInHierarchy()) return;
    mObject->CreateComponents();
    mObject->RefreshRunning(true);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!mObject->ActiveInHierarchy()) {
        Log::Error("A routine can't start on the inactive object " + mObject->Name());
        return {};
    }
    return Routines::Start(std::move(routine), this, true);
}

void Component::StopRoutines() { Routines::StopActivityOf(this); }

namespace {
std::unordered_map<std::string_view, const ComponentType*>& Types() {
    static auto* types = new std::unordered_map<std::string_view, const ComponentType*>;
    return *types;
}
}  // namespace

const ComponentType* ComponentType::Find(std::string_view name) {
    auto found = Types().find(name);
    return found == Types().end() ? nullptr : found->second;
}

int ComponentType::Register(const ComponentType& type) {
    Types()[type.name] = &type;
    return int(Types().size());
}

}  // namespace engine
