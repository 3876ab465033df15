#include <emscripten.h>

#include "engine/input/Input.h"

namespace engine {

// A phone's browser opens its keyboard for the page's own fields only, so the page has one that nobody sees.
void Input::ShowKeyboard(bool shown) {
    EM_ASM({ Module.showKeyboard(!!$0); }, shown);
}

}  // namespace engine
