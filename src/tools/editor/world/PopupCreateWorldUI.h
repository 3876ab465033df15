#pragma once
#include "tools/editor/common/EditorPopup.h"

// The worlds in the editor's folder.
class PopupCreateWorldUI : public EditorPopup {
public:
    FIELDS(PopupCreateWorldUI)

private:
    void Build() override;
};

// Asks for the id of a new world, and stays until that is a free one.
class PopupCreateWorldId : public EditorPopup {
public:
    FIELDS(PopupCreateWorldId)
    void SetInfo();

private:
    void Build() override;
    void Confirm() override;
    bool IsTaken() const;

    std::string mIdText;
};

// What to do with one of the list.
class PopupEditWorldTool : public EditorPopup {
public:
    FIELDS(PopupEditWorldTool)
    void SetInfo(int id);

private:
    void Build() override;
    void Confirm() override;

    int idNow = 0;
};
