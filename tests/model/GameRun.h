#pragma once
#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/scene/World.h"
#include "framework/common/EventDispatcher.h"
#include "model/GameData.h"

// A device with one player on it; it outlives the runs of the game.
struct Device {
    TestFolder folder;
    int64_t boot = 100'000'000, bootId = 1;
    std::chrono::system_clock::time_point wall{std::chrono::seconds(1'700'000'000)};

    void Wait(int seconds) {  // while the game is closed
        boot += seconds * 1000ll;
        wall += std::chrono::seconds(seconds);
    }
};

// The game's assets with some of the design tables replaced, to be handed to a run.
struct Tables : TestFolder {
    Tables(std::initializer_list<std::pair<const char*, const char*>> replaced) {
        for (const auto& entry : std::filesystem::directory_iterator(std::filesystem::absolute("assets")))
            if (entry.path().filename() != "Data")
                std::filesystem::create_symlink(entry.path(), path / entry.path().filename());
        std::filesystem::copy("assets/Data", path / "Data");
        for (auto [name, text] : replaced)
            std::ofstream(path / "Data" / (std::string(name) + ".json")) << text;
    }
};

// One start of the game, with what the last one saved. Ends as the player ends it.
class GameRun {
public:
    explicit GameRun(Device& device, const std::filesystem::path& assets = "assets")
        : run(device.folder.path, assets), mDevice(device) {
        run.clock->boot = device.boot;
        run.clock->bootId = device.bootId;
        run.clock->wall = device.wall;
        engine::Object::Create("data")->AddComponent<GameData>();
        run.Frames(1);
    }
    ~GameRun() {
        engine::World::SendQuit();
        engine::World::Clear();
        mDevice.boot = run.clock->boot;
        mDevice.wall = run.clock->wall;
    }
    // At four frames a second, so that hours pass in no time.
    void Pass(int seconds) { run.Frames(seconds * 4, 0.25f); }

    GameData* operator->() const { return GameData::Instance(); }

    TestRun run;

private:
    Device& mDevice;
};

// Hears the events of one class.
template <class Event>
class Heard {
public:
    Heard() { Utilities::Common::EventDispatcher::AddListener<Event>({this, &Heard::Hear}); }
    ~Heard() { Utilities::Common::EventDispatcher::RemoveListener<Event>({this, &Heard::Hear}); }
    std::vector<Event> events;

private:
    void Hear(const Event& event) { events.push_back(event); }
};
