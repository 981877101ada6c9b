#include "shell/Console.h"

#include <algorithm>

namespace shell {

void Console::RegisterAction(std::string_view name, Callback<void()> run) {
    _actions.push_back({std::string(name), std::move(run)});
}

void Console::Run(std::string_view name) const {
    const auto action = std::find_if(_actions.begin(), _actions.end(),
                                     [name](const Action& one) { return one.name == name; });
    if (action != _actions.end()) {
        action->run();
    }
}

}  // namespace shell
