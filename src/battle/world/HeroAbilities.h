#pragma once
#include <vector>

class BaseUnit;
namespace Ferrowind {
struct AbilitiesSkillDefinition;
}

// What the abilities that were taken in a run do for the heroes of the party. Each serves them all, but some
// are for shots and help only who shoots, and an added skill is the steered hero's.
struct HeroAbilities {
    // Their sum, in place of what the hero had from them before. Health that is added comes filled.
    static void Give(BaseUnit& hero, const std::vector<int>& idsTaken);

    static bool IsForShots(const Ferrowind::AbilitiesSkillDefinition& ability);
    static bool Shoots(const BaseUnit& hero);
};
