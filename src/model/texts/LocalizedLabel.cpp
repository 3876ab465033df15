#include "model/texts/LocalizedLabel.h"

#include "engine/base/Utf8.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/RegisterComponent.h"
#include "model/texts/Localization.h"

REGISTER_COMPONENT(LocalizedLabel)

void LocalizedLabel::SetText() {
    if (!text) text = GetComponent<engine::Text>();
    std::string shown = Localization::Get(idString);
    if (!text || shown.empty()) return;
    if (style == Style::UpperCase) shown = engine::ToUpperCase(shown);
    if (style == Style::LowerCase) shown = engine::ToLowerCase(shown);
    text->text = shown;
}
