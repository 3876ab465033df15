#include "engine/scene/RegisterComponent.h"
#include "menus/home/MainPanel.h"
#include "menus/rivals/PopupLeaderboard.h"
#include "menus/rivals/UIPVPLobby.h"
#include "menus/rivals/UIPVPLocked.h"
#include "menus/start/LoadingPanel.h"
#include "services/cloud/CloudScreens.h"

using CoreGameBase::UI::MainPanel;

// Brings the cloud's news to the home screen. It lives with the services, and is silent in every other scene
// and while the home screen is being left.
class HomeCloudScreens : public CloudScreens {
public:
    FIELDS(HomeCloudScreens)

    bool HasMainMenu() const override { return Home() != nullptr; }
    void ShowLoading() override {
        if (MainPanel* home = Home()) home->ShowLoading();
    }
    void HideLoading() override {
        if (MainPanel* home = Home()) home->HideLoading();
    }
    void ShowCloudOrLocal(const UserData& cloud) override { Home()->ShowCloudOrLocal(cloud); }
    void ReloadHome() override {
        if (MainPanel* home = Home()) home->LoadHomeScreen();
    }
    void OnAccountChanged() override {
        RefreshLobby();
        if (MainPanel* home = Home(); home && home->UIPVPLocked()->IsActiveOrEnable())
            home->UIPVPLocked()->Refresh();
    }
    void OnOpponentsChanged() override { RefreshLobby(); }
    void OnOpponentSearchFailed() override {
        if (UIPVPLobby* lobby = OpenLobby()) lobby->ShowCheckInternet();
    }
    void OnLeaderboardFetched(bool) override {
        RefreshLobby();
        if (MainPanel* home = Home(); home && home->UILeaderboard()->IsActiveOrEnable())
            home->UILeaderboard()->OnFetched();
    }

private:
    static MainPanel* Home() {
        MainPanel* home = MainPanel::instance();
        return home && home->Initialized() && !home->LoadingPanel()->IsLoading() ? home : nullptr;
    }
    // One that is closed is filled when it opens.
    static UIPVPLobby* OpenLobby() {
        MainPanel* home = Home();
        return home && home->UIPVPLobby()->IsActiveOrEnable() ? home->UIPVPLobby() : nullptr;
    }
    static void RefreshLobby() {
        if (UIPVPLobby* lobby = OpenLobby()) lobby->Refresh();
    }
};

REGISTER_COMPONENT(HomeCloudScreens)
