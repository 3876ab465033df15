#pragma once
#include <utility>
#include <vector>

class BaseUnit;

// Lets units that stand on one spot slide apart across the lane, a little in each step, so that none hides
// another (ko trung: not overlapping).
class SystemKoTrungUnit {
public:
    // For the keys of one side.
    void UpdateCheckKoTrung(const std::vector<int>& keys);

private:
    using Group = std::vector<int>;  // places in mStanding

    void FindPairs();
    void AddPair(int a, int b);
    void KoTrung(Group& group);

    std::vector<BaseUnit*> mStanding;
    struct Spot {
        float x, y;
        int place;
    };
    std::vector<Spot> mByX;
    std::vector<std::pair<int, int>> mPairs;
    Group mFirstGroup, mPair;
    std::vector<std::pair<int, int>> mOtherPairs;
};
