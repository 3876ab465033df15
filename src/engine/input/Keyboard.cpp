#include <SDL.h>

#include "engine/input/Input.h"

namespace engine {

void Input::ShowKeyboard(bool shown) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (shown)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

}  // namespace engine
