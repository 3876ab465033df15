#include "tools/editor/common/ToolObjInMap.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Files.h"
#include "framework/debug/Debug.h"

void MonoObjMap::OnStart() {
    constexpr float kDepthOfField = 500;
    engine::Vec2 place = GetObject()->Position();
    GetObject()->SetPosition({place, place.y + kDepthOfField});
}

void ToolObjInMap::ClickActiveSave() {
    infoObjMap = {};
    for (auto* mark : GetObject()->GetComponentsInChildren<MonoObjMap>())
        infoObjMap.arrObjMap.push_back(
            {mark->type, mark->GetObject()->Position(), mark->arrIdReward, mark->idSprite});
    for (auto* mark : trBaseObj->GetComponentsInChildren<MonoObjMap>())
        infoObjMap.arrBaseMap.push_back({0, mark->GetObject()->LocalPosition(), {}, mark->idSprite});
    infoObjMap.posBase = trBaseObj->Position();
    std::string text = engine::WriteJsonText(engine::WriteJson(infoObjMap));
    Utilities::Common::Debug::Log(text);
    SaveItemInfo(text);
}

void ToolObjInMap::SaveItemInfo(const std::string& text) {
    engine::Files::Write(engine::Files::DataFolder() / "App" / "ObjMap.txt", text);
}

REGISTER_COMPONENT(MonoObjMap)
REGISTER_COMPONENT(ToolObjInMap)
