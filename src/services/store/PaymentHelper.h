/*
 * Passes calls from screens on to the one GamePayment instance and holds no state itself, so
 * results and rules are those of GamePayment. Its methods are static, and a screen needs no
 * pointer to the store.
 */
#pragma once
#include "services/store/GamePayment.h"
#include "services/store/Products.h"

// The store as screens use it; GamePayment tells the rules.
//
//     PaymentHelper::SetGrant(Products::kGem1, {this, &ShopPanel::Cash500_Purchased});  // for late ones
//     PaymentHelper::Purchase(Products::kGem1, {this, &ShopPanel::Cash500_Purchased});
class PaymentHelper {
public:
    using Callback = GamePayment::Callback;

    // Without onInitialized an empty delegate is passed on, for callers that do not wait for the
    // outcome.
    static void InitProducts(const std::vector<std::string>& productIds, Callback onInitialized = {}) {
        GamePayment::Instance()->Init(productIds, std::move(onInitialized));
    }
    // The callback is taken by value and moved on, so the caller need not keep its own copy alive.
    static void Purchase(const std::string& productId, Callback onPurchased) {
        GamePayment::Instance()->Purchase(productId, std::move(onPurchased));
    }
    static void SetGrant(const std::string& productId, Callback grant) {
        GamePayment::Instance()->SetGrant(productId, std::move(grant));
    }
    static bool Sells(const std::string& productId) { return GamePayment::Instance()->Sells(productId); }
    static double GetLocalizedPrice(const std::string& productId) {
        return GamePayment::Instance()->GetLocalizedPrice(productId);
    }
    static std::string GetLocalizedPriceString(const std::string& productId, const std::string& defaultText) {
        return GamePayment::Instance()->GetLocalizedPriceString(productId, defaultText);
    }
};
