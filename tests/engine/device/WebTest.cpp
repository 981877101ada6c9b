#include "engine/core/Frame.h"
#include "engine/device/Web.h"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

namespace {

// Gives one answer to one request and keeps what was asked. Without an answer it says nothing until the end.
class Server {
public:
    explicit Server(std::string answer) : _answer(std::move(answer)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 1);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/start";
        _thread = std::thread([this] { Serve(); });
    }

    ~Server() { Stop(); }

    void Stop() {
        shutdown(_socket, SHUT_RDWR);
        if (_thread.joinable()) {
            _thread.join();
        }
        close(std::exchange(_socket, -1));
    }

    std::string url;
    std::string asked;

private:
    void Serve() {
        const int client = accept(_socket, nullptr, nullptr);
        char part[4096];
        const ssize_t count = recv(client, part, sizeof part, 0);
        asked.assign(part, count > 0 ? static_cast<std::size_t>(count) : 0);
        send(client, _answer.data(), _answer.size(), MSG_NOSIGNAL);
        if (_answer.empty()) {
            recv(client, part, sizeof part, 0);  // returns when the client gives up
        }
        close(client);
    }

    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    std::string _answer;
    std::thread _thread;
};

WebAnswer Send(WebRequest request) {
    Web web;
    const Promise<WebAnswer> answer = web.Send(std::move(request));
    while (!answer.Done()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EndFrame();
    }
    return answer.Value();
}

TEST(WebTest, PostsAndTellsTheWholeAnswer) {
    Server server("HTTP/1.1 401 No\r\nX-Kind: session \r\nContent-Length: 3\r\n\r\na\nb");
    const WebAnswer answer = Send({.address = server.url,
                                   .headers = {{"X-Session-Id", "7\r\nX-Forged: 1"}, {"CacheTag", ""}},
                                   .body = std::string("1\0002", 3)});
    server.Stop();
    EXPECT_EQ(answer.outcome, WebAnswer::Outcome::Answered);
    EXPECT_FALSE(answer.Good());
    EXPECT_EQ(answer.status, 401);
    EXPECT_EQ(answer.body, "a\nb");
    EXPECT_EQ(answer.Header("x-kind"), "session");
    EXPECT_TRUE(server.asked.starts_with("POST /start HTTP/1.1\r\n")) << server.asked;
    EXPECT_TRUE(server.asked.ends_with(std::string("\r\n\r\n1\0002", 7))) << server.asked;
    EXPECT_NE(server.asked.find("\r\nX-Session-Id: 7X-Forged: 1\r\n"), std::string::npos) << server.asked;
    EXPECT_NE(server.asked.find("\r\nCacheTag:\r\n"), std::string::npos) << server.asked;
}

TEST(WebTest, AsksWithoutABody) {
    Server server("HTTP/1.1 200 Yes\r\nContent-Length: 0\r\n\r\n");
    EXPECT_TRUE(Send({.address = server.url}).Good());
    server.Stop();
    EXPECT_TRUE(server.asked.starts_with("GET /start ")) << server.asked;
}

TEST(WebTest, TakesEveryFailureAsAnAnswer) {
    using Outcome = WebAnswer::Outcome;
    Server silent("");
    Server endless("HTTP/1.1 200 Yes\r\n\r\n" + std::string(1000, 'x'));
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

TEST(WebTest, CancelsWhatIsOpenAtTheEnd) {
    Server silent("");
    auto web = std::make_unique<Web>();
    const Promise<WebAnswer> answer = web->Send({.address = silent.url});
    web.reset();
    EndFrame();
    EXPECT_TRUE(answer.Cancelled());
}

}  // namespace
