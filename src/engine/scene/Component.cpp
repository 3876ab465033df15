#include "engine/scene/Component.h"

#include <stdexcept>
#include <string>

#include "engine/base/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Object.h"
#include "engine/time/Routine.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    if (mEnabled == enabled) return;
    mEnabled = enabled;
    if (mObject->ActiveInHierarchy()) mObject->RefreshRunning(*this, true);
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
struct KnownTypes {
    std::unordered_map<std::type_index, ComponentType> byType;
    std::unordered_map<std::string_view, const ComponentType*> byName;
};
KnownTypes& Types() {
    static auto* types = new KnownTypes;
    return *types;
}
}  // namespace

const ComponentType* ComponentType::Find(std::string_view name) {
    auto found = Types().byName.find(name);
    return found == Types().byName.end() ? nullptr : found->second;
}

const ComponentType& ComponentType::Of(std::type_index type) {
    auto found = Types().byType.find(type);
    if (found == Types().byType.end())
        throw std::logic_error(std::string("REGISTER_COMPONENT is missing for ") + type.name());
    return found->second;
}

int ComponentType::Register(std::type_index type, const ComponentType& description) {
    const ComponentType& known = Types().byType.emplace(type, description).first->second;
    Types().byName[known.name] = &known;
    return int(Types().byType.size());
}

}  // namespace engine
