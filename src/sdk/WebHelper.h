#pragma once

#include "engine/core/Promise.h"
#include "engine/device/Uri.h"
#include "engine/device/Web.h"

#include <string>
#include <string_view>
#include <vector>

namespace sdk {

struct Host;

// Builds the requests to one of the platform's servers. They carry a token instead of the secret that it is
// made from.
class WebHelper {
public:
    static constexpr float getSeconds = 10;  // until a request to the platform's server is given up

    WebHelper(std::string uri, const std::string& applicationSecret, float timeout = getSeconds,
              std::string proxyUri = "");

    const std::string& Uri() const { return useProxy && !_proxyUri.empty() ? _proxyUri : _uri; }

    WebRequest CreatePostRequest(const std::string& target, std::string json,
                                 const UriQuery& query = {}) const;
    WebRequest CreateGetRequest(const std::string& target, const UriQuery& query,
                                const std::string& blocksHash = "") const;

    bool useProxy = false;  // the second address stands in for the first

private:
    WebRequest Create(const std::string& target, const UriQuery& query) const;

    std::string _uri;
    std::string _proxyUri;
    std::string _token;
    float _timeout;
};

inline constexpr std::string_view sdkVersion = "1.1.2";  // as the platform's servers know it

WebHeaders IdentifyingHeaders();  // for requests that need no token

// Logs what went wrong; what to do about it is up to the caller.
Promise<WebAnswer> Send(Lifetime& life, const Host& host, WebRequest request);

// The first of the addresses that answers; empty when none does.
Promise<std::string> SelectAddress(Lifetime& life, const Host& host, std::vector<std::string> addresses);

}  // namespace sdk
