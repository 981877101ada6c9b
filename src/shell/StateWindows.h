#pragma once

#include <vector>

namespace shell {

class IState;

// Decides which windows of states are open at the same time: the current one, and at most one behind it.
// States are only told of changes.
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
