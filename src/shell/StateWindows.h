#pragma once

#include <vector>

namespace shell {

class IState;

// Which states have an open window. It calls them only when that changes.
class StateWindows {
public:
    void Show(IState& state, bool isGoingBack);
    void Close(IState& state);
    void CloseAll();

    // Leaves only the window of `current` open, over that of `behind`, which may be null.
    void Arrange(const IState& current, IState* behind, bool isGoingBack);

private:
    std::vector<IState*> _open;  // the oldest first
};

}  // namespace shell
