#pragma once
#include <vector>

#include "model/design/InfoSurfaceArea.h"

// A ground area of a running battle in numbers.
struct InfoSurfaceAreaData {
    InfoSurfaceAreaData() = default;
    explicit InfoSurfaceAreaData(const InfoSurfaceArea& basedata) : basedata(basedata) {}

    void SetLevel(int newLevel);
    void SetBonusAtkMap();  // it hurts more as the campaign goes on, as the devils do

    InfoSurfaceArea basedata;
    int level = 0;
    float xCenterArea = 0, yCenterArea = 0;
    engine::Vec2 boxSize, boxSizeHalf;
};

// One record for each kind, from which a battle makes its areas.
struct AllInfoSurfaceAreaData {
    explicit AllInfoSurfaceAreaData(const std::vector<InfoSurfaceArea>& kinds = {})
        : arrInfoSurFaceData(kinds.begin(), kinds.end()) {}

    int GetIndexInfoSurfaceArea(int id) const;  // -1 for none
    // For an area to copy. An unknown kind gives an area that does nothing.
    const InfoSurfaceAreaData& GetInfoSurfaceAreaNew(int id) const;

    std::vector<InfoSurfaceAreaData> arrInfoSurFaceData;
};
