#pragma once
#include <cstdint>
#include <span>
#include <vector>

class BattleRun;

// Heroes of one kind against devils of one kind at equal price, in a real battle on an empty road. A hero's
// price is its food or rage. Nobody buys devils, so theirs is set where many heroes come near a draw. Each
// side has a thin front of Guards or Devils before it, as it would in a mission; tap skills are used as they
// come, and the truck only looks on. Units are named by their battle ids.
namespace Duels {

// A devil as the player meets it: at the end of its area, against heroes who have gained a level with each
// mission.
struct Foe {
    const char* name = "";
    int devil = 0;
    float price = 0;
    int won = 0;               // missions
    float stageFactor = 1;     // what stages make of its health and attack there
    std::vector<int> answers;  // the heroes who are meant to beat it
};
std::span<const Foe> Foes();

// From 100, the heroes won without a scratch, to -100: the share of their health that they have left in
// percent, less the devils'. What the truck has lost counts as theirs.
int Fight(BattleRun& battle, int hero, const Foe& foe, uint64_t seed);

}  // namespace Duels

// Fights all pairings, once for each seed, and prints the mean results. Gives 1 when a hero beats everybody
// or nobody, or an answer is none.
int PrintDuels(std::vector<uint64_t> seeds = {});
