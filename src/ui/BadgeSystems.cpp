#include "economy/CollectionController.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"
#include "shop/IShopNews.h"
#include "towns/IBonusLevels.h"
#include "ui/BadgeController.h"
#include "ui/BottomMainScreenView.h"
#include "ui/RefreshSystem.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Queries.h"

#include <algorithm>

namespace ui {

using shell::ViewContainer;
using towns::IBonusLevels;
using world::GameWorld;
using world::New;
using world::Opened;

// Each subclass updates the badge, a red dot with a number, on one button of the bar, such as the shop, the
// managers or the collections.
class ButtonBadgeSystem : public RefreshSystem {
public:
    explicit ButtonBadgeSystem(ViewContainer<BottomMainScreenView> bar) : _bar(bar) {}

protected:
    ViewContainer<BottomMainScreenView> _bar;
};

// `shop/Entries` says what counts as new in the shop, and for how long.
class ShopButtonBadgeSystem final : public ButtonBadgeSystem {
public:
    ShopButtonBadgeSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar,
                          Maybe<shop::IShopNews> news)
        : ButtonBadgeSystem(bar), _news(news) {
        changes.Watch(game.Select<world::FreeChestByAds>(), On::Both);
        changes.Watch(game.Select(All<world::FreeChestByAds>().None<world::GlobalTimer>()), On::Both);
    }

private:
    void Refresh() override { _bar->SetShopBadge(_news && _news->AnyUnseenShopItemsPresent()); }

    Maybe<shop::IShopNews> _news;
};

// Managers who stay at home, or in the town of an event, aren't in the list that the button opens.
class ManagersButtonBadgeSystem final : public ButtonBadgeSystem {
public:
    ManagersButtonBadgeSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar,
                              const economy::LevelsService& levels)
        : ButtonBadgeSystem(bar),
          _game(game),
          _levels(levels),
          _new(game.Select(All<world::Manager, world::ManagerDefinition, New>())) {
        changes.Watch(_new, On::Both);
    }

private:
    void Refresh() override {
        _bar->newManagerBadge->SetCount(static_cast<int>(std::ranges::count_if(
            _new, [this](Entity manager) { return TakesPart(_game, manager, _levels.LevelType()); })));
    }

    const GameWorld& _game;
    const economy::LevelsService& _levels;
    Group& _new;
};

class BonusLevelsButtonBadgeSystem final : public ButtonBadgeSystem {
public:
    BonusLevelsButtonBadgeSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar,
                                 const IBonusLevels& levels)
        : ButtonBadgeSystem(bar),
          _game(game),
          _levels(levels),
          _new(game.Select(All<world::BonusLvlAttempt, New, Opened>())),
          _ready(game.Select(All<world::BonusLvlAttempt, Opened>().None<world::GlobalTimer>())) {
        changes.Watch(_new, On::Both);
        changes.Watch(_ready, On::Both);
        changes.Watch(game.Select<world::BonusLevelsActiveBadgeState>(), On::Both);
        changes.Watch(game.Select<world::BonusLevelsUnlocked>(), On::Both);
    }

private:
    void Refresh() override {
        const bool shown = _game.Has<world::BonusLevelsUnlocked>() && !_levels.IsBonusLevelActive();
        _bar->bonusLevelsBadge->SetCount(shown ? Count() : 0);
    }

    // Counts new bonus towns; if there are none, those that can be played, until the player has seen them.
    int Count() {
        using enum world::NotifyShowState;
        const auto state = world::GetNotifyState<world::BonusLevelsActiveBadgeState>(_game);
        int count = static_cast<int>(_new.Size());
        if (state != Shown && count == 0) {
            count = _levels.ActiveLevelId() != 0 ? 1 : static_cast<int>(_ready.Size());
        }
        if (count > 0 && state != Shown && state != Planned) {  // a change would call this system again
            _game.Replace<world::BonusLevelsActiveBadgeState>(Planned);
        }
        return count;
    }

    GameWorld& _game;
    const IBonusLevels& _levels;
    Group& _new;
    Group& _ready;
};

class CollectionsButtonBadgeSystem final : public ButtonBadgeSystem {
public:
    CollectionsButtonBadgeSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar,
                                 Maybe<economy::CollectionController> collections)
        : ButtonBadgeSystem(bar),
          _game(game),
          _collections(collections),
          _new(game.Select(All<world::Collection, New, Opened>())),
          _opened(game.Select(All<world::Collection, Opened>())) {
        changes.Watch(_new, On::Both);
        changes.Watch(_opened, On::Both);
        changes.Watch(game.Select(All<world::CollectionItem, world::CollectedCount>()), On::Both);
        changes.Watch(game.Select<world::CollectionsUnlocked>(), On::Both);
    }

private:
    void Refresh() override {
        _bar->collectionsBadge->SetCount(_game.Has<world::CollectionsUnlocked>() ? Count() : 0);
    }

    // Counts new collections; if there are none, a 1 says that one can be collected.
    int Count() const {
        if (!_new.Empty() || !_collections) {
            return static_cast<int>(_new.Size());
        }
        for (const Entity collection : _opened) {
            if (_collections->CanCollect(collection)) {
                return 1;
            }
        }
        return 0;
    }

    GameWorld& _game;
    Maybe<economy::CollectionController> _collections;
    Group& _new;
    Group& _opened;
};

}  // namespace ui

using namespace ui;

template<>
Type Describe<ShopButtonBadgeSystem>() {
    return Class<ShopButtonBadgeSystem>("Ui.ShopButtonBadgeSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>, Maybe<shop::IShopNews>>();
}
template<>
Type Describe<ManagersButtonBadgeSystem>() {
    return Class<ManagersButtonBadgeSystem>("Ui.ManagersButtonBadgeSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>, economy::LevelsService>();
}
template<>
Type Describe<BonusLevelsButtonBadgeSystem>() {
    return Class<BonusLevelsButtonBadgeSystem>("Ui.BonusLevelsButtonBadgeSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>, IBonusLevels>();
}
template<>
Type Describe<CollectionsButtonBadgeSystem>() {
    return Class<CollectionsButtonBadgeSystem>("Ui.CollectionsButtonBadgeSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>, Maybe<economy::CollectionController>>();
}
