#pragma once
#include <string>

#include "engine/base/Delegate.h"

// The game's server. There is none yet: whatever is asked of it stays unasked.
class ServerManager {
public:
    static void Init() {}
    static void Login(const std::string& /*id*/, const std::string& /*email*/, const std::string& /*name*/,
                      engine::Delegate<void(bool)> /*onFinished*/ = {}) {}
};
