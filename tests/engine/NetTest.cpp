/*
 * Checks web requests, parallel loops and work posted to the main thread. The HTTP tests talk to a
 * OneAnswer server on this machine, which either replies or stays silent, and wait by polling
 * until the request is done.
 */
#include <gtest/gtest.h>

#include "engine/OneAnswer.h"
#include "engine/TestRun.h"
#include "engine/jobs/Jobs.h"
#include "engine/jobs/MainThread.h"
#include "engine/net/Http.h"

using namespace engine;

namespace {

void Await(const HttpRequest& request) {
    while (!request.IsDone()) usleep(1000);
}

}  // namespace

TEST(Http, PostsFieldsAndKeepsTheBodyOfAnError) {
    OneAnswer server("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
    auto request = HttpRequest::Post(server.url, {{"user id", "a&b=c"}, {"v", "phở"}});
    Await(*request);
    // An error status still counts as an answer; `failed` is for requests that got none.
    EXPECT_FALSE(request->failed);
    EXPECT_EQ(request->status, 404);
    EXPECT_EQ(request->body, "gone");
    EXPECT_TRUE(server.request.ends_with("user%20id=a%26b%3Dc&v=ph%E1%BB%9F")) << server.request;
}

TEST(Http, ADeadConnectionEndsAsAnError) {
    // Shared by all requests, so it is set back at the end for later tests.
    HttpRequest::silentSeconds = 1;
    OneAnswer server("");
    auto request = HttpRequest::Post(server.url, {{"a", "b"}});
    Await(*request);
    EXPECT_TRUE(request->failed);
    EXPECT_FALSE(request->error.empty());
    HttpRequest::silentSeconds = 20;
}

namespace {
void QuitDuringARequest() {
    // Set up before the exit handler is registered, so it is still alive when the handler reads
    // it.
    static std::shared_ptr<HttpRequest> request;
    // As what was set up first is taken down last, this comes when the libraries are about to go.
    std::atexit([] { _exit(request->IsDone() ? 0 : 1); });
    request = HttpRequest::Get((new OneAnswer(""))->url);
    usleep(50'000);
    // The handler's _exit replaces this code with 0 if the request has ended, or 1 if not.
    std::exit(2);
}
}  // namespace

TEST(Http, NoRequestOutlivesTheProgram) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(QuitDuringARequest(), testing::ExitedWithCode(0), "");
}

TEST(Jobs, EqualAPlainLoop) {
    std::vector<float> results(10000);
    // Each call writes only its own entry, so no lock is needed.
    Jobs::For(int(results.size()), 64, [&](int i) { results[size_t(i)] = std::sqrt(float(i)); });
    for (size_t i = 0; i < results.size(); ++i) ASSERT_EQ(results[i], std::sqrt(float(i)));
}

TEST(MainThread, RunsInOrderAndOnePostLater) {
    TestRun run;
    std::string order;
    // The join makes sure that both posts are waiting before the first frame; "c", posted while
    // "a" runs, has to wait for the second.
    std::thread([&] {
        MainThread::Post([&] {
            order += "a";
            MainThread::Post([&] { order += "c"; });
        });
        MainThread::Post([&] { order += "b"; });
    }).join();
    EXPECT_EQ(order, "");
    run.Frames(1);
    EXPECT_EQ(order, "ab");
    run.Frames(1);
    EXPECT_EQ(order, "abc");
}
