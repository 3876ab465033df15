#pragma once
#include "engine/base/Math.h"

class BaseUnit;

// Takes a unit from its pool and puts it on the field; the caller then sets it up. None when there is no
// unit of that id.
class UnitFactory {
public:
    static BaseUnit* SpawmUnit(int idUnit, int idPosSpawn);    // at a spawn point of the stage
    static BaseUnit* SpawmUnit(int idUnit, engine::Vec2 pos);  // its depth follows from y

    // The places of the player's army in a boss battle, from 1.
    static engine::Vec3 GetPosAlly(int slot);
    // The fixed spawn slots of Config, from 0.
    static float GetXSpawm(int slot);
    static float GetYSpawm(int slot);
};
