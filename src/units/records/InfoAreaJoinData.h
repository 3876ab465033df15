#pragma once
#include "model/design/unit/InfoAttackUnit.h"

// The ground areas that a unit stands in, and the rhythm of those that hurt or heal it.
struct InfoAreaJoinData {
    // For each: the attack, the seconds between two of its ticks, and the time gathered towards the next.
    InfoBlow infoAttackMedkit;
    float timePerDamMedkit = 0, countTimePerDamMedkit = 0;
    InfoBlow infoAttackThunder;
    float timePerDamThunder = 0, countTimePerDamThunder = 0;
    InfoBlow infoDamFirearea;
    float timePerDamFire = 0, countTimePerDamFire = 0;

    // Touched in the pass that is running.
    bool isTriggerSurfaceOilNew = false, isTriggerSurfaceWaterNew = false, isTriggerSurfaceFireNew = false;
    bool isTriggerSurfaceIceNew = false, isTriggerSurfaceThunderNew = false;
    bool isTriggerSurfaceMedkitNew = false;
    // Stood in after the last pass.
    bool isTriggerSurfaceOil = false, isTriggerSurfaceFire = false, isTriggerSurfaceIce = false;
    bool isTriggerSurfaceMedkit = false, isTriggerSurfaceThunder = false, isTriggerSurfaceWater = false;
};
