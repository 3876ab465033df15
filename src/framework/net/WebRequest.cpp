/*
 * Posts a form, waits until the request is done and turns the reply into a RequestResult for the
 * callback. HandlePost checks from the outside in: transport, server crash, cipher, JSON, and last
 * the server's own verdict. The first check that fails sets the break point and ends the reading.
 */
#include "framework/net/WebRequest.h"

#include "framework/common/Text.h"
#include "framework/net/ForeignJson.h"
#include "framework/time/waits/WaitUtil.h"

namespace Utilities::Common {

void WebRequest::Post(const std::string& address, const std::vector<KeyValue>& fields, OnReply onReply,
                      bool encryptIn, bool encryptOut) const {
    // Applied to the names of the fields as well as to their values.
    auto encrypted = [&](const std::string& text) { return encryptIn ? mEncryption->Encrypt(text) : text; };
    engine::HttpRequest::Fields form;
    for (const KeyValue& field : fields) form.emplace_back(encrypted(field.key), encrypted(field.value));
    auto request =
        engine::HttpRequest::Post(Format("{0}/{1}/{2}", address, int(encryptIn), int(encryptOut)), form);
    // The closure holds a copy of this WebRequest, which shares the cipher, so the sender may be
    // gone before the reply comes.
    WaitUtil::Start(
        [request] { return request->IsDone(); },
        [self = *this, request, onReply, encryptOut] { onReply(self.HandlePost(*request, encryptOut)); });
}

namespace {

// Servers put this before what they answer.
std::string Cleaned(std::string body) {
    constexpr std::string_view kMeta = "<meta charset=\"utf-8\">";
    // Each search starts at the front again, so repeated tags all go.
    for (size_t at; (at = body.find(kMeta)) != body.npos;) body.erase(at, kMeta.size());
    return std::string(Trim(body));
}

// A missing or null member gives an empty text, and one that is no string gives its JSON text. A
// node that is no object, such as an array, gives an empty text too.
std::string TextOf(const engine::Json& node, const char* member) {
    if (!node.is_object() || !node.contains(member) || node[member].is_null()) return {};
    return node[member].is_string() ? node[member].get<std::string>() : engine::WriteJsonText(node[member]);
}

}  // namespace

WebRequest::RequestResult WebRequest::HandlePost(const engine::HttpRequest& request, bool encryptOut) const {
    RequestResult result{.text = Cleaned(request.body)};
    auto fail = [&](BreakPoint breakPoint, std::string message) {
        result.error = true;
        result.breakPoint = breakPoint;
        result.errorMessage = std::move(message);
        return result;
    };
    if (request.failed || request.status != 200)
        return fail(BreakPoint::NetworkError, Format("ERROR: {0}\n{1}", request.status, request.error));
    // Looked for before deciphering, so that such a page is reported with its own words and not as
    // a cipher error.
    if (result.text.find("Fatal error") != std::string::npos)
        return fail(BreakPoint::FaltalError, result.text);
    if (encryptOut) {
        auto text = mEncryption->Decrypt(result.text);
        if (!text) return fail(BreakPoint::DecriptionError, "The reply is not enciphered");
        result.text = *text;
    }
    // Some answers are bare texts, such as the date.
    if (!result.text.starts_with('{') && !result.text.starts_with('[')) return result;
    engine::Json node = ParseForeignJson(result.text);
    if (node.is_discarded()) return fail(BreakPoint::JsonParseError, "The reply is no JSON that can be read");
    // A refusal by the server sets error but leaves breakPoint at None, which tells it from a
    // reply that could not be read.
    result.error = TextOf(node, "result") == "error";
    result.errorMessage = TextOf(node, "message");
    // For an array this reads its first element: [{"message":"x"}] gives "x". An empty container
    // has no front, hence the test.
    if (!node.empty()) result.errorMessage += TextOf(node.front(), "message");
    return result;
}

}  // namespace Utilities::Common
