#pragma once
#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "engine/data/JsonFwd.h"
#include "engine/scene/Component.h"

// What the engine knows of a component's type, all made from its field list by REGISTER_COMPONENT.
namespace engine {

// Originals and their copies, while a subtree is being copied.
using CopiedObjects = std::unordered_map<const Referable*, Referable*>;

class Canvas;
class Drawable;
class DrawScope;

struct ComponentType {
    enum class Role : unsigned char { None, Drawable, DrawScope, Canvas };  // in drawing a frame
    template <class T>
    static constexpr Role RoleOf() {
        return std::is_base_of_v<Drawable, T>    ? Role::Drawable
               : std::is_base_of_v<DrawScope, T> ? Role::DrawScope
               : std::is_base_of_v<Canvas, T>    ? Role::Canvas
                                                 : Role::None;
    }

    const char* name;
    Role role;
    std::unique_ptr<Component> (*create)();
    void (*read)(const Json& json, Component& component, const JsonPlace& place);
    void (*copyFields)(const Component& from, Component& to, const CopiedObjects& copied);
    bool (*hasField)(std::string_view name);
    Json (*write)(const Component& component);  // the fields as they stand

    // By the name that templates use; none when no such type is registered.
    static const ComponentType* Find(std::string_view name);
    // Fails for a type without REGISTER_COMPONENT.
    static const ComponentType& Of(std::type_index type);
    static int Register(std::type_index type, const ComponentType& description);
};

}  // namespace engine
