#include "engine/jobs/Jobs.h"

#include <deque>

// All on the one thread that a page has. More would need headers that not every server sends.
namespace engine {
namespace {
std::deque<std::function<void()>> sWaiting;
}

void Jobs::SetThreads(int) {}
bool Jobs::IsWorthSharing(int, int) { return false; }
void Jobs::Ranges(int count, int, const std::function<void(int, int)>& body) { body(0, count); }
void Jobs::Enqueue(std::function<void()> work) { sWaiting.push_back(std::move(work)); }

bool Jobs::DoOneWaiting() {
    if (sWaiting.empty()) return false;
    auto work = std::move(sWaiting.front());
    sWaiting.pop_front();
    work();
    return true;
}

}  // namespace engine
