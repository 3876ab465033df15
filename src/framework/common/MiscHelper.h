#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Utilities::Common {

class MiscExtension {
public:
    // Calls an optional callback of any kind when there is one.
    template <class Callback, class... Args>
    static void Raise(const Callback& callback, Args&&... args) {
        if (callback) callback(std::forward<Args>(args)...);
    }
};

class MiscHelper {
public:
    // "Level12" is the number "12" and the text "Level"; a text without a number is all text.
    static void SeparateStringAndNum(const std::string& input, std::string& number, std::string& text);
    // Empty texts are left out.
    static std::string JoinString(std::string_view separator, const std::vector<std::string>& texts);
};

// A form field of a request to the game server.
struct KeyValue {
    std::string key, value;
};

}  // namespace Utilities::Common
