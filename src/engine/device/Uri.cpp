#include "engine/device/Uri.h"

#include "engine/core/Text.h"

#include <curl/curl.h>

#include <algorithm>

std::string Combine(std::string_view address, std::string_view target, const UriQuery& query) {
    CURLU* parts = curl_url();
    const auto set = [parts](CURLUPart part, const std::string& text, unsigned flags) {
        return curl_url_set(parts, part, text.c_str(), flags) == CURLUE_OK;
    };
    bool good = set(CURLUPART_URL, std::string(address), 0) &&
                (target.empty() || set(CURLUPART_URL, std::string(target), 0));
    for (const auto& [key, value] : query) {
        good = good && set(CURLUPART_QUERY, key + "=" + value, CURLU_APPENDQUERY | CURLU_URLENCODE);
    }
    char* text = nullptr;
    good = good && curl_url_get(parts, CURLUPART_URL, &text, 0) == CURLUE_OK;
    const std::string combined = good ? text : "";
    curl_free(text);
    curl_url_cleanup(parts);
    return combined;
}

std::string WithoutLogin(std::string_view address) {
    const std::size_t scheme = address.find("://");
    const std::size_t server = scheme == address.npos ? 0 : scheme + 3;
    const std::size_t at = address.substr(0, address.find_first_of("/?#", server)).rfind('@');
    const std::size_t end = at == address.npos || at < server ? server : at + 1;
    return std::string(address.substr(0, server)).append(address.substr(end));
}

// Only an unambiguous address is taken for this machine.
bool IsSafe(std::string_view address) {
    if (EqualIgnoreCase(address.substr(0, 8), "https://")) {
        return true;
    }
    for (const std::string_view own : {"http://127.0.0.1", "http://localhost", "http://[::1]"}) {
        if (address.starts_with(own)) {
            std::string_view rest = address.substr(own.size());
            if (rest.starts_with(':')) {
                rest.remove_prefix(std::min(rest.find_first_not_of("0123456789", 1), rest.size()));
            }
            return rest.empty() || rest.starts_with('/');
        }
    }
    return false;
}
