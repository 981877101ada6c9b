#include "managers/ManagersGameState.h"

#include "economy/LevelsService.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/ManagersView.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

namespace managers {

ManagersGameState::ManagersGameState(world::GameWorld& game, shell::ViewContainer<ManagersView> view,
                                     ManagersItemViewFactory& cards,
                                     states::IGameStateHistoryController& history,
                                     const economy::LevelsService& levels)
    : _game(game), _view(view), _cards(cards), _history(history), _levels(levels) {}

void ManagersGameState::AfterSystems() { SpawnNewViews(); }

bool ManagersGameState::IsSpawned(Entity manager) const {
    return std::ranges::any_of(_spawned, [manager](const auto& card) { return card.first == manager; });
}

// Managers from home are listed only there, those of an event only in its town.
bool ManagersGameState::IsHere(Entity manager) const {
    return TakesPart(_game, manager, _levels.LevelType());
}

// All managers, even locked ones, are in the order of the data. New ones are added at the end.
void ManagersGameState::SpawnNewViews() {
    std::vector<Entity> missing;
    for (const Entity manager : _game.Select(All<world::Manager, world::ManagerDefinition>())) {
        if (IsHere(manager) && !IsSpawned(manager)) {
            missing.push_back(manager);
        }
    }
    std::ranges::stable_sort(
        missing, {}, [](Entity manager) { return manager.Get<world::ManagerDefinition>().model->sortOrder; });
    for (const Entity manager : missing) {
        if (ShopManagerItemView* card = _cards.GetManagerView(manager, _view->ManagersContent(), true)) {
            _spawned.emplace_back(manager, card);
        }
    }
    _view->RefreshComingSoonCards();
}

// Opening the list counts as seeing its new cards, so the red dot goes.
void ManagersGameState::OnEnter() {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _cards.cardsChanged.Subscribe(Visit(), [this] { UpdateCards(); });
    UpdateCards();
    SpawnNewViews();
    const auto see = [this](Entity manager) {
        if (IsHere(manager)) {
            manager.Set<world::New>(false);
        }
    };
    Group& unseen = _game.Select(All<world::Manager, world::ManagerDefinition, world::New>());
    unseen.added.Subscribe(Visit(), [see](const Change& change) { see(change.entity); });
    for (const Entity manager : unseen) {
        see(manager);
    }
}

void ManagersGameState::UpdateCards() {
    for (const auto& [manager, card] : _spawned) {
        _cards.UpdateViewInstance(*card, manager);
    }
}

void ManagersGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void ManagersGameState::OnCloseWindow() { _view->Hide(); }

}  // namespace managers

template<>
Type Describe<managers::ManagersGameState>() {
    return Class<managers::ManagersGameState>("Managers.ManagersGameState")
        .Is<states::IGameState, world::ILevelStart>()
        .Needs<world::GameWorld, shell::ViewContainer<managers::ManagersView>,
               managers::ManagersItemViewFactory, states::IGameStateHistoryController,
               economy::LevelsService>();
}
