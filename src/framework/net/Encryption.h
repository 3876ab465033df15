#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Utilities::Common {

class IEncryption {
public:
    virtual ~IEncryption() = default;
    virtual std::string Encrypt(std::string_view text) const = 0;
    // None for a text that was not encrypted like this.
    virtual std::optional<std::string> Decrypt(std::string_view text) const = 0;
};

// The cipher that the game server speaks: bytes mixed with a repeating key, as Base64. It keeps texts from
// casual reading, not from somebody who has the game.
class Encryption : public IEncryption {
public:
    Encryption();  // with the key of the server's settings
    explicit Encryption(std::string key) : mKey(std::move(key)) {}

    std::string Encrypt(std::string_view text) const override;
    std::optional<std::string> Decrypt(std::string_view text) const override;

    // Twice with the same key gives the input back. From the second pass over the key on, each pass mixes in
    // a further byte of it.
    static std::string XOR(std::string_view input, std::string_view key);

private:
    std::string mKey;
};

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Utilities::Common
