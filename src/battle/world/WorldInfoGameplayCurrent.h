#pragma once
#include <vector>

#include "model/design/WorldInfoGameplay.h"

// A run's own copy of its world's abilities and boxes, which equipment may add to, and the draw of an offer.
struct WorldInfoGameplayCurrent : Ferrowind::WorldInfoGameplayDefinition {
    using Weights = std::vector<int> Ferrowind::AbilityOffer::*;  // randomRatio, or one of the armory's

    void AddSkillAbilities(const Ferrowind::AbilityOffer& more);  // those that are not there yet
    void AddMaxLevelAbility(int idAbility, int levels);

    // So many different abilities that have a weight and have not reached their limit, no two of one group;
    // fewer when that is all there is.
    std::vector<int> RandomAbilitySkillWorld(int amount, Weights weights, const std::vector<int>& taken,
                                             const Ferrowind::WorldInfoGameplay& tables) const;

private:
    std::vector<bool> MaxedRows(const std::vector<int>& taken,
                                const Ferrowind::WorldInfoGameplay& tables) const;
    void KeepOneOfEachGroup(std::vector<size_t>& rows) const;
};
