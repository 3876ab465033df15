/*
 * Runs the life of an editor's window. The first Show finds its parts and links its two forms;
 * from then on a rebuild of the body lets the derived Build fill body and footer together, and the
 * frame is fitted to what came out. Hide empties both forms and tells the owning panel, which
 * refreshes the popup below. Keys come from that panel, which calls ReadKeys on the topmost popup,
 * and requests to scroll or to select a field wait for LateUpdate.
 */
#include "tools/editor/common/EditorPopup.h"

#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/touch/TouchRouter.h"

namespace {
constexpr float kColumnWidth = 172, kFrameEdge = 24, kTitleHeight = 76, kScreenEdge = 28;
}

void EditorPopup::Wire() {
    engine::Object& popup = *GetObject();
    mFrame = popup.Find("frame")->Rect();
    mScroll = popup.Find("scroll")->Rect();
    mBody = popup.Find("body")->GetComponent<FormView>();
    mFooter = popup.Find("footer")->GetComponent<FormView>();
    popup.Find("btnBack")->GetComponent<engine::Button>()->click.Add({this, &EditorPopup::Back});
    mBody->build = [this] {
        // Build adds buttons to the footer although it is the body that is rebuilt, so the footer
        // is emptied by hand before and refreshed after.
        mFooter->Clear();
        Build();
        mFooter->Refresh();
    };
    mBody->arranged = [this] { Fit(); };
    // One Build fills both.
    mFooter->build = [this] { mBody->Rebuild(); };
}

void EditorPopup::Show() {
    // mBody is null until the first Show, which is how LateUpdate, too, knows a popup that is not
    // wired yet.
    if (!mBody) Wire();
    GetObject()->SetAsLastSibling();
    GetObject()->SetActive(true);
    mBody->Rebuild();
    mBody->GetObject()->Rect()->anchoredPosition = {};
    mShownAt = engine::Time::SinceStart();
    // Forgets the place of the last showing, so that PlaceFrame starts from the middle. It comes
    // after the rebuild, in which Fit may have run with the old value.
    mTop.reset();
    PlaceFrame();
}

void EditorPopup::Hide() {
    // A second Hide does nothing, so the owner is not told twice.
    if (!IsShown()) return;
    mBody->Clear();
    mFooter->Clear();
    GetObject()->SetActive(false);
    // The owner now looks for the topmost shown popup, so this one must be inactive already, or it
    // would be refreshed itself.
    Owner().OnPopupHidden();
}

void EditorPopup::Refresh() {
    if (IsShown()) mBody->RebuildSoon();
}

Form EditorPopup::Begin(const std::string& title, float columns) {
    mFrame->GetObject()->Find("txtTitle")->GetComponent<engine::Text>()->text = title;
    // Four columns give 4 * 172 + 2 * 24 = 736.
    mFrame->sizeDelta.x = columns * kColumnWidth + 2 * kFrameEdge;
    mBody->columns = mFooter->columns = columns;
    return Form(*mBody);
}

Form EditorPopup::Footer() { return Form(*mFooter); }

void EditorPopup::OkAndCancel() {
    Footer().Button("btnCancel", "Cancel", [this] { Back(); }).AtRight();
    Footer().Button("btnOk", "OK", [this] { Confirm(); }).Tint(Ink::kMain);
}

void EditorPopup::Done() {
    Footer().Button("btnDone", "Done", [this] { Back(); }).AtRight();
}

// OK calls this as well, so a popup with OkAndCancel has to override it: with two buttons in the
// footer this version does nothing.
void EditorPopup::Confirm() {
    auto buttons = mFooter->GetObject()->GetComponentsInChildren<engine::Button>();
    if (buttons.size() == 1) buttons.front()->click();
}

void EditorPopup::DeleteFileButton(Form::Action erase) {
    constexpr double kDoubleClick = 0.5;  // seconds
    auto press = [this, erase] {
        // A popup shown at second 10 heeds this button from 10.5 on.
        if (engine::Time::SinceStart() - mShownAt < kDoubleClick) return;
        Hide();
        erase();
    };
    Footer().Button("btnDelete", "Delete the file", press).Tint(Ink::kDanger).Span(1.2f);
}

void EditorPopup::ReadKeys() {
    using engine::Input, engine::Key;
    // An open drop-down list takes the first Escape, and the next one goes back.
    if (Input::WasKeyPressed(Key::Escape)) {
        auto lists = GetObject()->GetComponentsInChildren<engine::DropDown>();
        auto open = std::ranges::find_if(lists, &engine::DropDown::IsOpen);
        return open != lists.end() ? (*open)->Close() : Back();
    }
    for (const engine::Keystroke& stroke : Input::Typed()) {
        // Confirm may hide the popup, so keys typed after Enter in the same frame are dropped.
        if (stroke.key == Key::Enter) return Confirm();
        if (stroke.text == "\t" || stroke.text == "\v") GoToNextField(stroke.text == "\v");
    }
}

void EditorPopup::GoToNextField(bool backwards) {
    mBody->SelectNextField(backwards);
    engine::Object* field = engine::TouchRouter::Selected();
    // The selection may lie outside the body, and then there is nothing to scroll.
    if (!field || field->GetComponentInParent<FormView>() != mBody.Get()) return;
    engine::Rect place = field->Rect()->WorldBounds(), seen = mScroll->WorldBounds();
    // A field from 1 to 1.5 under a window from 2 to 6 gives 1, and the body moves up by that
    // much. A field above the window makes the second term negative, and one in full view gives 0.
    float up = std::max(seen.min.y - place.min.y, 0.f) + std::min(seen.max.y - place.max.y, 0.f);
    mBody->GetObject()->Rect()->anchoredPosition.y += up * engine::kPixelsPerUnit;
}

void EditorPopup::Fit() {
    float footer = mFooter->GetObject()->Rect()->Size().y, body = mBody->GetObject()->Rect()->Size().y;
    // On a screen 1080 high, a footer of 60 makes this 76 + 24 + 60 + 18 = 178. A body of 900 then
    // gets 1080 - 56 - 178 = 846, so the bar shows and the frame is 1024 high.
    float around = kTitleHeight + kFrameEdge + (footer > 0 ? footer + kFrameEdge * 0.75f : 0);
    mScroll->sizeDelta.y = std::min(body, GetObject()->Rect()->Size().y - 2 * kScreenEdge - around);
    mFrame->sizeDelta.y = mScroll->sizeDelta.y + around;
    engine::Object* track = mScroll->GetComponent<engine::ScrollView>()->bar->GetObject()->Parent();
    track->SetActive(body > mScroll->sizeDelta.y);
    PlaceFrame();
}

// It opens in the middle and then grows downwards while there is room, so that its tabs and its first rows
// stay under the pointer.
void EditorPopup::PlaceFrame() {
    float height = mFrame->sizeDelta.y, reach = GetObject()->Rect()->Size().y / 2 - kScreenEdge;
    // On a screen 1080 high reach is 512. A frame of 400 opens with its top at 200; grown to 800
    // it would end at -600, so the top rises to 800 - 512 = 288 and the bottom stops at -512.
    mTop = std::min(std::max(mTop.value_or(height / 2), height - reach), reach);
    mFrame->anchoredPosition.y = *mTop - height / 2;
}

void EditorPopup::LateUpdate() {
    if (!mBody) return;
    // The flags are cleared before the rebuild, so a request that Build itself makes is kept for
    // the next frame. Scrolling comes after Fit, since the end depends on the new height.
    bool toEnd = std::exchange(mScrollsToEnd, false), toFirst = std::exchange(mSelectsFirst, false);
    if (toEnd || toFirst) mBody->Rebuild();
    if (toFirst) mBody->SelectNextField();
    Fit();
    if (toEnd) mScroll->GetComponent<engine::ScrollView>()->SetVerticalPlace(0);
}
