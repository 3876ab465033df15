#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/skeleton/SkeletonRenderer.h"

namespace engine {

REGISTER_COMPONENT(SkeletonRenderer)
REGISTER_COMPONENT(SkeletonGraphic)

}  // namespace engine
