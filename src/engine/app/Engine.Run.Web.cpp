#include <emscripten.h>

#include "engine/app/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/jobs/Jobs.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/touch/TouchRouter.h"

// The page's side of this is web/page/page.js.
namespace engine {
namespace {

std::unique_ptr<Engine> sGame;

// The page ends with the game, so that nothing has to be taken down; what was saved last must be kept.
void End() {
    emscripten_cancel_main_loop();
    Preferences::Flush();
    (void)sGame.release();
    EM_ASM({ Module.ended(); });
}

void ShowFrame() {
    using std::chrono::steady_clock;
    // Screens that are quicker than this would only cost the battery.
    constexpr auto kShortest = std::chrono::milliseconds(10);
    constexpr auto kForBackground = std::chrono::milliseconds(8);
    static steady_clock::time_point sLast;
    auto now = steady_clock::now();
    if (now - sLast < kShortest) return;
    sLast = now;
    sGame->Frame();
    if (Input::HasPlayerLeft()) return End();
    sGame->Draw();
    static bool sIsSeen = false;
    if (!sIsSeen && World::Scenes().size() > 1 && World::HasBegun()) {
        sIsSeen = true;
        EM_ASM({ Module.seen(); });  // so that the page no longer covers the game
    }
    for (auto end = steady_clock::now() + kForBackground;
         steady_clock::now() < end && Jobs::DoOneWaiting();) {
    }
}

}  // namespace

void Engine::Run(std::unique_ptr<Engine> game) {
    sGame = std::move(game);
    emscripten_set_main_loop(ShowFrame, 0, false);
}

// The page tells that it is left or entered again. A hidden page gets no more frames, and may be ended
// without another word: those in which the game hears of it and saves come now.
extern "C" EMSCRIPTEN_KEEPALIVE void SetAway(int away) {
    if (!sGame) return;
    Input::FeedPause(away);
    Input::FeedFocus(!away);
    if (!away) return emscripten_resume_main_loop();
    emscripten_pause_main_loop();
    for (int i = 0; i < 3; ++i) sGame->Frame();
}

// The browser has taken all that was on the graphics chip. False when there is nothing to draw on.
extern "C" EMSCRIPTEN_KEEPALIVE bool RenewGraphics() {
    Screen::Close();
    return Screen::Open();
}

extern "C" EMSCRIPTEN_KEEPALIVE void PressBack() {
    Input::FeedKey(Key::Escape, true);
    Input::FeedKey(Key::Escape, false);
}

// What the phone's keyboard writes: letters, and how many are taken back before them.
extern "C" EMSCRIPTEN_KEEPALIVE void Write(int takenBack, const char* text) {
    for (int i = 0; i < takenBack; ++i) {
        Input::FeedKey(Key::Backspace, true);
        Input::FeedKey(Key::Backspace, false);
    }
    if (*text) Input::FeedText(text);
}

// Of the middle of what is written in: a share of the page's height, from the top.
extern "C" EMSCRIPTEN_KEEPALIVE float FieldHeight() {
    const Object* field = TouchRouter::Selected();
    const Canvas* canvas = field ? field->GetComponentInParent<Canvas>() : nullptr;
    if (!canvas || !field->Rect()) return 0;
    const float place = (canvas->WorldToPixels() * (field->Place() * field->Rect()->Bounds().Center())).y;
    const float top = Screen::ShareToPixels({0, 0}).y, bottom = Screen::ShareToPixels({0, 1}).y;
    return (place - top) / (bottom - top);
}

}  // namespace engine
