#include "engine/app/Device.h"

#include <SDL.h>
#include <sys/utsname.h>

#include "engine/base/Log.h"

namespace engine {
namespace {
utsname Names() {
    utsname names{};
    uname(&names);
    return names;
}
SDL_Haptic* OpenMotor() {
    // Looking for one takes time, which a run without a window need not spend.
    if (!SDL_GetKeyboardFocus() || SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return nullptr;
    SDL_Haptic* motor = SDL_NumHaptics() > 0 ? SDL_HapticOpen(0) : nullptr;
    return motor && SDL_HapticRumbleInit(motor) == 0 ? motor : nullptr;
}
}  // namespace

std::string Device::Platform() { return "Android"; }
std::string Device::Model() { return Names().machine; }
std::string Device::System() { return std::string(Names().sysname) + " " + Names().release; }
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

std::string Device::Clipboard() {
    char* held = SDL_GetClipboardText();
    std::string text = held ? held : "";
    SDL_free(held);
    return text;
}

void Device::Vibrate(float strength, int milliseconds) {
    static SDL_Haptic* const motor = OpenMotor();
    if (motor) SDL_HapticRumblePlay(motor, strength, Uint32(milliseconds));
}

}  // namespace engine
