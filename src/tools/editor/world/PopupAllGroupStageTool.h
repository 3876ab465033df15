#pragma once
#include "model/design/stage/InfoWorldStage.h"
#include "tools/editor/common/EditorPopup.h"

// The groups of a world, each with its stages in the colours of their modes.
class PopupAllGroupStageTool : public EditorPopup {
public:
    FIELDS(PopupAllGroupStageTool)
    void SetInfo(ListLens<InfoGroupStage> groups);

private:
    void Build() override;
    void BuildGroup(Form row, Lens<InfoGroupStage> group, size_t index);
    static void BuildStage(Form row, Lens<InfoGroupStage> group, size_t index);

    ListLens<InfoGroupStage> listInfoGroup;
};
