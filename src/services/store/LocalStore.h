#pragma once
#include "engine/scene/Object.h"
#include "services/store/Store.h"

// A store that takes no money: a dialog of the game's own asks, and tells here what the player answered.
// Unfinished purchases stand in the preferences, so that they reach the disk together with the save.
class LocalStore : public Store {
public:
    FIELDS(LocalStore, dialog, products, failsToStart)
    std::string dialog;  // the path of its template
    std::vector<Product> products;
    bool failsToStart = false;

    void Start(const std::vector<std::string>& productIds, Listener listener) override;
    const Product* Find(const std::string& productId) const override;
    void Buy(const std::string& productId) override;
    void Finish(const std::string& productId) override;
    void DeliverUnfinished() override;

    const Product* Offered() const { return Find(mOffered); }  // none while no dialog is open
    void Answer(bool buys);
    // A purchase that went through, now or long after it was begun.
    void AddUnfinished(const std::string& productId);
    static std::vector<std::string> Unfinished();

private:
    Listener mListener;
    std::string mOffered;
    engine::Ref<engine::Object> mDialog;
};
