#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/device/Web.h"
#include "persistence/NetworkResult.h"

#include <string>

namespace persistence {

// One exchange with the game server. It may fail, but never with an exception: that is logged here, and the
// caller decides by the result.
class HttpRequest {
public:
    static constexpr std::size_t mostBytes = 16 << 20;  // of the server's answer

    HttpRequest(Web& web, std::string address);

    Promise<DataResult<std::string>> ExecuteAsync(std::string contentType, std::string data = "");

protected:
    WebRequest _request;

private:
    Web& _web;

public:
    Lifetime life;
};

// In the name of a player who has signed in. It has two seconds for everything.
class AuthorizedHttpRequest final : public HttpRequest {
public:
    AuthorizedHttpRequest(Web& web, std::string address, std::string sessionId);
};

}  // namespace persistence
