#pragma once
#include <string>

#include "engine/data/Resources.h"

namespace Utilities::Common {

// assets/ServerSetting.json: what the game shares with its server.
struct ServerSetting {
    std::string timeAddress;
    std::string encryptKey;  // Base64
    FIELDS(ServerSetting, timeAddress, encryptKey)

    static ServerSetting Get() {
        auto* setting = engine::Resources::Load<ServerSetting>("ServerSetting");
        return setting ? *setting : ServerSetting();
    }
};

}  // namespace Utilities::Common
