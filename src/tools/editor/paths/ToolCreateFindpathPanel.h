#pragma once
#include "model/design/TypeManager.h"
#include "tools/editor/common/EditorPanel.h"

class ToolCreateFindpath;

// The buttons of the path editor, and the kind of cell that it paints.
class ToolCreateFindpathPanel : public EditorPanel {
public:
    FIELDS_WITH_BASE(ToolCreateFindpathPanel, EditorPanel, tool)
    engine::Ref<ToolCreateFindpath> tool;
    int typePathNow = TypeManager::NODE_FINDPATH_WALL;

    void SelectTypePath(int type);
    void LoadGamePlayScreen();

private:
    void BuildBar(Form bar) override;
    void BuildBrush(Form bar);
    void BuildTools(Form tools);
    std::string Title() const;

    bool mShowsTools = false, mShowsTypes = false;
    bool isShowBlock = true;  // the markers
};
