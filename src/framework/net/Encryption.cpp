/*
 * Enciphers texts for the game server and reads its answers. Encrypt mixes the bytes with the key
 * and writes the result as Base64; Decrypt takes the same two steps in reverse, and gives none as
 * soon as the Base64 cannot be read. The key itself arrives as Base64 from the server's settings
 * and is decoded once, in the constructor.
 */
#include "framework/net/Encryption.h"

#include <cstdint>

#include "engine/base/Log.h"
#include "framework/net/ServerSetting.h"

namespace Utilities::Common {

Encryption::Encryption() {
    if (auto key = FromBase64(ServerSetting::Get().encryptKey))
        mKey = *key;
    else
        engine::Log::Error("ServerSetting: encryptKey is no Base64");
}

std::string Encryption::Encrypt(std::string_view text) const { return ToBase64(XOR(text, mKey)); }

std::optional<std::string> Encryption::Decrypt(std::string_view text) const {
    auto bytes = FromBase64(text);
    return bytes ? std::optional(XOR(*bytes, mKey)) : std::nullopt;
}

std::string Encryption::XOR(std::string_view input, std::string_view key) {
    std::string output(input);
    // An empty key leaves the input as it is, and the test keeps the modulo below from dividing by
    // zero.
    for (size_t i = 0; i < output.size() && !key.empty(); ++i) {
        size_t pass = i / key.size();
        // With a key of 3 bytes, index 7 lies in pass 2 and is mixed with key[1] and key[2]. Both
        // depend on the position alone, so a second run cancels the first.
        output[i] = char(output[i] ^ key[i % key.size()] ^ (pass ? key[pass % key.size()] : 0));
    }
    return output;
}

namespace {
constexpr std::string_view kDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
}

std::string ToBase64(std::string_view bytes) {
    std::string text;
    for (size_t i = 0; i < bytes.size(); i += 3) {
        size_t count = std::min(bytes.size() - i, size_t(3));
        uint32_t bits = 0;
        for (size_t k = 0; k < 3; ++k) bits = bits << 8 | (k < count ? uint8_t(bytes[i + k]) : 0);
        // One byte gives two digits and two signs of padding: "M" is 0x4D, its bits fall into
        // 010011 and 010000, and the text is "TQ==".
        for (size_t k = 0; k < 4; ++k) text += k <= count ? kDigits[bits >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4) return std::nullopt;
    size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    text.remove_suffix(padding);
    std::string bytes;
    uint32_t bits = 0;
    int held = 0;
    for (char letter : text) {
        size_t digit = kDigits.find(letter);
        if (digit == kDigits.npos) return std::nullopt;
        bits = bits << 6 | uint32_t(digit);
        held += 6;
        // Digits bring 6 bits, bytes take 8. "TQ" brings 12, which yields one byte, and the 4 bits
        // left over are dropped.
        if (held < 8) continue;
        held -= 8;
        bytes += char(bits >> held);
    }
    return bytes;
}

}  // namespace Utilities::Common
