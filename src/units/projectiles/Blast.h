#pragma once
#include "engine/base/Math.h"

struct DamageIntoUnit;

// Queues the hit on the bodies of those layers that stand in its attack's box round the place, on as many as
// the attack allows. For bombs, which know neither friend nor foe.
void QueueBlast(const DamageIntoUnit& damage, engine::Vec2 center, unsigned mask);
