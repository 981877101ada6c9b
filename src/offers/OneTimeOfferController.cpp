#include "offers/OneTimeOfferController.h"

#include "definitions/Rewards.h"
#include "engine/core/FindIn.h"
#include "offers/PackTiming.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IGameInitializer.h"
#include "shop/ShopGameState.h"
#include "shop/ShopPackGameState.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

using namespace definitions;

namespace offers {

namespace {

template<class T>
const T* FirstOf(const PackReward& pack) {
    for (const Reward& reward : pack.rewards) {
        if (const auto* found = dynamic_cast<const T*>(reward.get())) {
            return found;
        }
    }
    return nullptr;
}

}  // namespace

bool OneTimeOfferController::TryGenerateOneTimeOffer(const ManagersCardPrice& missing,
                                                     Callback<void()> onClose) {
    const OneTimeManagerOfferModel* model = FindTemplate(missing);
    const std::string variant = "_" + missing.managerId;
    if (!model || !_build.IsInAppsAvailable() ||
        !_timing.MayAnswer(std::to_string(model->shopItemModel->id) + variant) ||
        _machine->IsActive<shop::ShopGameState>()) {
        return false;
    }
    const ShopItemModel& entry = *model->shopItemModel;
    auto pack = std::make_shared<PackReward>(dynamic_cast<const PackReward&>(*entry.reward));
    const int cards = static_cast<int>(model->countCards.max);
    pack->rewards = {std::make_shared<ManagersCardReward>(cards, missing.managerId), PiesOf(*model, *pack)};
    pack->viewTag.clear();
    auto item = std::make_shared<ShopItemModel>(
        ShopItemModel{.id = entry.id, .price = entry.price, .reward = pack, .bgPreset = entry.bgPreset});
    auto closed = onClose ? std::make_shared<const Callback<void()>>(std::move(onClose)) : nullptr;
    _machine->Enter<shop::ShopPackGameState>(
        shop::ShopPackPayload{.item = std::move(item),
                              .hasBackButtonDelay = true,
                              .placement = shop::OfferPlacement::ManagerView,
                              .offerIdPostfix = variant,
                              .onClose = std::move(closed)});
    return true;
}

// The size of the offer depends on how many cards the manager lacks.
const OneTimeManagerOfferModel* OneTimeOfferController::FindTemplate(const ManagersCardPrice& price) const {
    const Entity manager = world::GetManagerEntity(_game, price.managerId);
    const int held = manager.Alive() ? world::ValueOf<world::CountCards>(manager) : 0;
    const auto lacking = static_cast<float>(price.countCards - held);
    const auto& models = _definitions.All<OneTimeManagerOfferModel>();
    return FindIn(models, [lacking](const OneTimeManagerOfferModel& model) {
        return model.countCards.IsInRange(lacking);
    });
}

// In an event's town, that town's pies if the pack has a picture of them; else the usual ones.
Reward OneTimeOfferController::PiesOf(const OneTimeManagerOfferModel& model, const PackReward& pack) const {
    const double amount = model.countPie.max;
    const auto* ofEvent = FirstOf<EventPieCurrencyReward>(pack);
    if (_game.Has<world::UseEventPieCurrency>() && ofEvent && !ofEvent->ViewId().empty()) {
        return std::make_shared<EventPieCurrencyReward>(amount, ofEvent->ViewId());
    }
    const auto* pies = FirstOf<PieCurrencyReward>(pack);
    return std::make_shared<PieCurrencyReward>(amount, pies ? pies->ViewId() : "");
}

}  // namespace offers

template<>
Type Describe<offers::OneTimeOfferController>() {
    return Class<offers::OneTimeOfferController>("Offers.OneTimeOfferController")
        .Is<offers::IManagerOffers>()
        .Needs<world::GameWorld, shell::IGameInitializer, shell::DefinitionsHolder, offers::PackTiming,
               Later<states::GameStateMachine>>();
}
