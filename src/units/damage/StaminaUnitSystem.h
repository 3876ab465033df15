#pragma once
#include <vector>

class BrainUnit;

// Gives exhausted units their stamina back, at most one point in a step, and ends their rest when it is full.
class StaminaUnitSystem {
public:
    static void UpdateSystem(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime);
};
