#include "chests/RewardItemViewFactory.h"

#include "chests/CollectionItemView.h"
#include "chests/CurrencyItemView.h"
#include "chests/CurrencyItemViewFactory.h"
#include "chests/RewardItemView.h"
#include "collections/CollectionPictures.h"
#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "engine/device/Localisation.h"
#include "managers/IManagerCards.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

using namespace definitions;

namespace chests {

bool RewardItemViewFactory::HasCard(const IReward& reward) const {
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&reward)) {
        return _managers && world::GetManagerEntity(_game, cards->managerId).Alive();
    }
    if (const auto* item = dynamic_cast<const CollectionItemReward*>(&reward)) {
        const auto& items = _definitions.Get<CollectionItemsListModel>();
        return items.TryGetItem(item->itemId) || items.TryGetResult(item->itemId);
    }
    return CurrencyItemViewFactory::HasView(reward);
}

RewardItemView& RewardItemViewFactory::NewCard(Object& parent) {
    const bool isEvent = _levels.LevelType() == LevelType::ThematicEvent;
    auto& card = _pool.Spawn<RewardItemView>(isEvent ? "RewardItemEvent" : "RewardItem", parent);
    card.Owner().SetActive(false);
    return card;
}

RewardItemView& RewardItemViewFactory::GetRewardCard(Entity manager, Object& parent) {
    RewardItemView& card = NewCard(parent);
    if (Object* face = _managers->SpawnManager(manager, card.Content())) {
        face->scale = {1, 1};  // a notice may have enlarged it
        card.SetItemView(*face, _pool);
    }
    return card;
}

RewardItemView& RewardItemViewFactory::GetRewardCard(const IReward& reward, Object& parent) {
    RewardItemView& card = NewCard(parent);
    if (Object* face = SpawnFace(reward, card.Content())) {
        card.SetItemView(*face, _pool);
    }
    return card;
}

CollectionItemView& RewardItemViewFactory::GetCollectionItemView(int itemId, Object& parent) {
    auto& view = _pool.Spawn<CollectionItemView>("CollectionItem", parent);
    SetCollectionItem(view, itemId);
    return view;
}

void RewardItemViewFactory::SetCollectionItem(CollectionItemView& view, int itemId) const {
    const CollectionItemModelBase& item = _definitions.Get<CollectionItemsListModel>().GetBaseItem(itemId);
    view.SetCardType(item.Type(), item.GetCollectionType());
    if (view.HasBg()) {
        view.SetBg(_assets.Picture(collections::GetCollectionItemBg(item)));
    }
    if (view.HasFg()) {
        view.SetFg(_assets.Picture(collections::GetCollectionItemFg(item)));
    }
    view.SetIcon(_assets.Picture(item.iconName));
    view.SetAmount("");
    view.SetName(_texts.Translate("Window/CollectionItemShop/" + std::string(NameOf(item.Type()))));
}

Object* RewardItemViewFactory::SpawnReward(const IReward& reward, Object& parent) {
    Object* const card = SpawnFace(reward, parent);
    if (!card) {
        return nullptr;
    }
    if (const auto* item = dynamic_cast<const CollectionItemReward*>(&reward)) {
        card->Require<CollectionItemView>().SetAmount("x" + std::to_string(item->count));
    }
    return card;
}

Object* RewardItemViewFactory::SpawnFace(const IReward& reward, Object& parent) {
    if (const auto* item = dynamic_cast<const CollectionItemReward*>(&reward)) {
        return &GetCollectionItemView(item->itemId, parent).Owner();
    }
    if (const auto* collection = dynamic_cast<const CollectionReward*>(&reward)) {
        const CollectionModel* model = _definitions.Find(&CollectionModel::id, collection->collectionId);
        return model ? &GetCollectionItemView(model->resultItemId, parent).Owner() : nullptr;
    }
    CurrencyItemView* const money = _currencies.GetCurrencyView(reward, parent);
    return money ? &money->Owner() : nullptr;
}

}  // namespace chests

template<>
Type Describe<chests::RewardItemViewFactory>() {
    return Class<chests::RewardItemViewFactory>("Chests.RewardItemViewFactory")
        .Is<chests::IRewardCards>()
        .Needs<chests::CurrencyItemViewFactory, shell::DefinitionsHolder, shell::IAssetProvider,
               foundation::ObjectPool, Localisation, world::GameWorld, economy::LevelsService,
               Maybe<managers::IManagerCards>>();
}
