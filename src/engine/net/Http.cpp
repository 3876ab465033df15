#include "engine/net/Http.h"

#include <cctype>

namespace engine {
namespace {

std::string Encode(const HttpRequest::Fields& fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        if (!form.empty()) form += '&';
        form += EscapeUrl(name) + '=' + EscapeUrl(value);
    }
    return form;
}

}  // namespace

std::string EscapeUrl(std::string_view text) {
    std::string result;
    for (char letter : text) {
        auto code = static_cast<unsigned char>(letter);
        if ((code < 128 && std::isalnum(code)) ||
            std::string_view("-._~").find(letter) != std::string_view::npos)
            result += letter;
        else
            result += {'%', "0123456789ABCDEF"[code >> 4], "0123456789ABCDEF"[code & 15]};
    }
    return result;
}

std::shared_ptr<HttpRequest> HttpRequest::Post(const std::string& address, const Fields& fields) {
    return Start(Method::Post, address, Encode(fields));
}
std::shared_ptr<HttpRequest> HttpRequest::Get(const std::string& address) {
    return Start(Method::Get, address, {});
}
std::shared_ptr<HttpRequest> HttpRequest::PutJson(const std::string& address, std::string json) {
    return Start(Method::Put, address, std::move(json));
}
std::shared_ptr<HttpRequest> HttpRequest::Delete(const std::string& address) {
    return Start(Method::Delete, address, {});
}

}  // namespace engine
