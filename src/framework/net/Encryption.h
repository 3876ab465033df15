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

}  // namespace Utilities::Common
