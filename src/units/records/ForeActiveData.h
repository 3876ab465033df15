#pragma once
#include "engine/base/Math.h"

// A force that moves a unit whatever it does: a knock-back, a lunge, the push of a death.
struct ForeActiveData {
    int typeFore = 0;  // TypeManager::TYPE_FORE_KNOCKBACK, or 0 for any other push
    engine::Vec2 directionFore;
    float distanceOn1s = 0;
    float timeActiveFore = 0, countTime = 0;
};
