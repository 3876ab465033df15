#pragma once
#include <cstdint>
#include <span>
#include <utility>
#include <vector>

class BaseUnit;

// Lets units that stand on one spot slide apart across the lane, a little in each step, so that none hides
// another (ko trung: not overlapping). The first two that overlap gather all who touch them into one group;
// every other pair parts on its own.
class SystemKoTrungUnit {
public:
    // For the keys of one side.
    void UpdateCheckKoTrung(const std::vector<int>& keys);

private:
    void FindPairs();
    bool JoinFirstGroup(int a, int b);
    void KoTrung(std::span<int> group);

    // Kept only for their memory. Units are named by their places in mStanding.
    struct Spot {
        float x, y;
        int unit;
    };
    std::vector<BaseUnit*> mStanding;
    std::vector<Spot> mByX;
    std::vector<uint64_t> mOverlaps;  // a row of bits for each unit: the later ones that it overlaps
    std::vector<std::pair<int, int>> mPairs;
    std::vector<int> mFirstGroup;
    std::vector<char> mIsInFirstGroup;
};
