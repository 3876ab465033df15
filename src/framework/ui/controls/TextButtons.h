#pragma once
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/JustButton.h"

namespace Utilities::Components {

// A button with a text, which is the first one below it.
class SimpleButton : public JustButton {
public:
    FIELDS_WITH_BASE(SimpleButton, JustButton, mLabel)
    engine::Text* label();

private:
    engine::Ref<engine::Text> mLabel;
    bool mFindLabel = false;
};

// The same, whose text has colours of its own for both states.
class SimpleTMPButton : public JustButton {
public:
    FIELDS_WITH_BASE(SimpleTMPButton, JustButton, mLabelTMP, mFontColorSwap, mFontColorActive,
                     mFontColorInactive)
    bool mFontColorSwap = false;
    engine::Color mFontColorActive, mFontColorInactive;

    engine::Text* labelTMP();
    void SetEnable(bool pValue) override;

private:
    engine::Ref<engine::Text> mLabelTMP;
    bool mFindLabel = false;
};

// Tells what its click costs.
class PriceTMPButton : public SimpleTMPButton {
public:
    FIELDS_WITH_BASE(PriceTMPButton, SimpleTMPButton, mLabelTMPCost, mImgCurrency)
    engine::Ref<engine::Text> mLabelTMPCost;
    engine::Ref<engine::Image> mImgCurrency;
};

}  // namespace Utilities::Components
