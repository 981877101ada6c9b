#pragma once

#include "engine/core/Callback.h"

#include <string>
#include <string_view>
#include <vector>

namespace shell {

// What developers can do while the game runs, by names that they read.
class Console {
public:
    struct Action {
        std::string name;
        Callback<void()> run;
    };

    void RegisterAction(std::string_view name, Callback<void()> run);
    void UnregisterAction(std::string_view name);
    void Run(std::string_view name) const;  // nothing when there is none of that name

    const std::vector<Action>& Actions() const { return _actions; }

private:
    std::vector<Action> _actions;
};

}  // namespace shell
