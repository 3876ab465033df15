#include <emscripten.h>

#include <map>

#include "engine/net/Http.h"

// Requests through the browser, which asks the server whether it may be talked to from this page.
namespace engine {

struct BrowserAnswers {
    static inline std::map<int, std::shared_ptr<HttpRequest>> awaited;
    static inline int last = 0;

    static bool IsCancelled(int id) { return awaited[id]->mCancelled; }
    static void Progress(int id, float part) { awaited[id]->mProgress = part; }
    static void End(int id, int status, const char* body, int length, const char* error) {
        auto request = awaited.extract(id).mapped();
        request->status = status;
        request->body.assign(body, size_t(length));
        request->error = error;
        request->failed = !request->error.empty();
        if (!request->failed) request->mProgress = 1;
        request->mDone = true;
    }
};

namespace {

// clang-format off
EM_JS(void, AskServer, (int id, const char* method, const char* address, const char* type, const char* content,
                        int length, int mostBytes, int silentSeconds, int totalSeconds), {
    const stop = new AbortController(), begun = Date.now();
    const asked = { method: UTF8ToString(method), credentials: 'omit', signal: stop.signal };
    if (type) {
        asked.headers = { 'Content-Type': UTF8ToString(type) };
        asked.body = HEAPU8.slice(content, content + length);
    }
    let heard = begun, why = "";
    const watch = setInterval(() => {
        const now = Date.now();
        if (now - heard > silentSeconds * 1000 || now - begun > totalSeconds * 1000) why = 'the server is silent';
        if (_HttpIsCancelled(id)) why = 'cancelled';
        if (why) stop.abort();
    }, 250);
    const end = (status, bytes, error) => {
        clearInterval(watch);
        const body = _malloc(bytes.length + 1), reason = stringToNewUTF8(error);
        HEAPU8.set(bytes, body);
        _HttpEnd(id, status, body, bytes.length, reason);
        _free(body);
        _free(reason);
    };
    const read = async answer => {
        const parts = [], expected = +answer.headers.get('Content-Length'), reader = answer.body.getReader();
        let size = 0;
        for (let part; !(part = await reader.read()).done;) {
            heard = Date.now();
            parts.push(part.value);
            size += part.value.length;
            if (size > mostBytes) {
                stop.abort();
                throw 'the answer is too long';
            }
            if (expected) _HttpProgress(id, Math.min(1, size / expected));
        }
        return [answer.status, new Uint8Array(await new Blob(parts).arrayBuffer()), ""];
    };
    fetch(UTF8ToString(address), asked).then(read).catch(error => [0, [], why || String(error)])
        .then(answer => end(...answer));
});
// clang-format on

}  // namespace

std::shared_ptr<HttpRequest> HttpRequest::Start(Method method, const std::string& address,
                                                std::string content) {
    auto request = std::make_shared<HttpRequest>();
    if (address.starts_with("http://") || address.starts_with("https://")) {
        BrowserAnswers::awaited[++BrowserAnswers::last] = request;
        request->Run(method, address, content);
    } else {
        request->failed = request->mDone = true;
        request->error = "only http and https addresses are asked";
    }
    return request;
}

void HttpRequest::Run(Method method, const std::string& address, const std::string& content) {
    static constexpr const char* kNames[] = {"GET", "POST", "PUT", "DELETE"};
    static constexpr const char* kTypes[] = {nullptr, "application/x-www-form-urlencoded", "application/json",
                                             nullptr};
    AskServer(BrowserAnswers::last, kNames[int(method)], address.c_str(), kTypes[int(method)], content.data(),
              int(content.size()), int(kMostBytes), silentSeconds, totalSeconds);
}

}  // namespace engine

extern "C" {
EMSCRIPTEN_KEEPALIVE int HttpIsCancelled(int id) { return engine::BrowserAnswers::IsCancelled(id); }
EMSCRIPTEN_KEEPALIVE void HttpProgress(int id, float part) { engine::BrowserAnswers::Progress(id, part); }
EMSCRIPTEN_KEEPALIVE void HttpEnd(int id, int status, const char* body, int length, const char* error) {
    engine::BrowserAnswers::End(id, status, body, length, error);
}
}
