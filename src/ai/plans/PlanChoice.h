#pragma once
#include <vector>

// Picks one of a unit's plans. Offer each with the answer of its start conditions, then ask for the winner.
// Plans whose conditions hold stand before those that have none, which decides between equals.
class PlanChoice {
public:
    struct Plan {
        int index = 0;  // in its list
        int value = 0;  // its urgency, or its weight
    };

    void Clear();
    void Offer(Plan plan, bool holds) { mTested.push_back({plan, holds}); }
    void OfferUnconditional(Plan plan) { mUnconditional.push_back(plan); }

    // Each gives an index, or -1.
    int MostUrgent();    // the lowest value
    int DrawByWeight();  // by engine::Random, unless there is nothing to choose between

private:
    struct Tested {
        Plan plan;
        bool holds = false;
    };
    const std::vector<Plan>& Passing();

    std::vector<Tested> mTested;
    std::vector<Plan> mUnconditional, mPassing;
};
