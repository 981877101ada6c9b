#pragma once

#include <string>
#include <vector>

// Starts another program beside this one and does not wait for it. The words reach it unchanged: no shell
// reads them. False when it can't be started.
bool Launch(const std::vector<std::string>& words);

// The same, but waits until it has ended. True when the program reports success.
bool Run(const std::vector<std::string>& words);
