#include "engine/net/Http.h"

#include <curl/curl.h>

#include <thread>

namespace engine {
namespace {

size_t Receive(char* data, size_t size, size_t count, void* body) {
    auto& received = *static_cast<std::string*>(body);
    if (received.size() + size * count > HttpRequest::kMostBytes) return 0;
    received.append(data, size * count);
    return size * count;
}

std::atomic<int> sUnderWay = 0;
std::atomic<bool> sIsLeaving = false;

// At the program's end the libraries free what a request on its thread still uses. One that looks up a name
// can't be cut short, and isn't waited for any longer than this.
void EndAll() {
    sIsLeaving = true;
    for (int i = 0; i < 200 && sUnderWay > 0; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

}  // namespace

std::shared_ptr<HttpRequest> HttpRequest::Start(Method method, const std::string& address,
                                                std::string content) {
    static const int started = curl_global_init(CURL_GLOBAL_DEFAULT) + std::atexit(EndAll);
    (void)started;
    auto request = std::make_shared<HttpRequest>();
    // The thread keeps the request alive; whoever asked for it may forget it.
    ++sUnderWay;
    std::thread([request, method, address, content = std::move(content)] {
        // On a thread of its own, since the libraries also clean up when a thread ends.
        std::thread([&] { request->Run(method, address, content); }).join();
        request->mDone = true;
        --sUnderWay;
    }).detach();
    return request;
}

void HttpRequest::Run(Method method, const std::string& address, const std::string& content) {
    CURL* curl = curl_easy_init();
    char reason[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    // What is asked in secret never goes on in clear text, wherever a server sends it.
    bool isSecret = curl_strnequal(address.c_str(), "https:", 6);
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, isSecret ? "https" : "http,https");
    if (!mTrusted.empty()) {
        curl_blob trusted{mTrusted.data(), mTrusted.size(), CURL_BLOB_COPY};
        curl_easy_setopt(curl, CURLOPT_CAINFO_BLOB, &trusted);
        curl_easy_setopt(curl, CURLOPT_CAPATH, nullptr);
    }
    if (method == Method::Post || method == Method::Put) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(content.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, content.data());
    }
    curl_slist* headers = nullptr;
    if (method == Method::Put) {
        headers = curl_slist_append(headers, "Content-Type: application/json");
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "PUT");
        // Otherwise it would follow a redirection without its content.
        curl_easy_setopt(curl, CURLOPT_POSTREDIR, long(CURL_REDIR_POST_ALL));
    }
    if (method == Method::Delete) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "DELETE");
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, long(totalSeconds));
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, long(connectSeconds));
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, long(silentSeconds));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &body);
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, reason);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
    curl_easy_setopt(
        curl, CURLOPT_XFERINFOFUNCTION,
        +[](void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
            auto* request = static_cast<HttpRequest*>(self);
            if (total > 0) request->mProgress = float(double(now) / double(total));
            return int(request->mCancelled || sIsLeaving);
        });
    CURLcode result = curl_easy_perform(curl);
    long answered = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answered);
    status = int(answered);
    failed = result != CURLE_OK;
    if (failed)
        error = reason[0] ? reason : curl_easy_strerror(result);
    else
        mProgress = 1;
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
}

}  // namespace engine
