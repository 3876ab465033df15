#pragma once
#include "tools/editor/common/PopupCreateWithId.h"

// The worlds in the editor's folder.
class PopupCreateWorldUI : public EditorPopup {
public:
    FIELDS(PopupCreateWorldUI)

private:
    void Build() override;
};

class PopupCreateWorldId : public PopupCreateWithId {
public:
    FIELDS(PopupCreateWorldId)
    void SetInfo();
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
