#pragma once
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

// Who the player is to others: an account with an id, a name and a picture. It answers on the main thread, in
// a later frame. The game has one form of it, LocalSocialNetwork.
class SocialNetwork : public engine::Component {
public:
    struct Reply {
        std::string text;
        engine::SpriteRef picture;
    };
    using OnReply = engine::Delegate<void(const Reply&)>;
    static constexpr const char* kOwnNamePath = "/me?fields=id,name";
    static constexpr const char* kPicturePath = "/picture?type=square&height=128&width=128";  // after an id

    static SocialNetwork* Instance();
    static bool IsAccount(const std::string& id) { return !id.empty() && id != "none"; }

    virtual bool IsLoggedIn() const = 0;
    virtual std::string UserId() const = 0;
    // Afterwards IsLoggedIn tells how it went, and the text why it did not.
    virtual void LogIn(const std::vector<std::string>& permissions,
                       engine::Delegate<void(const std::string& error)> onFinished) = 0;
    virtual void LogOut() = 0;
    virtual void Get(const std::string& path, OnReply onReply) = 0;

    // Ids come from other players and become part of a path, so only a plain one is asked for.
    void GetPicture(const std::string& id, OnReply onReply);
};
