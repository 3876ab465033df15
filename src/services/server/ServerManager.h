#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "engine/data/Fields.h"

// A player as the game's server knows them.
struct PlayerDefinition {
    int idPlayer = 0;
    std::string email, displayName, platform, serviceUserId;
    FIELDS(PlayerDefinition, idPlayer, email, displayName, platform, serviceUserId)
};

// The game's server. There is none yet: whatever is asked of it stays unasked.
class ServerManager {
public:
    static void Init() {}
    static void Login(const std::string& /*id*/, const std::string& /*email*/, const std::string& /*name*/,
                      engine::Delegate<void(bool)> /*onFinished*/ = {}) {}
};
