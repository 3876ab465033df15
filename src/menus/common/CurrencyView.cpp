#include "menus/common/CurrencyView.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/art/AssetsCollection.h"
#include "model/wallet/CurrenciesGroup.h"

using Utilities::Common::EventDispatcher;

REGISTER_COMPONENT(CurrencyView)

void CurrencyView::Init(int currency) {
    mCurrencyId = currency;
    mImgIcon->sprite = AssetsCollection::instance().GetCurrencyIcon(currency, -1);
    Refresh();
    if (IsRunning()) RegisterEvents();
}

void CurrencyView::Refresh() {
    mTxtValue->text = std::to_string(GameData::Instance()->CurrenciesGroup()->GetValue(mCurrencyId));
}

void CurrencyView::OnStart() {
    if (mBtnShortcut) mBtnShortcut->click.Add({this, &CurrencyView::OnBtnShortcut_Pressed});
}

void CurrencyView::OnEnable() {
    RegisterEvents();
    Refresh();
}

// The dispatcher keeps a listener once, however often it is added.
void CurrencyView::RegisterEvents() {
    if (mCurrencyId != -1)
        EventDispatcher::AddListener<CurrencyChangedEvent>({this, &CurrencyView::OnCurrencyChanged});
}

void CurrencyView::UnregisterEvents() {
    EventDispatcher::RemoveListener<CurrencyChangedEvent>({this, &CurrencyView::OnCurrencyChanged});
}

void CurrencyView::OnCurrencyChanged(const CurrencyChangedEvent& event) {
    if (event.id == mCurrencyId) Refresh();
}

void CurrencyView::OnBtnShortcut_Pressed() { CoreGameBase::UI::MainPanel::instance()->ShowShopPanel(); }
