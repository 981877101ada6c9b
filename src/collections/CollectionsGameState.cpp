#include "collections/CollectionsGameState.h"

#include "collections/CollectionItemShopGameState.h"
#include "collections/CollectionItemSlotView.h"
#include "collections/CollectionListView.h"
#include "collections/CollectionPictures.h"
#include "collections/CollectionsView.h"
#include "definitions/Rewards.h"
#include "economy/CollectionController.h"
#include "economy/CollectionStrength.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/EnumName.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "notices/RewardNoticeController.h"
#include "shell/IAssetProvider.h"
#include "states/GameStateMachine.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

#include <algorithm>

using namespace definitions;

namespace collections {

namespace {

constexpr std::string_view unlockTerm = "Window/Collections/Item/LevelRequired";
constexpr std::string_view getRewardTerm = "Window/Collections/Item/Reward";

std::string PartOf(int owned, int required) { return std::to_string(owned) + "/" + std::to_string(required); }

// How many copies of a card the player has, of how many it takes. The slot is grey until there are enough.
void ShowCount(CollectionItemSlotView& slot, Entity card, const CollectionItemPrice& price, bool animated) {
    const int owned = world::ValueOf<world::CollectedCount>(card);
    slot.SetAmount(PartOf(owned, price.count));
    slot.SetIsEnough(owned >= price.count);
    slot.SetOwned(owned, animated);
}

}  // namespace

CollectionsGameState::CollectionsGameState(Lifetime& town, world::GameWorld& game,
                                           shell::ViewContainer<CollectionsView> view,
                                           Later<states::GameStateMachine> machine,
                                           shell::IAssetProvider& assets,
                                           economy::CollectionController& collections,
                                           foundation::ObjectPool& pool, const Localisation& texts,
                                           const notices::RewardNoticeController& notices)
    : _town(town),
      _view(view),
      _machine(machine),
      _assets(assets),
      _collections(collections),
      _pool(pool),
      _texts(texts),
      _notices(notices),
      _collectionsGroup(
          game.Select(All<world::CollectionDefinition, world::CollectedProgress, world::RemainRewards>())),
      _collectionItemsGroup(game.Select(All<world::CollectionItem, world::CollectedCount>())),
      _collect(OneAtATime([this](int id) { return _collections.CollectCollection(id); })),
      _claim(OneAtATime([this](int id) { return _collections.ClaimRewardFromCollection(id); })) {}

void CollectionsGameState::OnEnter() {
    _view->backClick.Subscribe(Visit(), [this] { GoBack(); });
    _view->filterClick.Subscribe(Visit(), [this](CollectionType type) { FilterClick(type); });
    for (Group* group : {&_collectionsGroup, &_collectionItemsGroup}) {
        group->updated.Subscribe(Visit(), [this](const Change&) { _isChanged = true; });
    }
    UpdateView();
}

// One purchase changes many counts. They are shown together, once its notice has gone.
void CollectionsGameState::Update() {
    if (_isChanged && !_notices.IsActive()) {
        UpdateView();
    }
}

void CollectionsGameState::OnShowWindow(bool isGoingBack) {
    if (isGoingBack) {
        UpdateView();
    } else {
        FilterClick(CollectionType::Manager);
    }
    _view->Show(isGoingBack);
}

// The rows stay until the window has disappeared.
void CollectionsGameState::OnCloseWindow() {
    for (const Ref<CollectionListView>& view : _spawnedViews) {
        view->Cleanup();
    }
    _view->Hide().Then(_town, [this, views = std::exchange(_spawnedViews, {})] {
        for (const Ref<CollectionListView>& view : views) {
            if (view) {
                _pool.Recycle(view.Get());
            }
        }
    });
    _cachedFilter.reset();
    _cachedCollections.clear();
}

void CollectionsGameState::GoBack() { _machine->GoBackFrom(*this); }

void CollectionsGameState::FilterClick(CollectionType type) {
    _currentFilter = type;
    _view->SetFilterView(type);
    _view->ShowFromTop();
    UpdateView();
}

void CollectionsGameState::UpdateView() {
    _isChanged = false;
    if (_cachedFilter != _currentFilter) {
        _cachedFilter = _currentFilter;
        _cachedCollections = _collections.GetSortedCollections(_currentFilter);
    }
    for (Entity collection : _cachedCollections) {
        collection.Set<world::New>(false);
    }
    UpdateBadges();
    for (std::size_t i = 0; i < std::max(_cachedCollections.size(), _spawnedViews.size()); ++i) {
        CollectionListView& view = RowAt(i);
        const bool isShown = i < _cachedCollections.size();
        view.Owner().SetActive(isShown);
        if (isShown) {
            UpdateItemView(view, _cachedCollections[i]);
        }
    }
}

// A tab has a red dot when one of its collections is new or can be assembled.
void CollectionsGameState::UpdateBadges() {
    for (const EnumName& type : NamesOf(CollectionType{})) {
        const auto waits = [this, &type](Entity collection) {
            return collection.Get<world::CollectionDefinition>().model->type == CollectionType(type.value) &&
                   collection.Has<world::Opened>() &&
                   (collection.Has<world::New>() || _collections.CanCollect(collection));
        };
        _view->SetBadge(CollectionType(type.value), std::ranges::any_of(_collectionsGroup, waits));
    }
}

CollectionListView& CollectionsGameState::RowAt(std::size_t index) {
    if (index == _spawnedViews.size()) {
        _spawnedViews.emplace_back(_pool.Spawn<CollectionListView>(_view->ItemPrefab(), _view->ItemRoot()));
    }
    return *_spawnedViews[index];
}

void CollectionsGameState::UpdateItemView(CollectionListView& view, Entity collection) {
    const Row row = _collections.GetViewModel(collection);
    const bool isSame = view.id == row.id;
    if (!isSame) {
        InitializeItemView(view, row);
    }
    UpdateDynamicValues(view, row, isSame);
}

void CollectionsGameState::InitializeItemView(CollectionListView& view, const Row& row) {
    const CollectionModel& model = *row.model;
    view.Owner().name = "Collection #" + std::to_string(row.id);
    view.id = row.id;
    view.SetTitleTerm(model.nameTerm);
    view.SetBgColor(GetCollectionItemColor(model.type));
    view.SetCollectionImage(_assets.Picture(model.effect.viewName));
    if (const auto* chest = dynamic_cast<const ChestReward*>(model.collectReward.get())) {
        view.SetRewardImage(_assets.Picture(PictureNameOf(*chest)));
    }

    ShowCard(view.ResultSlot(), *row.resultModel);
    view.ResultSlot().SetAmount("");
    view.ResultSlot().onClick = [this, collection = row.entity, result = row.resultModel] {
        _machine->Enter<CollectionItemShopGameState>({collection, result, 0});
    };
    OfferCard(view.ActivatorSlot(), row.entity, row.activator, *model.activator);
    for (std::size_t i = 0; i < view.ItemSlots().size(); ++i) {
        OfferCard(*view.ItemSlots()[i], row.entity, row.items[i], *model.items[i]);
    }

    if (row.isUnlocked) {
        view.collectButtonClick = [this, id = row.id] { _collect(id); };
        view.rewardButtonClick = [this, id = row.id] { _claim(id); };
        view.SetNormalState();
    } else {
        view.collectButtonClick = {};
        view.rewardButtonClick = {};
        view.SetLockedState(_texts.Translate(unlockTerm, {std::to_string(model.unlockLevelId)}));
    }
}

void CollectionsGameState::ShowCard(CollectionItemSlotView& slot, const CollectionItemModelBase& card) {
    slot.SetBackground(_assets.Picture(GetCollectionItemSlot(card)));
    slot.SetIcon(_assets.Picture(card.iconName));
}

// A tap offers as many as are missing.
void CollectionsGameState::OfferCard(CollectionItemSlotView& slot, Entity collection, Entity card,
                                     const CollectionItemPrice& price) {
    ShowCard(slot, *card.Get<world::CollectionItemDefinition>().model);
    slot.onClick = [this, collection, card, required = price.count] {
        const int missing = required - world::ValueOf<world::CollectedCount>(card);
        _machine->Enter<CollectionItemShopGameState>(
            {collection, card.Get<world::CollectionItemDefinition>().model, std::max(missing, 1)});
    };
}

// What changes with each card: how many there are, the bonus, and the way to the next reward.
void CollectionsGameState::UpdateDynamicValues(CollectionListView& view, const Row& row, bool animated) {
    const CollectionModel& model = *row.model;
    view.SetCanCollect(row.isUnlocked && row.canCollectNow, animated);
    view.SetEffectProgress(economy::GetCollectionEffectChange(model, row.collectedTotal));
    view.ResultSlot().SetIsEnough(row.collectedTotal > 0);
    view.ResultSlot().SetOwned(row.collectedTotal, animated);
    ShowCount(view.ActivatorSlot(), row.activator, *model.activator, animated);
    for (std::size_t i = 0; i < view.ItemSlots().size(); ++i) {
        ShowCount(*view.ItemSlots()[i], row.items[i], *model.items[i], animated);
    }
    if (row.canGetReward) {
        view.SetProgress(1, false);
        view.SetProgressText(_texts.Translate(getRewardTerm));
    } else {
        view.SetProgress(float(row.collectedProgress) / float(model.collectCount), animated);
        view.SetProgressText(PartOf(row.collectedProgress, model.collectCount));
    }
}

}  // namespace collections

template<>
Type Describe<collections::CollectionsGameState>() {
    return Class<collections::CollectionsGameState>("Collections.CollectionsGameState")
        .Needs<Lifetime, world::GameWorld, shell::ViewContainer<collections::CollectionsView>,
               Later<states::GameStateMachine>, shell::IAssetProvider, economy::CollectionController,
               foundation::ObjectPool, Localisation, notices::RewardNoticeController>();
}
