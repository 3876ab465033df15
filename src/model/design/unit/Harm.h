#pragma once
#include "model/design/unit/InfoUnit.h"

// What a victim resists, and so who can hurt whom. The battle, the bestiary and the advice after a defeat all
// ask here, so that they agree whatever a design says.
namespace Harm {

bool IsBlow(int typeAttack);  // a strike, else a shot or a blast

// What is left of a blow's damage; below 0 when the victim's armour is the stronger.
int Left(int damage, const InfoBlow& blow, const InfoUnit& victim, int meleeArmor = 0);
// Some elements go right through whoever is made for them.
bool PassesThrough(int raceAttack, const InfoUnit& victim, float freezeResistAdd = 0);
// Whether a skill lets only the first such attack through, and none for the rest of the battle.
bool IsOnlyFeltOnce(int typeAttack, const InfoUnit& victim);

// The share of a fighter's strength that his usual attack brings home, or half of what the best of the skills
// does that he has from the start, since they come only now and then. 1 where the victim resists nothing.
float Share(const InfoUnit& fighter, int attack, const InfoUnit& victim);
constexpr float kHardly = 0.2f;  // and below: such a fighter is no help

}  // namespace Harm
