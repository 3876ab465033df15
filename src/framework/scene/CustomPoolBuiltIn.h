#pragma once
#include "framework/scene/CustomPool.h"

namespace Utilities::Common {

// A pool whose first items are authored: they stand in the scene already. Call Init before the first Spawn.
template <class T>
class CustomPoolBuiltIn : public CustomPool<T> {
    using Pool = CustomPool<T>;

public:
    FIELDS(CustomPoolBuiltIn, mBuiltInObjs)

    CustomPoolBuiltIn() = default;  // the first authored item serves as the template
    using Pool::Pool;

    // Without a parent and a name, those stay that the pool has.
    void Init(engine::Object* parent = nullptr, const std::string& name = {}) {
        if (!Pool::mTemplate && !mBuiltInObjs.empty()) Pool::mTemplate = mBuiltInObjs.front();
        if (!name.empty()) Pool::mName = name;
        if (Pool::mName.empty() && Pool::mTemplate)
            Pool::mName = ComponentExtension::ObjectOf(Pool::mTemplate.Get())->Name();
        if (parent) Pool::mParent = parent;
        if (!Pool::mParent) Pool::mParent = engine::Object::Create(Pool::mName + "_BuiltInPool");
        for (const auto& item : std::exchange(mBuiltInObjs, {})) this->AddOutsider(item);
    }

private:
    typename Pool::Items mBuiltInObjs;
};

}  // namespace Utilities::Common
