#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Hash.h"
#include "engine/base/Math.h"
#include "engine/data/Fields.h"

class BaseUnit;

// Watches every step of a battle: how many fight, who is stuck, and where all stand with how much health.
class BattleRecord {
public:
    struct UnitState {
        int key = 0, idUnit = 0;
        float x = 0, y = 0;
        int hp = 0;
        FIELDS(UnitState, key, idUnit, x, y, hp)
    };
    static constexpr float kSecondsUntilStuck = 10;

    void NoteStep();
    // Such as "step 412, unit 7 (id 14): x is 1.25 and 1.5"; empty for two equal battles. Needs their steps.
    std::string FirstDifference(const BattleRecord& other) const;

    bool keepsSteps = false;
    uint64_t digest = engine::HashOf("");
    int peakUnits = 0;
    // Those who neither moved nor attacked for that long, though nothing held them and they had a foe.
    std::vector<std::string> stuck;

private:
    struct Deeds {
        engine::Vec2 place;
        int actionState = 0, attacks = 0;
        double time = 0;  // of the last one
        bool isReported = false;
    };
    void Watch(const BaseUnit& unit, double now);
    bool HasFoe(const BaseUnit& unit);

    std::vector<std::vector<UnitState>> mSteps;
    std::map<int, Deeds> mDeeds;  // by key
    std::vector<int> mFoes;
    double mLastTime = -1;
};
