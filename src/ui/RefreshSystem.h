#pragma once

#include "engine/entity/System.h"

namespace ui {

// Shows something of the game at the start, and again after each change of what it watches.
class RefreshSystem : public ReactiveSystem {
public:
    void Initialise() final { Refresh(); }

protected:
    virtual void Refresh() = 0;

private:
    void React(std::span<const Entity>) final { Refresh(); }
};

}  // namespace ui
