#include "engine/app/Device.h"

#include <SDL_error.h>
#include <SDL_misc.h>
#include <sys/utsname.h>

#include "engine/base/Log.h"

namespace engine {
namespace {
utsname Names() {
    utsname names{};
    uname(&names);
    return names;
}
std::string& PlatformName() {
    static std::string name = "Android";
    return name;
}
}  // namespace

const std::string& Device::Platform() { return PlatformName(); }
void Device::SetPlatform(std::string name) { PlatformName() = std::move(name); }

std::string Device::Model() { return Names().machine; }
std::string Device::System() { return std::string(Names().sysname) + " " + Names().release; }
std::string Device::VersionName() { return VERSION_NAME; }
int Device::VersionCode() { return VERSION_CODE; }

bool Device::OpenUrl(const std::string& address) {
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Error(std::string("The device can't open an address: ") + SDL_GetError());
    return false;
}

}  // namespace engine
