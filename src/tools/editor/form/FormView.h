#pragma once
#include <functional>
#include <string>

#include "engine/scene/RectTransform.h"

// One widget of a form. What is said of it after it was added decides how it lies and what it follows:
//
//     form.Number("inputAmount", "How many", amount).Span(2).Then([this] { RenewKeys(); });
//
// The functions that give a text, a colour or whether it is shown are asked again after every change.
class FormCell : public engine::Component {
public:
    FIELDS(FormCell, span, padding)

    FormCell& Span(float columns) { return span = columns, *this; }  // 0: the rest of the line
    FormCell& OnNewLine() { return mStartsLine = true, *this; }
    FormCell& AtRight() { return mAtRight = true, *this; }  // with all that follow in its line
    FormCell& Height(float pixels);
    FormCell& Tint(engine::Color color);
    FormCell& Tint(std::function<engine::Color()> color) { return mTint = std::move(color), *this; }
    FormCell& Says(std::function<std::string()> text) { return mText = std::move(text), *this; }
    FormCell& ShownIf(std::function<bool()> shown) { return mShown = std::move(shown), *this; }
    // After the author has changed or pressed it.
    FormCell& Then(std::function<void()> action) { return mThen = std::move(action), *this; }
    // When the author leaves a text field.
    FormCell& WhenLeft(std::function<void()> action) { return mLeft = std::move(action), *this; }

private:
    friend class Form;
    friend class FormView;
    void Follow();

    float span = 1;
    float padding = 0;   // of a group
    float mColumns = 0;  // of a group; a widget has none
    bool mStartsLine = false, mAtRight = false;
    std::function<engine::Color()> mTint;
    std::function<std::string()> mText;
    std::function<bool()> mShown;
    std::function<void()> mThen, mLeft, mShowValue;
};

// Holds the widgets of a form, sets them in lines from its upper left and becomes as high as they need. They
// are made anew after every press of a button, so no row ever shows a list as it was.
class FormView : public engine::Component {
public:
    FIELDS(FormView, columns)
    float columns = 4;
    std::function<void()> build;     // adds the widgets through a Form
    std::function<void()> arranged;  // its height may have changed

    void Rebuild();
    void RebuildSoon() { mStale = true; }  // before this frame is drawn
    void Clear();
    void Refresh();  // the widgets stay, but follow their records
    void SelectNextField(bool backwards = false);

    void LateUpdate() override;

private:
    void LeaveField();
    static float Arrange(engine::Object& group, float width, float columns, float padding);

    bool mStale = false;
    float mWidth = 0;
    engine::Ref<FormCell> mField;  // in which the author writes
};
