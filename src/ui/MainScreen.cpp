#include "ui/MainScreen.h"

#include "engine/core/Expect.h"
#include "engine/core/Needs.h"
#include "engine/entity/Collector.h"
#include "offers/OffersView.h"
#include "quests/QuestPanelView.h"
#include "settings/EnterSettingsView.h"
#include "shell/UIWindowContainer.h"
#include "ui/BottomMainScreenView.h"
#include "ui/StageNumberView.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace ui {

namespace {

template<class View>
std::vector<shell::UIWindow*> Find(const shell::UIWindowContainer& windows) {
    const std::vector<View*> views = windows.GetWindows<View>();
    return {views.begin(), views.end()};
}

// One at each side.
std::vector<shell::UIWindow*> FindOffers(const shell::UIWindowContainer& windows) {
    auto* const left = windows.GetWindow<offers::OffersView>("Left");
    auto* const right = windows.GetWindow<offers::OffersView>("Right");
    Expect(left && right, "The main screen has no place for offers.");
    return {left, right};
}

// One panel, and the flag of the game that makes it available.
struct Part {
    bool (*isAvailable)(const world::GameWorld& game);
    void (*watch)(Collector& changes, world::GameWorld& game);
    std::vector<shell::UIWindow*> (*windows)(const shell::UIWindowContainer& windows);
};

template<class View>
constexpr Part Always() {
    return {[](const world::GameWorld&) { return true; }, [](Collector&, world::GameWorld&) {}, Find<View>};
}
template<class Flag>
constexpr Part When(std::vector<shell::UIWindow*> (*find)(const shell::UIWindowContainer& windows)) {
    return {[](const world::GameWorld& game) { return game.Has<Flag>(); },
            [](Collector& changes, world::GameWorld& game) { changes.Watch(game.Select<Flag>(), On::Both); },
            find};
}

constexpr Part allParts[] = {
    When<world::BottomAvailableShow>(Find<BottomMainScreenView>),
    Always<StageNumberView>(),
    When<world::QuestAvailableShow>(Find<quests::QuestPanelView>),
    When<world::SettingsAvailableShow>(Find<settings::EnterSettingsView>),
    When<world::AvailableOffers>(FindOffers),
};

}  // namespace

void MainScreen::WatchParts(Collector& changes, world::GameWorld& game) {
    for (const Part& part : allParts) {
        part.watch(changes, game);
    }
}

void MainScreen::Show() {
    _isShown = true;
    Refresh();
}

void MainScreen::Hide() {
    _isShown = false;
    Refresh();
}

void MainScreen::Refresh() {
    for (const Part& part : allParts) {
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
