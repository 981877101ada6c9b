#pragma once

#include "engine/core/DateTime.h"
#include "engine/device/Folder.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace server {

// A request that the game has sent.
struct Received {
    double seconds;    // since the server was started
    std::string path;  // such as "/gamestate/save"
    std::map<std::string, std::string> headers;
    std::string body;  // unpacked
    std::string method;
    std::map<std::string, std::string> query;
};

// A fault in the answer to a request, for tests.
struct Trouble {
    std::optional<int> status = {};  // without one the request is served, and only its answer is changed
    std::optional<std::string> body = {};
    double delay = 0;  // seconds until the server answers
    enum class Answer { Whole, Cut, None } answer = Answer::Whole;
};

// The game server and those of the platform, for playing on one's own machine and for tests. Only this
// machine reaches them. Each device is a user whose profile lies in the folder; the sessions end with the
// server.
//
//     GameServer server(folder);
//     server.Script("/gamestate/load", 2, {.status = 500});
//     ...
//     EXPECT_EQ(server.Journal().back().path, "/gamestate/load");
class GameServer {
public:
    // Port 0 means any free one. The platform answers only those who know the application's secret, and hands
    // out this configuration unless the folder has another one.
    explicit GameServer(Folder folder, int port = 0, const std::string& secret = "",
                        const std::string& config = "");
    ~GameServer();

    int Port() const;
    std::string Address() const;  // of all its services, with a slash at the end

    void Script(const std::string& path, int calls, Trouble trouble);  // from the next call on
    void SetClock(Duration ahead);
    std::vector<Received> Journal() const;  // of the last 200 requests, fewer when they were large

private:
    struct Service;
    std::unique_ptr<Service> _service;
};

}  // namespace server
