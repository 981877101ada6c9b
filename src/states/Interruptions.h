#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "states/IInterruption.h"

#include <limits>

class Stage;
class Touch;

namespace analytics {
class IPlayTime;
}

namespace chests {
class ChestOpener;
}

namespace notices {
class NoticeMediator;
class RewardNoticeController;
}  // namespace notices

namespace tutorial {
class ITutorial;
}

namespace states {

class PauseOverlayGameStateMachine;

// Brings the windows that pop up by themselves, such as offers and the daily bonus: one after another, with a
// pause between two, and only while the player is on his farm and nothing else wants him. They wait for a
// moment in which he doesn't tap, so that none comes in the middle of quick upgrades. After his return he has
// the farm to himself for as long as between two.
class Interruptions final : public ITick {
public:
    Interruptions(const notices::RewardNoticeController& notices, const notices::NoticeMediator& shortages,
                  const chests::ChestOpener& chests, const tutorial::ITutorial& tutorial,
                  const PauseOverlayGameStateMachine& pauses, const analytics::IPlayTime& time,
                  const Stage& stage, const Touch& touch, Every<IInterruption> all);

    static constexpr float pause = 90;  // seconds from one to the next; also before the first in a new town

    // For how many seconds he has been playing in this visit, without anybody who explains something.
    double PlayedFor() const;

    void OnTick(float seconds) override;

    bool areAllowed = true;  // tests and tools forbid them

private:
    bool IsFree() const;
    void BringNext();

    const notices::RewardNoticeController& _notices;
    const notices::NoticeMediator& _shortages;
    const chests::ChestOpener& _chests;
    const tutorial::ITutorial& _tutorial;
    const PauseOverlayGameStateMachine& _pauses;
    const analytics::IPlayTime& _time;
    const Stage& _stage;
    const Touch& _touch;
    Every<IInterruption> _all;

    float _freeFor = 0;
    float _untouchedFor = 0;
    float _sinceLast = 0;
    float _sinceLesson = std::numeric_limits<float>::max();
    bool _isInterrupted = false;  // who hasn't left yet
};

}  // namespace states
