#pragma once
#include <map>
#include <memory>
#include <unordered_map>

#include "framework/debug/Debug.h"
#include "framework/scene/CustomPool.h"

namespace Utilities::Common {

// One pool for each template, made when the template is first asked for.
template <class T>
class PoolsContainer {
public:
    using Pool = CustomPool<T>;

    explicit PoolsContainer(engine::Object* container) : mContainer(container) {}
    // Each new pool begins with that many copies.
    PoolsContainer(const std::string& name, int initialNumber, engine::Object* parent)
        : mContainer(engine::Object::Create(name, parent)), mInitialNumber(initialNumber) {}

    // A template that stands in the scene itself is moved into the container and never shown.
    Pool* Get(T* original) {
        auto& pool = mPools[IdOf(original)];
        if (!pool) {
            bool isBuiltIn = !ComponentExtension::IsStoredTemplate(ComponentExtension::ObjectOf(original));
            pool = std::make_shared<Pool>(original, mInitialNumber, mContainer, isBuiltIn, "", true);
        }
        return pool.get();
    }
    Pool* Add(T* original) {
        if (mPools.contains(IdOf(original)))
            Debug::Log("There is a pool of " + ComponentExtension::ObjectOf(original)->Name() + " already");
        return Get(original);
    }
    // A pool that was made elsewhere; if there is one of its template, that one takes the items.
    void Add(std::shared_ptr<Pool> pool) {
        auto& mine = mPools[IdOf(pool->Template())];
        if (!mine)
            mine = std::move(pool);
        else
            mine->AddItemsOf(*pool);
    }
    Pool* CreatePool(T* original, const typename Pool::Items& items) {
        Get(original)->AddOutsiders(items);
        return Get(original);
    }

    T* Spawn(T* original, engine::Vec3 position = {}) {  // in the world
        T* item = Get(original)->Spawn(position, true);
        mTemplateOf.try_emplace(IdOf(item), IdOf(original));
        return item;
    }
    T* Spawn(T* original, const engine::Object* point) { return Spawn(original, point->Position()); }

    void Release(T* item) {
        if (!item) return;
        auto original = mTemplateOf.find(IdOf(item));
        Release(original == mTemplateOf.end() ? -1 : original->second, item);
    }
    void Release(const T* original, T* item) { Release(IdOf(original), item); }
    // Where there is no pool of that template, every pool is asked.
    void Release(int templateId, T* item) {
        if (auto pool = mPools.find(templateId); pool != mPools.end()) return pool->second->Release(item);
        for (auto& [id, any] : mPools) any->Release(item);
    }
    void Release(const engine::Object* object) requires Pool::kOfComponents {
        Release(FindComponent(object));
    }
    void ReleaseAll() {
        for (auto& [id, pool] : mPools) pool->ReleaseAll();
    }
    typename Pool::Items GetActiveList() const {
        typename Pool::Items items;
        for (auto& [id, pool] : mPools)
            items.insert(items.end(), pool->ActiveList().begin(), pool->ActiveList().end());
        return items;
    }
    T* FindComponent(const engine::Object* object) const {
        for (auto& [id, pool] : mPools)
            if (T* found = pool->FindComponent(object)) return found;
        return nullptr;
    }

private:
    static int IdOf(const T* item) { return ComponentExtension::ObjectOf(item)->Id(); }

    engine::Ref<engine::Object> mContainer;
    int mInitialNumber = 0;
    std::map<int, std::shared_ptr<Pool>> mPools;  // by the template's id
    std::unordered_map<int, int> mTemplateOf;     // the template's id by that of each item handed out
};

}  // namespace Utilities::Common
