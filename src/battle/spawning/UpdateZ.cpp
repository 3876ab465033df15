/*
 * Works out an object's depth from its y on creation, on enabling, and in any update that finds y
 * changed. On a unit the result goes into the unit's data and a trigger announces it; otherwise
 * the object itself is moved.
 */
#include "battle/spawning/UpdateZ.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(UpdateZ)

void UpdateZ::OnCreate() {
    baseUnit = GetComponent<BaseUnit>();
    FixZ();
    if (!isActive && !baseUnit)
        GetObject()->RemoveComponent(this);
    else if (MainGamePlay::Instance)
        MainGamePlay::Instance->listUpdateZ.push_back(this);
}

void UpdateZ::UpdateMe(float /*deltaTime*/) {
    if (isActive && Y() != posYOld) FixZ();
}

float UpdateZ::Y() const { return baseUnit ? baseUnit->baseUnitData.position.y : GetObject()->Position().y; }

void UpdateZ::FixZ() {
    if (isNotFixZ) return;
    posYOld = Y();
    // The two kinds run opposite ways: as y falls, a standing object's z falls and a lying one's
    // grows.
    float z = isGround ? Config::zGround - posYOld : posYOld + Config::tamZ;
    if (baseUnit) {
        baseUnit->baseUnitData.position.z = z;
        baseUnit->triggerMethodBaseUnitData.triggerUpdatePos();
    } else {
        GetObject()->SetPosition({GetObject()->Position().x, posYOld, z});
    }
}
