#include <gtest/gtest.h>

#include "engine/OneAnswer.h"
#include "engine/TestRun.h"
#include "framework/net/EmailHelper.h"
#include "framework/net/WebRequest.h"

using namespace Utilities::Common;

TEST(Encryption, MixesAFurtherKeyByteFromTheSecondPassOn) {
    std::string key, text(600, 'x');
    for (int i = 0; i < 255; ++i) key += char(i * 7 + 3);
    std::string mixed = Encryption::XOR(text, key);
    EXPECT_EQ(mixed[254], char('x' ^ key[254]));
    EXPECT_EQ(mixed[299], char('x' ^ key[44] ^ key[1]));
    EXPECT_EQ(mixed[599], char('x' ^ key[89] ^ key[2]));
    Encryption cipher(key);
    for (const char* plain : {"", "a", "ab", "phở", "abcd"})
        EXPECT_EQ(cipher.Decrypt(cipher.Encrypt(plain)), plain);
    EXPECT_EQ(cipher.Decrypt(cipher.Encrypt(text)), text);
    EXPECT_EQ(Encryption("").Encrypt("hello"), "aGVsbG8=");
    for (const char* broken : {"a", "a===", "<b>!", "aG=sbG8="})
        EXPECT_FALSE(cipher.Decrypt(broken)) << broken;
}

TEST(WebRequest, ReadsTheVerdictOfTheServer) {
    using enum WebRequest::BreakPoint;
    auto cipher = std::make_shared<Encryption>("key");
    WebRequest web(cipher);
    struct Case {
        int status;
        std::string body;
        bool encrypted;
        WebRequest::BreakPoint breakPoint;
        bool error;
        const char* message;
    };
    for (const Case& c : {
             Case{200, R"({"result":"error","message":"M"})", false, None, true, "M"},
             {200, R"({"first":{"message":"M"}})", false, None, false, "M"},
             {200, " <meta charset=\"utf-8\">{\"result\":\"success\"}\n", false, None, false, ""},
             {200, "[{\"message\":\"row\"}]", false, None, false, "row"},
             {200, "06/15/2023 12:30:00", false, None, false, ""},
             {200, "", false, None, false, ""},
             {404, "{}", false, NetworkError, true, "ERROR: 404\n"},
             {200, "PHP Fatal error: x", false, FaltalError, true, "PHP Fatal error: x"},
             {200, cipher->Encrypt(R"({"message":"M"})"), true, None, false, "M"},
             {200, "{}", true, DecriptionError, true, "The reply is not enciphered"},
         }) {
        engine::HttpRequest request;
        request.status = c.status;
        request.body = c.body;
        auto result = web.HandlePost(request, c.encrypted);
        EXPECT_EQ(result.breakPoint, c.breakPoint) << c.body;
        EXPECT_EQ(result.error, c.error) << c.body;
        EXPECT_EQ(result.errorMessage, c.message) << c.body;
    }
    engine::HttpRequest broken;
    broken.status = 200;
    broken.body = "{\"a\":";
    EXPECT_EQ(web.HandlePost(broken, false).breakPoint, JsonParseError);
}

TEST(WebRequest, TellsTheServerWhatIsEnciphered) {
    TestRun run;
    OneAnswer server("HTTP/1.1 200 OK\r\nContent-Length: 16\r\n\r\n{\"message\":\"ok\"}");
    std::string message;
    std::vector<Utilities::Common::KeyValue> fields{{"id", "7"}};
    WebRequest(std::make_shared<Encryption>(""))
        .Post(
            server.url, fields, [&](const auto& result) { message = result.errorMessage; }, true, false);
    for (int i = 0; i < 1000 && message.empty(); ++i) {
        usleep(1000);
        run.Frames(1, 0);
    }
    EXPECT_EQ(message, "ok");
    EXPECT_EQ(fields[0].key, "id");
    EXPECT_TRUE(server.request.starts_with("POST /index/GetDate/1/0 ")) << server.request;
    EXPECT_TRUE(server.request.ends_with("aWQ%3D=Nw%3D%3D")) << server.request;
}

TEST(EmailHelper, WritesCrashReports) {
    TestRun run;
    run.clock->wall = std::chrono::sys_days(std::chrono::year(2024) / 3 / 14) + std::chrono::hours(9) +
                      std::chrono::milliseconds(7042);
    EXPECT_EQ(EmailHelper::CreateEmailReportSubject(), "_CRASH_03_14_2024_09_00_07.042");
    EXPECT_EQ(EmailHelper::MailAddress("a b+c", "x\n&y", "crash@example.com", {"x", "y"}),
              "mailto:crash@example.com?subject=a%20b%2Bc&body=x%0A%26y&cc=x;y");
    std::string idle = EmailHelper::CreateEmailReportContent("stack", "user");
    EXPECT_TRUE(idle.ends_with("\nUserId: user\n---------------------------------------\nstack\n\n")) << idle;
    EmailHelper::runningBattle = [] { return EmailHelper::Battle{3, "stage3", {{1, 2}, {5, 1}}}; };
    std::string battle = EmailHelper::CreateEmailReportContent("stack", "user");
    EmailHelper::runningBattle = nullptr;
    EXPECT_NE(battle.find("UserId: user\nId Stage: 3\nBattleJson: stage3\nUnit Use: (1_2)(5_1)"),
              battle.npos);
}
