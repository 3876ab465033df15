#include "engine/ui/controls/InputField.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {
namespace {

constexpr Color kMarkColor{0.2f, 0.5f, 1, 0.35f};

// A letter of UTF-8 begins at each byte that does not go on with one.
bool Continues(const std::string& text, size_t index) {
    return index < text.size() && (static_cast<unsigned char>(text[index]) & 0xC0) == 0x80;
}
size_t Before(const std::string& text, size_t index) {
    if (index > 0) --index;
    while (index > 0 && Continues(text, index)) --index;
    return index;
}
size_t After(const std::string& text, size_t index) {
    if (index < text.size()) ++index;
    while (Continues(text, index)) ++index;
    return index;
}
int CountLetters(const std::string& text) {
    int count = 0;
    for (size_t i = 0; i < text.size(); i = After(text, i)) ++count;
    return count;
}

}  // namespace

void InputField::OnCreate() {
    if (!label) return;
    label->style.marks = label->style.wrap = false;
    if (label->GetRect()) mHome = label->GetRect()->anchoredPosition.x;
}

void InputField::OnEnable() {
    mCaret = text.size();
    Show();
    if (TouchRouter::Selected() == GetObject()) OnSelect();  // pressed while it was disabled
}
void InputField::OnDisable() {
    if (TouchRouter::Selected() == GetObject()) TouchRouter::Select(nullptr);
    OnDeselect();
}

void InputField::SetTextSilently(const std::string& value) {
    text = value;
    mIsMarked = false;
    mCaret = text.size();
    Show();
}

void InputField::SetText(const std::string& value) {
    if (value == text) return;
    SetTextSilently(value);
    changed(text);
}

// ---- writing

void InputField::OnSelect() {
    if (!label) return;
    Input::ShowKeyboard(true);
    mCaret = text.size();
    mIsMarked = mWasJustEntered = marksAll && !text.empty();
    if (!mCaretImage) {
        mCaretImage = Object::Create("caret", label->GetObject())->AddComponent<Image>();
        mCaretImage->catchesTouches = false;
    }
    Show();
}

void InputField::OnDeselect() {
    if (mCaretImage) {
        Input::ShowKeyboard(false);
        mCaretImage->GetObject()->Destroy();
        mCaretImage = nullptr;
    }
    Show();
}

void InputField::OnPress(const WidgetTouch& touch) {
    if (!label || !label->GetRect() || mWasJustEntered) return;
    mIsMarked = false;
    float x = (label->GetObject()->Place().Inverse() * touch.place).x - LeftEnd();
    mCaret = 0;
    for (size_t next; mCaret < text.size(); mCaret = next) {
        next = After(text, mCaret);
        if (x < (WidthUpTo(mCaret) + WidthUpTo(next)) / 2) break;
    }
    Show();
}

void InputField::Update() {
    mWasJustEntered = false;
    if (!mCaretImage) return;
    for (const Keystroke& stroke : Input::Typed()) {
        if (stroke.key == Key::None)
            Type(stroke.text);
        else
            Press(stroke.key);
        if (!mCaretImage) return;  // a listener or Enter has ended it
    }
    bool lit = std::fmod(Time::SinceStart(), 1) < 0.6;
    mCaretImage->color = mIsMarked ? kMarkColor : label->color.WithAlpha(lit ? label->color.a : 0);
}

bool InputField::Accept(char letter) const {
    if (static_cast<unsigned char>(letter) < ' ' || letter == 0x7F) return false;
    if (accepts == Accepts::Text || (letter >= '0' && letter <= '9')) return true;
    if (letter == '-') return mCaret == 0 && text.find('-') == text.npos;
    return letter == '.' && accepts == Accepts::Numbers && text.find('.') == text.npos;
}

void InputField::EraseMarked() {
    if (!std::exchange(mIsMarked, false)) return;
    text.clear();
    mCaret = 0;
}

void InputField::Type(const std::string& letters) {
    std::string before = text;
    if (std::ranges::any_of(letters, [this](char letter) { return Accept(letter); })) EraseMarked();
    for (size_t from = 0; from < letters.size();) {
        size_t to = After(letters, from);
        if (Accept(letters[from]) && (maxLength <= 0 || CountLetters(text) < maxLength)) {
            text.insert(mCaret, letters, from, to - from);
            mCaret += to - from;
        }
        from = to;
    }
    Show();
    if (text != before) changed(text);
}

void InputField::Press(Key key) {
    std::string before = text;
    if (key == Key::Backspace || key == Key::Delete) EraseMarked();
    if (std::exchange(mIsMarked, false) && key == Key::Left) key = Key::Home;
    size_t back = Before(text, mCaret), on = After(text, mCaret);
    switch (key) {
        case Key::Left:
            mCaret = back;
            break;
        case Key::Right:
            mCaret = on;
            break;
        case Key::Home:
            mCaret = 0;
            break;
        case Key::End:
            mCaret = text.size();
            break;
        case Key::Delete:
            text.erase(mCaret, on - mCaret);
            break;
        case Key::Backspace:
            text.erase(back, mCaret - back);
            mCaret = back;
            break;
        case Key::Enter:
            return TouchRouter::Select(nullptr);
        default:
            break;
    }
    Show();
    if (text != before) changed(text);
}

// ---- showing it

float InputField::WidthUpTo(size_t index) const {
    // With an end, since spaces at the end of a line have no width.
    auto width = [&](const std::string& line) { return TextLayout(line, label->style, {}).Size().x; };
    return width(text.substr(0, index) + "|") - width("|");
}

float InputField::LeftEnd() const {
    Rect box = label->GetRect()->Bounds();
    float free = box.Size().x - WidthUpTo(text.size());
    if (label->style.align == TextStyle::Align::Left) return box.min.x;
    return box.min.x + (label->style.align == TextStyle::Align::Center ? free / 2 : free);
}

void InputField::Show() {
    if (placeholder) placeholder->GetObject()->SetActive(text.empty());
    if (!label) return;
    label->text = text;
    RectTransform* rect = label->GetRect();
    if (!rect || !mCaretImage) return;
    float caret = LeftEnd() + WidthUpTo(mCaret);
    float marked = mIsMarked ? WidthUpTo(text.size()) : 0;
    mCaretImage->GetRect()->SetSize({marked + 3, label->style.size * 1.2f});
    mCaretImage->GetObject()->SetLocalPosition({caret - marked / 2, rect->Bounds().Center().y});
    rect->anchoredPosition.x = mHome - std::max(0.f, caret - rect->Bounds().max.x);
}

REGISTER_COMPONENT(InputField)

}  // namespace engine
