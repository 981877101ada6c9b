#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

using UriQuery = std::vector<std::pair<std::string, std::string>>;

// The target as a link on the page of an absolute address would lead to it: what follows the last slash of
// that is no folder and gives way, and a target that begins with a slash begins at the server's root. The
// query's values may hold anything. Empty when no address comes out.
std::string Combine(std::string_view address, std::string_view target, const UriQuery& query = {});

// For logs: without the name and the password that may stand before the server.
std::string WithoutLogin(std::string_view address);

// Nobody on the way can read or change what goes there: it is enciphered, or doesn't leave this machine.
bool IsSafe(std::string_view address);
