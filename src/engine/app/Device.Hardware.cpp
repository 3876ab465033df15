#include <SDL.h>
#include <sys/utsname.h>

#include "engine/app/Device.h"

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

std::string Device::Model() { return Names().machine; }
std::string Device::System() { return std::string(Names().sysname) + " " + Names().release; }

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

// The window library does so for the whole game.
void Device::KeepAwake(bool) {}

bool Device::HasLicences() { return false; }
void Device::ShowLicences() {}

}  // namespace engine
