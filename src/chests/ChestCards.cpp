#include "chests/ChestCards.h"

#include "chests/ChestView.h"
#include "chests/RewardItemView.h"
#include "chests/RewardItemViewFactory.h"
#include "definitions/Managers.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Types.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/motion/Tween.h"
#include "foundation/ObjectPool.h"
#include "scene/Prefab.h"
#include "shell/IAssetProvider.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>

using namespace definitions;

namespace chests {

namespace {

constexpr float flight = .4f;  // seconds for a card to fly out of the chest

}  // namespace

ManagerCardType ChestCards::TypeOfCard(const ManagersCardReward& cards) const {
    const Entity manager = world::GetManagerEntity(_game, cards.managerId);
    return manager.Get<world::ManagerDefinition>().model->cardType;
}

int ChestCards::OrderOf(const IReward& reward) const {
    const auto* cards = dynamic_cast<const ManagersCardReward*>(&reward);
    return LookOf(reward).order + (cards ? static_cast<int>(TypeOfCard(*cards)) : 0);
}

// The order in which the cards fly out of the chest.
RewardList ChestCards::InOrder(const RewardList& rewards) const {
    RewardList shown;
    std::ranges::copy_if(rewards, std::back_inserter(shown),
                         [this](const Reward& reward) { return _factory.HasCard(*reward); });
    std::ranges::stable_sort(shown, {}, [this](const Reward& reward) {
        return std::pair(OrderOf(*reward), ClassNameOf(*reward));
    });
    return shown;
}

void ChestCards::Prepare(std::span<const Reward> rewards) {
    Recycle();
    for (const Reward& reward : rewards) {
        try {
            _cards.emplace_back(Spawn(*reward));
        } catch (const std::exception& failure) {  // the player must get to the end of the chest
            LogError("No card for " + reward->ToString() + ": " + failure.what());
        }
    }
}

RewardItemView& ChestCards::Spawn(const IReward& reward) {
    Object& parent = _view->Container();
    RewardItemView* card = nullptr;
    std::string flash = "Currency";
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&reward)) {
        card = &_factory.GetRewardCard(world::GetManagerEntity(_game, cards->managerId), parent);
        flash = NameOf(TypeOfCard(*cards));
    } else {
        card = &_factory.GetRewardCard(reward, parent);
    }
    const int count = LookOf(reward).hasPlainCard ? 0 : static_cast<int>(AmountOf(reward));
    card->SetCardCountAvailability(count > 0);
    card->SetCardCount(count);
    card->SetCardCountVisibility(false);
    if (const auto effect = _assets.Load<scene::Prefab>(fmt::format("Card_{}_flash_FX", flash))) {
        card->AddParticlePrefabOnVisible(effect->view, effect->parameters);
    }
    return *card;
}

void ChestCards::Reveal(std::size_t index, Vec2 target) {
    RewardItemView& card = *_cards[index];
    Object& object = card.Owner();
    object.SetWorldPosition(target);
    const Vec2 place = object.place.position;
    object.SetWorldPosition(_view->CardSpawnPoint().WorldPosition());
    object.SetActive(true);
    card.SetFlipped(true);
    Tween(MoveTo(object, place, flight, Ease::InCubic)).OnEnd([this, &card] {
        card.SetCardCountVisibility(true);
        card.TrySpawnParticlePrefab(_views);
        card.SetFlipped(false);
    });
}

void ChestCards::Recycle() {
    for (const Ref<RewardItemView>& card : std::exchange(_cards, {})) {
        if (card) {
            KillTweens(card->Owner());
            _pool.Recycle(card.Get());
        }
    }
}

}  // namespace chests

template<>
Type Describe<chests::ChestCards>() {
    using namespace chests;
    return Class<ChestCards>("Chests.ChestCards")
        .Needs<shell::ViewContainer<ChestView>, RewardItemViewFactory, world::GameWorld,
               shell::IAssetProvider, foundation::ObjectPool, Views>();
}
