#include "services/TestServer.h"

#include <httplib.h>

#include <condition_variable>
#include <nlohmann/json.hpp>

struct TestServer::State {
    void Answer(const httplib::Request& request, httplib::Response& response);
    void AnswerBadly(httplib::Response& response, std::unique_lock<std::mutex>& held);
    std::string Query(const std::string& path, const httplib::Request& request) const;

    httplib::Server server;
    std::thread thread;
    int port = 0;

    std::mutex lock;
    std::condition_variable faultChanged;
    Fault fault;
    int writeDelay = 0;
    std::map<std::string, std::string> nodes, replies;
    std::vector<Request> requests;
};

void TestServer::State::Answer(const httplib::Request& request, httplib::Response& response) {
    std::unique_lock held(lock);
    requests.push_back({request.method, request.path, request.body});
    if (fault.kind != Fault::kNone) return AnswerBadly(response, held);
    if (request.method == "POST") {
        response.status = replies.contains(request.path) ? 200 : 404;
        if (response.status == 200) response.body = replies[request.path];
        return;
    }
    if (request.get_param_value("auth") != kToken || !request.path.ends_with(".json")) {
        response.status = 401;
        return;
    }
    const std::string path = request.path.substr(1, request.path.size() - std::strlen("/.json"));
    if (request.method == "PUT") {
        faultChanged.wait_for(held, std::chrono::milliseconds(std::exchange(writeDelay, 0)));
        nodes[path] = request.body;
    }
    if (request.method == "DELETE") nodes.erase(path);
    response.body = request.has_param("orderBy") ? Query(path, request)
                    : nodes.contains(path)       ? nodes[path]
                                                 : "null";
}

void TestServer::State::AnswerBadly(httplib::Response& response, std::unique_lock<std::mutex>& held) {
    response.status = fault.status;
    if (fault.kind == Fault::kAnswers) {
        response.body = fault.body;
    } else if (fault.kind == Fault::kCutOff) {
        response.set_content_provider(100, "application/json", [](size_t, size_t, httplib::DataSink& sink) {
            sink.write("null", 4);
            return false;
        });
    } else {
        faultChanged.wait(held, [this] { return fault.kind != Fault::kSilent; });
        response.status = 504;
    }
}

std::string TestServer::State::Query(const std::string& path, const httplib::Request& request) const {
    using nlohmann::json;
    const std::string orderBy = json::parse(request.get_param_value("orderBy"));
    std::set<std::pair<int64_t, std::string>> order;
    for (const auto& [key, text] : nodes) {
        if (!key.starts_with(path + "/")) continue;
        int64_t number = json::parse(text).value(orderBy, 0);
        if (number <= std::stoll(request.get_param_value("endAt"))) order.emplace(number, key);
    }
    while (order.size() > std::stoul(request.get_param_value("limitToLast"))) order.erase(order.begin());
    json children;
    for (const auto& [number, key] : order)
        children[key.substr(path.size() + 1)] = json::parse(nodes.at(key));
    return children.dump();
}

TestServer::TestServer() : mState(std::make_unique<State>()) {
    httplib::Server::Handler answer = [this](const httplib::Request& request, httplib::Response& response) {
        mState->Answer(request, response);
    };
    mState->server.Get(".*", answer).Put(".*", answer).Post(".*", answer).Delete(".*", answer);
    mState->port = mState->server.bind_to_any_port("127.0.0.1");
    mState->thread = std::thread([this] { mState->server.listen_after_bind(); });
    while (!mState->server.is_running()) std::this_thread::yield();
}

TestServer::~TestServer() {
    SetFault({});
    mState->server.stop();
    mState->thread.join();
}

std::string TestServer::Address() const { return "http://127.0.0.1:" + std::to_string(mState->port); }

void TestServer::SetFault(Fault fault) {
    std::lock_guard held(mState->lock);
    mState->fault = std::move(fault);
    mState->faultChanged.notify_all();
}

void TestServer::DelayNextWrite(int milliseconds) {
    std::lock_guard held(mState->lock);
    mState->writeDelay = milliseconds;
}

void TestServer::SetReply(const std::string& path, const std::string& body) {
    std::lock_guard held(mState->lock);
    mState->replies[path] = body;
}

void TestServer::Store(const std::string& path, const std::string& json) {
    std::lock_guard held(mState->lock);
    mState->nodes[path] = json;
}

std::string TestServer::Stored(const std::string& path) const {
    std::lock_guard held(mState->lock);
    return mState->nodes.contains(path) ? mState->nodes[path] : "";
}

std::vector<TestServer::Request> TestServer::Requests(const std::string& method) const {
    std::lock_guard held(mState->lock);
    std::vector<Request> requests = mState->requests;
    std::erase_if(requests, [&](const Request& request) { return request.method != method; });
    return requests;
}
