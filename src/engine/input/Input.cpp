#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"

namespace engine {
namespace {

using Keys = std::array<bool, size_t(Key::Count)>;

// What a player does beside touching: gathered for the next frame, then read in it.
struct Actions {
    std::vector<Keystroke> typed;
    Keys pressed{};
    float wheel = 0;
    bool rightPressed = false;
};

struct InputState {
    std::vector<Touch> touches;
    std::vector<Touch> waiting;  // what fingers did since, in order
    Actions now, next;
    Keys down{};
    Vec2 mouse;
    std::vector<void (*)()> signals;  // to the game, in order
    bool paused = false, focused = true, left = false;
};

InputState& TheInput() {
    static InputState state;
    return state;
}

bool IsOver(const Touch& touch) {
    return touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled;
}

// Does what a finger did, unless that has to wait for the next frame.
bool Follow(std::vector<Touch>& touches, const Touch& action) {
    auto touch = std::ranges::find(touches, action.finger, &Touch::finger);
    if (touch == touches.end()) {
        if (action.phase == Touch::Phase::Began) touches.push_back(action);
        return true;
    }
    if (touch->phase == Touch::Phase::Began || IsOver(*touch)) return false;
    touch->phase = action.phase == Touch::Phase::Began ? Touch::Phase::Moved : action.phase;
    touch->delta += action.place - touch->place;
    touch->place = action.place;
    return true;
}

// Takes those for one frame. A key that leaves a field has a frame to itself, so that the letters before and
// after it reach the fields that they were meant for, however long a frame lasts.
std::vector<Keystroke> TakeStrokes(std::vector<Keystroke>& waiting) {
    auto end = std::ranges::find_if(waiting, [](const Keystroke& stroke) {
        return stroke.key == Key::Enter || stroke.text == "\t" || stroke.text == "\v";
    });
    if (end == waiting.begin() && end != waiting.end()) ++end;
    std::vector<Keystroke> taken(waiting.begin(), end);
    waiting.erase(waiting.begin(), end);
    return taken;
}

}  // namespace

std::span<const Touch> Input::Touches() { return TheInput().touches; }
bool Input::IsKeyDown(Key key) { return TheInput().down[size_t(key)] || WasKeyPressed(key); }
bool Input::WasKeyPressed(Key key) { return TheInput().now.pressed[size_t(key)]; }
std::span<const Keystroke> Input::Typed() { return TheInput().now.typed; }
Vec2 Input::MousePlace() { return TheInput().mouse; }
float Input::Wheel() { return TheInput().now.wheel; }
bool Input::WasRightPressed() { return TheInput().now.rightPressed; }
bool Input::HasPlayerLeft() { return TheInput().left; }
bool Input::IsPlayerAway() { return TheInput().paused; }

void Input::FeedTouch(int finger, Touch::Phase phase, Vec2 place) {
    TheInput().waiting.push_back({finger, phase, place, {}});
}

void Input::FeedKey(Key key, bool down) {
    InputState& state = TheInput();
    if (down) {
        if (!state.down[size_t(key)]) state.next.pressed[size_t(key)] = true;
        state.next.typed.push_back({key, {}});
    }
    state.down[size_t(key)] = down;
}

void Input::FeedText(std::string_view text) {
    TheInput().next.typed.push_back({Key::None, std::string(text)});
}
void Input::FeedMouse(Vec2 place) { TheInput().mouse = place; }
void Input::FeedWheel(float notches) { TheInput().next.wheel += notches * 0.1f; }
void Input::FeedRightPress(Vec2 place) {
    FeedMouse(place);
    TheInput().next.rightPressed = true;
}

// The device may never tell that these fingers were lifted.
void Input::CancelTouches() {
    ForgetWindowFingers();
    InputState& state = TheInput();
    std::vector<Touch> live = state.touches;
    live.insert(live.end(), state.waiting.begin(), state.waiting.end());
    for (const Touch& touch : live) FeedTouch(touch.finger, Touch::Phase::Cancelled, touch.place);
}

void Input::FeedPause(bool paused) {
    if (std::exchange(TheInput().paused, paused) == paused) return;
    if (paused) CancelTouches();
    Sound::PauseAll(paused);
    TheInput().signals.push_back(paused ? [] { World::SendPause(true); } : [] { World::SendPause(false); });
}

void Input::FeedFocus(bool focused) {
    if (std::exchange(TheInput().focused, focused) == focused) return;
    if (!focused) CancelTouches();
    TheInput().signals.push_back(focused ? [] { World::SendFocus(true); } : [] { World::SendFocus(false); });
}

// The main loop ends with the frame in which all have heard of it.
void Input::FeedQuit() {
    TheInput().signals.push_back([] {
        if (!std::exchange(TheInput().left, true)) World::SendQuit();
    });
}

void Input::NextFrame() {
    ReadWindowEvents();
    InputState& state = TheInput();
    std::erase_if(state.touches, IsOver);
    for (Touch& touch : state.touches) {
        touch.phase = Touch::Phase::Stationary;
        touch.delta = {};
    }
    // Once one action of a finger waits, so do its later ones.
    std::vector<Touch> later;
    for (const Touch& action : state.waiting)
        if (std::ranges::count(later, action.finger, &Touch::finger) || !Follow(state.touches, action))
            later.push_back(action);
    state.waiting = std::move(later);
    state.now = std::exchange(state.next, {});
    state.next.typed = std::move(state.now.typed);
    state.now.typed = TakeStrokes(state.next.typed);
    for (auto signal : std::exchange(state.signals, {})) signal();
}

void Input::Clear() {
    TheInput() = {};
    ForgetWindowFingers();
}

}  // namespace engine
