#pragma once
#include <exception>

#include "engine/base/Log.h"
#include "framework/common/Text.h"
#include "framework/debug/DevSetting.h"

namespace Utilities::Common {

// The log as the game's own code writes it: silent while the developer settings say so, and marked up for the
// log viewer. Losses of the player's data go to engine::Log instead, which always writes.
class Debug {
public:
    // Stands for the usual yellow.
    static constexpr engine::Color kNoColor{0, 0, 0, 0};

    static bool IsOn() { return DevSetting::Instance().enableLog(); }

    template <class T>
    static void Log(const T& message) {
        if (IsOn()) engine::Log::Info(ToText(message));
    }
    template <class T>
    static void Log(const T& message, engine::Color color) {
        if (IsOn()) engine::Log::Info(Colored(ToText(message), color));
    }
    template <class Title, class T>
    static void Log(const Title& title, const T& message, engine::Color color = kNoColor) {
        if (IsOn()) engine::Log::Info("<b>" + Colored(ToText(title), color) + "</b> " + ToText(message));
    }
    template <class T>
    static void LogError(const T& message) {
        if (IsOn()) engine::Log::Error(ToText(message));
    }
    template <class T>
    static void LogWarning(const T& message) {
        if (IsOn()) engine::Log::Warning(ToText(message));
    }
    static void LogException(const std::exception& exception) {
        if (IsOn()) engine::Log::Exception(exception.what());
    }

    template <class T>
    static void LogJson(const T& record, engine::Color color = kNoColor) {
        if (!IsOn()) return;
        std::string json = ToText(record);
        if (json != "{}") engine::Log::Info(Colored(T::kTypeName, color) + json);
    }
    // ids[1, null, 3]
    template <class List>
    static void LogArray(const List& array, std::string_view prefix = {}) {
        if (!IsOn()) return;
        std::string text, separator;
        for (const auto& item : array) {
            text += separator + (IsThere(item) ? ToText(item) : "null");
            separator = ", ";
        }
        engine::Log::Info(std::string(prefix) + "[" + text + "]");
    }
    // L{a| b| }
    template <class List>
    static void LogList(const List& list, std::string_view message) {
        if (!IsOn() || message.empty()) return;
        std::string text;
        for (const auto& item : list) text += ToText(item) + "| ";
        engine::Log::Info(std::string(message) + "{" + text + "}");
    }
    template <class Map>
    static void LogDictionary(const Map& dictionary, std::string_view prefix = {}) {
        if (!IsOn()) return;
        std::string text(prefix);
        for (const auto& [key, value] : dictionary) text += "[" + ToText(key) + ": " + ToText(value) + "]";
        engine::Log::Info(text);
    }
    // 0 is NOT NULL, 1 is NULL
    template <class List>
    static void LogNull(const List& list) {
        if (!IsOn()) return;
        std::string text;
        int index = 0;
        for (const auto& item : list) {
            if (index) text += ", ";
            text += ToText(index++) + " is " + (IsThere(item) ? "NOT NULL" : "NULL");
        }
        engine::Log::Info(text);
    }

    // Says what should have been true.
    static void Assert(bool condition, std::string_view text) {
        if (!condition) LogError(text);
    }

    // Files in the game's data folder, for developers. The first gets a line with the time and the frame; the
    // others are written anew, as NAME.txt, whatever the settings say.
    template <class T>
    static void LogToFile(const T& context, const std::string& fileName) {
        if (IsOn()) AppendLine(fileName, ToText(context));
    }
    static bool WriteFile(const std::string& text, const std::string& name);
    template <class T>
    static bool WriteJsonObject(const T& record, const std::string& name) {
        return WriteFile(ToText(record), name);
    }

private:
    static void AppendLine(const std::string& fileName, const std::string& text);
    static std::string Colored(const std::string& text, engine::Color color);
    template <class T>
    static bool IsThere(const T& item) {
        if constexpr (requires { *item; }) return bool(item);
        return true;
    }
};

}  // namespace Utilities::Common
