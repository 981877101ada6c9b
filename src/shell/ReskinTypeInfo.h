#pragma once

#include <string_view>

namespace shell {

enum class ReskinTypeInfoList {
    Zombie = 1,  // has the shelter, a game of its own
    Farm = 2,
};

// Which of the two looks the game has.
struct ReskinTypeInfo {
    // Goes by the application's id. Throws when the id names neither, which stops the start.
    static ReskinTypeInfoList Get(std::string_view applicationId);
};

}  // namespace shell
