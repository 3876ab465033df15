#pragma once
#include "tools/editor/common/EditorPanel.h"

// A window of an editor, above those that were open before: a title, "btnBack", a form that scrolls when the
// screen is too low for it, and a line of buttons that stays. A popup says in Build what it shows. That is
// asked again after each press of its buttons and when a popup above it closes, so nobody has to refresh
// anybody.
//
//     void Build() override {
//         Form form = Begin("Weather", 4);
//         form.Number("inputLevel", "Level", mWeather[&WeatherInfo::level]);
//         Footer().Button("btnDelete", "Delete", [this] { Delete(); });
//     }
class EditorPopup : public engine::Component {
public:
    FIELDS(EditorPopup)

    void Show();
    void Hide();
    void Refresh();  // before this frame is drawn
    bool IsShown() const { return GetObject()->ActiveSelf(); }
    void ReadKeys();  // Escape, Enter and Tab, for the topmost one

    void LateUpdate() override;

protected:
    virtual void Build() = 0;
    virtual void Back() { Hide(); }  // also at Escape
    virtual void Confirm();          // at Enter: presses the only button of the footer

    Form Begin(const std::string& title, float columns);  // at most 10, which fill the screen
    Form Footer();
    void OkAndCancel();  // "btnOk" and "btnCancel" in the footer
    void Done();         // "btnDone" there, where every change is made at once
    // "btnDelete" there. It may appear under the pointer, so the second half of a double click is not heeded.
    void DeleteFileButton(Form::Action erase);
    // These two act once it is built anew, before this frame is drawn.
    void SelectFirstField() { mSelectsFirst = true; }
    void ScrollToEnd() { mScrollsToEnd = true; }  // to show an added row

    template <class Panel = EditorPanel>
    Panel& Owner() const {
        return *GetObject()->GetComponentInParent<Panel>();
    }
    template <class T>
    T& Popup() const {
        return Owner().Popup<T>();
    }

private:
    void Wire();
    void Fit();
    void PlaceFrame();
    void GoToNextField(bool backwards);

    engine::Ref<FormView> mBody, mFooter;
    engine::Ref<engine::RectTransform> mFrame, mScroll;
    std::optional<float> mTop;  // of the frame, above the middle of the screen
    double mShownAt = 0;
    bool mScrollsToEnd = false, mSelectsFirst = false;
};
