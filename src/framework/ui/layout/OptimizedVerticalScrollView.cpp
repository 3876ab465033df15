/*
 * Shows a long list through a small set of row objects that are moved and refilled. Init measures
 * a cell, sizes the container for all the data, fills just enough rows and goes to the top. Once
 * OnStart has subscribed, scrolling leads through ScrollBarChanged to ShowAt, which picks the
 * first index and lets Show place and fill the rows. ShowAt and MoveToTargetIndex rely on the
 * sizes and counts that Init works out.
 */
#include "framework/ui/layout/OptimizedVerticalScrollView.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "framework/scene/ComponentExtension.h"
#include "framework/ui/layout/Placement.h"

using engine::Rect;
using engine::RectTransform;
using engine::Tween;
using engine::Vec2;
using Utilities::Common::ComponentExtension;

namespace Utilities::Components {

void OptimizedVerticalScrollView::OnStart() {
    scrollView->moved.Add({this, &OptimizedVerticalScrollView::ScrollBarChanged});
}

void OptimizedVerticalScrollView::Init(OptimizedScrollItem* pRowTemplate, int pTotalItems, bool pForce) {
    if (rowTemplate != pRowTemplate) {
        // These rows were made from the old template. The emptied list also makes the other Init
        // build anew when the number is the same.
        for (OptimizedScrollItem* row : mListItem)
            if (row) row->GetObject()->Destroy();
        mListItem.clear();
        rowTemplate = pRowTemplate;
    }
    Init(pTotalItems, pForce);
}

void OptimizedVerticalScrollView::Init(int pTotalItems, bool pForce) {
    if (pTotalItems == total && !pForce && !mListItem.empty()) return;
    total = std::max(pTotalItems, 0);
    totalCellOnRow = std::max(totalCellOnRow, 1);
    // One row has to exist, as the cell is measured on it.
    if (mListItem.empty())
        ComponentExtension::Prepare(mListItem, rowTemplate.Get(), container->GetObject(), 1);
    ComponentExtension::Free(mListItem);
    if (!ComponentExtension::IsStoredTemplate(rowTemplate->GetObject()))
        rowTemplate->GetObject()->SetActive(false);

    Vec2 cell = mListItem[0]->GetObject()->Rect()->Size();
    if (itemFixedWidth > 0) cell.x = itemFixedWidth;
    mRowSizeX = cell.x + spacing;
    mRowSizeY = cell.y + spacing;
    // Cells of 100 by 50 with spacing 10, in 3 columns for 10 items, give 320 by 240: the width
    // drops the last gap, the height keeps one for each line.
    container->SetSize({mRowSizeX * float(totalCellOnRow) - spacing, mRowSizeY * float(Lines())});
    MatchHeight();

    // Counts cells, not lines: a mask 500 high over lines of 60 needs 9 lines, which is 27 cells
    // in 3 columns. Two spare lines then make 33.
    mTotalVisible = totalCellOnRow * int(std::ceil(mask->Size().y / mRowSizeY));
    mOptimizedTotal = std::min(total, mTotalVisible + mTotalBuffer * totalCellOnRow);
    for (int i = 0; i < mOptimizedTotal; ++i) {
        OptimizedScrollItem* row = ComponentExtension::Obtain(mListItem, container->GetObject());
        Show(*row, i);
        row->GetObject()->SetActive(true);
    }
    MoveToTop();
}

void OptimizedVerticalScrollView::MatchHeight() {
    if (!autoMatchHeight) return;
    float height = container->Size().y + 2 * spacing;
    if (minViewHeight > 0) height = std::max(height, minViewHeight);
    if (maxViewHeight > 0) height = std::min(height, maxViewHeight);
    RectTransform* view = scrollView->GetObject()->Rect();
    view->SetSize({view->Size().x, height});
}

// ---- rows

void OptimizedVerticalScrollView::Show(OptimizedScrollItem& row, int index) {
    RectTransform* rect = row.GetObject()->Rect();
    Rect all = container->Bounds();
    Vec2 upperLeft{all.min.x + mRowSizeX * float(index % totalCellOnRow),
                   all.max.y - mRowSizeY * float(index / totalCellOnRow)};
    Vec2 size{mRowSizeX - spacing, mRowSizeY - spacing};
    Cover(rect, {{upperLeft.x, upperLeft.y - size.y}, {upperLeft.x + size.x, upperLeft.y}});
    row.UpdateContent(index);
}

void OptimizedVerticalScrollView::ShowAt(float way) {
    // Without rows in use the remainder below would divide by zero.
    if (mOptimizedTotal < 1) return;
    way = std::min(way, 1.f);
    int first;
    if (totalCellOnRow == 1) {
        // With 100 rows, 9 in view and 2 spare, the bottom gives 91 - 2 = 89, and the 11 row
        // objects end at index 99. A way above 1 would run past the data, hence the limit above.
        first = std::max(0, int(std::ceil(way * float(total - mTotalVisible))) - mTotalBuffer);
    } else {
        // Lines differ from data rows here, and the last one may be short.
        int topLine = int(way * Range() / mRowSizeY);
        first = std::clamp(totalCellOnRow * (topLine - mTotalBuffer / 2), 0, total - mOptimizedTotal);
    }
    // Each row object keeps to the indexes that leave its own place as remainder, so that most stay as they
    // are.
    for (int index = first; index < first + mOptimizedTotal; ++index)
        Show(*mListItem[size_t(index % mOptimizedTotal)], index);
}

// Keeps the indexes and the total; a changed number of rows needs Init.
void OptimizedVerticalScrollView::RefreshCurrents() {
    for (int i = 0; i < mOptimizedTotal; ++i)
        mListItem[size_t(i)]->UpdateContent(mListItem[size_t(i)]->Index());
}

// ---- motion

float OptimizedVerticalScrollView::Range() const {
    return std::max(0.f, container->Size().y - mask->Size().y);
}

void OptimizedVerticalScrollView::MoveToTop() {
    Tween::Cancel(mTween);
    scrollView->StopMotion();
    scrollView->SetVerticalPlace(1);
}

void OptimizedVerticalScrollView::MoveToTargetIndex(int pIndex, bool pTween) {
    Tween::Cancel(mTween);
    scrollView->StopMotion();
    float range = Range();
    if (range <= 0) return;
    float from = scrollView->VerticalPlace();
    float to = 1 - std::min(mRowSizeY * float(pIndex / totalCellOnRow), range) / range;
    if (!pTween) return scrollView->SetVerticalPlace(to);
    // Goes at 5000 units a second within the limits, so 600 units take 0.12 seconds.
    mTween = Tween::Start({.from = from,
                           .to = to,
                           .seconds = std::clamp(std::abs(to - from) * range / 5000, 0.04f, 0.4f),
                           .update = [this](float place) { scrollView->SetVerticalPlace(place); },
                           .owner = this});
}

REGISTER_COMPONENT(OptimizedScrollItem)
REGISTER_COMPONENT(OptimizedVerticalScrollView)

}  // namespace Utilities::Components
