#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/data/Fields.h"

// Stages from which a world draws.
struct InfoGroupStage {
    int idGroup = 0;
    std::vector<int> listIdStage;
    std::vector<int> listAmounSkillComp;  // for each stage: the abilities that it grants
    FIELDS(InfoGroupStage, idGroup, listIdStage, listAmounSkillComp)
};

// One draw: so many different stages of a group.
struct InfoPoolInWorldStage {
    int id = 0;  // its place in the list, from 1
    int idGroupGet = 0;
    int amountGet = 0;
    FIELDS(InfoPoolInWorldStage, id, idGroupGet, amountGet)
};

// How much stronger enemies are after so many won stages.
struct InfoBonusByStageWin {
    int index = 0;
    float statsBonusAtkEnemy = 0, statsBonusHpEnemy = 0;
    FIELDS(InfoBonusByStageWin, index, statsBonusAtkEnemy, statsBonusHpEnemy)
};

// A run through several stages, drawn anew each time: the resource "Datas/WorldMap/world" + number.
struct InfoWorldStage {
    int id = 0;
    std::vector<InfoGroupStage> listInfoGroup;
    std::vector<InfoPoolInWorldStage> listInfoPoolInWorld;  // in the order of the run
    std::vector<InfoBonusByStageWin> listStatsBonusByStageWin;
    FIELDS(InfoWorldStage, id, listInfoGroup, listInfoPoolInWorld, listStatsBonusByStageWin)

    // None when there is no such resource, which the log then says.
    static std::optional<InfoWorldStage> CreateFromJSON(const std::string& path);
    const InfoBonusByStageWin* GetListStatsBonusByStageWin(int index) const;
};

// A picture on the map of a world, and the gifts that wait there.
struct ObjMap {
    int type = 0;
    engine::Vec2 pos;
    std::vector<int> arrIdReward;
    int idSprite = 0;
    FIELDS(ObjMap, type, pos, arrIdReward, idSprite)
};

// How the editor lays out the map of a world.
struct InfoObjMap {
    std::vector<ObjMap> arrObjMap;
    engine::Vec2 posBase;
    std::vector<ObjMap> arrBaseMap;
    FIELDS(InfoObjMap, arrObjMap, posBase, arrBaseMap)
};

// A stage that a run has drawn.
struct InfoStageInGroupInWorld {
    int idStage = 0;
    int amounSkillComp = 0;
};
