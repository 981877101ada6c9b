#include "collections/CollectionItemShopMediator.h"

#include "chests/CollectionItemView.h"
#include "chests/RewardItemViewFactory.h"
#include "collections/CollectionItemShopView.h"
#include "economy/CollectionController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "engine/core/OneAtATime.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "shell/DefinitionsHolder.h"
#include "world/Collections.h"
#include "world/Queries.h"

using namespace definitions;

namespace collections {

namespace {

constexpr std::string_view buyTerm = "Window/CollectionItemShop/Buy";
constexpr std::string_view warningTerm = "Window/CollectionItemShop/ReachLevel";
constexpr std::string_view itemDescDefaultTerm = "Window/CollectionItemShop/Info/Default";
constexpr std::string_view itemDescBarnTrainTerm = "Window/CollectionItemShop/Info/BarnTrain";
constexpr std::string_view itemDescResultItemTerm = "Window/CollectionItemShop/Info/ResultItem";

}  // namespace

void CollectionItemShopMediator::Open(Entity collection, const CollectionItemModelBase& card,
                                      int purchaseCount, Callback<void()> onBuy) {
    Lifetime& open = _open.Begin(life);
    _onBuy = std::move(onBuy);
    Entity owned = collection;  // a result is owned as often as its collection was assembled
    _view->SetTitleTerm(card.nameTerm);
    const CollectionModel& model = *collection.Get<world::CollectionDefinition>().model;
    if (const auto* item = dynamic_cast<const CollectionItemModel*>(&card)) {
        owned = _collections.GetCollectionItem(item->id);
        ShowForSale(model);
        ShowPrice(*item, purchaseCount);
        _view->onClickBuy.Subscribe(
            open, OneAtATime([this, owned, purchaseCount] { return Buy(owned, purchaseCount); }));
    } else {
        ShowResult(model);
    }
    _pool.Clear(_view->ItemViewRoot());
    _cards.GetCollectionItemView(card.id, _view->ItemViewRoot())
        .SetAmount(std::to_string(world::ValueOf<world::CollectedCount>(owned)));
}

// What the complete collection improves.
void CollectionItemShopMediator::ShowResult(const CollectionModel& collection) {
    const Building& building = _definitions.Get<BuildingModelList>()[collection.resourceType];
    const std::string effect =
        _texts.Translate("Collections/Effect/" + std::string(NameOf(collection.effect.effectType)),
                         {_texts.Translate(building->nameTerm)});
    _view->SetDescription(effect + "\n" + _texts.Translate(itemDescResultItemTerm));
    _view->SetWarning(false);
    _view->SetBtnState(false, false);
}

// The button is grey until the town named in the text is finished.
void CollectionItemShopMediator::ShowForSale(const CollectionModel& collection) {
    const bool isForSale = _collections.IsForSale(collection);
    const LevelModel* const level = _levels.GetLevelById(collection.unlockBuyAfterLevel);
    const std::string levelName = level ? _texts.Translate(level->levelNameTerm) : std::string();
    const bool helpsBarnOrTrain = collection.resourceType == BuildingResourceType::Train ||
                                  collection.resourceType == BuildingResourceType::Barn;
    _view->SetDescription(
        _texts.Translate(helpsBarnOrTrain ? itemDescBarnTrainTerm : itemDescDefaultTerm, {levelName}));
    _view->SetWarning(!isForSale, isForSale ? "" : _texts.Translate(warningTerm, {levelName}));
    _view->SetBtnState(true, isForSale);
}

// The missing cards are bought together.
void CollectionItemShopMediator::ShowPrice(const CollectionItemModel& card, int purchaseCount) {
    const std::string buy = _texts.Translate(buyTerm, {std::to_string(purchaseCount)});
    _view->SetBtnText(buy);
    _finance.GetLabel(GetMultiplied(card.price, purchaseCount))
        .Then(_open.Life(), [this, buy](const std::string& price) { _view->SetBtnText(buy + "\n" + price); });
}

Promise<economy::Deal> CollectionItemShopMediator::Buy(Entity card, int purchaseCount) {
    return _collections.TryPurchaseItem(card, purchaseCount).Then(_open.Life(), [this](economy::Deal deal) {
        if (deal == economy::Deal::Done && _onBuy) {
            _onBuy();
        }
    });
}

// The card stays while the window fades away.
void CollectionItemShopMediator::Dispose() { _open.End(); }

}  // namespace collections

template<>
Type Describe<collections::CollectionItemShopMediator>() {
    return Class<collections::CollectionItemShopMediator>("Collections.CollectionItemShopMediator")
        .Needs<Lifetime, economy::IFinanceProcessor,
               shell::ViewContainer<collections::CollectionItemShopView>, economy::CollectionController,
               economy::LevelsService, shell::DefinitionsHolder, chests::RewardItemViewFactory,
               foundation::ObjectPool, Localisation>();
}
