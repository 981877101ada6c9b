#pragma once

#include <string>

// Which program runs. The start of the program fills it in once.
struct Application {
    std::string id;    // as a store knows it: words joined with dots
    std::string name;  // as the player knows it
    std::string version;
    bool development = false;  // with the tools of its developers
};
