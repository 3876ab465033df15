#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

// Asks whether the player takes what the test store offers. LocalStore makes it, and destroys it.
class StoreDialog : public engine::Component {
public:
    FIELDS(StoreDialog, txtProduct, txtPrice, btnBuy, btnClose)
    engine::Ref<engine::Text> txtProduct, txtPrice;
    engine::Ref<engine::Button> btnBuy, btnClose;

    void OnCreate() override;
    void Update() override;
};
