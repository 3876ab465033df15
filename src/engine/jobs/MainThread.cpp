#include "engine/jobs/MainThread.h"

#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace engine {
namespace {
std::mutex sLock;
std::vector<std::function<void()>> sPosted;
}  // namespace

void MainThread::Post(std::function<void()> action) {
    std::lock_guard lock(sLock);
    sPosted.push_back(std::move(action));
}

void MainThread::RunPosted() {
    std::vector<std::function<void()>> posted;
    {
        std::lock_guard lock(sLock);
        posted.swap(sPosted);
    }
    for (const auto& action : posted) {
        try {
            action();
        } catch (const std::exception& error) {
            Log::Exception(std::string("A posted action failed: ") + error.what());
        }
    }
}

void MainThread::Clear() {
    std::lock_guard lock(sLock);
    sPosted.clear();
}

}  // namespace engine
