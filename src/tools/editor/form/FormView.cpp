/*
 * Keeps the widgets of an editor form in step with the records behind them and sets them out in
 * lines. A rebuild throws the old widgets away, lets build add new ones and ends in a refresh; a
 * refresh asks each widget for its state again, then measures and places them. LateUpdate runs
 * whichever is due, after it has seen whether the author has moved to another field.
 */
#include "tools/editor/form/FormView.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/touch/TouchRouter.h"

using engine::Object;

namespace {
constexpr float kCellGap = 10;
}

// ---- one widget

FormCell& FormCell::Height(float pixels) {
    GetObject()->Rect()->sizeDelta.y = pixels;
    return *this;
}

FormCell& FormCell::Tint(engine::Color color) {
    GetObject()->GetComponentInChildren<engine::Graphic>(true)->color = color;
    return *this;
}

void FormCell::Follow() {
    // Cells that Clear has disabled are still found until they are destroyed. Without this check
    // their mShown could make them active again.
    if (!IsEnabled()) return;
    if (mShown) GetObject()->SetActive(mShown());
    if (mTint) Tint(mTint());
    if (mText) GetObject()->GetComponentInChildren<engine::Text>(true)->text = mText();
}

// ---- all of them

void FormView::Clear() {
    LeaveField();
    // Comes after LeaveField, so that a rebuild its listeners ask for is not done a second time.
    // One that build asks for still waits for the next LateUpdate.
    mStale = false;
    // They live to the end of the frame, since it may be one of their own listeners that asks for this.
    for (FormCell* cell : GetObject()->GetComponentsInChildren<FormCell>(true)) cell->SetEnabled(false);
    for (const auto& child : GetObject()->Children()) {
        // Arrange passes over inactive children, so the old widgets take no room beside the new
        // ones.
        child->SetActive(false);
        child->Destroy();
    }
}

void FormView::Rebuild() {
    Clear();
    if (build) build();
    Refresh();
}

void FormView::Refresh() {
    // Hidden cells are asked too, or they could never come back. This goes before Arrange, which
    // must know who is shown.
    for (FormCell* cell : GetObject()->GetComponentsInChildren<FormCell>(true)) cell->Follow();
    engine::RectTransform& rect = *GetObject()->Rect();
    mWidth = rect.Size().x;
    rect.SetSize({mWidth, Arrange(*GetObject(), mWidth, columns, 0)});
    if (arranged) arranged();
}

// The widgets of a line stand on its lower edge, so that a button lies beside a field and not its caption.
float FormView::Arrange(Object& group, float width, float columns, float padding) {
    // A step is a column with its gap. With a width of 410, 4 columns and no padding it is 105, so
    // a span of 1 is 95 wide and a span of 4 fills all 410.
    float step = (width - 2 * padding + kCellGap) / columns, top = padding, used = 0;
    std::vector<FormCell*> line;
    auto endLine = [&] {
        float height = 0, x = padding, free = (columns - used) * step;
        for (FormCell* cell : line) height = std::max(height, cell->GetObject()->Rect()->sizeDelta.y);
        for (FormCell* cell : line) {
            engine::RectTransform& rect = *cell->GetObject()->Rect();
            // The first cell at the right takes all the free width and leaves 0 to those after it,
            // which so follow close behind.
            if (cell->mAtRight) x += std::exchange(free, 0.f);
            rect.anchorMin = rect.anchorMax = rect.pivot = {0, 1};
            rect.anchoredPosition = {x, -top - (cell->mColumns > 0 ? 0 : height - rect.sizeDelta.y)};
            x += rect.sizeDelta.x + kCellGap;
        }
        if (!line.empty()) top += height + kCellGap;
        line.clear();
        used = 0;
    };
    for (const auto& child : group.Children()) {
        auto* cell = child->GetComponent<FormCell>();
        if (!cell || !child->ActiveSelf()) continue;
        // A cell that takes the rest needs at least a tenth of a column, or it goes to the next
        // line. The 0.01 forgives rounding in sums of broken spans.
        if (cell->mStartsLine || used + std::max(cell->span, 0.1f) > columns + 0.01f) endLine();
        float span = cell->span > 0 ? std::min(cell->span, columns) : columns - used;
        engine::Vec2& size = child->Rect()->sizeDelta;
        size.x = span * step - kCellGap;
        // A group gets its height here, before endLine measures the line it stands in.
        if (cell->mColumns > 0) size.y = Arrange(*child, size.x, cell->mColumns, cell->padding);
        line.push_back(cell);
        used += span;
    }
    endLine();
    // Takes off the gap below the last line. Without any line, the two paddings remain.
    return std::max(top - kCellGap, padding) + padding;
}

void FormView::SelectNextField(bool backwards) {
    auto fields = GetObject()->GetComponentsInChildren<engine::InputField>();
    if (fields.empty()) return;
    if (backwards) std::ranges::reverse(fields);
    // If no field is selected, or the last one is, the search ends at the end and the first field
    // is taken. Backwards, that is the last one of the form.
    auto next = std::ranges::find(fields, engine::TouchRouter::Selected(), &Component::GetObject);
    if (next != fields.end()) ++next;
    engine::TouchRouter::Select((next == fields.end() ? fields.front() : *next)->GetObject());
}

void FormView::LeaveField() {
    // Emptied before the listeners run, so that one which rebuilds the form doesn't leave the same
    // field twice.
    engine::Ref<FormCell> field = std::exchange(mField, nullptr);
    if (!field) return;
    if (field->mLeft) field->mLeft();
    field->mShowValue();
}

void FormView::LateUpdate() {
    Object* selected = engine::TouchRouter::Selected();
    if (mField && mField->GetObject() != selected) {
        LeaveField();
        // A stale form is rebuilt below, which refreshes it anyway.
        if (!mStale) Refresh();
    }
    // Only a cell with mShowValue is remembered, since LeaveField calls it without asking. A field
    // in a form nested within this one belongs to that form.
    if (selected && selected->GetComponentInParent<FormView>() == this)
        if (auto* cell = selected->GetComponent<FormCell>(); cell && cell->mShowValue) mField = cell;

    if (mStale)
        Rebuild();
    else if (mWidth != GetObject()->Rect()->Size().x)
        Refresh();
}

REGISTER_COMPONENT(FormCell)
REGISTER_COMPONENT(FormView)
