#include "engine/base/Log.h"

#include <SDL_log.h>

namespace engine {

static bool sPrinted = true;

Event<LogLevel, std::string_view>& Log::Written() {
    static auto* written = new Event<LogLevel, std::string_view>;
    return *written;
}

void Log::SetPrinted(bool printed) { sPrinted = printed; }

void Log::Write(LogLevel level, std::string_view text) {
    static constexpr SDL_LogPriority kPriority[] = {SDL_LOG_PRIORITY_INFO, SDL_LOG_PRIORITY_WARN,
                                                    SDL_LOG_PRIORITY_ERROR, SDL_LOG_PRIORITY_CRITICAL};
    if (sPrinted)
        SDL_LogMessage(SDL_LOG_CATEGORY_APPLICATION, kPriority[int(level)], "%.*s", int(text.size()),
                       text.data());
    Written()(level, text);
}

}  // namespace engine
