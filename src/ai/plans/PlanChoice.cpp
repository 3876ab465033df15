/*
 * Gathers a unit's offered plans, drops those whose conditions failed, and picks one by lowest
 * value or by a weighted draw.
 */
#include "ai/plans/PlanChoice.h"

#include <algorithm>

#include "engine/base/Random.h"

void PlanChoice::Clear() {
    mTested.clear();
    mUnconditional.clear();
}

const std::vector<PlanChoice::Plan>& PlanChoice::Passing() {
    mPassing.clear();
    for (const Tested& tested : mTested) mPassing.push_back(tested.plan);
    // The last takes the place of each that fails.
    for (size_t i = mTested.size(); i-- > 0;) {
        // Going backwards keeps mPassing[i] in step with mTested[i]. If B fails among A, B, C, D,
        // the order becomes A, D, C.
        if (mTested[i].holds) continue;
        mPassing[i] = mPassing.back();
        mPassing.pop_back();
    }
    mPassing.insert(mPassing.end(), mUnconditional.begin(), mUnconditional.end());
    return mPassing;
}

int PlanChoice::MostUrgent() {
    const std::vector<Plan>& plans = Passing();
    return plans.empty() ? -1 : std::ranges::min_element(plans, {}, &Plan::value)->index;
}

int PlanChoice::DrawByWeight() {
    const std::vector<Plan>& plans = Passing();
    int total = 0;
    for (const Plan& plan : plans) total += plan.value;
    int left = plans.size() > 1 ? engine::Random::Range(0, total) : 0;
    // With weights 3 and 5 and a draw of 4, 4 - 3 leaves 1 and 1 - 5 falls below 0, so the second
    // wins.
    for (const Plan& plan : plans)
        if (left -= plan.value; left < 0) return plan.index;
    return -1;
}
