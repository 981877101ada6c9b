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
// pause in between, and only while the player is on the farm and nothing else asks for attention. They wait
// for a moment without taps, so that none comes in the middle of quick upgrades. Players who return have the
// farm to themselves for the same pause first.
class Interruptions final : public ITick {
public:
    Interruptions(const notices::RewardNoticeController& notices, const notices::NoticeMediator& shortages,
                  const chests::ChestOpener& chests, const tutorial::ITutorial& tutorial,
                  const PauseOverlayGameStateMachine& pauses, const analytics::IPlayTime& time,
                  const Stage& stage, const Touch& touch, Every<IInterruption> all);

    static constexpr float pause = 90;  // seconds from one to the next; also before the first in a new town

    // For how many seconds the player has been playing in this visit, since the last lesson if there was one.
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
    float _sinceLast = 0;
    float _sinceLesson = std::numeric_limits<float>::max();
    bool _isInterrupted = false;  // until the last interruption is over
};

}  // namespace states
