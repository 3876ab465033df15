#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

class CurrencyChangedEvent;

// Shows how much of one currency the player has, wherever a wallet is on the screen.
class CurrencyView : public engine::Component {
public:
    FIELDS(CurrencyView, mImgIcon, mTxtValue, mBtnShortcut, mCurrencyId)
    engine::Ref<engine::Image> mImgIcon;
    engine::Ref<engine::Text> mTxtValue;
    engine::Ref<engine::Button> mBtnShortcut;  // to the shop; need not be there
    int mCurrencyId = -1;                      // none yet

    void Init(int currency);  // as in IDs
    void Refresh();
    engine::Button* BtnShortcut() const { return mBtnShortcut; }

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override { UnregisterEvents(); }

private:
    void RegisterEvents();
    void UnregisterEvents();
    void OnCurrencyChanged(const CurrencyChangedEvent& event);
    void OnBtnShortcut_Pressed();
};
