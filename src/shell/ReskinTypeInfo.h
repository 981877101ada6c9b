#pragma once

#include <string_view>

namespace shell {

enum class ReskinTypeInfoList {
    Zombie = 1,  // has the shelter, a game of its own
    Farm = 2,
};

// Which of the two looks the game has.
struct ReskinTypeInfo {
    // The application's id tells. One that names neither fails, and so does the start.
    static ReskinTypeInfoList Get(std::string_view applicationId);
};

}  // namespace shell
