#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Scope.h"
#include "engine/core/Signal.h"
#include "shell/ViewContainer.h"
#include "shop/NoticeQueue.h"

#include <memory>

namespace tutorial {
class ITutorial;
class LockScreenView;
}  // namespace tutorial

namespace ui {
class IScreens;
class NoticeRewardView;
}  // namespace ui

namespace shop {

// Tells the player of rewards and other news, one after another. Before the tutorial is passed, and during
// any step of it, news is dropped. While a chest is opened it waits.
class RewardNoticeController {
public:
    RewardNoticeController(Lifetime& life, ui::IScreens& screens, tutorial::ITutorial& tutorial,
                           tutorial::LockScreenView& lockScreen,
                           shell::ViewContainer<ui::NoticeRewardView> view,
                           Every<INoticeQueueController> queues);

    // A reward, a building, or one of the models in economy/NoticeModels.h.
    template<class T>
    void AddToQueue(T item) {
        if (TakesNews()) {
            QueueOf<T>().AddToQueue(std::move(item));
            DequeAll();
        }
    }

    Promise<> DequeAll();  // done when all have been seen
    void ClearQueue();     // also takes away the one that is shown

    bool IsQueueEmpty() const;
    bool IsActive() const { return _isActive; }
    Signal<bool> activeChanged;

    Lifetime& life;

private:
    template<class T>
    BaseRewardNoticeQueueController<T>& QueueOf() const {
        for (INoticeQueueController* queue : _queues) {
            if (auto* found = dynamic_cast<BaseRewardNoticeQueueController<T>*>(queue)) {
                return *found;
            }
        }
        Fail("There is a queue for each kind of notice.");
    }

    bool TakesNews() const;
    INoticeQueueController* NextQueue() const;  // null when there is nothing to show now
    Promise<> ShowAll(Lifetime& chain);
    void Unlock();
    void End();
    void SetActive(bool active);

    ui::IScreens& _screens;
    tutorial::ITutorial& _tutorial;
    Ref<tutorial::LockScreenView> _lockScreen;
    shell::ViewContainer<ui::NoticeRewardView> _view;
    Every<INoticeQueueController> _queues;  // the first come first

    std::unique_ptr<Lifetime> _chain;
    Deferred<> _allSeen;  // of the chain that runs
    bool _isActive = false;
};

}  // namespace shop
