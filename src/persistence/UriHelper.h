#pragma once

#include <string>
#include <string_view>

namespace persistence {

// The path seen from an absolute base address. What follows the last slash of the base is no folder and gives
// way to the path.
std::string Combine(std::string_view root, std::string_view path);

// Nobody on the way can read or change what goes there: it is enciphered, or doesn't leave this machine.
bool IsSafe(std::string_view address);

}  // namespace persistence
