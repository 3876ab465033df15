/*
 * Runs the world editor: it keeps at most one selected world in memory, lends it to the popups
 * through a lens, and leaves saving and the switch between worlds to UnsavedWork. A try-out takes
 * the path through the file: the world is saved, a run is drawn from it by id, the drawn stages
 * are checked, and only then does the battle load. The test flags in Config outlive this panel,
 * which is how OnStart knows that it is back from a try-out.
 */
#include "tools/editor/world/CreateWorldMapToolPanel.h"

#include "battle/world/WorldControlStage.h"
#include "engine/data/Resources.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/debug/Debug.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "model/design/WorldInfoGameplay.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "tools/editor/common/StageReview.h"
#include "tools/editor/world/PopupCreateWorldUI.h"
#include "tools/editor/world/PopupInfoWorldTool.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(CreateWorldMapToolPanel)

void CreateWorldMapToolPanel::OnStart() {
    EditorPanel::OnStart();
    SetHelp(
        "A world draws a run of stages from its groups. Its stages are those of the stage editor's folder.");
    mWork = GetObject()->AddComponent<UnsavedWork>();
    // UnsavedWork gets the selected world as JSON whenever it asks, and empty JSON while none is
    // selected.
    mWork->Watch(*this, ToolFolder::Worlds(), [this] {
        return infoWorldStageNow ? engine::WriteJson(*infoWorldStageNow) : engine::Json();
    });
    Popup<PopupCreateWorldUI>().Show();
    // Back from a try-out, Enter opens the same world again.
    if (Config::gpTestWorld) Popup<PopupEditWorldTool>().SetInfo(Config::worldTryTest);
}

void CreateWorldMapToolPanel::BuildBar(Form bar) {
    bar.Label("txtNameStage",
              infoWorldStageNow ? Format("World {0} Selected", infoWorldStageNow->id) : "Not select world")
        .Span(2.5f);
    bar.Button("btnShowWorlds", "Worlds", [this] { Popup<PopupCreateWorldUI>().Show(); }).Span(1.5f);
    WorldButton(bar, "btnShowInfo", "Groups and draws",
                [this] { Popup<PopupInfoWorldTool>().SetInfo(World()); });
    AddSaveButtons(bar);
}

FormCell& CreateWorldMapToolPanel::WorldButton(Form form, const char* name, const char* text,
                                               Form::Action action) {
    // Without a selected world the button gets no action, so the actions passed in may rely on
    // there being one, as LoadGamePlayScreen does when it reads the id.
    return form.Button(name, text, infoWorldStageNow ? std::move(action) : nullptr).Span(1.5f);
}

void CreateWorldMapToolPanel::AddSaveButtons(Form form) {
    WorldButton(form, "btnSave", "Save", [this] { mWork->Save(); }).AtRight();
    // The run is drawn from the file, not from memory, so a save that fails must stop the try-out;
    // otherwise an older state would be played.
    FormCell& tryOut = WorldButton(form, "btnSaveAndTry", "Save and try", [this] {
        if (mWork->Save()) LoadGamePlayScreen();
    });
    if (infoWorldStageNow) tryOut.Tint(Ink::kMain);
}

Lens<InfoWorldStage> CreateWorldMapToolPanel::World() {
    // The world is looked up anew at each use, so a popup that keeps this lens follows a change of
    // selection. It yields null once the panel is gone or nothing is selected.
    return Lens<InfoWorldStage>([panel = engine::Ref<CreateWorldMapToolPanel>(this)] {
        return panel && panel->infoWorldStageNow ? &*panel->infoWorldStageNow : nullptr;
    });
}

int64_t CreateWorldMapToolPanel::CountStages(const InfoWorldStage& world) {
    int64_t total = 0;
    // Negative amounts count as zero: draws of 3, -2 and 4 make 7. The 64-bit total can't overflow
    // from a few huge amounts, so the comparison with kMostStages holds.
    for (const InfoPoolInWorldStage& draw : world.listInfoPoolInWorld) total += std::max(draw.amountGet, 0);
    return total;
}

// ---- files

void CreateWorldMapToolPanel::EditWorldOnClick(int id) {
    // Shared by both ways below: the world already open is shown as it is in memory, another one
    // after its file has been read. It returns true so that the loading callback can pass it on as
    // success.
    auto show = [this] {
        Popup<PopupCreateWorldUI>().Hide();
        Popup<PopupInfoWorldTool>().SetInfo(World());
        return true;
    };
    // The open one may be ahead of its file.
    if (IsOpen(id)) return void(show());
    mWork->Open(id, [this, id, show](const ToolFolder& from) {
        auto world = LoadFile<InfoWorldStage>(from, id);
        // Leaves before the assignment, so an unreadable file does not replace the world that is
        // selected.
        if (!world) return false;
        // The name of the file decides, so that a copy is never saved over its original.
        world->id = id;
        infoWorldStageNow = std::move(world);
        return show();
    });
}

void CreateWorldMapToolPanel::DeleteWorldOnClick(int idWorld) { DeleteFile(ToolFolder::Worlds(), idWorld); }

void CreateWorldMapToolPanel::OkCreateWorld(int id) {
    InfoWorldStage world;
    world.id = id;
    SaveFile(ToolFolder::Worlds(), id, world);
    // Its file was deleted while it was open; the new one takes its place there too.
    if (!IsOpen(id)) return;
    infoWorldStageNow = std::move(world);
    mWork->MarkStored(id);
}

// ---- the try-out

void CreateWorldMapToolPanel::LoadGamePlayScreen() {
    // Set before the run is drawn and taken back on a fault. If gpTestWorld stayed on, the next
    // OnStart would open the world of a try-out that never began.
    Config::gpTestWorld = Config::gpTestStage = true;
    Config::worldTryTest = infoWorldStageNow->id;
    if (std::string fault = StartRun(); !fault.empty()) {
        Config::gpTestWorld = Config::gpTestStage = false;
        Utilities::Common::Debug::LogWarning(fault);
        return Warn("Saved, but not tried. " + fault);
    }
    LeaveForBattle();
}

static bool CanBeLed(const InfoEnemyWave& entry) {
    // An id without a design gives null, which the condition below tests before it reads the
    // design. Mounts don't count, even when they can be controlled.
    auto* design =
        engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc + std::to_string(entry.id));
    return entry.typeTag == TypeManager::TAG_INDEX_ALLY && entry.amount > 0 && design &&
           design->infoUnit.isCanControl && !design->infoUnit.isMount;
}

// Nobody is sent to the stages of a world, so the one whom the player leads to the next must stand there
// already.
static std::string ObstacleInRun(const InfoStage& stage) {
    if (!Config::IsWorldMode(stage.typeModeGame))
        return "A run leads only through fights, rests and boss fights of a world.";
    if (std::ranges::none_of(stage.listEnemysStart, CanBeLed))
        return "Among its start units it needs a hero of the allied side, whom the player steers.";
    return StageReview::Obstacle(stage);
}

std::string CreateWorldMapToolPanel::StartRun() const {
    int id = infoWorldStageNow->id;
    // Checked before anything is drawn, so that a huge amount costs nothing: 100 stages pass, 101
    // are refused.
    if (CountStages(*infoWorldStageNow) > kMostStages)
        return Format("A run has at most {0} stages.", kMostStages);
    if (!WorldControlStage::CreateNewMapWorld(id)) return "Its file can't be read.";
    const std::vector<int>& drawn = WorldControlStage::dataPlayerInWorldSave().listIdStageCreate;
    // Draws can yield nothing, for instance from a group without stages, and then there is no
    // first stage to load.
    if (drawn.empty()) return "No stage was drawn: add a draw from a group that has stages.";
    // The whole run is checked now, since a broken stage further on would otherwise show only in
    // the middle of play. The first fault ends the search, and an empty string means that the run
    // can start.
    for (int idStage : drawn) {
        auto stage = ToolFolder::Stages().Load<InfoStage>(idStage);
        if (!stage) return ToolFolder::Stages().File(idStage).string() + " is missing or broken.";
        if (std::string fault = ObstacleInRun(*stage); !fault.empty())
            return Format("Stage {0}: {1}", idStage, fault);
    }
    return {};
}
