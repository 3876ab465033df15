#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "units/records/DamageIntoUnit.h"

// The hits that wait on a body. No hit is applied where it is made: once in a step CheckBeHitSystem takes
// those of a unit, and a ground area its own. It lies on the same object as the body's InfoMySelf, and needs
// no call in the step.
class ManagerCollision : public engine::Component {
public:
    FIELDS(ManagerCollision)

    // In the order in which they came (va cham doi tuan tu: hits that wait in turn).
    std::vector<DamageIntoUnit> listVaChamDoiTuanTu;

    void AddDmgIntoMe(const DamageIntoUnit& hit) { listVaChamDoiTuanTu.push_back(hit); }
    void ResetPool() { listVaChamDoiTuanTu.clear(); }
};
