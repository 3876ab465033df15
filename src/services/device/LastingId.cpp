/*
 * Draws 32 random hexadecimal digits for a key that has no text yet, and returns the stored text
 * from then on.
 */
#include "services/device/LastingId.h"

#include <random>

#include "engine/storage/Preferences.h"

std::string LastingId(const std::string& key) {
    std::string id = engine::Preferences::GetText(key);
    if (!id.empty()) return id;
    std::random_device chance;  // the game's own generator can be repeated
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[chance() % 16];
    engine::Preferences::SetText(key, id);
    return id;
}
