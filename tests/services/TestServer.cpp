#include "services/TestServer.h"

#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <condition_variable>
#include <nlohmann/json.hpp>

struct TestServer::State {
    void Answer(const httplib::Request& request, httplib::Response& response);
    void AnswerBadly(httplib::Response& response, std::unique_lock<std::mutex>& held);
    std::string Query(const std::string& path, const httplib::Request& request) const;
    void Certify(const std::string& address);

    std::unique_ptr<httplib::Server> server;
    std::string certificate;
    std::thread thread;
    int port = 0;

    std::mutex lock;
    std::condition_variable faultChanged;
    Fault fault;
    int writeDelay = 0;
    std::optional<bool> storesFailingWrite;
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
        const bool fails = storesFailingWrite && path.starts_with("UsersAll");
        if (!fails || *storesFailingWrite) nodes[path] = request.body;
        if (fails) {
            storesFailingWrite.reset();
            response.status = 502;
        }
    }
    if (request.method == "DELETE") nodes.erase(path);
    response.body = request.has_param("orderBy") ? Query(path, request)
                    : nodes.contains(path)       ? nodes[path]
                                                 : "null";
}

void TestServer::State::AnswerBadly(httplib::Response& response, std::unique_lock<std::mutex>& held) {
    response.status = fault.status;
    if (fault.status / 100 == 3) response.set_header("Location", fault.body);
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

void TestServer::State::Certify(const std::string& address) {
    std::shared_ptr<EVP_PKEY> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    std::shared_ptr<X509> owned(X509_new(), X509_free);
    X509* made = owned.get();
    X509_set_version(made, X509_VERSION_3);
    X509_gmtime_adj(X509_getm_notBefore(made), -3600);
    X509_gmtime_adj(X509_getm_notAfter(made), 3600);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(made), "O", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("Test"), -1, -1, 0);
    X509_set_issuer_name(made, X509_get_subject_name(made));
    std::shared_ptr<X509_EXTENSION> names(
        X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, ("IP:" + address).c_str()),
        X509_EXTENSION_free);
    X509_add_ext(made, names.get(), -1);
    X509_set_pubkey(made, key.get());
    X509_sign(made, key.get(), EVP_sha256());

    std::shared_ptr<BIO> pem(BIO_new(BIO_s_mem()), BIO_free);
    PEM_write_bio_X509(pem.get(), made);
    certificate.resize(BIO_ctrl_pending(pem.get()));
    BIO_read(pem.get(), certificate.data(), int(certificate.size()));
    server = std::make_unique<httplib::SSLServer>(made, key.get());
}

TestServer::TestServer(const std::string& certifiedAddress) : mState(std::make_unique<State>()) {
    if (certifiedAddress.empty())
        mState->server = std::make_unique<httplib::Server>();
    else
        mState->Certify(certifiedAddress);
    httplib::Server::Handler answer = [this](const httplib::Request& request, httplib::Response& response) {
        mState->Answer(request, response);
    };
    mState->server->Get(".*", answer).Put(".*", answer).Post(".*", answer).Delete(".*", answer);
    mState->port = mState->server->bind_to_any_port("127.0.0.1");
    mState->thread = std::thread([this] { mState->server->listen_after_bind(); });
    while (!mState->server->is_running()) std::this_thread::yield();
}

TestServer::~TestServer() {
    SetFault({});
    mState->server->stop();
    mState->thread.join();
}

std::string TestServer::Address() const {
    return (Certificate().empty() ? "http://127.0.0.1:" : "https://127.0.0.1:") +
           std::to_string(mState->port);
}

std::string TestServer::Certificate() const { return mState->certificate; }

void TestServer::SetFault(Fault fault) {
    std::lock_guard held(mState->lock);
    mState->fault = std::move(fault);
    mState->faultChanged.notify_all();
}

void TestServer::DelayNextWrite(int milliseconds) {
    std::lock_guard held(mState->lock);
    mState->writeDelay = milliseconds;
}

void TestServer::FailNextWrite(bool afterStoringIt) {
    std::lock_guard held(mState->lock);
    mState->storesFailingWrite = afterStoringIt;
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
