#include <thread>

#include "engine/app/Engine.h"
#include "engine/input/Input.h"

namespace engine {

void Engine::Run(std::unique_ptr<Engine> game) {
    // Not every screen makes the frames wait for it. One that does must never find them late, hence the
    // slack.
    using namespace std::chrono;
    constexpr auto kFrame = duration_cast<steady_clock::duration>(1s) / 60;
    constexpr auto kSlack = 2ms;
    for (auto due = steady_clock::now(); !Input::HasPlayerLeft();) {
        game->Frame();
        game->Draw();
        due = std::max(due + kFrame, steady_clock::now());
        std::this_thread::sleep_until(due - kSlack);
    }
}

}  // namespace engine
