#include "menus/rivals/LoginPanel.h"

#include "menus/common/Widgets.h"
#include "services/cloud/CloudInfo.h"

void LoginPanel::Init() {
    m_ButtonLogin->click.Add([] { CloudInfo::Instance()->LoginFacebook(); });
    m_ButtonLogout->click.Add([] { CloudInfo::Instance()->LogoutFacebook(); });
}

void LoginPanel::Refresh() { SetLoginButton(CloudInfo::HasAccount()); }

void LoginPanel::SetLoginButton(bool loggedIn) {
    Widgets::SetShown(m_ButtonLogin, !loggedIn);
    Widgets::SetShown(m_ButtonLogout, loggedIn);
}
