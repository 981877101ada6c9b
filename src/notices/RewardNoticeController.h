#pragma once

#include "definitions/IReward.h"
#include "economy/INotices.h"
#include "engine/core/Needs.h"
#include "engine/core/Signal.h"
#include "notices/NoticeQueue.h"
#include "shell/ViewContainer.h"

#include <memory>

class Clock;

namespace tutorial {
class ITutorial;
class LockScreenView;
}  // namespace tutorial

namespace ui {
class IScreens;
}

namespace notices {

class NoticeRewardView;

// Tells the player of rewards and other news, one after another. Before the tutorial is passed, and during
// any step of it, news is dropped. While a chest is being opened, it waits.
class RewardNoticeController final : public economy::INotices {
public:
    RewardNoticeController(Lifetime& life, Clock& clock, ui::IScreens& screens, tutorial::ITutorial& tutorial,
                           tutorial::LockScreenView& lockScreen, shell::ViewContainer<NoticeRewardView> view,
                           Every<INoticeQueueController> queues);

    // Seconds for which the player watches a new farm, with nothing over it, before it is announced. Together
    // with other news it comes sooner.
    static constexpr double farmIsBuiltIn = 3;
    static constexpr double townIsSeen = 1.2;  // before the first news of a new town

    void AddToQueue(definitions::Reward reward);
    void AddToQueue(const definitions::BaseBuildingModel& building) override;
    void AddToQueue(economy::ManagerNoticeModel notice);
    void AddToQueue(economy::ExtraBuildingLevelNoticeRewardModel notice);
    void AddToQueue(economy::CustomNoticeModel notice) override;
    void AddToQueue(economy::WelcomeBackNoticeRewardModel notice) override;
    void AddToQueue(economy::AdsBoosterNoticeRewardModel notice) override;

    Promise<> DequeAll();  // done when all have been seen
    void ClearQueue();     // also takes away the one that is shown

    bool IsQueueEmpty() const;
    bool IsActive() const { return _isActive; }
    bool IsFarmQuiet() const;  // the player is there, and no window, tutorial or news wants attention
    Signal<bool> activeChanged;

    Lifetime& life;

private:
    template<class T>
    void Add(T item);
    template<class T>
    void Enqueue(T item);

    Promise<> AnnounceFarm(const definitions::BaseBuildingModel& building);
    void GoOn();
    bool TakesNews() const;
    INoticeQueueController* NextQueue() const;  // null when there is nothing to show now
    Promise<> ShowAll(Lifetime& chain);
    void Unlock();
    void End();
    void SetActive(bool active);

    Clock& _clock;
    ui::IScreens& _screens;
    tutorial::ITutorial& _tutorial;
    Ref<tutorial::LockScreenView> _lockScreen;
    shell::ViewContainer<NoticeRewardView> _view;
    Every<INoticeQueueController> _queues;  // the first one that has news goes first

    std::unique_ptr<Lifetime> _chain;
    Deferred<> _allSeen;  // of the chain that runs
    bool _isActive = false;
    int _newFarms = 0;  // that the player still watches
};

}  // namespace notices
