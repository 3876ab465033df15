#pragma once
#include "engine/scene/Component.h"

class BaseUnit;

// Keeps the depth of a unit or of scenery in step with its y, so that what stands lower is drawn in front.
// One that is not active and not on a unit sets the depth once and leaves.
class UpdateZ final : public engine::Component {
public:
    bool isActive = true;
    bool isGround = false;   // lies flat, behind all that stands
    bool isNotFixZ = false;  // leaves the depth alone
    FIELDS(UpdateZ, isActive, isGround, isNotFixZ)

    void OnCreate() override;
    void OnEnable() override { FixZ(); }
    void UpdateMe(float deltaTime);
    void ResetPool() { isActive = true; }

private:
    float Y() const;
    void FixZ();

    BaseUnit* baseUnit = nullptr;
    float posYOld = 0;
};
