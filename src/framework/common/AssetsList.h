#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/draw/Sprite.h"
#include "framework/debug/Debug.h"

namespace Utilities::Common {

// What lists of assets must know of one kind: its word in the log, and the name of an asset, which is the
// name of its file.
template <class T>
struct AssetKind;

template <>
struct AssetKind<engine::SpriteRef> {
    static constexpr const char* kName = "Sprite";
    static std::string_view NameOf(const engine::SpriteRef& sprite) {
        std::string_view path = sprite->path;
        return path.substr(path.find_last_of('/') + 1);
    }
};

// Looks assets up in a list, which may have empty places. Whatever is not there is said in the log.
template <class T>
class AssetLookup {
public:
    // The first of that name, whatever the letter case.
    static const T* Find(const std::vector<T>& source, std::string_view name) {
        std::string wanted = ToLower(std::string(name));
        for (const T& asset : source)
            if (asset && ToLower(std::string(AssetKind<T>::NameOf(asset))) == wanted) return &asset;
        return nullptr;
    }
    static const T* Find(const std::vector<T>& source, int index) {
        return index >= 0 && index < int(source.size()) ? &source[size_t(index)] : nullptr;
    }
    // The place of the first of exactly that name, or -1.
    static int FindIndex(const std::vector<T>& source, std::string_view name) {
        for (size_t i = 0; i < source.size(); ++i)
            if (source[i] && AssetKind<T>::NameOf(source[i]) == name) return int(i);
        return -1;
    }
    static std::string Missing(const std::vector<T>& source, std::string_view name) {
        return Format("Not found {0} with name {1}{2}", AssetKind<T>::kName, name, Which(source));
    }
    static std::string Missing(const std::vector<T>& source, int index) {
        return Format("Index {0} {1} is invalid!{2}", index, AssetKind<T>::kName, Which(source));
    }

private:
    // Tells a reader of the log which list it was.
    static std::string Which(const std::vector<T>& source) {
        auto first = std::ranges::find_if(source, [](const T& asset) { return bool(asset); });
        if (first == source.end()) return " (in an empty list)";
        return Format(" (in the list of {0} with {1})", source.size(), AssetKind<T>::NameOf(*first));
    }
};

// An authored list of assets, with one to show in place of what is missing.
template <class T>
class AssetsList {
public:
    std::vector<T> source;
    T defaultAsset{};
    FIELDS(AssetsList, source, defaultAsset)

    AssetsList() = default;
    AssetsList(std::vector<T> source, T defaultAsset)
        : source(std::move(source)), defaultAsset(std::move(defaultAsset)) {}
    AssetsList& Init(std::vector<T> list, T byDefault) {
        source = std::move(list);
        defaultAsset = std::move(byDefault);
        return *this;
    }

    template <class Key>  // a name or a place
    const T& GetAsset(const Key& key) const {
        if (const T* found = AssetLookup<T>::Find(source, key)) return *found;
        Debug::LogError(AssetLookup<T>::Missing(source, key));
        return defaultAsset;
    }
    int GetAssetIndex(std::string_view name) const {
        int index = AssetLookup<T>::FindIndex(source, name);
        if (index < 0) Debug::LogError(AssetLookup<T>::Missing(source, name));
        return index;
    }
};

template <class T>
using AssetsArray = AssetsList<T>;
using SpritesList = AssetsList<engine::SpriteRef>;

// A view of a list that somebody else keeps. It gives nothing for what is missing, and always logs it.
template <class T>
class AssetGetter {
public:
    explicit AssetGetter(const std::vector<T>* source = nullptr) : mSource(source) {}
    AssetGetter& Init(const std::vector<T>& source) {
        mSource = &source;
        return *this;
    }

    template <class Key>  // a name or a place
    T GetAsset(const Key& key) const {
        if (const T* found = AssetLookup<T>::Find(Source(), key)) return *found;
        engine::Log::Error(AssetLookup<T>::Missing(Source(), key));
        return T();
    }
    int GetAssetIndex(std::string_view name) const {
        int index = AssetLookup<T>::FindIndex(Source(), name);
        if (index < 0) engine::Log::Error(AssetLookup<T>::Missing(Source(), name));
        return index;
    }

private:
    const std::vector<T>& Source() const {
        static const std::vector<T> none;
        return mSource ? *mSource : none;
    }
    const std::vector<T>* mSource;
};

}  // namespace Utilities::Common
