/*
 * Draws the states of a shop card: a price, a store price, a count of videos or bought. Each goes
 * through ShowOnSale first, which sets the button and currency picture anew, so a card can change
 * from one state to another.
 */
#include "menus/shop/ShopOffer.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "menus/common/Widgets.h"
#include "services/store/PaymentHelper.h"

REGISTER_COMPONENT(ShopOffer)

// Gives the label of the button.
engine::Text& ShopOffer::ShowOnSale(bool onSale) {
    btnBuy->SetEnable(onSale);
    Widgets::SetShown(imgCurrency, onSale);
    btnBuy->labelTMP()->color = {};
    return *btnBuy->labelTMP();
}

void ShopOffer::ShowPrice(int currency, int price) { Widgets::ShowPrice(ShowOnSale(true), currency, price); }

void ShopOffer::ShowStorePrice(const std::string& productId, const std::string& defaultText) {
    ShowOnSale(true).text = PaymentHelper::GetLocalizedPriceString(productId, defaultText);
}

void ShopOffer::ShowVideosWatched(int count, int most) {
    // For example, 2 of 5 gives "(2/5)".
    ShowOnSale(true).text = Utilities::Common::Format("({0}/{1})", count, most);
    Widgets::ShowVideoPrice(objIconVideo, objTextFree);
}

void ShopOffer::ShowBought() {
    ShowOnSale(false).text = "BOUGHT";
    btnBuy->SetInactiveStateAction({this, [this] { Widgets::Refuse(btnBuy, "You have this already"); }});
    // Cards marked one after another end up in the order of the calls.
    GetObject()->SetAsLastSibling();
}
