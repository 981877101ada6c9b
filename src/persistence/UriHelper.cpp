#include "persistence/UriHelper.h"

#include "engine/core/Text.h"

#include <algorithm>

namespace persistence {

std::string Combine(std::string_view root, std::string_view path) {
    root = root.substr(0, root.find_first_of("?#"));
    const std::size_t scheme = root.find("://");
    const std::size_t server = scheme == root.npos ? 0 : scheme + 3;
    const std::size_t slash = root.rfind('/');
    const bool hasFolder = slash != root.npos && slash >= server;
    return std::string(root.substr(0, hasFolder ? slash : root.size())) + "/" + std::string(path);
}

// Only what can't be understood in two ways is taken for the own machine.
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

}  // namespace persistence
