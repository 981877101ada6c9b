#include "managers/StaffCards.h"

#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "foundation/ObjectPool.h"
#include "managers/BuildingManagersView.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/ShopManagerItemView.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

namespace managers {

void StaffCards::Clear() {
    _shown.clear();
    _pool.Clear(_view->AutomationManager());
    for (const Ref<Object>& place : _view->OtherManagers()) {
        _pool.Clear(*place);
    }
}

ShopManagerItemView* StaffCards::ShowAutomationManager(Entity manager) {
    return Show(manager, _view->AutomationManager());
}

ShopManagerItemView* StaffCards::Show(Entity manager, Object& place) {
    ShopManagerItemView* const card = _factory.GetManagerView(manager, place, true);
    if (card) {
        _shown.emplace_back(manager, card);
    }
    return card;
}

Signal<>& StaffCards::Changed() { return _factory.cardsChanged; }

void StaffCards::Update() {
    for (const auto& [manager, card] : _shown) {
        _factory.UpdateViewInstance(*card, manager);
    }
}

// The building's other managers, in the order person, animal, tool.
void StaffCards::ShowOthers(Entity building) {
    const auto* others = building.Try<world::OtherManagers>();
    if (!others) {
        LogError("Dont hasOtherManagers component");
        return;
    }
    std::vector<Entity> shown;
    for (const Entity manager : _game.Select(All<world::Manager, world::ManagerDefinition>())) {
        if (std::ranges::count(others->ids, manager.Get<world::Manager>().id) > 0 &&
            TakesPart(_game, manager, _levels.LevelType())) {
            shown.push_back(manager);
        }
    }
    std::ranges::stable_sort(
        shown, {}, [](Entity manager) { return manager.Get<world::ManagerDefinition>().model->cardType; });
    const auto& places = _view->OtherManagers();
    for (std::size_t i = 0; i < std::min(shown.size(), places.size()); ++i) {
        Show(shown[i], *places[i]);
    }
}

}  // namespace managers

template<>
Type Describe<managers::StaffCards>() {
    return Class<managers::StaffCards>("Managers.StaffCards")
        .Needs<shell::ViewContainer<managers::BuildingManagersView>, managers::ManagersItemViewFactory,
               foundation::ObjectPool, world::GameWorld, economy::LevelsService>();
}
