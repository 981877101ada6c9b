#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/device/Web.h"
#include "persistence/NetworkResult.h"

#include <string>

namespace persistence {

// One exchange with the game server. Failures are logged here and never thrown: the caller goes by the
// result.
class HttpRequest {
public:
    HttpRequest(Web& web, std::string address);

    Promise<DataResult<std::string>> ExecuteAsync(std::string contentType, std::string data = "");

protected:
    WebRequest _request;

private:
    Web& _web;

public:
    Lifetime life;
};

// A request on behalf of a player who has signed in.
class AuthorizedHttpRequest final : public HttpRequest {
public:
    AuthorizedHttpRequest(Web& web, std::string address, std::string sessionId);
};

}  // namespace persistence
