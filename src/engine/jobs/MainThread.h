#pragma once
#include <functional>

namespace engine {

// Brings what finishes on other threads back to the game. The lock of this queue is the only one in the game.
class MainThread {
public:
    // From any thread. All that was posted runs in order at the next frame; what is posted meanwhile waits
    // for the one after it.
    static void Post(std::function<void()> action);
    // For the main loop.
    static void RunPosted();
    static void Clear();
};

}  // namespace engine
