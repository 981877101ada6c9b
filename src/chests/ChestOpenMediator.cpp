#include "chests/ChestOpenMediator.h"

#include "chests/ChestView.h"
#include "chests/RewardItemView.h"
#include "chests/RewardItemViewFactory.h"
#include "definitions/Managers.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Types.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Loop.h"
#include "engine/stage/RtManager.h"
#include "engine/stage/WindowView.h"
#include "foundation/ObjectPool.h"
#include "scene/Prefab.h"
#include "shell/DefinitionsHolder.h"
#include "shell/IAssetProvider.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>

using namespace definitions;

namespace chests {

namespace {

constexpr std::size_t maxCardCapacity = 9;
constexpr float flight = .4f;
constexpr double cardRevealDelay = .15;
constexpr double lastCardLands = .6;  // and shows its face
constexpr double lidFliesUp = .22;
constexpr double windowsGo = .2;  // those that the picture behind the chest shouldn't show
constexpr float hideDelay = .25f;

}  // namespace

ChestOpenMediator::ChestOpenMediator(Lifetime& scopeLife, shell::ViewContainer<ChestView> view,
                                     RewardItemViewFactory& cards,
                                     const shell::DefinitionsHolder& definitions, world::GameWorld& game,
                                     shell::IAssetProvider& assets, foundation::ObjectPool& pool,
                                     Views& views, Loop& loop, RtManager& screenshots, Clock& clock,
                                     const Localisation& texts)
    : life(scopeLife),
      _view(view),
      _cards(cards),
      _definitions(definitions),
      _game(game),
      _assets(assets),
      _pool(pool),
      _views(views),
      _loop(loop),
      _screenshots(screenshots),
      _clock(clock),
      _texts(texts) {
    _view->hidden.Subscribe(life, [this] {
        if (!_opening.Running()) {  // else the next chest has called the window back
            _screenshots.FreeRt(_bgImageCache);
        }
    });
}

ChestOpenMediator::~ChestOpenMediator() {
    _loop.cameras.world.on = true;
    _screenshots.FreeRt(_bgImageCache);
}

ManagerCardType ChestOpenMediator::TypeOfCard(const ManagersCardReward& cards) const {
    const Entity manager = world::GetManagerEntity(_game, cards.managerId);
    return manager.Get<world::ManagerModel>().model->cardType;
}

int ChestOpenMediator::OrderOf(const IReward& reward) const {
    const auto* cards = dynamic_cast<const ManagersCardReward*>(&reward);
    return LookOf(reward).order + (cards ? static_cast<int>(TypeOfCard(*cards)) : 0);
}

// Only what has a card: the pages are full then.
RewardList ChestOpenMediator::InOrder(const RewardList& rewards) const {
    RewardList shown;
    std::ranges::copy_if(rewards, std::back_inserter(shown),
                         [this](const Reward& reward) { return _cards.HasCard(*reward); });
    std::ranges::stable_sort(shown, {}, [this](const Reward& reward) {
        return std::pair(OrderOf(*reward), ClassNameOf(*reward));
    });
    return shown;
}

void ChestOpenMediator::DisplayChest(const RewardList& rewards, std::string_view viewId,
                                     std::string_view term, bool showAdsText) {
    Lifetime& opening = _opening.Begin(life);
    _view->openChestClicked.Subscribe(opening, [this, &opening] { OpenChest(opening); });
    _view->collectClicked.Subscribe(opening, [this] { OnClickCollect(); });
    _view->CancelHiding();
    _rewards = InOrder(rewards);
    _numRewardsShown = 0;
    _view->SetChestName(_texts.Translate(term));
    Appear(opening, std::string(viewId), showAdsText);
}

Promise<> ChestOpenMediator::Appear(Lifetime& opening, std::string viewId, bool showAdsText) {
    SetChest(viewId);
    if (!_bgImageCache.empty() || !FollowsWindow()) {
        co_await _clock.Game(windowsGo);
        if (_bgImageCache.empty()) {
            _screenshots.MakeScreenShot(_bgImageCache);
        }
    }
    _view->SetBgImage(_bgImageCache);
    co_await _view->ShowAsync(shell::UIShowFlags::BringToFront, showAdsText);
    co_await _clock.Frames(1);
    _loop.cameras.world.on = _bgImageCache.empty();  // else the picture stands in for the valley
}

// Then the farm stays dark from the one to the other, and there is no moment for a picture of it.
bool ChestOpenMediator::FollowsWindow() const {
    return std::ranges::any_of(_view->Owner().Parent()->Children(), [](const auto& one) {
        const WindowView* window = one->template Find<WindowView>();
        return window && window->modal && window->GetState() != WindowView::State::NotVisible;
    });
}

void ChestOpenMediator::SetChest(std::string_view viewId) {
    const std::string id(viewId);
    if (const auto glow = _assets.Load<scene::Prefab>(id + "_glow")) {
        for (Object* container : _view->GlowContainers()) {
            _view->AddGlow(glow->Instantiate(_views, *container));
        }
    }
    _view->ResetUI();
    if (const auto chest = _assets.Load<scene::Prefab>(id)) {
        _view->SetChestPrefab(_pool.Spawn<ChestVisualView>(chest->view, _view->ChestTransform()));
    }
    _view->SetChestClosedState();
}

Promise<> ChestOpenMediator::OpenChest(Lifetime& opening) {
    co_await _view->MoveChest();
    _view->SetChestOpenState();
    co_await _clock.Game(lidFliesUp);
    co_await DisplayNextCards(opening);
}

Promise<> ChestOpenMediator::DisplayNextCards(Lifetime& opening) {
    RecycleCards();
    _view->SetCollectButtonState(false);
    for (std::size_t i = 0; i < maxCardCapacity && _numRewardsShown < _rewards.size(); ++i) {
        const Reward& reward = _rewards[_numRewardsShown++];
        try {
            _rewardViewItems.emplace_back(Spawn(*reward));
        } catch (const std::exception& failure) {  // the player must come to the end of his chest
            LogError("No card for " + reward->ToString() + ": " + failure.what());
        }
    }
    const std::size_t count = _rewardViewItems.size();
    const std::vector<Vec2> targets = _view->GetTargetPositions(static_cast<int>(count));
    for (std::size_t i = 0; i < count; ++i) {
        _view->GiveCard();
        Reveal(*_rewardViewItems[i], targets[i]);
        co_await _clock.Game(cardRevealDelay);
    }
    _view->Rest();
    co_await _clock.Game(std::max(static_cast<double>(count) * cardRevealDelay, lastCardLands));
    _view->SetCollectButtonState(true);
    if (_numRewardsShown == _rewards.size()) {
        cardsTurned.Raise();
    }
}

RewardItemView& ChestOpenMediator::Spawn(const IReward& reward) {
    Object& parent = _view->Container();
    RewardItemView* card = nullptr;
    std::string flash = "Currency";
    if (const auto* cards = dynamic_cast<const ManagersCardReward*>(&reward)) {
        card = &_cards.GetRewardCard(world::GetManagerEntity(_game, cards->managerId), parent);
        flash = NameOf(TypeOfCard(*cards));
    } else {
        card = &_cards.GetRewardCard(reward, parent);
    }
    const int count = LookOf(reward).isMoney ? 0 : static_cast<int>(AmountOf(reward));
    card->SetCardCountAvailability(count > 0);
    card->SetCardCount(count);
    card->SetCardCountVisibility(false);
    if (const auto effect = _assets.Load<scene::Prefab>(Fill("Card_{0}_flash_FX", {flash}))) {
        card->AddParticlePrefabOnVisible(effect->view, effect->parameters);
    }
    return *card;
}

void ChestOpenMediator::Reveal(RewardItemView& card, Vec2 target) {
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

void ChestOpenMediator::OnClickCollect() {
    if (_numRewardsShown < _rewards.size()) {
        DisplayNextCards(_opening.Life());
    } else {
        chestCollected.Raise();
    }
}

void ChestOpenMediator::RecycleCards() {
    for (const Ref<RewardItemView>& card : std::exchange(_rewardViewItems, {})) {
        if (card) {
            KillTweens(card->Owner());
            _pool.Recycle(card.Get());
        }
    }
}

void ChestOpenMediator::Close() {
    _opening.End();
    RecycleCards();
    _loop.cameras.world.on = true;
    _view->SetBgImage("");
    _view->RecycleChest(_pool);
    _view->RemoveGlow();
    _view->HideWithDelay(hideDelay);
}

}  // namespace chests

template<>
Type Describe<chests::ChestOpenMediator>() {
    using namespace chests;
    return Class<ChestOpenMediator>("Chests.ChestOpenMediator")
        .Needs<Lifetime, shell::ViewContainer<ChestView>, RewardItemViewFactory, shell::DefinitionsHolder,
               world::GameWorld, shell::IAssetProvider, foundation::ObjectPool, Views, Loop, RtManager, Clock,
               Localisation>();
}
