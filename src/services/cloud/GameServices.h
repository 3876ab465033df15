#pragma once
#include <optional>
#include <string>

// The platform's account of the player.
class GameServices {
public:
    struct User {
        std::string id, userName;
    };
    static std::optional<User> LocalUser() { return std::nullopt; }  // none is signed in
};
