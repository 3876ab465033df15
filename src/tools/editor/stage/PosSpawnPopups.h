#pragma once
#include "model/design/stage/InfoPosSpawn.h"
#include "tools/editor/common/ElementPopup.h"
#include "tools/editor/common/PopupCreateWithId.h"

// The spawn points of the open stage, as rows named "row" and the id.
class PopupCreatePosSpawn : public EditorPopup {
public:
    FIELDS(PopupCreatePosSpawn)
    void SetupInfo(ListLens<InfoPosSpawn> points);

private:
    void Build() override;

    ListLens<InfoPosSpawn> listPosSpawn;
};

class PopupCreatePosSpawnType : public PopupCreateWithId {
public:
    FIELDS(PopupCreatePosSpawnType)
    void SetInfo(ListLens<InfoPosSpawn> points);
};

// A point of the list: show it on the map, or delete it. Entries that name it go on doing so.
class PopupEditPosSpawnUI : public ElementPopup<InfoPosSpawn> {
public:
    FIELDS(PopupEditPosSpawnUI)

private:
    void Build() override;
};

// The type and the size of a point, which change only at OK.
class PopupEditInfoPosSpawn : public ElementPopup<InfoPosSpawn> {
public:
    FIELDS(PopupEditInfoPosSpawn)
    void SetInfo(const ListLens<InfoPosSpawn>& points, size_t index);

private:
    void Build() override;
    void Confirm() override;

    int typePos = 0;
    std::string mWidth, mHeight;
};
