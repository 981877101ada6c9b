#pragma once

class Collector;

namespace shell {
class UIWindowContainer;
}

namespace world {
class GameWorld;
}

namespace ui {

// The controls around the farm that the tutorial has already reached. The counters aren't among them: they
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

    // To be called whenever a part becomes available or is taken away.
    void Refresh();
    static void WatchParts(Collector& changes, world::GameWorld& game);

private:
    world::GameWorld& _game;
    const shell::UIWindowContainer& _windows;
    bool _isShown = false;
};

}  // namespace ui
