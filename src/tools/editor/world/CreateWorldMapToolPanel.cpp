#include "tools/editor/world/CreateWorldMapToolPanel.h"

#include "battle/world/WorldControlStage.h"
#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/scene/SceneLoader.h"
#include "model/Config.h"
#include "model/design/WorldInfoGameplay.h"
#include "tools/editor/common/StageModes.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/world/PopupCreateWorldUI.h"
#include "tools/editor/world/PopupInfoWorldTool.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(CreateWorldMapToolPanel)

void CreateWorldMapToolPanel::OnStart() {
    EditorPanel::OnStart();
    SetHelp(
        "A world draws a run of stages from its groups. Its stages are those of the stage editor's folder.");
    Popup<PopupCreateWorldUI>().Show();
}

void CreateWorldMapToolPanel::BuildBar(Form bar) {
    bar.Label("txtNameStage",
              infoWorldStageNow ? Format("World {0} Selected", infoWorldStageNow->id) : "Not select world")
        .Span(2.5f);
    bar.Button("btnShowWorlds", "Worlds", [this] { Popup<PopupCreateWorldUI>().Show(); }).Span(1.5f);
    bar.Button("btnShowInfo", "Groups and draws",
               [this] {
                   if (infoWorldStageNow) Popup<PopupInfoWorldTool>().SetInfo(World());
               })
        .Span(1.5f)
        .Tint(infoWorldStageNow ? Ink::kPlain : Ink::kNone);
    AddSaveButtons(bar);
}

void CreateWorldMapToolPanel::AddSaveButtons(Form form) {
    engine::Color ink = infoWorldStageNow ? Ink::kMain : Ink::kNone;
    form.Button("btnSave", "Save", [this] { Save(); }).Tint(ink).AtRight();
    form.Button("btnSaveAndTry", "Save and try",
                [this] {
                    if (Save()) LoadGamePlayScreen();
                })
        .Tint(ink)
        .Span(1.5f);
}

Lens<InfoWorldStage> CreateWorldMapToolPanel::World() {
    return Lens<InfoWorldStage>([panel = engine::Ref<CreateWorldMapToolPanel>(this)] {
        return panel && panel->infoWorldStageNow ? &*panel->infoWorldStageNow : nullptr;
    });
}

int64_t CreateWorldMapToolPanel::CountStages(const InfoWorldStage& world) {
    int64_t total = 0;
    for (const InfoPoolInWorldStage& draw : world.listInfoPoolInWorld) total += std::max(draw.amountGet, 0);
    return total;
}

// ---- files

void CreateWorldMapToolPanel::EditWorldOnClick(int id) {
    auto world = ToolFolder::Worlds().Load<InfoWorldStage>(id);
    if (!world) {
        std::string fault = ToolFolder::Worlds().File(id).string() + " can't be read.";
        engine::Log::Warning(fault);
        return Warn(fault);
    }
    // The name of the file decides, so that a copy is never saved over its original.
    world->id = id;
    infoWorldStageNow = std::move(world);
    Popup<PopupCreateWorldUI>().Hide();
    Popup<PopupInfoWorldTool>().SetInfo(World());
}

void CreateWorldMapToolPanel::DeleteWorldOnClick(int idWorld) {
    if (!ToolFolder::Worlds().Delete(idWorld))
        Warn(ToolFolder::Worlds().File(idWorld).string() + " can't be deleted.");
}

void CreateWorldMapToolPanel::OkCreateWorld(int id) {
    InfoWorldStage world;
    world.id = id;
    SaveWorld(id, world);
}

bool CreateWorldMapToolPanel::SaveWorld(int id, const InfoWorldStage& world) {
    std::string file = ToolFolder::Worlds().File(id).string();
    bool saved = ToolFolder::Worlds().Save(id, world);
    if (saved)
        Tell("Saved " + file);
    else
        Warn("NOT saved: " + file + " can't be written.");
    return saved;
}

bool CreateWorldMapToolPanel::Save() {
    return infoWorldStageNow && SaveWorld(infoWorldStageNow->id, *infoWorldStageNow);
}

// ---- the try-out

void CreateWorldMapToolPanel::LoadGamePlayScreen() {
    Config::gpTestWorld = Config::gpTestStage = true;
    Config::worldTryTest = infoWorldStageNow->id;
    if (std::string fault = StartRun(); !fault.empty()) {
        Config::gpTestWorld = Config::gpTestStage = false;
        engine::Log::Warning(fault);
        return Warn("Saved, but not tried. " + fault);
    }
    Config::stageTryTest = WorldControlStage::GetStageInWorldNow();
    engine::Time::SetScale(1);
    Utilities::Common::SceneLoader::LoadScene("GamePlay", false, true);
}

std::string CreateWorldMapToolPanel::StartRun() const {
    int id = infoWorldStageNow->id;
    if (CountStages(*infoWorldStageNow) > kMostStages)
        return Format("A run has at most {0} stages.", kMostStages);
    if (!WorldControlStage::CreateNewMapWorld(id)) return "Its file can't be read.";
    if (!WorldControlStage::worldInfoGameplay().GetWorldInfoGameplay(id))
        return Format("assets/DataInGame/WorldInfoGameplay.json has no rules for world {0}.", id);
    const std::vector<int>& drawn = WorldControlStage::dataPlayerInWorldSave().listIdStageCreate;
    if (drawn.empty()) return "No stage was drawn: add a draw from a group that has stages.";
    for (int idStage : drawn)
        if (!StageModes::OfStage(idStage))
            return ToolFolder::Stages().File(idStage).string() + " is missing or can't be read.";
    return {};
}
