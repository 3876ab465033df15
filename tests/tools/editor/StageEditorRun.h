#pragma once
#include "model/design/TypeManager.h"
#include "tools/editor/EditorRun.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/stage/ToolCreateStageMap.h"

// An author at the stage editor, in whose session nothing may fail unnoticed.
class StageEditorRun : public EditorRun {
protected:
    static constexpr const char* kScene = "ToolCreateStageMap";
    static constexpr int kStage = 7;

    void TearDown() override { EXPECT_EQ(probe.run.errors, std::vector<std::string>{}); }

    static ToolCreateStageMap& Map() { return *engine::World::FindComponent<ToolCreateStageMap>(); }
    static InfoStage& Stage() { return Map().infoStage.value(); }
    static InfoStage Stored(int id = kStage) { return ToolFolder::Stages().Load<InfoStage>(id).value(); }
    static std::string Written(const InfoStage& stage) { return engine::WriteJson(stage).dump(1); }

    void OpenStage(const std::string& json = "{}") {
        WriteFile(ToolFolder::Stages().File(kStage), json);
        Open(kScene);
        PressAll({"stage7", "btnEdit"});
    }
    // To a place in the world.
    void DragTo(const std::string& marker, engine::Vec2 place) {
        Stroke(probe.PlaceOnScreen(Get(marker)), engine::Camera::Main()->WorldToScreen(place));
    }
    static void ExpectAt(engine::Vec3 place, engine::Vec3 expected) {
        EXPECT_LT((place - expected).Length(), 0.001f) << place.x << " " << place.y << " " << place.z;
    }
};
