#pragma once
#include <algorithm>
#include <bit>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "framework/scene/ComponentExtension.h"

namespace Utilities::Common {

// Copies of one template, used again and again: components, or objects. An item is switched on while it is
// handed out and off while it waits.
template <class T>
class CustomPool {
public:
    using Items = std::vector<engine::Ref<T>>;
    static constexpr bool kOfComponents = !std::is_same_v<T, engine::Object>;

    // A built-in template stands in the scene itself: it is moved under the parent and never shown. With
    // autoRelocate, items that somebody only switched off come back when the pool runs dry. Without a parent
    // the pool makes an object of its own.
    CustomPool(T* original, int initialCount, engine::Object* parent, bool isBuiltIn = false,
               const std::string& name = {}, bool autoRelocate = false)
        : mTemplate(original),
          mParent(parent),
          mName(name.empty() ? ObjectOf(original)->Name() : name),
          mAutoRelocate(autoRelocate) {
        if (!parent) mParent = engine::Object::Create("Pool_" + mName);
        ComponentExtension::Prepare(mInactiveList, original, mParent.Get(), initialCount);
        if (!isBuiltIn) return;
        ObjectOf(original)->SetParent(mParent);
        ObjectOf(original)->SetAsLastSibling();
        ObjectOf(original)->SetActive(false);
    }

    // Of the component that the object carries.
    CustomPool(engine::Object* original, int initialCount, engine::Object* parent, bool isBuiltIn = false,
               const std::string& name = {}, bool autoRelocate = false) requires kOfComponents
        : CustomPool(original->GetComponent<T>(), initialCount, parent, isBuiltIn, name, autoRelocate) {}

    T* Template() const { return mTemplate; }
    engine::Object* Parent() const { return mParent; }
    void SetParent(engine::Object* parent) { mParent = parent; }
    const std::string& Name() const { return mName; }
    void SetName(std::string name) { mName = std::move(name); }
    const Items& ActiveList() const { return mActiveList; }  // the oldest first
    const Items& InactiveList() const { return mInactiveList; }

    engine::Delegate<void(T*)> onSpawn;
    bool pushToLastSibling = false;  // shows what was handed out last on top
    bool takesNewest = false;        // of those that wait, since the cache still holds it
    int limitNumber = 0;             // of active items, 0 for none; beyond it the oldest is used anew

    T* Spawn() { return Spawn({}, false); }
    T* Spawn(const engine::Object* point) { return Spawn(point->Position(), true); }
    // `reused` tells whether an item was waiting.
    T* Spawn(engine::Vec3 position, bool isWorldPosition, bool* reused = nullptr) {
        if (!mInactiveList.empty() && !Next()) std::erase(mInactiveList, nullptr);  // gone with their scene
        if (limitNumber > 0 && int(mActiveList.size()) >= limitNumber) {
            // With nothing waiting, the oldest is handed out again as it is; else it waits too.
            if (T* oldest = mActiveList.front(); oldest && !mInactiveList.empty())
                ObjectOf(oldest)->SetActive(false);
            if (mActiveList.front()) mInactiveList.push_back(mActiveList.front());
            mActiveList.erase(mActiveList.begin());
        }
        if (reused) *reused = !mInactiveList.empty();
        if (mInactiveList.empty()) {
            if (mAutoRelocate) RelocateInactive();
            mInactiveList.push_back(ComponentExtension::CopyOf(&*mTemplate, mParent.Get(), mName));
            MakeRoomForAll();
        }
        T* item = Next();
        if (isWorldPosition)
            ObjectOf(item)->SetPosition(position);
        else
            ObjectOf(item)->SetLocalPosition(position);
        Active(item, true);
        onSpawn(item);
        if (pushToLastSibling) ObjectOf(item)->SetAsLastSibling();
        return item;
    }

    // Makes that many more if fewer are waiting.
    void Prepare(int count) {
        if (int(mInactiveList.size()) < count)
            ComponentExtension::Prepare(mInactiveList, &*mTemplate, mParent.Get(), count);
    }
    // Takes in items that were made elsewhere.
    void AddOutsiders(const Items& items) {
        for (size_t i = items.size(); i-- > 0;) AddOutsider(items[i]);
    }
    void AddOutsider(T* item) {
        if (!item || Holds(item)) return;
        (ObjectOf(item)->ActiveSelf() ? mActiveList : mInactiveList).push_back(item);
        ObjectOf(item)->SetParent(mParent);
    }
    // Lists the items of another pool as its own, and leaves them where and as they are.
    void AddItemsOf(const CustomPool& other) {
        for (auto list : {&CustomPool::mActiveList, &CustomPool::mInactiveList})
            for (const auto& item : other.*list)
                if (item && !Holds(item)) (this->*list).push_back(item);
    }

    // Nothing happens to an item that is not handed out.
    void Release(T* item) {
        if (FindFromActive(item)) Active(item, false);
    }
    void Release(const engine::Object* object) requires kOfComponents { Release(FindComponent(object)); }
    void ReleaseAll() {
        for (const auto& item : Items(mActiveList)) Release(item);
    }
    // Takes back what was switched off without being released.
    void RelocateInactive() {
        std::erase(mActiveList, nullptr);
        for (size_t i = mActiveList.size(); i-- > 0;)
            if (!ObjectOf(mActiveList[i].Get())->ActiveSelf()) Active(mActiveList[i], false);
    }
    void Destroy(T* item) {
        std::erase(mActiveList, engine::Ref<T>(item));
        std::erase(mInactiveList, engine::Ref<T>(item));
        ObjectOf(item)->Destroy();
    }
    void DestroyAll() {
        for (Items* list : {&mActiveList, &mInactiveList})
            for (const auto& item : std::exchange(*list, {}))
                if (item) ObjectOf(item.Get())->Destroy();
    }

    T* FindFromActive(const T* item) const { return Find(mActiveList, item); }
    T* FindFromInactive(const T* item) const { return Find(mInactiveList, item); }
    // The item that stands on that object.
    T* FindComponent(const engine::Object* object) const {
        for (const Items* list : {&mActiveList, &mInactiveList})
            for (const auto& item : *list)
                if (item && ObjectOf(item.Get()) == object) return item;
        return nullptr;
    }
    T* GetFromActive(int index) const {
        return index >= 0 && index < int(mActiveList.size()) ? mActiveList[size_t(index)].Get() : nullptr;
    }

protected:
    CustomPool() = default;

    engine::Ref<T> mTemplate;
    engine::Ref<engine::Object> mParent;
    std::string mName;

private:
    template <class Item>
    static engine::Object* ObjectOf(Item* item) {
        return ComponentExtension::ObjectOf(item);
    }
    // Compares the references themselves, without following each to its target.
    static auto PlaceOf(const Items& list, const T* item) {
        const engine::RefBase wanted = engine::Ref<T>(const_cast<T*>(item));
        return std::ranges::find_if(list, [&](const engine::RefBase& other) { return other == wanted; });
    }
    static T* Find(const Items& list, const T* item) {
        auto found = PlaceOf(list, item);
        return found == list.end() ? nullptr : found->Get();
    }
    bool Holds(const T* item) const { return FindFromActive(item) || FindFromInactive(item); }
    T* Next() const { return takesNewest ? mInactiveList.back() : mInactiveList.front(); }
    // So that handing out and taking back allocate nothing.
    void MakeRoomForAll() {
        const size_t room = std::bit_ceil(mActiveList.size() + mInactiveList.size());
        mActiveList.reserve(room);
        mInactiveList.reserve(room);
    }
    void Active(T* item, bool on) {
        (on ? mActiveList : mInactiveList).push_back(item);
        Items& left = on ? mInactiveList : mActiveList;
        left.erase(left.back() == item ? left.end() - 1 : PlaceOf(left, item));
        ObjectOf(item)->SetActive(on);
    }

    bool mAutoRelocate = false;
    Items mActiveList, mInactiveList;
};

}  // namespace Utilities::Common
