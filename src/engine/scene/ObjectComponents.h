#pragma once
// The component look-ups of Object, apart from it because they are templates.
#include "engine/scene/ComponentType.h"
#include "engine/scene/Object.h"

namespace engine {

template <class T>
T* Object::AddComponent() {
    return static_cast<T*>(AddComponent(ComponentType::Of(typeid(T))));
}

template <class T>
T* Object::GetComponent() const {
    if constexpr (std::is_final_v<T>) {  // which spares the casts
        static const ComponentType* const type = &ComponentType::Of(typeid(T));
        for (const auto& component : mComponents)
            if (component->mType == type) return static_cast<T*>(component.get());
    } else {
        for (const auto& component : mComponents)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
}

template <class T>
T* Object::GetComponentInParent() const {
    for (const Object* object = this; object; object = object->mParent)
        if (T* found = object->GetComponent<T>()) return found;
    return nullptr;
}

template <class T>
T* Object::GetComponentInChildren(bool includeInactive) const {
    if (!includeInactive && !mActive) return nullptr;
    if (T* found = GetComponent<T>()) return found;
    for (const auto& child : mChildren)
        if (T* found = child->GetComponentInChildren<T>(includeInactive)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> Object::GetComponentsInChildren(bool includeInactive) const {
    std::vector<T*> found;
    auto gather = [&](auto& self, const Object& object) -> void {
        if (!includeInactive && !object.mActive) return;
        for (const auto& component : object.mComponents)
            if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        for (const auto& child : object.mChildren) self(self, *child);
    };
    gather(gather, *this);
    return found;
}

template <class T>
T* Component::GetComponent() const {
    return mObject->GetComponent<T>();
}

}  // namespace engine
