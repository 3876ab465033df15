#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <iostream>
#include <string>

#include "engine/app/Device.h"
#include "engine/app/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "menus/start/SaveNotice.h"
#include "model/texts/Localization.h"

namespace {

constexpr const char* kHelp = R"(Quarnfell, a travelling food truck against the devils.

  --scene NAME       begin with this scene (assets/scenes/NAME.json) instead of the first one
  --size WxH         size of the window, for example 2340x1080
  --data FOLDER      where progress is kept (default: ~/.local/share/quarnfell)
  --language NAME    english or vietnamese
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

// Beside the program or above it, wherever it was started from.
std::filesystem::path FindAssets() {
    std::error_code none;
    for (auto folder = std::filesystem::canonical("/proc/self/exe", none); folder.has_relative_path();) {
        folder = folder.parent_path();
        if (std::filesystem::is_directory(folder / "assets/scenes", none)) return folder / "assets";
    }
    return "assets";
}

// Why the game can't start with these settings; empty when it can.
std::string Objection(const Settings& settings) {
    auto scenes = settings.engine.assets / "scenes";
    std::error_code none;
    if (!std::filesystem::is_directory(scenes, none))
        return "The folder assets lies neither beside the program nor above it.";
    if (!std::filesystem::is_regular_file(scenes / (settings.scene + ".json"), none))
        return "There is no scene \"" + settings.scene + "\" in " + scenes.string() + ".";
    if (!settings.language.empty() && !Localization::HasLanguage(settings.language))
        return "There is no language \"" + settings.language + "\": the game speaks english and vietnamese.";
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
        return "Quarnfell needs a display: start it from a desktop, or ./phone to play in a browser.";
    return "";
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
            // Saves and the files of texts misspell it.
            settings.language = std::strcmp(value, "vietnamese") == 0 ? "vietnamease" : value;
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
    settings.engine.narrowest = 4.f / 3;
    settings.engine.seed = uint64_t(std::chrono::system_clock::now().time_since_epoch().count());
    settings.engine.data = DefaultDataFolder();
    settings.engine.assets = FindAssets();
    if (!Read(count, arguments, settings)) return 2;
    if (std::string objection = Objection(settings); !objection.empty()) {
        std::cerr << objection << "\n";
        return 1;
    }
    engine::Log::SetPrinted(
        false);  // what is wrong with the save is said here or on the screen, in plain words
    auto game = std::make_unique<engine::Engine>(settings.engine);
    engine::Log::SetPrinted(true);
    const std::string refusal = SaveNotice::Refusal(settings.engine.data);
    if (!refusal.empty()) std::cerr << refusal << "\n";
    if (!engine::Screen::Open()) return 1;  // which says why
    engine::Screen::SetIcon("characters/cook#portrait");
    // What it takes to play a player's report again.
    engine::Log::Info("Quarnfell " + engine::Device::VersionName() + " on " + engine::Device::System() +
                      ", --seed " + std::to_string(settings.engine.seed) + " --data " +
                      settings.engine.data.string());
    if (!settings.language.empty()) Localization::currentLanguage(settings.language);
    if (refusal.empty()) {
        SaveNotice::Create();
        engine::World::LoadScene(settings.scene);
    } else {
        SaveNotice::ShowRefusal(refusal);
    }
    engine::Engine::Run(std::move(game));
    return refusal.empty() ? 0 : 1;
}
