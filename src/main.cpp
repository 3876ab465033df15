#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <iostream>
#include <string>

#include "engine/app/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"

namespace {

constexpr const char* kHelp = R"(Quarnfell, a travelling food truck against the devils.

  --scene NAME       begin with this scene (assets/scenes/NAME.json) instead of the first one
  --size WxH         size of the window, for example 2340x1080
  --data FOLDER      where progress is kept (default: ~/.local/share/quarnfell)
  --language NAME    english or vietnamease
  --seed N           of the random numbers, to repeat a run
  --help             this text
)";

struct Settings {
    engine::EngineSettings engine;
    std::string scene = "Start";
    std::string language;
};

std::filesystem::path DefaultDataFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
        return std::filesystem::path(data) / "quarnfell";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/quarnfell";
}

// False, and a sentence on the error output, when an argument is not understood.
bool Read(int count, char** arguments, Settings& settings) {
    for (int i = 1; i < count; i += 2) {
        std::string name = arguments[i];
        const char* value = i + 1 < count ? arguments[i + 1] : nullptr;
        int width = 0, height = 0;
        if (!value) {
            std::cerr << name << " is not understood; --help lists the settings.\n";
            return false;
        }
        if (name == "--scene")
            settings.scene = value;
        else if (name == "--data")
            settings.engine.data = value;
        else if (name == "--language")
            settings.language = value;
        else if (name == "--seed")
            settings.engine.seed = std::strtoull(value, nullptr, 10);
        else if (name == "--size" && std::sscanf(value, "%dx%d", &width, &height) == 2 && width > 0 &&
                 height > 0)
            settings.engine.window = {float(width), float(height)};
        else {
            std::cerr << name << " " << value << " is not understood; --help lists the settings.\n";
            return false;
        }
    }
    return true;
}

}  // namespace

int main(int count, char** arguments) {
    if (count == 2 && std::strcmp(arguments[1], "--help") == 0) {
        std::cout << kHelp;
        return 0;
    }
    Settings settings;
    settings.engine.visible = true;
    settings.engine.title = "Quarnfell";
    settings.engine.seed = uint64_t(std::chrono::system_clock::now().time_since_epoch().count());
    settings.engine.data = DefaultDataFolder();
    if (!Read(count, arguments, settings)) return 2;
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        std::cerr << "Quarnfell needs a display: start it from a desktop.\n";
        return 1;
    }
    engine::Engine game(settings.engine);
    if (!engine::Preferences::CanSave()) {
        std::cerr << "The progress in " << settings.engine.data
                  << " can't be opened. Is the game running already?\n";
        return 1;
    }
    if (!engine::Screen::Open()) return 1;  // which says why
    if (!settings.language.empty()) engine::Preferences::SetText("currentLanguage", settings.language);
    engine::World::LoadScene(settings.scene);
    game.Run();
    return 0;
}
