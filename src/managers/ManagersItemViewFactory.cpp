#include "managers/ManagersItemViewFactory.h"

#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "economy/CollectionStrength.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "managers/DetailedManagerGameState.h"
#include "managers/ShopManagerItemView.h"
#include "scene/BuildingResourceController.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

namespace managers {

namespace {

// The collection that helps the same building as this manager.
Entity FindCollection(world::GameWorld& game, const definitions::ManagerModel& manager) {
    const definitions::CollectionType type = ToCollectionType(manager.cardType);
    for (const Entity collection : game.Select<world::CollectionDefinition>()) {
        const definitions::CollectionModel& model = *collection.Get<world::CollectionDefinition>().model;
        if (model.resourceType == manager.resourceType && model.type == type) {
            return collection;
        }
    }
    return {};
}

}  // namespace

ManagersItemViewFactory::ManagersItemViewFactory(Lifetime& scopeLife, world::GameWorld& game,
                                                 const economy::LevelsService& levels,
                                                 const scene::BuildingResourceController& resources,
                                                 const Localisation& texts, shell::IAssetProvider& assets,
                                                 foundation::ObjectPool& pool,
                                                 Later<states::GameStateMachine> machine)
    : life(scopeLife),
      _game(game),
      _levels(levels),
      _resources(resources),
      _texts(texts),
      _assets(assets),
      _pool(pool),
      _machine(machine) {
    Follow(game.Select<world::Manager>());
    Follow(game.Select<world::CountCards>());
    Follow(game.Select<world::CollectedCount>());
}

void ManagersItemViewFactory::Follow(Group& changing) {
    const auto tell = [this](const Change&) { cardsChanged.Raise(); };
    changing.added.Subscribe(life, tell);
    changing.updated.Subscribe(life, tell);
}

ShopManagerItemView* ManagersItemViewFactory::GetManagerView(Entity manager, Object& parent,
                                                             bool enableUpgrades) {
    if (!manager.Alive() || !manager.Has<world::Manager>()) {
        LogError("Dont exist manager");
        return nullptr;
    }
    const definitions::ManagerModel& model = *manager.Get<world::ManagerDefinition>().model;
    const bool isEvent = _levels.LevelType() == definitions::LevelType::ThematicEvent;
    auto& view =
        _pool.Spawn<ShopManagerItemView>(isEvent ? "ShopManagerItemEvent" : "ShopManagerItem", parent);
    UpdateViewInstance(view, manager);
    view.onClickCard = [this, manager, enableUpgrades] {
        _machine->Enter<DetailedManagerGameState>(
            DetailedManagerGameState::Payload{.manager = manager, .enableUpgrade = enableUpgrades});
    };
    view.SetTappable(true);
    view.SetManagerType(model.cardType);
    view.SetEnabledButton(false);
    view.EnableExtraCount(false);
    view.SetManagerIcon(PictureOf(model));
    if (const std::string goods = PictureOfGoods(model); !goods.empty()) {
        view.SetResourceIcon(goods);
    }
    return &view;
}

std::string ManagersItemViewFactory::PictureOf(const definitions::ManagerModel& manager) const {
    return _assets.Picture(manager.iconName);
}

std::string ManagersItemViewFactory::PictureOfGoods(const definitions::ManagerModel& manager) const {
    constexpr auto simple = definitions::BuildingResourceViewType::Simple;
    const auto* goods = _resources.GetResourceModel(manager.resourceType, simple);
    return goods ? _assets.Picture(goods->uiViewName) : "";
}

Object* ManagersItemViewFactory::SpawnManager(Entity manager, Object& parent) {
    ShopManagerItemView* const view = GetManagerView(manager, parent, false);
    if (!view) {
        return nullptr;
    }
    view->SetTappable(false);
    view->SetOpened(true);
    const int level = std::max(1, manager.Get<world::Manager>().level);
    const definitions::ManagerModel& model = *manager.Get<world::ManagerDefinition>().model;
    view->SetUpgradeLevel(level);
    view->SetCurrentMultiplier(static_cast<float>(model.GetCurrentLevelSpec(level).multiplier));
    return &view->Owner();
}

Object* ManagersItemViewFactory::SpawnCards(const definitions::ManagersCardReward& cards, Object& parent) {
    Object* const card = SpawnManager(world::GetManagerEntity(_game, cards.managerId), parent);
    if (card) {
        auto& view = card->Require<ShopManagerItemView>();
        view.SetCount(std::to_string(cards.countCards));
        view.EnableExtraCount(true);
    }
    return card;
}

// The collection's bonus on a manager's card.
void ManagersItemViewFactory::ShowCollection(ShopManagerItemView& view, Entity manager) {
    const definitions::ManagerModel& model = *manager.Get<world::ManagerDefinition>().model;
    const Entity collection =
        _game.Has<world::CollectionsUnlocked>() && TakesPart(_game, manager, _levels.LevelType())
            ? FindCollection(_game, model)
            : Entity();
    view.SetAvailableCollection(collection.Alive());
    if (!collection.Alive()) {
        return;
    }
    const definitions::CollectionModel& effect = *collection.Get<world::CollectionDefinition>().model;
    view.SetStatsIcon(_assets.Picture(effect.effect.viewName));
    const int collected = world::ValueOf<world::CollectedCount>(collection);
    const Group& opened = _game.Select(All<world::Collection, world::Opened>());
    const bool isShown = collected > 0 && opened.First().Alive();
    view.SetStatsEnabled(isShown);
    if (isShown) {
        view.SetStatsText(economy::GetCollectionEffectValue(effect, collected));
    }
}

// What a manager's card says, and whether an arrow shows that a promotion is possible.
void ManagersItemViewFactory::UpdateViewInstance(ShopManagerItemView& view, Entity manager) {
    const definitions::ManagerModel& model = *manager.Get<world::ManagerDefinition>().model;
    const int cards = world::ValueOf<world::CountCards>(manager);
    // A manager's first card means level 1, even if the rules notice it only a moment later.
    const int level = std::max(manager.Get<world::Manager>().level, cards > 0 ? 1 : 0);
    const definitions::ManagerLevelModel& current = model.GetCurrentLevelSpec(level);

    ShowCollection(view, manager);
    view.SetName(_texts.Translate("Managers/" + model.id));
    view.SetOpened(level > 0);
    view.SetCurrentMultiplier(static_cast<float>(current.multiplier));
    view.SetCardsCount(cards, current.requiredCards);
    view.EnableCardsCount(!IsAway(_game, manager));
    view.SetAvailableUpgrade(manager.Has<world::CountCards>() && cards >= current.requiredCards);
    if (model.IsLastLevel(level)) {
        view.SetMaxLevel();
    }
    view.SetUpgradeLevel(level);
}

}  // namespace managers

template<>
Type Describe<managers::ManagersItemViewFactory>() {
    return Class<managers::ManagersItemViewFactory>("Managers.ManagersItemViewFactory")
        .Is<managers::IManagerCards>()
        .Needs<Lifetime, world::GameWorld, economy::LevelsService, scene::BuildingResourceController,
               Localisation, shell::IAssetProvider, foundation::ObjectPool,
               Later<states::GameStateMachine>>();
}
