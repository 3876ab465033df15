/*
 * Gives buttons their text, looked up on the first request and then kept, and can recolour the
 * text of the second kind when its enabled state is set.
 */
#include "framework/ui/controls/TextButtons.h"

#include "engine/scene/RegisterComponent.h"

namespace Utilities::Components {
namespace {

// Looks only once, since most buttons that lack a text never get one.
engine::Text* Label(const engine::Object* button, engine::Ref<engine::Text>& label, bool& looked) {
    if (!label && !std::exchange(looked, true)) label = button->GetComponentInChildren<engine::Text>(true);
    return label;
}

}  // namespace

engine::Text* SimpleButton::label() { return Label(GetObject(), mLabel, mFindLabel); }
engine::Text* SimpleTMPButton::labelTMP() { return Label(GetObject(), mLabelTMP, mFindLabel); }

void SimpleTMPButton::SetEnable(bool pValue) {
    JustButton::SetEnable(pValue);
    // Colours only a text the field already holds: this does not set off the search that
    // labelTMP() makes.
    if (mFontColorSwap && mLabelTMP) mLabelTMP->color = pValue ? mFontColorActive : mFontColorInactive;
}

REGISTER_COMPONENT(SimpleButton)
REGISTER_COMPONENT(SimpleTMPButton)
REGISTER_COMPONENT(PriceTMPButton)

}  // namespace Utilities::Components
