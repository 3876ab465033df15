#include "menus/local/StoreDialog.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "services/Services.h"
#include "services/store/LocalStore.h"

REGISTER_COMPONENT(StoreDialog)

static LocalStore& TestStore() { return *Services::Get<LocalStore>(); }

void StoreDialog::OnCreate() {
    if (const Store::Product* product = TestStore().Offered()) {
        txtProduct->text = product->title;
        txtPrice->text = product->priceText;
    }
    btnBuy->click.Add([] { TestStore().Answer(true); });
    btnClose->click.Add([] { TestStore().Answer(false); });
}

void StoreDialog::Update() {
    if (engine::Input::WasKeyPressed(engine::Key::Escape)) TestStore().Answer(false);
}
