#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

// Lets the player choose one of several texts from a list that opens at a click, above all other widgets.
class DropDown : public Component, public PressListener {
public:
    FIELDS(DropDown, options, value, label, list, row)
    Ref<Text> label;   // shows the chosen option
    Ref<Object> list;  // the inactive object that opens
    Ref<Button> row;   // in the list; copied for each option, which its first text shows

    Event<int> changed;  // only when another option is chosen

    const std::vector<std::string>& Options() const { return options; }
    // Keeps the chosen number as far as there is such an option.
    void SetOptions(std::vector<std::string> texts);
    int Value() const { return value; }
    void SetValue(int index);
    void SetValueSilently(int index);
    bool IsOpen() const { return bool(mOpen); }
    void Open();
    void Close();

    void OnEnable() override;
    void OnDisable() override;
    void OnClick(const WidgetTouch& touch) override;

private:
    void Show();

    std::vector<std::string> options;
    int value = 0;
    Ref<Object> mOpen;  // covers the canvas, so that a touch anywhere else closes the list
};

}  // namespace engine
