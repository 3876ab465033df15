#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/net/Http.h"
#include "framework/common/MiscHelper.h"
#include "framework/net/Encryption.h"

namespace Utilities::Common {

// Sends forms to the game server, enciphered if wished, and reads its verdict. The callback always comes,
// once, in a later frame.
class WebRequest {
public:
    // How far a reply was understood before something went wrong.
    enum class BreakPoint { None, NetworkError, FaltalError, DecriptionError, JsonParseError };
    struct RequestResult {
        std::string text;          // the reply, deciphered
        std::string errorMessage;  // what went wrong, or what the server says
        bool error = false;
        BreakPoint breakPoint = BreakPoint::None;
    };
    using OnReply = engine::Delegate<void(const RequestResult&)>;

    explicit WebRequest(std::shared_ptr<const IEncryption> encryption) : mEncryption(std::move(encryption)) {}

    // The server learns from the end of the address which directions are enciphered: ".../1/0" for the fields
    // alone.
    void Post(const std::string& address, const std::vector<KeyValue>& fields, OnReply onReply,
              bool encryptIn, bool encryptOut) const;
    void Post(const std::string& address, OnReply onReply, bool encryptOut) const {
        Post(address, {}, std::move(onReply), false, encryptOut);
    }
    RequestResult HandlePost(const engine::HttpRequest& request, bool encryptOut) const;

private:
    std::shared_ptr<const IEncryption> mEncryption;
};

}  // namespace Utilities::Common
