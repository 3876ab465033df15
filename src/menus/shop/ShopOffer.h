#pragma once
#include <string>

#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/TextButtons.h"

// One card of the shop ("panels/shop/Offer"). It only shows; ShopPanel knows what is sold.
class ShopOffer : public engine::Component {
public:
    FIELDS(ShopOffer, btnBuy, imgCurrency, txtContent, txtBonus, txtCountTime, objIconVideo, objTextFree)
    engine::Ref<Utilities::Components::SimpleTMPButton> btnBuy;
    engine::Ref<engine::Text> txtContent;
    // Each of these only on the cards that need it.
    engine::Ref<engine::Object> imgCurrency, txtBonus, objIconVideo, objTextFree;
    engine::Ref<engine::Text> txtCountTime;

    void ShowPrice(int currency, int price);
    void ShowStorePrice(const std::string& productId, const std::string& defaultText);
    void ShowVideosWatched(int count, int most);
    void ShowBought();  // grey, and at the end of the list

private:
    engine::Text& ShowOnSale(bool onSale);
};
