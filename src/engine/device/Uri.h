#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

using UriQuery = std::vector<std::pair<std::string, std::string>>;

// Follows the target like a link on the page at an absolute address: the target replaces whatever comes after
// that address's last slash or, if it begins with a slash, everything after the server. The query's values
// may hold anything. Empty when the result is no address.
std::string Combine(std::string_view address, std::string_view target, const UriQuery& query = {});

// For logs: without the name and the password that may stand before the server.
std::string WithoutLogin(std::string_view address);

// Whether data on its way there can't be read or changed: it is encrypted, or doesn't leave this machine.
bool IsSafe(std::string_view address);
