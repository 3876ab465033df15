#pragma once
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Object.h"

namespace engine {
class Image;
}

// Shortcuts for objects and their components, and rows of a screen that are used again.
namespace Utilities::Common {

class ComponentExtension {
public:
    // A component or object that is gone is logged, never a failure.
    static void SetActive(engine::Component* component, bool on) {
        SetActive(component ? component->GetObject() : nullptr, on);
    }
    static void SetActive(engine::Object* object, bool on);
    // Keeps the place in the world.
    static void SetParent(engine::Component* component, engine::Object* parent) {
        component->GetObject()->SetParent(parent);
    }
    static bool IsStoredTemplate(const engine::Object* object) { return object->IsTemplate(); }
    static int ObjectId(const engine::Component* component) { return component->GetObject()->Id(); }
    // Its own first, then depth first, inactive ones included.
    template <class T>
    static std::vector<T*> FindComponentsInChildren(const engine::Object* root) {
        return root->GetComponentsInChildren<T>(true);
    }

    template <class T>
    static std::vector<T> Add(std::vector<T> array, T element) {
        array.push_back(std::move(element));
        return array;
    }
    template <class T>
    static std::vector<T> RemoveByIndex(std::vector<T> array, int index) {
        array.erase(array.begin() + index);
        return array;
    }

    static engine::Vec2 NativeSize(const engine::SpriteRef& sprite) { return sprite->size; }
    // Size an image after its picture and give the size. Without a picture the image keeps its own, and a
    // square of the given side is the answer.
    static engine::Vec2 SketchByFixedHeight(engine::Image* image, float height);
    static engine::Vec2 SketchByFixedWidth(engine::Image* image, float width);
    // The picture's own size, but no side longer than the maximum, which is the size without a picture.
    static engine::Vec2 SetNativeSize(engine::Image* image, engine::Vec2 maximum);

    // For code that works with components and with objects alike.
    static engine::Object* ObjectOf(const engine::Component* component) { return component->GetObject(); }
    static engine::Object* ObjectOf(const engine::Object* object) {
        return const_cast<engine::Object*>(object);
    }
    template <class T>
    static T* CopyOf(const T* original, engine::Object* parent, const std::string& name) {
        engine::Object* copy = ObjectOf(original)->Copy(parent, name);
        if constexpr (std::is_same_v<T, engine::Object>)
            return copy;
        else
            return copy->GetComponent<T>();
    }

    // Appends copies of the template, switched off; without a name they are named as it is.
    template <class T>
    static void Prepare(std::vector<engine::Ref<T>>& list, const T* original, engine::Object* parent,
                        int count, const std::string& name = {}) {
        for (int i = 0; i < count; ++i) {
            list.push_back(CopyOf(original, parent, name.empty() ? ObjectOf(original)->Name() : name));
            ObjectOf(list.back().Get())->SetActive(false);
        }
    }
    // A row to fill: the first that is switched off, still switched off, or a new copy of the first row if
    // all are in use. The list needs a first row.
    template <class T>
    static T* Obtain(std::vector<engine::Ref<T>>& list, engine::Object* parent,
                     const std::string& name = {}) {
        T* row = nullptr;
        for (const auto& candidate : list)
            if (candidate && !ObjectOf(candidate.Get())->ActiveSelf()) {
                row = candidate;
                ObjectOf(row)->SetParent(parent, false);
                break;
            }
        if (!row) {
            const T* first = list.front();
            row =
                CopyOf(first, parent,
                       name.empty() ? ObjectOf(first)->Name() + "_" + std::to_string(list.size() + 1) : name);
            list.push_back(row);
        }
        ObjectOf(row)->SetLocalPosition({});
        return row;
    }
    // Switches every row off; they stay in the list.
    template <class T>
    static void Free(const std::vector<engine::Ref<T>>& list) {
        for (const auto& row : list)
            if (row) ObjectOf(row.Get())->SetActive(false);
    }
};

class ComponentExtensions {
public:
    // None for things that are no widgets.
    static engine::RectTransform* rectTransform(const engine::Component* component) {
        return component->GetObject()->Rect();
    }
};

}  // namespace Utilities::Common
