#pragma once

#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"

namespace settings {
class EnterSettingsView;
}

namespace shell {
class DefinitionsHolder;
}

namespace shop {
class IShopNews;
}

namespace towns {
class ChangeLevelController;
}

namespace tutorial {
class ITutorial;
}

namespace ui {
class BottomMainScreenView;
}

namespace world {
class GameWorld;
}

namespace states {

class GameStateMachine;

// Where the buttons around the farm lead, such as that of the shop, and which of them are still locked.
class FarmButtons {
public:
    FarmButtons(Later<GameStateMachine> machine, world::GameWorld& game,
                const shell::DefinitionsHolder& definitions, const tutorial::ITutorial& tutorial,
                const shell::UIWindowContainer& windows, shell::ViewContainer<ui::BottomMainScreenView> bar,
                shell::ViewContainer<settings::EnterSettingsView> settings,
                Later<towns::ChangeLevelController> ways, const shop::IShopNews& news);

    void Bind(Lifetime& visit);

private:
    void OpenMap() const;
    void ChangeUpgradeMode();
    void ShowState();

    Later<GameStateMachine> _machine;
    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const tutorial::ITutorial& _tutorial;
    const shell::UIWindowContainer& _windows;
    shell::ViewContainer<ui::BottomMainScreenView> _bar;
    shell::ViewContainer<settings::EnterSettingsView> _settings;
    Later<towns::ChangeLevelController> _ways;
    const shop::IShopNews& _news;
};

}  // namespace states
