#pragma once
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

// Where products are bought. It answers on the main thread, in a later frame, and delivers a purchase again
// and again, in later runs too, until the game has finished it. The game has one form of it, LocalStore.
class Store : public engine::Component {
public:
    struct Product {
        std::string id, title, priceText;
        double price = 0;  // in the player's currency
        FIELDS(Product, id, title, priceText, price)
    };
    struct Listener {
        engine::Delegate<void()> onReady;
        engine::Delegate<void(const std::string& reason)> onInitializeFailed;
        engine::Delegate<void(const std::string& productId)> onDelivered;
        engine::Delegate<void(const std::string& productId, const std::string& reason)> onPurchaseFailed;
    };

    virtual void Start(const std::vector<std::string>& productIds, Listener listener) = 0;
    virtual const Product* Find(const std::string& productId) const = 0;
    virtual void Buy(const std::string& productId) = 0;
    virtual void Finish(const std::string& productId) = 0;  // one delivery of it
    virtual void DeliverUnfinished() = 0;
};
