#pragma once
#include <string>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/base/Log.h"

// A run of the engine without a window and with a clock that only the test moves; hears what is logged.
class TestRun {
public:
    explicit TestRun(std::filesystem::path data = {}, std::filesystem::path assets = "assets")
        : engine({.assets = std::move(assets), .data = std::move(data), .clock = clock}) {
        engine::Log::Written().Add({this, &TestRun::Hear});
    }
    ~TestRun() { engine::Log::Written().Remove({this, &TestRun::Hear}); }

    void Frames(int count, float seconds = 0.02f) {
        for (int i = 0; i < count; ++i) {
            clock->Advance(seconds);
            engine.Frame();
        }
    }

    std::shared_ptr<engine::ManualClock> clock = std::make_shared<engine::ManualClock>();
    std::vector<std::string> errors;  // errors and exceptions, in order
    std::vector<std::string> log;     // everything
    engine::Engine engine;

private:
    void Hear(engine::LogLevel level, std::string_view text) {
        log.emplace_back(text);
        if (level >= engine::LogLevel::Error) errors.emplace_back(text);
    }
};
