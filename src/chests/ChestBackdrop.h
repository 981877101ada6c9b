#pragma once

#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

#include <string>

class Clock;
class Loop;
class RtManager;

namespace chests {

class ChestView;

// Replaces the farm by a picture of it behind an open chest, also while one chest follows another.
class ChestBackdrop {
public:
    ChestBackdrop(Lifetime& scopeLife, shell::ViewContainer<ChestView> view, Loop& loop,
                  RtManager& screenshots, Clock& clock)
        : life(scopeLife), _view(view), _loop(loop), _screenshots(screenshots), _clock(clock) {}
    ~ChestBackdrop();

    Promise<> Prepare(Lifetime& opening);
    void CoverFarm();
    void ShowFarm();
    void Free();  // once the window has gone

    Lifetime& life;

private:
    bool FollowsWindow() const;

    shell::ViewContainer<ChestView> _view;
    Loop& _loop;
    RtManager& _screenshots;
    Clock& _clock;
    std::string _picture;
};

}  // namespace chests
