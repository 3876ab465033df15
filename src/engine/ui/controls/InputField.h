#pragma once
#include "engine/base/Delegate.h"
#include "engine/input/Input.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/touch/TouchListener.h"

namespace engine {

// A line that the player can write in.
class InputField : public Component, public PressListener {
public:
    enum class Accepts { Text, WholeNumbers, Numbers };

    FIELDS(InputField, text, label, placeholder, accepts, maxLength, marksAll)
    Ref<Text> label;
    Ref<Text> placeholder;  // shown while the text is empty
    Accepts accepts = Accepts::Text;
    int maxLength = 0;      // in letters; 0 is no limit
    bool marksAll = false;  // on entering it, so that what is typed replaces its text

    Event<const std::string&> changed;  // each time the text differs

    const std::string& GetText() const { return text; }
    void SetText(const std::string& value);
    void SetTextSilently(const std::string& value);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnPress(const WidgetTouch& touch) override;
    void Update() override;

private:
    void Type(const std::string& letters);
    void Press(Key key);
    bool Accept(char letter) const;
    void EraseMarked();
    void Show();
    float WidthUpTo(size_t index) const;
    float LeftEnd() const;  // of the line, in the label's plane

    std::string text;
    size_t mCaret = 0;       // in bytes, always between two letters
    Ref<Image> mCaretImage;  // covers the text while that is marked
    bool mIsMarked = false, mWasJustEntered = false;
    float mHome = 0;  // of the label, which moves while its line is too long
};

constexpr auto EnumNames(InputField::Accepts) { return std::array{"text", "wholeNumbers", "numbers"}; }

}  // namespace engine
