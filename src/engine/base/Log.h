#pragma once
#include <string_view>

#include "engine/base/Delegate.h"

// The platform log. Whatever goes wrong in content or on the device ends up here, one line each, and the game
// goes on.
namespace engine {

enum class LogLevel { Info, Warning, Error, Exception };

class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Info, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }
    // A failure that ended a callback; the game goes on without that call.
    static void Exception(std::string_view text) { Write(LogLevel::Exception, text); }
    static void Write(LogLevel level, std::string_view text);
    // Lines that are not printed are still heard.
    static void SetPrinted(bool printed);

    // Hears every line as well, on the thread that wrote it; tests listen here.
    static Event<LogLevel, std::string_view>& Written();
};

}  // namespace engine
