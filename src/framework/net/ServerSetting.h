/*
 * Holds the settings for talking to the server, loaded through the engine's resources by name.
 */
#pragma once
#include <string>

#include "engine/data/Resources.h"

namespace Utilities::Common {

// assets/ServerSetting.json: what the game shares with its server.
struct ServerSetting {
    std::string timeAddress;
    std::string encryptKey;  // Base64
    std::string databaseAddress, databaseToken;
    FIELDS(ServerSetting, timeAddress, encryptKey, databaseAddress, databaseToken)

    static const ServerSetting& Get() {
        // Get hands out a reference, so a failed load needs an object that outlives the call; its
        // fields are empty.
        static const ServerSetting none;
        auto* setting = engine::Resources::Load<ServerSetting>("ServerSetting");
        return setting ? *setting : none;
    }
};

}  // namespace Utilities::Common
