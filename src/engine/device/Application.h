#pragma once

#include <string>

// Which program is running. It is filled in once, at the start.
struct Application {
    std::string id;    // as a store knows it: words joined with dots
    std::string name;  // as the player knows it
    std::string version;
    bool development = false;  // with the developers' tools
};
