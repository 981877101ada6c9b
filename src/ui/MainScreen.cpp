#include "ui/MainScreen.h"

#include "engine/core/Needs.h"
#include "shell/UIWindowContainer.h"
#include "ui/BottomMainScreenView.h"
#include "ui/EnterSettingsView.h"
#include "ui/StageNumberView.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace ui {

namespace {

template<class Flag>
bool Has(const world::GameWorld& game) {
    return game.Has<Flag>();
}
bool Always(const world::GameWorld&) { return true; }

template<class View>
std::vector<shell::UIWindow*> Find(const shell::UIWindowContainer& windows) {
    const std::vector<View*> views = windows.GetWindows<View>();
    return {views.begin(), views.end()};
}

struct Part {
    bool (*isAvailable)(const world::GameWorld& game);
    std::vector<shell::UIWindow*> (*windows)(const shell::UIWindowContainer& windows);
};
constexpr Part parts[] = {
    {Has<world::BottomAvailableShow>, Find<BottomMainScreenView>},
    {Always, Find<StageNumberView>},
    {Has<world::SettingsAvailableShow>, Find<EnterSettingsView>},
};

}  // namespace

void MainScreen::Show() {
    _isShown = true;
    Refresh();
}

void MainScreen::Hide() {
    _isShown = false;
    Refresh();
}

void MainScreen::Refresh() {
    for (const Part& part : parts) {
        const bool shown = _isShown && part.isAvailable(_game);
        for (shell::UIWindow* window : part.windows(_windows)) {
            shown ? window->Show() : window->Hide();
        }
    }
}

}  // namespace ui

template<>
Type Describe<ui::MainScreen>() {
    return Class<ui::MainScreen>("Ui.MainScreen").Needs<world::GameWorld, shell::UIWindowContainer>();
}
