#pragma once
#include <atomic>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Whatever has a meaning in addresses and forms becomes "%" and its code.
std::string EscapeUrl(std::string_view text);

// A request in the background, asked once a frame whether it is over. Certificates are checked, and a dead
// connection ends as an error after a time limit.
class HttpRequest {
public:
    using Fields = std::vector<std::pair<std::string, std::string>>;

    static std::shared_ptr<HttpRequest> Post(const std::string& address, const Fields& fields);
    static std::shared_ptr<HttpRequest> Get(const std::string& address);
    static std::shared_ptr<HttpRequest> PutJson(const std::string& address, std::string json);
    static std::shared_ptr<HttpRequest> Delete(const std::string& address);

    bool IsDone() const { return mDone; }
    float Progress() const { return mProgress; }  // of the download, from 0 to 1
    void Cancel() { mCancelled = true; }

    // Once it is done:
    bool failed = false;  // no answer came at all
    std::string error;    // why, in words
    int status = 0;       // of the answer
    std::string body;     // kept with every status

    static inline int connectSeconds = 10;
    static inline int silentSeconds = 20;  // without a byte
    static inline int totalSeconds = 60;
    static inline std::string trustedCertificates;  // PEM, in place of the system's; empty: those
    static constexpr size_t kMostBytes = 1 << 20;   // a longer answer fails

private:
    friend struct BrowserAnswers;
    enum class Method { Get, Post, Put, Delete };
    static std::shared_ptr<HttpRequest> Start(Method method, const std::string& address, std::string content);
    void Run(Method method, const std::string& address, const std::string& content);

    std::string mTrusted = trustedCertificates;  // its thread has a copy of its own
    std::atomic<bool> mDone = false, mCancelled = false;
    std::atomic<float> mProgress = 0;
};

}  // namespace engine
