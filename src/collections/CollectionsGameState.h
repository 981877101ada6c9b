#pragma once

#include "definitions/Collections.h"
#include "engine/core/Callback.h"
#include "engine/core/Needs.h"
#include "engine/entity/Entity.h"
#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

#include <optional>
#include <vector>

class Group;
class Localisation;

namespace economy {
class CollectionController;
struct CollectionStateViewModel;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace notices {
class RewardNoticeController;
}

namespace shell {
class IAssetProvider;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace collections {

class CollectionItemSlotView;
class CollectionListView;
class CollectionsView;

// All collections of the chosen type. Their rows keep their places until another type is chosen, even when a
// set has just been completed.
class CollectionsGameState final : public states::IGameState,
                                   public shell::IEnterState,
                                   public shell::IUiWindowState,
                                   public states::IUpdatable {
public:
    static constexpr Traits traits = PersistentState | FullScreenWindow;

    CollectionsGameState(Lifetime& town, world::GameWorld& game, shell::ViewContainer<CollectionsView> view,
                         Later<states::GameStateMachine> machine, shell::IAssetProvider& assets,
                         economy::CollectionController& collections, foundation::ObjectPool& pool,
                         const Localisation& texts, const notices::RewardNoticeController& notices);

    void OnEnter() override;
    void Update() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    using Row = economy::CollectionStateViewModel;

    void GoBack();
    void FilterClick(definitions::CollectionType type);

    void UpdateView();
    void UpdateBadges();
    CollectionListView& RowAt(std::size_t index);
    void UpdateItemView(CollectionListView& view, Entity collection);
    void InitializeItemView(CollectionListView& view, const Row& row);
    void ShowCard(CollectionItemSlotView& slot, const definitions::CollectionItemModelBase& card);
    void OfferCard(CollectionItemSlotView& slot, Entity collection, Entity card,
                   const definitions::CollectionItemPrice& price);
    void UpdateDynamicValues(CollectionListView& view, const Row& row, bool animated);

    Lifetime& _town;
    shell::ViewContainer<CollectionsView> _view;
    Later<states::GameStateMachine> _machine;
    shell::IAssetProvider& _assets;
    economy::CollectionController& _collections;
    foundation::ObjectPool& _pool;
    const Localisation& _texts;
    const notices::RewardNoticeController& _notices;
    Group& _collectionsGroup;
    Group& _collectionItemsGroup;

    Callback<void(int)> _collect;  // of the collection with that id
    Callback<void(int)> _claim;
    std::vector<Ref<CollectionListView>> _spawnedViews;
    definitions::CollectionType _currentFilter{};
    std::optional<definitions::CollectionType> _cachedFilter;
    std::vector<Entity> _cachedCollections;
    bool _isChanged = false;  // since the rows were written
};

}  // namespace collections
