#include "menus/local/LoginDialog.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/touch/TouchRouter.h"
#include "framework/common/Text.h"
#include "services/Services.h"
#include "services/cloud/social/LocalSocialNetwork.h"

REGISTER_COMPONENT(LoginDialog)

static LocalSocialNetwork& Accounts() { return *Services::Get<LocalSocialNetwork>(); }

void LoginDialog::OnCreate() {
    inputName->SetTextSilently(Accounts().Name());
    btnLogin->click.Add({this, &LoginDialog::Accept});
    btnClose->click.Add([] { Accounts().Cancel(); });
}

void LoginDialog::OnStart() { engine::TouchRouter::Select(inputName->GetObject()); }

void LoginDialog::Update() {
    if (engine::Input::WasKeyPressed(engine::Key::Enter)) Accept();
    if (engine::Input::WasKeyPressed(engine::Key::Escape)) Accounts().Cancel();
}

void LoginDialog::Accept() {
    std::string name(Utilities::Common::Trim(inputName->GetText()));
    Accounts().Accept(name.empty() ? inputName->placeholder->text : name);
}
