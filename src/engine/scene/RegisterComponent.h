#pragma once
#include "engine/data/Json.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Template.h"

// REGISTER_COMPONENT(Type), once in the .cpp of a component: from then on objects can have one, and templates
// can name it.
namespace engine {

// Points references inside a copied value into the copy.
template <class T>
void PointIntoCopy(T& value, const CopiedObjects& copied) {
    if constexpr (std::is_base_of_v<RefBase, T>) {
        if (auto found = copied.find(value.Get()); found != copied.end())
            value = static_cast<decltype(value.Get())>(found->second);
    } else if constexpr (HasFields<T>) {
        ForEachField<T>([&](const char*, auto member) { PointIntoCopy(value.*member, copied); });
    }
}
template <class T>
void PointIntoCopy(std::vector<T>& list, const CopiedObjects& copied) {
    if constexpr (!std::is_same_v<T, bool>)
        for (T& element : list) PointIntoCopy(element, copied);
}

template <class T>
int RegisterComponent() {
    return ComponentType::Register(
        typeid(T),
        {T::kTypeName, ComponentType::RoleOf<T>(),
         []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
         [](const Json& json, Component& component, const JsonPlace& place) {
             ReadFields(json, static_cast<T&>(component), place);
         },
         [](const Component& from, Component& to, const CopiedObjects& copied) {
             ForEachField<T>([&](const char*, auto member) {
                 auto& value = static_cast<T&>(to).*member;
                 value = static_cast<const T&>(from).*member;
                 PointIntoCopy(value, copied);
             });
         },
         [](std::string_view name) {
             bool found = false;
             ForEachField<T>([&](const char* field, auto) { found |= name == field; });
             return found;
         },
         [](const Component& component) { return WriteFields(static_cast<const T&>(component)); }});
}

}  // namespace engine

#define REGISTER_COMPONENT(Type) \
    [[maybe_unused]] static const int k##Type##Registered = ::engine::RegisterComponent<Type>();
