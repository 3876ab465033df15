#pragma once
#include "engine/base/Delegate.h"
#include "engine/base/RecycledList.h"
#include "engine/scene/Component.h"
#include "units/records/DamageIntoUnit.h"

// The hits that wait on a body. No hit is applied where it is made: once in a step CheckBeHitSystem takes
// those of a unit, and a ground area its own. It lies on the same object as the body's InfoMySelf, and needs
// no call in the step.
class ManagerCollision final : public engine::Component {
public:
    FIELDS(ManagerCollision)

    // In the order in which they came (va cham doi tuan tu: hits that wait in turn).
    engine::RecycledList<DamageIntoUnit> listVaChamDoiTuanTu;
    engine::Delegate<bool(const DamageIntoUnit&)> heeds;  // if set, it keeps only the hits that pass this

    void AddDmgIntoMe(const DamageIntoUnit& hit) {
        if (!heeds || heeds(hit)) listVaChamDoiTuanTu.push_back(hit);
    }
    void ResetPool() { listVaChamDoiTuanTu.clear(); }
};
