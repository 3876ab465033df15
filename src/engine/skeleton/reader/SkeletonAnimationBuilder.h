#pragma once
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/reader/SkeletonFile.h"

namespace engine {

// Turns one authored table into a SkeletonAnimation of a figure whose bones and slots are known.
class SkeletonAnimationBuilder {
public:
    SkeletonAnimationBuilder(SkeletonData& data, const skeletonfile::Animation& table, const JsonPlace& place)
        : mData(data), mTable(table), mPlace(place) {}
    // Adds it to the figure's animations. One whose moments do not rise is logged and left out.
    void Build(const std::string& name);

private:
    struct Key {
        float time, value;
        std::string ease;
    };
    void AddRow(const std::string& name, const skeletonfile::Row& row);
    void AddCurve(int value, const std::vector<Key>& keys, float factor, float added);
    std::vector<Key> Keys(const skeletonfile::Row& row, const std::vector<float>& numbers,
                          const JsonPlace& place) const;

    SkeletonData& mData;
    const skeletonfile::Animation& mTable;
    const JsonPlace& mPlace;
    SkeletonAnimation mResult;
};

}  // namespace engine
