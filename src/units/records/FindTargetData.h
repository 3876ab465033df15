#pragma once
#include "model/Config.h"

// A request to look for a target: a unit's own, or that of one of its AI conditions.
struct FindTargetData {
    int keyMain = 0;  // who looks
    int typeFind = 0;
    int indexPlanActionDataCheck = 0, indexListDkCheck = 0, indexDkCheck = 0;  // the condition that asked
    int indexArrFind = 0, indexArrCoditionNow = 0;                             // places in this tick's batch
    // The gaps to the target that count.
    float minYFind = 0, maxYFind = Config::maxFindTarget;
    float minXFind = 0, maxXFind = Config::maxFindTarget;

    void Reset() {
        minXFind = minYFind = 0;
        maxXFind = maxYFind = Config::maxFindTarget;
    }
};
