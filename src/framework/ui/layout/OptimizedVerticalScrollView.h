#pragma once
#include <vector>

#include "engine/ui/controls/ScrollView.h"

namespace Utilities::Components {

// A row of such a list, which shows one piece of data after another. Override UpdateContent, call the base
// first and fill the row for the data of that index.
class OptimizedScrollItem : public engine::Component {
public:
    FIELDS(OptimizedScrollItem)
    int Index() const { return mIndex; }
    virtual void UpdateContent(int pIndex) { mIndex = pIndex; }

protected:
    int mIndex = -1;
};

// A long list, or grid, of which only the rows exist that can be seen, and a few more: they take their places
// and contents anew while it scrolls. Shows nothing until Init tells how many rows there are.
class OptimizedVerticalScrollView : public engine::Component {
public:
    FIELDS(OptimizedVerticalScrollView, scrollView, container, mask, rowTemplate, total, spacing,
           totalCellOnRow, mTotalBuffer, autoMatchHeight, minViewHeight, maxViewHeight, itemFixedWidth)
    engine::Ref<engine::ScrollView> scrollView;
    engine::Ref<engine::RectTransform> container;  // holds the rows
    engine::Ref<engine::RectTransform> mask;       // what can be seen of it
    engine::Ref<OptimizedScrollItem> rowTemplate;
    int total = 1;
    float spacing = 0;
    int totalCellOnRow = 1;
    bool autoMatchHeight = false;  // as high as its rows, within the limits that are above 0
    float minViewHeight = 0, maxViewHeight = 0;
    float itemFixedWidth = 0;  // of every row, if above 0

    // Fills the list anew and shows its top; nothing when the number is the same, unless forced.
    void Init(int pTotalItems, bool pForce);
    void Init(OptimizedScrollItem* pRowTemplate, int pTotalItems, bool pForce);
    float scrollHeight() const { return scrollView->GetObject()->Rect()->Size().y; }
    engine::RectTransform* content() const { return scrollView->content; }

    void MoveToTop();
    void MoveToTargetIndex(int pIndex, bool pTween);
    void RefreshCurrents();  // after the data has changed
    const std::vector<engine::Ref<OptimizedScrollItem>>& GetListItem() const { return mListItem; }

    void OnStart() override;

private:
    void MatchHeight();
    void ScrollBarChanged(engine::Vec2 place) { ShowAt(1 - place.y); }
    void ShowAt(float way);  // 0 at the top, 1 at the bottom
    void Show(OptimizedScrollItem& row, int index);
    int Lines() const { return (total + totalCellOnRow - 1) / totalCellOnRow; }
    float Range() const;  // how far it scrolls

    int mTotalBuffer = 2;                                     // lines beyond those that can be seen
    std::vector<engine::Ref<OptimizedScrollItem>> mListItem;  // the first mOptimizedTotal are in use
    int mTotalVisible = 0, mOptimizedTotal = 0;
    float mRowSizeX = 0, mRowSizeY = 0;  // of a cell, with its spacing
    int mTween = 0;
};

}  // namespace Utilities::Components
