#pragma once
#include <string>

#include "engine/ui/graphics/Text.h"

// Shows the text of one key in the player's language, on the text widget beside it or on another one.
class LocalizedLabel : public engine::Component {
public:
    enum class Style { None, UpperCase, LowerCase };

    FIELDS(LocalizedLabel, idString, text, style)
    std::string idString;
    engine::Ref<engine::Text> text;
    Style style = Style::None;

    void OnEnable() override { SetText(); }
    // A key without a text leaves the widget as it is.
    void SetText();
};
constexpr auto EnumNames(LocalizedLabel::Style) { return std::array{"none", "upperCase", "lowerCase"}; }
