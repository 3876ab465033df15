#pragma once
#include <memory>
#include <string_view>
#include <unordered_map>

#include "engine/base/Json.h"
#include "engine/scene/Component.h"

// What the engine knows of a component's type, all made from its field list.
namespace engine {

// Originals and their copies, while a subtree is being copied.
using CopiedObjects = std::unordered_map<const Referable*, Referable*>;

struct ComponentType {
    const char* name;
    std::unique_ptr<Component> (*create)();
    void (*read)(const Json& json, Component& component, const JsonPlace& place);
    void (*copyFields)(const Component& from, Component& to, const CopiedObjects& copied);
    bool (*hasField)(std::string_view name);
    Json (*write)(const Component& component);  // the fields as they stand

    // By the name that templates use; none when no such type is registered.
    static const ComponentType* Find(std::string_view name);
    static int Register(const ComponentType& type);
};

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
const ComponentType& ComponentTypeOf() {
    static const ComponentType type{
        T::kTypeName, []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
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
        [](const Component& component) { return WriteFields(static_cast<const T&>(component)); }};
    return type;
}

}  // namespace engine

#define REGISTER_COMPONENT(Type)                            \
    [[maybe_unused]] static const int k##Type##Registered = \
        ::engine::ComponentType::Register(::engine::ComponentTypeOf<Type>());
