#include "Server.h"
#include "Until.h"

#include "engine/device/Web.h"

#include <gmock/gmock.h>

namespace {

WebAnswer Send(WebRequest request) {
    Web web;
    const Promise<WebAnswer> answer = web.Send(std::move(request));
    Until([&] { return answer.Done(); });
    return answer.Value();
}

TEST(WebTest, PostsAndTellsTheWholeAnswer) {
    Server server({"HTTP/1.1 401 No\r\nX-Kind: session \r\nDate: Fri, 09 Jan 2026 09:00:00 GMT\r\n"
                   "Content-Length: 3\r\n\r\na\nb"});
    const WebAnswer answer = Send({.address = server.url,
                                   .headers = {{"X-Session-Id", "7\r\nX-Forged: 1"}, {"CacheTag", ""}},
                                   .body = std::string("1\0002", 3)});
    server.Stop();
    EXPECT_EQ(answer.outcome, WebAnswer::Outcome::Answered);
    EXPECT_FALSE(answer.Good());
    EXPECT_EQ(answer.status, 401);
    EXPECT_EQ(answer.body, "a\nb");
    EXPECT_EQ(answer.Header("x-kind"), "session");
    EXPECT_EQ(answer.Date(), DateTime::Parse("2026-01-09T09:00:00Z"));
    EXPECT_THAT(server.asked, testing::StartsWith("POST /start HTTP/1.1\r\n"));
    EXPECT_THAT(server.asked, testing::EndsWith(std::string("\r\n\r\n1\0002", 7)));
    EXPECT_THAT(server.asked, testing::HasSubstr("\r\nX-Session-Id: 7X-Forged: 1\r\n"));
    EXPECT_THAT(server.asked, testing::HasSubstr("\r\nCacheTag:\r\n"));
}

TEST(WebTest, UsesGetWithoutABody) {
    Server server({"HTTP/1.1 200 Yes\r\nContent-Length: 0\r\n\r\n"});
    EXPECT_TRUE(Send({.address = server.url}).Good());
    server.Stop();
    EXPECT_THAT(server.asked, testing::StartsWith("GET /start "));
}

TEST(WebTest, AsksThisMachineWithoutAProxy) {
    setenv("http_proxy", "http://127.0.0.1:1", 1);
    Server server({"HTTP/1.1 200 Yes\r\nContent-Length: 0\r\n\r\n"});
    EXPECT_TRUE(Send({.address = server.url}).Good());
    unsetenv("http_proxy");
}

TEST(WebTest, TakesEveryFailureAsAnAnswer) {
    using Outcome = WebAnswer::Outcome;
    Server silent({""});
    Server endless({"HTTP/1.1 200 Yes\r\n\r\n" + std::string(1000, 'x')});
    const std::pair<WebRequest, Outcome> cases[] = {
        {{.address = silent.url, .seconds = .05f}, Outcome::Late},
        {{.address = endless.url, .mostBytes = 999}, Outcome::TooLarge},
        {{.address = "http://127.0.0.1:1/"}, Outcome::Failed},
        {{.address = "file:///etc/passwd"}, Outcome::Failed},
        {{.address = ""}, Outcome::Failed},
    };
    for (const auto& [request, outcome] : cases) {
        const WebAnswer answer = Send(request);
        EXPECT_EQ(answer.outcome, outcome) << request.address;
        EXPECT_FALSE(answer.Good());
        EXPECT_NE(answer.error, "");
        EXPECT_EQ(answer.body, "");
    }
}

TEST(WebTest, CancelsOpenRequestsWhenDestroyed) {
    Server silent({""});
    auto web = std::make_unique<Web>();
    const Promise<WebAnswer> answer = web->Send({.address = silent.url});
    web.reset();
    EndFrame();
    EXPECT_TRUE(answer.Cancelled());
}

}  // namespace
