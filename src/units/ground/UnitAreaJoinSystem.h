#pragma once

class BaseUnit;
struct InfoAreaJoinData;

// Finds the ground areas that a unit stands in, and lets fire, thunder and healing tick on it.
class UnitAreaJoinSystem {
public:
    void UpdateCheckJoinArea(int keyBaseUnit);
    void UpdateAllSurFace(BaseUnit* unit, InfoAreaJoinData& join, float deltaTime);
};
