#pragma once
#include <optional>
#include <string>

#include "engine/base/Log.h"

// The platform's account of the player. The game has no plugin for it, so nobody is ever signed in.
class GameServices {
public:
    struct User {
        std::string id, userName;
    };
    static void Init() { engine::Log::Error("Nobody can sign in: the games-services plugin is missing"); }
    static std::optional<User> LocalUser() { return std::nullopt; }
};
