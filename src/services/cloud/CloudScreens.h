#pragma once
#include "engine/scene/Component.h"

struct UserData;

// What CloudInfo has to tell the player. The menus derive from it; this base is a game without a home screen.
class CloudScreens : public engine::Component {
public:
    FIELDS(CloudScreens)

    virtual bool HasMainMenu() const { return false; }
    virtual void ShowLoading() {}
    virtual void HideLoading() {}
    // Answered by OnChooseCurrent or OnChooServer.
    virtual void ShowCloudOrLocal(const UserData& /*cloud*/) {}
    virtual void ReloadHome() {}        // the save is another now
    virtual void OnAccountChanged() {}  // logged in or out, or the name has come
    virtual void OnOpponentsChanged() {}
    virtual void OnOpponentSearchFailed() {}
    virtual void OnLeaderboardFetched(bool /*success*/) {}
};
