#include "chests/ChestOpenMediator.h"

#include "chests/ChestBackdrop.h"
#include "chests/ChestCards.h"
#include "chests/ChestView.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "scene/Prefab.h"
#include "shell/IAssetProvider.h"
#include "tutorial/LockScreenView.h"

#include <algorithm>
#include <span>

using definitions::RewardList;

namespace chests {

namespace {

constexpr std::size_t maxCardCapacity = 9;  // how many cards of a chest are shown at once
constexpr double cardRevealDelay = .15;     // seconds from one card of a chest to the next
constexpr double lastCardLands = .6;        // and shows its face
constexpr double lidFliesUp = .22;          // seconds until the first card comes out
constexpr float hideDelay = .25f;           // seconds that the window stays after the last tap

}  // namespace

ChestOpenMediator::ChestOpenMediator(Lifetime& scopeLife, shell::ViewContainer<ChestView> view,
                                     ChestCards& cards, ChestBackdrop& backdrop,
                                     shell::IAssetProvider& assets, Views& views, Clock& clock,
                                     const Localisation& texts, tutorial::LockScreenView& lockScreen)
    : life(scopeLife),
      _view(view),
      _cards(cards),
      _backdrop(backdrop),
      _assets(assets),
      _views(views),
      _clock(clock),
      _texts(texts),
      _lockScreen(lockScreen) {
    _view->hidden.Subscribe(life, [this] {
        if (!_opening.Running()) {  // else the next chest has called the window back
            _backdrop.Free();
        }
    });
}

void ChestOpenMediator::DisplayChest(const RewardList& rewards, std::string_view viewId,
                                     std::string_view term, bool showAdsText) {
    Lifetime& opening = _opening.Begin(life);
    _view->openChestClicked.Subscribe(opening, [this, &opening] { OpenChest(opening); });
    _view->collectClicked.Subscribe(opening, [this] { OnClickCollect(); });
    _view->CancelHiding();
    _lockScreen.AddUnlocker(*_view);  // a lesson may give the chest
    _rewards = _cards.InOrder(rewards);
    _numRewardsShown = 0;
    _view->SetChestName(_texts.Translate(term));
    Appear(opening, std::string(viewId), showAdsText);
}

Promise<> ChestOpenMediator::Appear(Lifetime& opening, std::string viewId, bool showAdsText) {
    SetChest(viewId);
    co_await _backdrop.Prepare(opening);
    co_await _view->ShowAsync(showAdsText);
    co_await _clock.Frames(1);
    _backdrop.CoverFarm();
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
        _view->AddChest(chest->Instantiate(_views, _view->ChestTransform()).Require<ChestVisualView>());
    }
    _view->SetChestClosedState();
}

Promise<> ChestOpenMediator::OpenChest(Lifetime& opening) {
    co_await _view->MoveChest();
    _view->SetChestOpenState();
    co_await _clock.Game(lidFliesUp);
    co_await DisplayNextCards(opening);
}

Promise<> ChestOpenMediator::DisplayNextCards(Lifetime&) {
    _view->SetCollectButtonState(false);
    const std::size_t page = std::min(maxCardCapacity, _rewards.size() - _numRewardsShown);
    _cards.Prepare(std::span(_rewards).subspan(_numRewardsShown, page));
    _numRewardsShown += page;
    const std::size_t count = _cards.Count();
    for (std::size_t i = 0; i < count; ++i) {
        _view->GiveCard();
        // The window may have been resized since the last card.
        _cards.Reveal(i, _view->GetTargetPositions(static_cast<int>(count))[i]);
        co_await _clock.Game(cardRevealDelay);
    }
    _view->Rest();
    co_await _clock.Game(std::max(static_cast<double>(count) * cardRevealDelay, lastCardLands));
    _view->SetCollectButtonState(true);
    if (_numRewardsShown == _rewards.size()) {
        cardsTurned.Raise();
    }
}

// A tap brings the next cards of the chest, and closes it when all have been shown.
void ChestOpenMediator::OnClickCollect() {
    if (_numRewardsShown < _rewards.size()) {
        DisplayNextCards(_opening.Life());
    } else {
        chestCollected.Raise();
    }
}

void ChestOpenMediator::Close() {
    _opening.End();
    _lockScreen.RemoveUnlocker(*_view);
    _cards.Recycle();
    _backdrop.ShowFarm();
    _view->RemoveChest();
    _view->RemoveGlow();
    _view->HideWithDelay(hideDelay);
}

}  // namespace chests

template<>
Type Describe<chests::ChestOpenMediator>() {
    using namespace chests;
    return Class<ChestOpenMediator>("Chests.ChestOpenMediator")
        .Needs<Lifetime, shell::ViewContainer<ChestView>, ChestCards, ChestBackdrop, shell::IAssetProvider,
               Views, Clock, Localisation, tutorial::LockScreenView>();
}
