#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/scene/PoolsContainer.h"
#include "units/overhead/texts/TextLostHp.h"
#include "units/unit/BaseUnit.h"

struct ControlPoolsGP::Pools {
    explicit Pools(Object* owner) : shelf(Object::Create("Effects", owner)), effects(shelf) {}

    Object* shelf;  // everything but the units waits here
    Utilities::Common::PoolsContainer<Object> effects;
    std::map<int, Pool> dicUnitPools;  // by unit id
};

ControlPoolsGP::ControlPoolsGP() = default;
ControlPoolsGP::~ControlPoolsGP() = default;

void ControlPoolsGP::SetFirstInfo() {
    mTemplates = GetComponent<PoolTemplates>();
    mPools = std::make_unique<Pools>(GetObject());
    // Not the others: which of them is taken decides its place in the step's walks.
    if (mTemplates->mTextLostHp)
        mPools->effects.Get(mTemplates->mTextLostHp->GetObject())->takesNewest = true;
}

void ControlPoolsGP::SetupPools(const std::map<int, int>& dicCount) {
    for (auto [id, count] : dicCount) SetupPoolElement(id, count);
}

// Those who come in number never stand on the field all at once.
void ControlPoolsGP::SetupPoolElement(int id, int count) {
    constexpr int kLastUnit = 9999;  // the truck's items follow
    if (id <= kLastUnit) MakeUnitPool(id, std::clamp(count / 3, 1, 10));
}

ControlPoolsGP::Pool* ControlPoolsGP::GetObjectPool(int id) { return MakeUnitPool(id, 1); }

ControlPoolsGP::Pool* ControlPoolsGP::MakeUnitPool(int id, int count) {
    auto& pools = mPools->dicUnitPools;
    if (auto found = pools.find(id); found != pools.end()) return &found->second;
    Object* original = engine::Template::Get("Unit/U" + std::to_string(id));
    if (!original) return nullptr;
    return &pools.try_emplace(id, original, count, GetObject(), false, "", true).first->second;
}

BaseUnit* ControlPoolsGP::SpawmUnit(int id) {
    if (Pool* pool = GetObjectPool(id)) return PoolSpawmUnit(*pool);
    engine::Log::Error("Chua co pool cua unit voi id : " + std::to_string(id));
    return nullptr;
}

BaseUnit* ControlPoolsGP::PoolSpawmUnit(Pool& pool) {
    Object* unit = pool.Spawn();
    unit->SetParent(MainGamePlay::Instance->controlStage->parentUnit, false);
    unit->SetLocalAngle(0);
    return unit->GetComponent<BaseUnit>();
}

engine::Object* ControlPoolsGP::Take(Object* original, Vec3 position, Object* parent) {
    if (!original) return nullptr;
    Object* taken = mPools->effects.Spawn(original, position);
    if (!parent) parent = mPools->shelf;
    if (taken->Parent() != parent) taken->SetParent(parent, false);
    taken->SetLocalScale(original->LocalScale());
    taken->SetLocalAngle(0);
    taken->SetPosition(position);
    return taken;
}

void ControlPoolsGP::Release(engine::Component* component) {
    if (component) Release(component->GetObject());
}

void ControlPoolsGP::Release(Object* object) {
    if (!object) return;
    if (auto* unit = object->GetComponent<BaseUnit>()) {
        if (Pool* pool = GetObjectPool(unit->idUnit)) pool->Release(object);
        return;
    }
    // It leaves its unit, which would otherwise take it along into another pool.
    bool wasShown = object->ActiveSelf();
    mPools->effects.Release(object);
    if (wasShown && !object->ActiveSelf() && object->Parent() != mPools->shelf)
        object->SetParent(mPools->shelf, false);
}

std::vector<std::string> ControlPoolsGP::ObjectsOut() const {
    std::vector<std::string> names;
    for (const auto& object : mPools->effects.GetActiveList())
        if (object) names.push_back(object->Name());
    std::ranges::sort(names);
    return names;
}

int ControlPoolsGP::UnitsOut() const {
    int count = 0;
    for (const auto& [id, pool] : mPools->dicUnitPools)
        for (const auto& unit : pool.ActiveList()) count += unit && unit->ActiveSelf();
    return count;
}

REGISTER_COMPONENT(ControlPoolsGP)
