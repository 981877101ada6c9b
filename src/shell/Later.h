#pragma once

#include <string_view>

namespace shell {

// Some tables of the program name classes that nobody has written yet, so that a feature finds its place in
// them when it comes. Those names stand in Later.cpp. The feature takes its own out; a name that is wrong in
// a table, or is left there, fails at the first start.
void ExpectWritten(std::string_view name, bool isWritten);

}  // namespace shell
