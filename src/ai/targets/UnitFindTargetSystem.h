#pragma once
#include <vector>

#include "ai/targets/TargetSearch.h"

class BaseUnit;
class BrainUnit;

// Who fights whom. The battle lists its units here once in every step; all searches until the next listing
// see them as they stood then. Every change of a target goes through here, so that the target knows who is
// after it and tells them when it leaves.
class UnitFindTargetSystem {
public:
    void ClearCandidates();
    void AddCandidate(const BaseUnit& unit);

    // Every unit without a target, or that was told to look again, gets the best one. A devil that sees
    // nobody makes for the truck, and a hero begins to look behind itself.
    void UpdateOwnTargets(const std::vector<BrainUnit*>& listBrainUnit);
    // The best target in a window, for a condition: a key or -1.
    int FindForCondition(const BaseUnit& unit, FindWindow window);
    // The same, also for a unit that the player steers (gan nhat: nearest). A maximum of 0 means any
    // distance.
    int GetTargetInRangeGanNhat(const BaseUnit& baseUnit, float minX, float maxX, float minY, float maxY);
    // The foe that a unit would meet first along the lane, of those whose depth fits (phu hop). With
    // isCheckRangeAttack the range is measured to its edge; a range below 0 is no limit.
    int GetTargetWithX_PhuHopY(const BaseUnit& baseUnit, float minRangeX, float maxRangeX, float minY,
                               float maxY, bool isCheckRangeAttack, bool checkMaxLook);
    int GetTargetWithX_PhuHopY(const BaseUnit& baseUnit, int side, float range, float minY, float maxY,
                               bool isCheckRangeAttack, bool checkMaxLook);

    // Nobody else changes a target. A key of 0 or less takes it away, unless it is locked; a new one ends the
    // running plan.
    void SetTarget(BaseUnit& baseUnit, int keyTarget);
    // The unit keeps to this target until BaseUnit::ClearLockTarget.
    void LockTarget(BaseUnit& baseUnit, int keyTarget);
    static void ForgetTarget(BaseUnit& baseUnit);  // one that has left play, and its followers with it

    // None without a target, or when that has left the battle.
    static BaseUnit* TargetOf(const BaseUnit& baseUnit);
    // Whoever comes into this window draws a unit off its way to the truck.
    static FindWindow GoalWindowOf(const BaseUnit& baseUnit);

private:
    const TargetSearch& Search();
    void ApplyOwnResult(BaseUnit& unit, int result);

    TargetSearch mSearch;
    bool mIsSorted = false;
    struct OwnSearch {
        BaseUnit* unit = nullptr;
        InfoUnitFindTargetData request;
        int result = 0;
    };
    std::vector<OwnSearch> mOwnSearches;  // within one call
};
