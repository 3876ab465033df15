/*
 * Sells without payment: Start drops the products that were not asked for and reports readiness or
 * failure, Buy opens a dialog, and Answer turns its outcome into an unfinished purchase or a
 * failure. A bought id is written to the preferences before its delivery is posted, and stays
 * there until Finish takes it out. Start posts the deliveries again after onReady, so a purchase
 * that an earlier run left unfinished comes back.
 */
#include "services/store/LocalStore.h"

#include "engine/jobs/MainThread.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Preferences.h"
#include "framework/common/Text.h"

REGISTER_COMPONENT(LocalStore)

namespace {

constexpr const char* kUnfinishedKey = "store_unfinished";

// A space follows each id, so an id must not contain one: "a" and "b" are kept as "a b ".
void KeepUnfinished(const std::vector<std::string>& productIds) {
    std::string text;
    for (const std::string& id : productIds) text += id + " ";
    engine::Preferences::SetText(kUnfinishedKey, text);
}

}  // namespace

std::vector<std::string> LocalStore::Unfinished() {
    auto productIds = Utilities::Common::Split(engine::Preferences::GetText(kUnfinishedKey), ' ');
    // The kept text ends in a space, so splitting it can leave an empty piece, which must not be
    // delivered as a product.
    std::erase(productIds, "");
    return productIds;
}

void LocalStore::Start(const std::vector<std::string>& productIds, Listener listener) {
    std::erase_if(products,
                  [&](const Product& product) { return !std::ranges::count(productIds, product.id); });
    mListener = std::move(listener);
    engine::MainThread::Post(engine::Delegate<void()>(this, [this] {
        if (failsToStart) return mListener.onInitializeFailed("PurchasingUnavailable");
        mListener.onReady();
        DeliverUnfinished();
    }));
}

const Store::Product* LocalStore::Find(const std::string& productId) const {
    auto found = std::ranges::find(products, productId, &Product::id);
    return found == products.end() ? nullptr : &*found;
}

void LocalStore::Buy(const std::string& productId) {
    mOffered = productId;
    if (engine::Object* asking = engine::Template::Get(dialog))
        mDialog = asking->Copy(GetObject(), asking->Name());
    else
        Answer(false);
}

void LocalStore::Answer(bool buys) {
    // Taking the id out at once makes a second answer to the same dialog end at the next line.
    std::string productId = std::exchange(mOffered, {});
    if (productId.empty()) return;
    if (mDialog) mDialog->Destroy();
    if (buys) return AddUnfinished(productId);
    engine::MainThread::Post(
        [failed = mListener.onPurchaseFailed, productId] { failed(productId, "UserCancelled"); });
}

void LocalStore::AddUnfinished(const std::string& productId) {
    auto productIds = Unfinished();
    productIds.push_back(productId);
    KeepUnfinished(productIds);
    engine::Preferences::Flush();
    DeliverUnfinished();
}

void LocalStore::DeliverUnfinished() {
    engine::MainThread::Post(engine::Delegate<void()>(this, [this] {
        // The list is read when the post runs, and it is a copy, so the listener may call Finish
        // inside the loop.
        for (const std::string& productId : Unfinished()) mListener.onDelivered(productId);
    }));
}

void LocalStore::Finish(const std::string& productId) {
    auto productIds = Unfinished();
    // Removes a single entry, since the same product can be bought twice: finishing "a" in "a a b"
    // leaves "a b".
    if (auto found = std::ranges::find(productIds, productId); found != productIds.end())
        productIds.erase(found);
    KeepUnfinished(productIds);
}
