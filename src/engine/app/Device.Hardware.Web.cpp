#include <emscripten.h>

#include "engine/app/Device.h"

// What the page does: it knows whether a browser or an app of its own shows it.
namespace engine {
namespace {
// clang-format off
EM_JS(char*, BrowserName, (), { return allocateUTF8(navigator.userAgent); });
EM_JS(void, AskVibration, (int milliseconds), { Module.vibrate?.(milliseconds); });
EM_JS(void, AskToStayAwake, (int awake), { Module.keepAwake?.(!!awake); });
// clang-format on
}  // namespace

std::string Device::Model() { return "browser"; }
std::string Device::System() {
    char* name = BrowserName();
    std::string system = name;
    free(name);
    return system;
}
void Device::Vibrate(float, int milliseconds) { AskVibration(milliseconds); }
void Device::KeepAwake(bool awake) { AskToStayAwake(awake); }

}  // namespace engine
