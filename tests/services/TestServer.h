#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

// The database and the game server of docs/online.md, on the loopback address, for as long as a test needs
// them. It can also be all that a bad network makes of a server.
class TestServer {
public:
    static constexpr const char* kToken = "a token & more";

    struct Fault {
        enum Kind { kNone, kAnswers, kCutOff, kSilent } kind = kNone;
        std::string body;  // that it answers to everything
        int status = 200;
    };
    struct Request {
        std::string method, path, body;
    };

    // With an IP address it speaks HTTPS, under a certificate that it makes itself for that address.
    explicit TestServer(const std::string& certifiedAddress = "");
    ~TestServer();
    std::string Address() const;
    std::string Certificate() const;  // PEM

    void SetFault(Fault fault);
    void DelayNextWrite(int milliseconds);
    void FailNextWrite(bool afterStoringIt);                          // of a profile
    void SetReply(const std::string& path, const std::string& body);  // to a form; others get status 404
    void Store(const std::string& path, const std::string& json);
    std::string Stored(const std::string& path) const;  // empty when nothing is
    std::vector<Request> Requests(const std::string& method) const;

private:
    struct State;
    std::unique_ptr<State> mState;
};
