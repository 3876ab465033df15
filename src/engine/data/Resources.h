#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/data/Json.h"

// All that the game reads, by path below assets/ and without the file's ending.
namespace engine {

class Resources {
public:
    static void SetRoot(std::filesystem::path root);
    static const std::filesystem::path& Root();

    // The file at the path with the first of the endings that exists.
    static std::optional<std::filesystem::path> Find(std::string_view path,
                                                     std::initializer_list<const char*> endings);
    static std::optional<std::string> Text(std::string_view path);  // .json or .txt
    static std::optional<std::string> ReadFile(const std::filesystem::path& file);

    // A design record. The same path gives the same object to everybody, read at the first request; a missing
    // or unreadable file logs its path and gives none. A type whose files need more than parsing has a
    // `static Json ReadFile(path)`.
    template <class T>
    static T* Load(const std::string& path) {
        auto& asset = Cached(path, typeid(T));
        if (!asset.tried) {
            asset.tried = true;
            if (Json json = ReadFileOf<T>(path); !json.is_null()) {
                auto record = std::make_shared<T>();
                ReadJson(json, *record, JsonPlace{path});
                asset.record = record;
            }
        }
        return static_cast<T*>(asset.record.get());
    }
    // A design record of the caller's own, which it may change.
    template <class T>
    static std::optional<T> Copy(const std::string& path) {
        if (const T* record = Load<T>(path)) return *record;
        return std::nullopt;
    }
    // The same, but none when anything in the file does not fit.
    template <class T>
    static std::optional<T> Whole(const std::string& path) {
        if (auto text = Text(path)) return ReadWhole<T>(*text, path);
        NoteMissing(path);
        return std::nullopt;
    }
    // Forgets the records, so that changed files are read again.
    static void Clear();

private:
    struct Asset {
        bool tried = false;
        std::shared_ptr<void> record;
    };
    static std::map<std::pair<std::string, std::type_index>, Asset>& Assets();
    static Asset& Cached(const std::string& path, std::type_index type);
    static void NoteMissing(const std::string& path);
    static Json ReadRecord(const std::string& path);
    template <class T>
    static Json ReadFileOf(const std::string& path) {
        if constexpr (requires { T::ReadFile(path); })
            return T::ReadFile(path);
        else
            return ReadRecord(path);
    }
};

}  // namespace engine
