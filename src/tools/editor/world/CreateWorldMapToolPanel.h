#pragma once
#include "model/design/stage/InfoWorldStage.h"
#include "tools/editor/common/UnsavedWork.h"

// The world editor (scene ToolCreateWorld). Its popups change the selected world in memory; the file follows
// at a save.
class CreateWorldMapToolPanel : public EditorPanel {
public:
    FIELDS_WITH_BASE(CreateWorldMapToolPanel, EditorPanel)

    // The most stages of a run. A slip of the finger must not ask for millions of rows.
    static constexpr int kMostStages = 100;
    static int64_t CountStages(const InfoWorldStage& world);  // that its draws ask for

    Lens<InfoWorldStage> World();  // leads nowhere while none is selected
    void EditWorldOnClick(int id);
    void DeleteWorldOnClick(int idWorld);
    void OkCreateWorld(int id);  // an empty one, which is not selected
    void AddSaveButtons(Form form);

    void OnStart() override;

private:
    bool IsOpen(int id) const { return infoWorldStageNow && infoWorldStageNow->id == id; }
    void BuildBar(Form bar) override;
    // One that rests while no world is selected.
    FormCell& WorldButton(Form form, const char* name, const char* text, Form::Action action);
    // Draws a run from the saved world and plays its first stage.
    void LoadGamePlayScreen();
    std::string StartRun() const;  // says what stands in its way

    std::optional<InfoWorldStage> infoWorldStageNow;
    engine::Ref<UnsavedWork> mWork;
};
