/*
 * Stands between the shop and the Store component, whose four callbacks are connected in Init.
 * Purchase notes the product and its callback, then ProcessPurchase picks who grants the goods,
 * finishes the purchase in the store and saves. The note of the product in progress tells an
 * expected purchase from one that arrives by itself.
 */
#include "services/store/GamePayment.h"

#include "engine/app/Device.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/debug/Debug.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "services/Services.h"
#include "services/store/Store.h"

using Utilities::Common::Debug;

REGISTER_COMPONENT(GamePayment)

GamePayment* GamePayment::Instance() { return Services::Get<GamePayment>(); }

void GamePayment::Init(const std::vector<std::string>& productIds, Callback onInitialized) {
    mOnInitialized = std::move(onInitialized);
    mStore = GetComponent<Store>();
    mStore->Start(productIds, {{this, &GamePayment::OnInitialized},
                               {this, &GamePayment::OnInitializeFailed},
                               {this, &GamePayment::ProcessPurchase},
                               {this, &GamePayment::OnPurchaseFailed}});
}

void GamePayment::OnInitialized() {
    Debug::Log("GamePayment Initialized");
    // Set before the callback and the event, so that their handlers can already buy or ask for
    // prices.
    mInitialized = true;
    mOnInitialized(true);
    Utilities::Common::EventDispatcher::Raise(GamePaymentInitializedEvent());
}

void GamePayment::OnInitializeFailed(const std::string& reason) {
    Debug::Log("GamePayment Initialize Failed " + reason);
    mOnInitialized(false);
}

// A refused purchase only reaches the log, and its callback is not kept.
void GamePayment::Purchase(const std::string& productId, Callback onPurchased) {
    if (!mPurchaseInProgress.empty()) return Debug::Log("Please wait, purchase in progress");
    if (!mInitialized) return Debug::LogError("Purchasing is not initialized");
    if (!mStore->Find(productId)) return Debug::LogError("No product has id " + productId);
    // Both are noted before Buy, so that even an answer given from within that call finds them.
    mOnPurchased = std::move(onPurchased);
    mPurchaseInProgress = productId;
    mStore->Buy(productId);
}

void GamePayment::SetGrant(const std::string& productId, Callback grant) {
    mGrants[productId] = std::move(grant);
    // Purchases left without a grant may be waiting for this one. Before the store is ready the
    // grant is only stored.
    if (mInitialized) mStore->DeliverUnfinished();
}

void GamePayment::ProcessPurchase(const std::string& productId) {
    Callback grant;
    if (productId == mPurchaseInProgress) {
        // Cleared before the grant runs, so that its handler can begin the next purchase.
        mPurchaseInProgress.clear();
        grant = std::exchange(mOnPurchased, {});
    }
    // Also steps in when the callback of the purchase is empty.
    if (!grant) grant = mGrants[productId];
    // Returns before Finish, so the store keeps the purchase until a grant is set.
    if (!grant) return;
    // One save puts the goods and the end of the purchase on disk together.
    mStore->Finish(productId);
    grant(true);
    GameData::Instance()->Save(true);
}

void GamePayment::OnPurchaseFailed(const std::string& productId, const std::string& reason) {
    mPurchaseInProgress.clear();
    mOnPurchased = {};
    Debug::Log("GamePayment Purchase Failed product: " + productId + " \n reason " + reason);
}

void GamePayment::Restore(Callback) {
    Debug::Log(mInitialized
                   ? "Couldn't restore IAP purchases: not supported on platform " + engine::Device::Platform()
                   : "GamePayment is not initialized.");
}

bool GamePayment::Sells(const std::string& productId) const {
    // The order matters: mStore isn't set before Init.
    return mInitialized && mStore->Find(productId);
}

double GamePayment::GetLocalizedPrice(const std::string& productId) const {
    const Store::Product* product = mInitialized ? mStore->Find(productId) : nullptr;
    return product ? product->price : 0;
}

std::string GamePayment::GetLocalizedPriceString(const std::string& productId,
                                                 const std::string& defaultText) const {
    const Store::Product* product = mInitialized ? mStore->Find(productId) : nullptr;
    return product ? product->priceText : defaultText;
}
