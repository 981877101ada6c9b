#pragma once

class Collector;

namespace shell {
class UIWindowContainer;
}

namespace world {
class GameWorld;
}

namespace ui {

// The controls around the farm, as far as the tutorial has come to them. The counters are no part of it: they
// stay when other screens lie over the farm.
class MainScreen {
public:
    MainScreen(world::GameWorld& game, const shell::UIWindowContainer& windows)
        : _game(game), _windows(windows) {}

    // The buttons at the bottom, quests, settings and offers are hidden while a window lies over the farm,
    // such as the shop.
    void Hide();
    void Show();
    bool IsShown() const { return _isShown; }

    // Whenever a part was made available or taken away.
    void Refresh();
    static void WatchParts(Collector& changes, world::GameWorld& game);

private:
    world::GameWorld& _game;
    const shell::UIWindowContainer& _windows;
    bool _isShown = false;
};

}  // namespace ui
