#pragma once
#include <chrono>
#include <functional>
#include <future>
#include <memory>

namespace engine {

// Work on many records at once. Every item reads what all share and writes only its own, so the result equals
// a plain loop's; all is done when the call returns.
class Jobs {
public:
    // `batch` items stay together on one core. Inputs of a few batches run as a plain loop.
    template <class Body>
    static void For(int count, int batch, const Body& body) {
        if (!IsWorthSharing(count, batch)) {
            for (int i = 0; i < count; ++i) body(i);
        } else {
            Ranges(count, batch, [&](int from, int to) {
                for (int i = from; i < to; ++i) body(i);
            });
        }
    }

    // How many threads share such work from now on; 0 for as many as the machine has.
    static void SetThreads(int count);

    // For what takes longer than a frame, such as decoding music: done sometime, on a few threads beside the
    // game.
    template <class Work>
    static auto InBackground(Work work) {
        auto task = std::make_shared<std::packaged_task<decltype(work())()>>(std::move(work));
        Enqueue([task] { (*task)(); });
        return task->get_future();
    }

    // What such work has given. Whoever must have it now gets it here: in the browser, which has no threads
    // for the game, it may not have begun.
    template <class Result>
    static Result Get(std::future<Result>& work) {
        while (work.wait_for(std::chrono::seconds(0)) != std::future_status::ready && DoOneWaiting()) {
        }
        return work.get();
    }
    // For the browser's main loop, which does such work in the time that its frames leave. False when none
    // waits, and always where threads do it.
    static bool DoOneWaiting();

private:
    static bool IsWorthSharing(int count, int batch);
    static void Enqueue(std::function<void()> work);
    static void Ranges(int count, int batch, const std::function<void(int, int)>& body);
};

}  // namespace engine
