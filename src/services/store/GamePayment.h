#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

class Store;

// Starts the store, makes purchases one at a time, and sees to it that each is granted exactly once: by the
// callback of the Purchase that began it, or else, when it comes late or in another run, by the grant that
// the shop has set for its product. Until one of the two is there, the store keeps the purchase.
//
// Callbacks hear of successes only. Screens go through PaymentHelper.
class GamePayment : public engine::Component {
public:
    using Callback = engine::Delegate<void(bool)>;
    FIELDS(GamePayment)

    static GamePayment* Instance();

    // When the store is ready, GamePaymentInitializedEvent follows the callback.
    void Init(const std::vector<std::string>& productIds, Callback onInitialized = {});
    bool Initialized() const { return mInitialized; }

    void Purchase(const std::string& productId, Callback onPurchased);
    // Holds as long as its target lives. Purchases that wait for it come in the next frame.
    void SetGrant(const std::string& productId, Callback grant);
    void Restore(Callback onRestored);  // there is nothing to restore in this store; only the log hears

    bool Sells(const std::string& productId) const;                // false until the store is ready
    double GetLocalizedPrice(const std::string& productId) const;  // 0 when the store has no such product
    std::string GetLocalizedPriceString(const std::string& productId, const std::string& defaultText) const;

private:
    void OnInitialized();
    void OnInitializeFailed(const std::string& reason);
    void ProcessPurchase(const std::string& productId);
    void OnPurchaseFailed(const std::string& productId, const std::string& reason);

    engine::Ref<Store> mStore;
    bool mInitialized = false;
    Callback mOnInitialized, mOnPurchased;
    std::string mPurchaseInProgress;  // its product
    std::map<std::string, Callback> mGrants;
};
