#pragma once
#include "model/ConfigGP.h"
#include "tools/editor/common/EditorPanel.h"
#include "tools/editor/stage/ToolCreateStageMap.h"

// The screen of the stage editor: makes, opens and saves stage files, adds things to the open stage, and
// starts the battle in which it is tried. Whatever fails on the disk is told to the author.
class ToolCreateStageMapPanel : public EditorPanel {
public:
    FIELDS_WITH_BASE(ToolCreateStageMapPanel, EditorPanel, map)
    engine::Ref<ToolCreateStageMap> map;
    int ID_UNIT_LAST_CHOISE_IN_TOOL = ConfigGP::ID_UNIT_DEFAUNT_CREATE_TOOL;  // for the next entry of a wave

    Lens<InfoStage> Stage() const { return map->Stage(); }
    static InfoEnemyWave NewEntry(int idUnit);

    std::optional<InfoStage> LoadStage(int idStage);
    void OkCreateStage(int idStage, int typeStage);
    void EditStageOnClick(int idStage);
    // In its file at once, and in the open stage if it is that one.
    void ChangeStage(int idStage, const std::string& what, const std::function<void(InfoStage&)>& change);
    void DeleteStageOnClick(int idStage);

    void OkCreatePosSpam(int idPosSpawn, int typePosSpawn);

    void OnPopupHidden() override;
    void OnStart() override;

private:
    bool IsOpen(int idStage) const { return map->infoStage && map->infoStage->id == idStage; }
    void BuildBar(Form bar) override;
    void BuildAddButtons(Form bar);
    FormCell& StageButton(Form bar, const char* name, const std::string& text, Form::Action action);
    void Save();
    void LoadGamePlayScreen();

    void AddStartEntry(InfoEnemyWave entry, engine::Vec2 place);
    void OkCreate1002(int id1002);
    void OkCreateSurfaceStart(int id);
    void OkCreateWeather(int id);
    void OkCreateDoor(int typeDoor);
};
