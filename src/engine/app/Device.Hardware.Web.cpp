#include <emscripten.h>

#include "engine/app/Device.h"

// What the page does, which knows whether a browser or an app of its own shows it. In node there is no page.
namespace engine {
namespace {
// clang-format off
EM_JS(char*, BrowserName, (), { return stringToNewUTF8(navigator.userAgent); });
EM_JS(void, AskVibration, (int milliseconds, float strength), { if (Module.vibrate) Module.vibrate(milliseconds, strength); });
EM_JS(void, AskToStayAwake, (int awake), { if (Module.keepAwake) Module.keepAwake(!!awake); });
EM_JS(char*, Pasted, (), { return stringToNewUTF8(Module.paste ? Module.paste() : ""); });
EM_JS(void, AskForLicences, (), { Module.showLicences(); });
// clang-format on

std::string Taken(char* text) {
    std::string taken = text;
    free(text);
    return taken;
}
}  // namespace

std::string Device::Model() { return "browser"; }
std::string Device::System() { return Taken(BrowserName()); }
std::string Device::Clipboard() { return Taken(Pasted()); }
void Device::Vibrate(float strength, int milliseconds) { AskVibration(milliseconds, strength); }
void Device::KeepAwake(bool awake) { AskToStayAwake(awake); }
bool Device::HasLicences() { return true; }
void Device::ShowLicences() { AskForLicences(); }

}  // namespace engine
