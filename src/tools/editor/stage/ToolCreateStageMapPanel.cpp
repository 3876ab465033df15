#include "tools/editor/stage/ToolCreateStageMapPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "tools/editor/common/Offers.h"
#include "tools/editor/common/StageReview.h"
#include "tools/editor/stage/PosSpawnPopups.h"
#include "tools/editor/stage/StagePopups.h"
#include "tools/editor/waves/WavePopups.h"

using Utilities::Common::Format;

namespace {

// Where new things lie: whoever stands beside the road could not set out.
constexpr engine::Vec2 kMiddleOfRoad{0, (ConfigGP::yMinMap + ConfigGP::yMaxMap) / 2};

InfoPosSpawn NewPosition(engine::Vec3 place) {
    return {0, TypeManager::TYPE_SPAWN_POS_SINGLE, place, {1, 1}, {}};
}

}  // namespace

void ToolCreateStageMapPanel::OnStart() {
    EditorPanel::OnStart();
    SetHelp(
        "Drag a marker to move it   ·   Right-click it to edit or delete it   ·   "
        "Hold and pull the land to pan   ·   Wheel: zoom   ·   Tab: next field   ·   Escape: close a window  "
        " ·   "
        "A try-out fights with plain levels");
    Popup<PopupCreateStageFirst>().SetupInfo();
    // Back from a try-out, Enter opens the same stage again.
    if (Config::gpTestStage && ToolFolder::Stages().Has(Config::stageTryTest))
        Popup<PopupEditStageUI>().SetInfo(Config::stageTryTest);
}

void ToolCreateStageMapPanel::OnPopupHidden() {
    EditorPanel::OnPopupHidden();
    map->RefreshMarkers();
}

// ---- the bar

FormCell& ToolCreateStageMapPanel::StageButton(Form bar, const char* name, const std::string& text,
                                               Form::Action action) {
    return bar.Button(name, text, map->infoStage ? std::move(action) : nullptr).Span(1.2f);
}

void ToolCreateStageMapPanel::BuildBar(Form bar) {
    const auto& stage = map->infoStage;
    bar.Button("btnShowStage", "Stages", [this] { Popup<PopupCreateStageFirst>().SetupInfo(); }).Span(1.2f);
    StageButton(bar, "btnShowBG", "Background",
                [this] { Popup<PopupChoiseBG>().SetInfo([this](int id) { map->ActiveChangeBG(id); }); });
    StageButton(bar, "btnShowPosSpawn", "Spawn points",
                [this] { Popup<PopupCreatePosSpawn>().SetupInfo(Stage()[&InfoStage::arrInfoPosSpawn]); });
    StageButton(bar, "btnShowWave", "Waves", [this] { Popup<PopupAllWave>().SetInfo(Stage()); });
    StageButton(bar, "btnInfoOtherStage", "Bonuses",
                [this] { Popup<PopupInfoOtherStage>().SetInfo(Stage()); });
    bar.Label("txtNameStage", stage ? Format("STAGE {0}-Bg{1}", stage->id, stage->idBG) : "No stage is open")
        .Span(2.4f)
        .AtRight();
    StageButton(bar, "btnSave", "Save", [this] { Save(); });
    FormCell& tryOut = StageButton(bar, "btnSaveAndTry", "Save and try", [this] {
        if (map->SaveStageMap()) LoadGamePlayScreen();
    });
    if (stage) tryOut.Tint(Ink::kMain);

    BuildAddButtons(bar.Group("add", 6));
    auto flip = [this](bool ToolCreateStageMap::*shown) {
        return [this, shown] {
            (*map).*shown = !((*map).*shown);
            map->RefreshMarkers();
        };
    };
    StageButton(bar, "btnShowHideUnitStart", map->isShowUnitStart ? "Hide Unit S" : "Show Unit S",
                flip(&ToolCreateStageMap::isShowUnitStart))
        .AtRight();
    StageButton(bar, "btnShowHidePosSpawn", map->isShowPosSpawn ? "Hide Pos" : "Show Pos",
                flip(&ToolCreateStageMap::isShowPosSpawn));
}

void ToolCreateStageMapPanel::BuildAddButtons(Form bar) {
    auto add = [&](const char* name, const char* text, PopupChoise::Offer (*offer)(),
                   PopupChoise::Picked create) {
        StageButton(bar, name, text,
                    [this, offer, create] { Popup<PopupChoise>().SetInfo(offer(), create); });
    };
    add("btnAddUnitStart", "+ Unit", Offers::Units, [this](int id) {
        AddStartEntry(NewEntry(id), kMiddleOfRoad);
        map->dragCamera->LookAt({});
    });
    add("btnAdd1002", "+ Barrier", Offers::Barriers, [this](int look) { OkCreate1002(look); });
    add("btnAddSurfaceStart", "+ Ground area", Offers::Surfaces,
        [this](int id) { OkCreateSurfaceStart(id); });
    add("btnAddWeather", "+ Weather", Offers::Weathers, [this](int id) { OkCreateWeather(id); });
    add("btnShowDoor", "+ Door", Offers::Doors, [this](int type) { OkCreateDoor(type); });
}

// ---- files

std::optional<InfoStage> ToolCreateStageMapPanel::LoadStage(int idStage) {
    return LoadFile<InfoStage>(ToolFolder::Stages(), idStage);
}

void ToolCreateStageMapPanel::OkCreateStage(int idStage, int typeStage) {
    InfoStage stage;
    stage.id = idStage;
    stage.idBG = 1;
    stage.typeModeGame = typeStage;
    SaveFile(ToolFolder::Stages(), idStage, stage);
    // Its file was deleted while it stood open; the new one takes its place there too.
    if (IsOpen(idStage)) {
        map->ActiveLoadStage(std::move(stage));
        map->work->MarkStored(idStage);
    }
    Popup<PopupCreateStageFirst>().SetupInfo();
}

void ToolCreateStageMapPanel::EditStageOnClick(int idStage) {
    // The open one may be ahead of its file.
    if (IsOpen(idStage)) return Popup<PopupCreateStageFirst>().Hide();
    map->work->Open(idStage, [this, idStage](const ToolFolder& from) {
        auto stage = LoadFile<InfoStage>(from, idStage);
        if (!stage) return false;
        // A file that was copied under another name must not be saved over its original.
        stage->id = idStage;
        map->ActiveLoadStage(std::move(*stage));
        Popup<PopupCreateStageFirst>().Hide();
        return true;
    });
}

void ToolCreateStageMapPanel::ChangeStage(int idStage, const std::string& what,
                                          const std::function<void(InfoStage&)>& change) {
    auto stage = LoadStage(idStage);
    if (!stage) return;
    change(*stage);
    const bool isSaved = SaveFile(ToolFolder::Stages(), idStage, *stage, "Saved only the " + what + ", in");
    const ToolFolder unsaved = ToolFolder::Stages().Unsaved();
    if (auto kept = unsaved.Load<InfoStage>(idStage)) {
        change(*kept);
        (void)unsaved.Save(idStage, *kept);
    }
    if (IsOpen(idStage)) {
        const bool wasStored = map->work->IsStored();
        change(*map->infoStage);
        if (isSaved && wasStored) map->work->MarkStored(idStage);
    }
    Popup<PopupCreateStageFirst>().RefreshStageUI(idStage);
}

void ToolCreateStageMapPanel::DeleteStageOnClick(int idStage) {
    DeleteFile(ToolFolder::Stages(), idStage);
    Popup<PopupCreateStageFirst>().SetupInfo();
}

void ToolCreateStageMapPanel::Save() {
    if (!map->SaveStageMap()) return;
    if (std::string fault = StageReview::FirstFault(*Stage()); !fault.empty()) Warn("Saved, but: " + fault);
}

void ToolCreateStageMapPanel::LoadGamePlayScreen() {
    if (std::string fault = StageReview::Obstacle(*Stage()); !fault.empty())
        return Warn("Saved, but not tried. " + fault);
    Config::gpTestStage = true;
    Config::gpTestWorld = false;
    Config::stageTryTest = Stage()->id;
    LeaveForBattle();
}

// ---- new things on the map

InfoEnemyWave ToolCreateStageMapPanel::NewEntry(int idUnit) {
    InfoEnemyWave entry;
    entry.id = idUnit;
    entry.level = entry.amount = 1;
    entry.typeTag = TypeManager::TAG_INDEX_ENEMY;
    return entry;
}

void ToolCreateStageMapPanel::OkCreatePosSpam(int idPosSpawn, int typePosSpawn) {
    InfoPosSpawn point = NewPosition({kMiddleOfRoad, ToolCreateStageMap::zPosSpawn});
    point.id = idPosSpawn;
    point.type = typePosSpawn;
    Stage()->arrInfoPosSpawn.push_back(point);
    map->isShowPosSpawn = true;
}

void ToolCreateStageMapPanel::AddStartEntry(InfoEnemyWave entry, engine::Vec2 place) {
    entry.indexPosition = -1;
    entry.infoPosSpawnCustom = NewPosition({place, ToolCreateStageMap::zUnitStartSpawn});
    Stage()->listEnemysStart.push_back(std::move(entry));
    map->isShowUnitStart = true;
}

void ToolCreateStageMapPanel::OkCreate1002(int id1002) {
    constexpr engine::Vec2 kUsualPlace{7.36f, 0.55f};
    InfoEnemyWave entry = NewEntry(Config::ID_CB_BASE_ZOMBIE);
    entry.idSkin = id1002;
    AddStartEntry(std::move(entry), kUsualPlace);
    map->dragCamera->LookAt(kUsualPlace);
}

void ToolCreateStageMapPanel::OkCreateSurfaceStart(int id) {
    InfoSurfaceStart& surface = Stage()->infoArrSurfaceStart.emplace_back();
    surface.id = id;
    surface.timeHideAdd = 70;
    surface.infoPosSpawnCustom = NewPosition({kMiddleOfRoad, ToolCreateStageMap::zSurfaceStartSpawn});
    map->dragCamera->LookAt({});
}

void ToolCreateStageMapPanel::OkCreateWeather(int id) {
    WeatherInfo& weather = Stage()->weatherStage.weatherInfo.emplace_back();
    weather.id = id;
    weather.minTime = 5;
    weather.maxTime = 10;
    weather.pos = {kMiddleOfRoad, ToolCreateStageMap::zWeatherSpawn};
    weather.size = {17, 3};
    map->dragCamera->LookAt({});
}

void ToolCreateStageMapPanel::OkCreateDoor(int typeDoor) {
    InfoDoor& door = Stage()->listDoor.emplace_back();
    door.type = typeDoor;
    door.position = {kMiddleOfRoad, ToolCreateStageMap::zDoorSpawn};
    door.size = {0.5f, 0.5f};
    map->dragCamera->LookAt({});
}

REGISTER_COMPONENT(ToolCreateStageMapPanel)
