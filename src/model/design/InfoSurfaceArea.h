#pragma once
#include <string>
#include <vector>

#include "model/design/unit/InfoAttackUnit.h"

// What an area can turn into, and after how many seconds.
struct InfoSwitchArea {
    int idArea = 0;
    float time = 0;
    FIELDS(InfoSwitchArea, idArea, time)
};

// A kind of ground area, such as oil, fire or ice.
struct InfoSurfaceArea {
    int id = 0;        // an ID_AREA_SURFACE_ of TypeManager
    float value1 = 0;  // a factor: on oil on the units' speed, on ice on their pause between attacks
    float secondsPerDam = 0;
    std::vector<InfoSwitchArea> arrTimeSwitch;
    InfoAttackUnit infoAttack;        // on those who stand in it
    InfoAttackUnit infoAttackActive;  // once, when it appears
    InfoAttackUnit infoAttackDrop;    // when it is dropped on somebody
    FIELDS(InfoSurfaceArea, id, value1, secondsPerDam, arrTimeSwitch, infoAttack, infoAttackActive,
           infoAttackDrop)

    int GetIndexInfoSwitchArea(int id) const;  // -1 when it cannot turn into that
};

// The resource "Datas/SurfaceArea/infoSurfaceArea".
struct AllInfoSurfaceArea {
    std::vector<InfoSurfaceArea> arrInfoSurFace;
    FIELDS(AllInfoSurfaceArea, arrInfoSurFace)

    static std::vector<InfoSurfaceArea> CreateFromJSON(const std::string& path);
};
