#pragma once
#include <filesystem>
#include <string>

#include "engine/TestRun.h"
#include "engine/scene/Object.h"

// Plays a scene without a window, as a player would: by what is seen and touched. Tests use it, and people
// through the program `probe`, whose script has one step a line:
//
//     player wins=30 gold=900   changes the save, best before the scene; Probe.Player.cpp lists what it knows
//     language vietnamease
//     claim 1 2 40              grants a gift, by type, id and amount
//     scene Home                loads a scene
//     world 1                   begins a run through a shipped world
//     play pick                 goes on with it until an offer, an open "door" or its "end" is seen
//     play 20                   or for so many seconds
//     template panels/Safe      shows one template on an empty canvas
//     figure guard attack1 6    so many frames of an animation side by side; a skin may follow
//     effects 0.5 blasts/Bomb   a strip of frames over so many seconds for each template of assets/effects
//     size 2340x1080
//     wait 1.5                  seconds, in frames of a sixtieth
//     press btnUnlock           a widget or a thing in the world, by name or path
//     drag Knob 200 0           from its middle, by canvas pixels, within a third of a second
//     hold btnUnlock            another finger stays on it until release
//     release                   which lifts all that stay
//     show btnCollection        switches on what the game keeps hidden
//     type Bánh mì
//     key Escape
//     read txtCoins Text.text   prints a field
//     picture /tmp/home.png
//     monkey 1000 7             so many random acts, from this seed; see Monkey.h
class Probe {
public:
    explicit Probe(std::filesystem::path data = {}, std::filesystem::path assets = "assets")
        : run(std::move(data), std::move(assets)) {}

    // One line of a script. False and a log line when it can't be done.
    bool Do(const std::string& line);
    bool DoAll(const std::string& script);

    void Wait(float seconds);
    // These say so, and press nothing, when no such object is to be seen.
    bool Press(const std::string& name);
    bool Drag(const std::string& name, engine::Vec2 way);
    bool Hold(const std::string& name);
    void Tap(engine::Vec2 place) { Slide(place, place); }  // whatever is there, by pixels of the window
    void Release();
    std::string Read(const std::string& name, const std::string& field);
    bool Picture(const std::filesystem::path& png);
    engine::Vec2 PlaceOnScreen(const engine::Object& object, engine::Vec2 offset = {}) const;
    // Whether the widget is on the screen, and a finger on its middle meets it and nothing that lies above.
    bool Reaches(const engine::Object& widget) const;

    TestRun run;

private:
    engine::Object* Find(const std::string& name);
    engine::Object* FindShown(const std::string& name);
    void Slide(engine::Vec2 from, engine::Vec2 to);
    bool ShowEffects(float seconds, const std::vector<std::string>& paths);
    bool SetUpPlayer(const std::string& facts);
    bool ShowTemplate(const std::string& path);
    bool ShowFigure(const std::string& figure, const std::string& animation, int frames,
                    const std::string& skin);

    std::vector<engine::Vec2> mHeld;  // places of the fingers that stay
};
