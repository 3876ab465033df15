#include "engine/app/Device.h"

#include <SDL.h>

#include "engine/base/Log.h"

namespace engine {

std::string Device::Platform() { return "Android"; }
std::string Device::VersionName() { return VERSION_NAME; }
int Device::VersionCode() { return VERSION_CODE; }

bool Device::OpenUrl(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("mailto:")) {
        Log::Error("Only https and mailto addresses are opened");
        return false;
    }
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Error(std::string("The device can't open an address: ") + SDL_GetError());
    return false;
}

}  // namespace engine
