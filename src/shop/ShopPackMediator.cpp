#include "shop/ShopPackMediator.h"

#include "chests/ChestInfoGameState.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "engine/device/Localisation.h"
#include "shell/IAssetProvider.h"
#include "shop/Entries.h"
#include "shop/ShopChestItemView.h"
#include "shop/ShopPackView.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"

#include <cmath>

using namespace definitions;

namespace shop {

bool ShopPackMediator::SetPack(std::shared_ptr<const ShopItemModel> item) {
    const auto& pack = static_cast<const PackReward&>(*item->reward);
    const OfferLayoutPreset* places = _view->GetLayoutPreset(pack.rewards.size());
    if (!places) {
        return false;
    }
    _item = std::move(item);
    _view->SetPreset(_item->bgPreset.value_or(OfferPackPresetEnum::Violet));
    SetPackViews(pack, *places);
    _view->SetDiscountLabel(pack.percentOff);
    _view->ShowPrice(_finance.GetLabel(_item->price), pack.fakePriceMult);
    _view->SetTitle(_texts.Translate(pack.term));
    if (HasTimer(*_item)) {
        _view->SetPicture(_assets.Picture(pack.offerIconId));
    }
    const bool hasDescription = !HasTimer(*_item) && !pack.termDescription.empty();
    _view->SetDescription(hasDescription ? _texts.Translate(pack.termDescription) : "");
    _secondsShown = -1;
    UpdateTimers();
    return true;
}

void ShopPackMediator::SetPackViews(const PackReward& pack, const OfferLayoutPreset& places) {
    const std::vector<Ref<IShopBaseItemView>>& views = _cards.Spawn(pack.rewards, places);
    for (std::size_t i = 0; i < views.size(); ++i) {
        if (auto* chest = dynamic_cast<OfferChestItemView*>(views[i].Get())) {
            chest->SetInfoButtonEnabled(true);
            chest->onClickInfo = [this, reward = pack.rewards[i]] {
                _machine->Enter<chests::ChestInfoGameState>(
                    std::dynamic_pointer_cast<const ChestReward>(reward));
            };
        }
    }
}

int ShopPackMediator::SecondsLeft() const { return static_cast<int>(std::ceil(GetTime(*_item, _game))); }

bool ShopPackMediator::LastChance() const { return HasTimer(*_item) && SecondsLeft() <= 0; }

void ShopPackMediator::UpdateTimers() {
    const int seconds = SecondsLeft();
    if (std::exchange(_secondsShown, seconds) == seconds) {
        return;
    }
    HasTimer(*_item) ? _view->SetTimer(seconds) : _view->SetOneTimeTag();
}

}  // namespace shop

template<>
Type Describe<shop::ShopPackMediator>() {
    using namespace shop;
    return Class<ShopPackMediator>("Shop.ShopPackMediator")
        .Needs<shell::ViewContainer<ShopPackView>, IShopItems, foundation::ObjectPool,
               economy::IFinanceProcessor, shell::IAssetProvider, Localisation, world::GameWorld,
               Later<states::GameStateMachine>>();
}
