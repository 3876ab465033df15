#pragma once
#include "engine/scene/Object.h"
#include "model/design/stage/InfoWorldStage.h"

// Stands for a thing on the map of a world while that is laid out.
class MonoObjMap : public engine::Component {
public:
    FIELDS(MonoObjMap, type, arrIdReward, idSprite)
    int type = 0;
    std::vector<int> arrIdReward;
    int idSprite = 0;

    void OnStart() override;
};

// Writes down where the MonoObjMap below it stand, to "App/ObjMap.txt" in the user's folder.
class ToolObjInMap : public engine::Component {
public:
    FIELDS(ToolObjInMap, trBaseObj)
    engine::Ref<engine::Object> trBaseObj;  // what stands below it is listed once more, by its own place
    InfoObjMap infoObjMap;                  // the last that was written

    void ClickActiveSave();
    static void SaveItemInfo(const std::string& text);  // fails, as the log says, without the folder "App"
};
