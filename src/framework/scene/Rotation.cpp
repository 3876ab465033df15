/*
 * Adds the speed times the seconds since the last frame to the local angle, whatever the frame
 * rate.
 */
#include "framework/scene/Rotation.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace Utilities::Common {

REGISTER_COMPONENT(RotationIcon)
REGISTER_COMPONENT(RotationObj)

void RotationObj::Update() {
    GetObject()->SetLocalAngle(GetObject()->LocalAngle() + speed * engine::Time::Delta());
}

}  // namespace Utilities::Common
