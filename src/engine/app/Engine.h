#pragma once
#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Math.h"
#include "engine/time/Time.h"

namespace engine {

struct EngineSettings {
    std::filesystem::path assets = "assets";
    std::filesystem::path data;  // the user's folder; empty keeps everything in memory
    std::shared_ptr<const Clock> clock = std::make_shared<SystemClock>();
    uint64_t seed = 1;
    Vec2 window{1920, 1080};  // in pixels
    float narrowest = 0;      // least width for a height of 1; a narrower window gets bars
    std::string title;        // of the window
    bool visible = false;     // without a window, pictures are drawn all the same
};

// One run of the game: sets up what the settings say, and ends it again. A test makes one with a clock of its
// own and calls Frame as often as it likes.
class Engine {
public:
    explicit Engine(EngineSettings settings);
    ~Engine();
    Engine(const Engine&) = delete;

    // Input, fixed steps, updates, routines and tweens, late updates, layout, end of frame.
    void Frame();
    // Draws what the last frame left, and shows it. A new scene is first seen once it has started.
    void Draw();
    // Sixty frames a second until the player leaves; then the game ends. In the browser, which calls each
    // frame itself, this returns at once.
    static void Run(std::unique_ptr<Engine> game);

private:
    float mFixedTime = 0;
};

}  // namespace engine
