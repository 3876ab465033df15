#pragma once
#include "engine/scene/Object.h"
#include "services/cloud/social/SocialNetwork.h"

// An account that this device makes for itself: a dialog of the game's own asks for a name, and tells it
// here. The id is drawn once and is not the device's, since the ranking shows it to all. DevSetting's
// testUserId takes its place, so that two devices can share an account. Everybody's picture is the face of
// some hero.
class LocalSocialNetwork : public SocialNetwork {
public:
    FIELDS(LocalSocialNetwork, dialog)
    std::string dialog;  // the path of its template

    bool IsLoggedIn() const override;
    std::string UserId() const override;
    void LogIn(const std::vector<std::string>& permissions,
               engine::Delegate<void(const std::string& error)> onFinished) override;
    void LogOut() override;
    void Get(const std::string& path, OnReply onReply) override;

    std::string Name() const;  // of the last login
    void Accept(const std::string& name);
    void Cancel() { EndLogin("The player cancelled"); }

private:
    void EndLogin(const std::string& error);

    engine::Delegate<void(const std::string&)> mOnLogin;
    engine::Ref<engine::Object> mDialog;
};
