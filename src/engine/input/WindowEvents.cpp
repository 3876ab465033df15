#include <SDL.h>

#include <algorithm>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/app/Device.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

// From the window library's events to what Input knows.
namespace engine {
namespace {

constexpr SDL_FingerID kMouse = -1;

// The places on the screen, each with the finger that took it. New fingers take the first free one.
std::vector<std::optional<SDL_FingerID>> sFingerIds;

int FindFinger(std::optional<SDL_FingerID> id) {
    auto place = std::ranges::find(sFingerIds, id);
    return place == sFingerIds.end() ? -1 : int(place - sFingerIds.begin());
}

void Move(SDL_FingerID id, Touch::Phase phase, Vec2 place) {
    int finger = FindFinger(id);
    if (phase == Touch::Phase::Began && finger < 0) {
        finger = FindFinger(std::nullopt);
        if (finger < 0) {
            finger = int(sFingerIds.size());
            sFingerIds.emplace_back();
        }
        sFingerIds[size_t(finger)] = id;
    }
    if (finger < 0) return;
    if (phase == Touch::Phase::Ended) sFingerIds[size_t(finger)].reset();
    Input::FeedTouch(finger, phase, place);
}

Vec2 FingerPixels(const SDL_TouchFingerEvent& finger) { return Screen::ShareToPixels({finger.x, finger.y}); }

Key KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        default:
            return Key::None;
    }
}

void ReadMouse(const SDL_Event& event) {
    if (event.type == SDL_MOUSEMOTION) {
        if (event.motion.which == SDL_TOUCH_MOUSEID) return;
        Vec2 place = Screen::ToPixels({float(event.motion.x), float(event.motion.y)});
        Input::FeedMouse(place);
        Move(kMouse, Touch::Phase::Moved, place);
        return;
    }
    if (event.button.which == SDL_TOUCH_MOUSEID) return;
    Vec2 place = Screen::ToPixels({float(event.button.x), float(event.button.y)});
    bool down = event.type == SDL_MOUSEBUTTONDOWN;
    Input::FeedMouse(place);
    if (event.button.button == SDL_BUTTON_LEFT)
        Move(kMouse, down ? Touch::Phase::Began : Touch::Phase::Ended, place);
    else if (event.button.button == SDL_BUTTON_RIGHT && down)
        Input::FeedRightPress(place);
}

void ReadKey(const SDL_KeyboardEvent& event) {
    bool down = event.type == SDL_KEYDOWN;
    if (Key key = KeyOf(event.keysym.sym); key != Key::None) {
        Input::FeedKey(key, down);
    } else if (down && event.keysym.sym == SDLK_TAB) {
        Input::FeedText(event.keysym.mod & KMOD_SHIFT ? "\v" : "\t");
    } else if (down && event.keysym.sym == SDLK_v && event.keysym.mod & (KMOD_CTRL | KMOD_GUI)) {
        Input::FeedText(Device::Clipboard());
    }
}

void TellFocus(bool focused) {
    Input::FeedFocus(focused);
    // Wayland tells no window that it was minimised, only that the player has turned to another one.
    const char* driver = SDL_GetCurrentVideoDriver();
    if (driver && std::string_view(driver) == "wayland") Input::FeedPause(!focused);
}

void ReadWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return TellFocus(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return TellFocus(false);
        case SDL_WINDOWEVENT_MINIMIZED:
            return Input::FeedPause(true);
        case SDL_WINDOWEVENT_RESTORED:
            return Input::FeedPause(false);
    }
}

}  // namespace

void Input::ReadWindowEvents() {
    if (!SDL_WasInit(SDL_INIT_EVENTS)) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_FINGERDOWN:
                Move(event.tfinger.fingerId, Touch::Phase::Began, FingerPixels(event.tfinger));
                break;
            case SDL_FINGERMOTION:
                Move(event.tfinger.fingerId, Touch::Phase::Moved, FingerPixels(event.tfinger));
                break;
            case SDL_FINGERUP:
                Move(event.tfinger.fingerId, Touch::Phase::Ended, FingerPixels(event.tfinger));
                break;
            case SDL_MOUSEMOTION:
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                ReadMouse(event);
                break;
            case SDL_MOUSEWHEEL:
                FeedWheel(event.wheel.preciseY);
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                ReadKey(event.key);
                break;
            case SDL_TEXTINPUT:
                FeedText(event.text.text);
                break;
            case SDL_WINDOWEVENT:
                ReadWindow(event.window);
                break;
            case SDL_APP_WILLENTERBACKGROUND:
                FeedPause(true);
                break;
            case SDL_APP_DIDENTERFOREGROUND:
                FeedPause(false);
                break;
            case SDL_APP_TERMINATING:
            case SDL_QUIT:
                FeedQuit();
                break;
        }
    }
}

void Input::ForgetWindowFingers() { sFingerIds.clear(); }

}  // namespace engine
