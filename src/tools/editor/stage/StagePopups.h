#pragma once
#include "model/design/stage/InfoStage.h"
#include "tools/editor/common/PopupCreateWithId.h"

// The stages in the editor's folder, as rows named "stage" and the id.
class PopupCreateStageFirst : public EditorPopup {
public:
    FIELDS(PopupCreateStageFirst)
    void SetupInfo();  // reads the folder anew
    void RefreshStageUI(int idStage);

private:
    struct Row {
        int id;
        std::string text;
        engine::Color color;
    };
    static Row ReadRow(int idStage);
    void Build() override;

    std::vector<Row> listStageUI;
};

class PopupCreateStage : public PopupCreateWithId {
public:
    FIELDS(PopupCreateStage)
    void SetInfo();
};

// A stage of the list: its mode and its camera, which go into its file at once, and the way to open it.
class PopupEditStageUI : public EditorPopup {
public:
    FIELDS(PopupEditStageUI)
    void SetInfo(int idStage);  // stays closed for a file that can't be read

private:
    void Build() override;
    void Back() override;
    void Confirm() override;

    int idStageNow = 0, typeModeStage = 0;
    float mSizeCamera = 0, mStoredSizeCamera = 0;
};

// How much stronger the enemies of the open stage are.
class PopupInfoOtherStage : public EditorPopup {
public:
    FIELDS(PopupInfoOtherStage)
    void SetInfo(Lens<InfoStage> stage);

private:
    void Build() override;

    Lens<InfoStage> mStage;
};
