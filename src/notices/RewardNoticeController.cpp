#include "notices/RewardNoticeController.h"

#include "definitions/Rewards.h"
#include "engine/core/Clock.h"
#include "notices/NoticeRewardView.h"
#include "tutorial/ITutorial.h"
#include "tutorial/LockScreenView.h"
#include "ui/IScreens.h"

#include <algorithm>

namespace notices {

RewardNoticeController::RewardNoticeController(Lifetime& scopeLife, Clock& clock, ui::IScreens& screens,
                                               tutorial::ITutorial& tutorial,
                                               tutorial::LockScreenView& lockScreen,
                                               shell::ViewContainer<NoticeRewardView> view,
                                               Every<INoticeQueueController> queues)
    : life(scopeLife),
      _clock(clock),
      _screens(screens),
      _tutorial(tutorial),
      _lockScreen(lockScreen),
      _view(view),
      _queues(queues) {
    // News that waited for the end of a chest or of an absence goes on.
    _screens.changed.Subscribe(life, [this] { GoOn(); });
    _screens.pauseChanged.Subscribe(life, [this] {
        if (_screens.ShowsFarm()) {
            GoOn();
        }
    });
}

template<class T>
void RewardNoticeController::Add(T item) {
    if (TakesNews()) {
        Enqueue(std::move(item));
    }
}

// Each kind has a queue of its own; without one there is nothing that could show it.
template<class T>
void RewardNoticeController::Enqueue(T item) {
    for (INoticeQueueController* one : _queues) {
        if (auto* queue = dynamic_cast<BaseRewardNoticeQueueController<T>*>(one)) {
            queue->AddToQueue(std::move(item));
            DequeAll();
            return;
        }
    }
}

void RewardNoticeController::AddToQueue(definitions::Reward reward) {
    if (auto cards = std::dynamic_pointer_cast<const definitions::ManagersCardReward>(reward)) {
        AddToQueue(economy::ManagerNoticeModel{std::move(cards)});
        return;
    }
    Add(reward);
    if (const auto* pack = dynamic_cast<const definitions::PackReward*>(reward.get())) {
        for (const definitions::Reward& part : pack->rewards) {
            if (dynamic_cast<const definitions::ManagersCardReward*>(part.get())) {
                AddToQueue(part);
            }
        }
    }
}
void RewardNoticeController::AddToQueue(const definitions::BaseBuildingModel& building) {
    if (TakesNews()) {
        AnnounceFarm(building);
    }
}

// The notice never comes over a window: once that closes, the player first watches the farm for the whole
// time again. But it follows other news at once, so that the valley doesn't flash up between notices. A
// lesson that begins meanwhile only delays it.
Promise<> RewardNoticeController::AnnounceFarm(const definitions::BaseBuildingModel& building) {
    ++_newFarms;
    double watched = 0;
    while (watched < farmIsBuiltIn && !(_isActive && _screens.ShowsFarm())) {
        co_await _clock.Frames(1);
        watched = _screens.ShowsFarm() ? watched + _clock.LastStep() : 0;
    }
    --_newFarms;
    Enqueue(&building);
}
void RewardNoticeController::AddToQueue(economy::ManagerNoticeModel notice) { Add(std::move(notice)); }
void RewardNoticeController::AddToQueue(economy::ExtraBuildingLevelNoticeRewardModel notice) { Add(notice); }
void RewardNoticeController::AddToQueue(economy::CustomNoticeModel notice) { Add(std::move(notice)); }
void RewardNoticeController::AddToQueue(economy::WelcomeBackNoticeRewardModel notice) {
    Add(std::move(notice));
}
void RewardNoticeController::AddToQueue(economy::AdsBoosterNoticeRewardModel notice) { Add(notice); }

void RewardNoticeController::GoOn() {
    if (_tutorial.IsPassed()) {
        DequeAll();
    }
}

// During the tutorial nothing is announced.
bool RewardNoticeController::TakesNews() const { return _tutorial.IsPassed() && !_tutorial.HasActiveStep(); }

bool RewardNoticeController::IsQueueEmpty() const {
    return std::ranges::all_of(_queues, [](const auto* queue) { return queue->IsQueueEmpty(); });
}

bool RewardNoticeController::IsFarmQuiet() const {
    return _screens.ShowsFarm() && !_tutorial.HasActiveStep() && !_isActive && _newFarms == 0;
}

// News waits until the farm is shown and no chest is being opened.
INoticeQueueController* RewardNoticeController::NextQueue() const {
    const auto next = std::ranges::find_if(_queues, [](const auto* queue) { return !queue->IsQueueEmpty(); });
    const bool isTime = _screens.FarmShown().Done() && !_screens.OpensChest();
    return next != _queues.end() && isTime ? *next : nullptr;
}

Promise<> RewardNoticeController::DequeAll() {
    if (!_isActive && NextQueue()) {
        _allSeen = {};
        _chain = std::make_unique<Lifetime>(life);
        SetActive(true);
        ShowAll(*_chain);
    }
    return _isActive ? _allSeen.Get() : Promise<>();
}

// During a lesson, news waits. A chest that wants to open ends the chain, because it can't open before that.
Promise<> RewardNoticeController::ShowAll(Lifetime& chain) {
    if (_tutorial.HasGreeting()) {
        co_await _clock.Real(townIsSeen);
    }
    while (NextQueue()) {
        if (_tutorial.HasActiveStep()) {
            _view->Hide();
            while (NextQueue() && _tutorial.HasActiveStep()) {
                co_await _clock.Frames(1);
            }
            co_await _clock.Frames(1);  // the next lesson may begin at once
            continue;
        }
        _lockScreen->AddUnlocker(*_view);
        co_await Any(NextQueue()->ShowNext(chain));  // one that fails is reported, and the others still come
        Unlock();
    }
    End();
}

void RewardNoticeController::ClearQueue() {
    for (INoticeQueueController* queue : _queues) {
        queue->ClearQueue();
    }
    if (_isActive) {
        _chain->End();
        Unlock();
        End();
    }
}

void RewardNoticeController::Unlock() {
    _lockScreen->RemoveUnlocker(*_view);  // a lock that something else still wants comes back
}

void RewardNoticeController::End() {
    _view->Hide();
    Deferred<> allSeen = std::move(_allSeen);  // listeners may begin a new chain
    SetActive(false);
    allSeen.Complete();
}

void RewardNoticeController::SetActive(bool active) {
    _isActive = active;
    activeChanged.Raise(active);
}

}  // namespace notices

template<>
Type Describe<notices::RewardNoticeController>() {
    return Class<notices::RewardNoticeController>("Notices.RewardNoticeController")
        .Is<economy::INotices>()
        .Needs<Lifetime, Clock, ui::IScreens, tutorial::ITutorial, tutorial::LockScreenView,
               shell::ViewContainer<notices::NoticeRewardView>, Every<notices::INoticeQueueController>>();
}
