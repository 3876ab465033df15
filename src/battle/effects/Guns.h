#pragma once
#include "model/design/TypeManager.h"

// The guns whose bullets are seen in flight. A bullet has the id of its gun.
namespace Guns {

inline constexpr int kPistols = 2;      // Anne Bonny's
inline constexpr int kRifle = 20;       // the Gunner's
inline constexpr int kBoneCannon = 23;  // the Devil Gunner's
inline constexpr int kEmbers = TypeManager::ID_GUN_U25;
inline constexpr int kLongbow = TypeManager::ID_GUN_BULLET_NON_LIMIT;  // Robin H's

}  // namespace Guns
