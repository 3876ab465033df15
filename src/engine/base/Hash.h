#pragma once
#include <cstdint>
#include <string_view>

namespace engine {

// FNV-1a. Unlike std::hash it is the same in every build, so it may be stored. To go on with more bytes, hand
// in what it gave so far.
constexpr uint64_t HashOf(std::string_view bytes, uint64_t hash = 0xcbf29ce484222325) {
    for (char byte : bytes) hash = (hash ^ uint8_t(byte)) * 0x100000001b3;
    return hash;
}

}  // namespace engine
