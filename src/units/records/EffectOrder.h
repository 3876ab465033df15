#pragma once
#include "engine/base/Math.h"

// What a unit's design shows at one event of an attack or skill, or where that hits.
struct EffectOrder {
    int keyDicMain = -1;  // of the unit that bears the effect, if the design attaches it
    int idUnit = 0;       // whose design it is
    bool isAttack = true;
    int index = 0;  // of the attack or skill
    bool isHit = false;
    engine::Vec3 pos;
    bool isRight = true;
    int indexEvent = 0;
};
