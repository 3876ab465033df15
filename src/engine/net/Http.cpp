#include "engine/net/Http.h"

#include <curl/curl.h>

#include <thread>

namespace engine {

std::string EscapeUrl(std::string_view text) {
    if (text.empty()) return {};  // for the library a length of 0 means: count yourself
    char* escaped = curl_easy_escape(nullptr, text.data(), int(text.size()));
    std::string result = escaped;
    curl_free(escaped);
    return result;
}

namespace {

size_t Receive(char* data, size_t size, size_t count, void* body) {
    static_cast<std::string*>(body)->append(data, size * count);
    return size * count;
}

std::string Encode(const HttpRequest::Fields& fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        if (!form.empty()) form += '&';
        form += EscapeUrl(name) + '=' + EscapeUrl(value);
    }
    return form;
}

}  // namespace

std::shared_ptr<HttpRequest> HttpRequest::Post(const std::string& address, const Fields& fields) {
    return Start(address, &fields);
}
std::shared_ptr<HttpRequest> HttpRequest::Get(const std::string& address) { return Start(address, nullptr); }

std::shared_ptr<HttpRequest> HttpRequest::Start(const std::string& address, const Fields* fields) {
    static const int started = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)started;
    auto request = std::make_shared<HttpRequest>();
    // The thread keeps the request alive; whoever asked for it may forget it.
    std::thread([request, address, isPost = fields != nullptr,
                 form = fields ? Encode(*fields) : std::string()] {
        request->Run(address, isPost ? &form : nullptr);
        request->mDone = true;
    }).detach();
    return request;
}

void HttpRequest::Run(const std::string& address, const std::string* form) {
    CURL* curl = curl_easy_init();
    char reason[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    if (form) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(form->size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, form->data());
    }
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
            return int(request->mCancelled);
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
}

}  // namespace engine
