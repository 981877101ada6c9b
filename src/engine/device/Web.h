#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Promise.h"

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

struct WebRequest {
    std::string address;  // http or https
    WebHeaders headers = {};
    std::optional<std::string> body;   // sent as a POST; without one it is a GET
    float seconds = 30;                // then it is given up, even in the middle of a download
    std::size_t mostBytes = 32 << 20;  // a larger download fails
};

// The result of a request. Failures don't throw: the network is allowed to fail.
struct WebAnswer {
    enum class Outcome { Answered, Failed, Late, TooLarge };

    // The server answered, and with what was asked for.
    bool Good() const { return outcome == Outcome::Answered && status < 300; }
    std::string_view Header(std::string_view name) const;  // empty when there is none
    std::optional<DateTime> Date() const;                  // by the server's clock

    Outcome outcome = Outcome::Failed;
    int status = 0;  // 0 when no answer came
    std::string body;
    WebHeaders headers;
    std::string error;  // for the log; empty when the server answered
};

// Sends requests from a thread of its own, any number at once. An answer arrives at the end of a frame. A
// request that fails isn't repeated here: the caller decides how often to try again. Redirections are not
// followed: they could carry the headers of a request to a stranger.
class Web {
public:
    Web();
    ~Web();  // cancels the answers that are still awaited

    Promise<WebAnswer> Send(WebRequest request);

private:
    struct Thread;
    std::unique_ptr<Thread> _thread;
};
