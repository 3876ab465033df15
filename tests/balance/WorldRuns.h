#pragma once
#include <cstdint>

// Whole runs through a shipped world with the simple player (WorldPlayer), one for each seed from `seed` on.
struct WorldRuns {
    int world = 0, runs = 100;
    uint64_t seed = 1;
    bool json = false;       // a line for each run, in place of the summary
    bool abilities = false;  // the same runs with each ability alone, and with none
};

int PrintWorldRuns(const WorldRuns& wanted);  // the program's status
