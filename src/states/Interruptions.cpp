#include "states/Interruptions.h"

#include "analytics/IPlayTime.h"
#include "chests/ChestOpener.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Touch.h"
#include "notices/NoticeMediator.h"
#include "notices/RewardNoticeController.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"

#include <algorithm>

namespace states {

namespace {

constexpr float rest = 2;         // seconds, in which rewards fly into their counters
constexpr float betweenTaps = 2;  // seconds; a player who taps again sooner, such as for upgrades, is busy

}  // namespace

Interruptions::Interruptions(const notices::RewardNoticeController& notices,
                             const notices::NoticeMediator& shortages, const chests::ChestOpener& chests,
                             const tutorial::ITutorial& tutorial, const PauseOverlayGameStateMachine& pauses,
                             const analytics::IPlayTime& time, const Stage& stage, const Touch& touch,
                             Every<IInterruption> all)
    : _notices(notices),
      _shortages(shortages),
      _chests(chests),
      _tutorial(tutorial),
      _pauses(pauses),
      _time(time),
      _stage(stage),
      _touch(touch),
      _all(all) {}

double Interruptions::PlayedFor() const { return std::min<double>(_sinceLesson, _time.VisitTime()); }

void Interruptions::OnTick(float seconds) {
    const bool hasArrived = _pauses.IsActive<EmptyPauseOverlayGameState>();
    const bool learns = hasArrived && (!_tutorial.IsPassed() || _tutorial.HasGreeting());
    _sinceLesson = learns ? 0 : _sinceLesson + seconds;
    const bool isFree = IsFree();
    _isInterrupted = !isFree && (_isInterrupted || !hasArrived);
    _sinceLast = _isInterrupted ? 0 : _sinceLast + seconds;
    _freeFor = isFree ? _freeFor + seconds : 0;
    const bool isTapping = !_touch.Fingers().empty() || _touch.UntouchedFor() <= betweenTaps;
    if (areAllowed && _freeFor > rest && !isTapping && _sinceLesson > pause) {
        BringNext();
    }
}

// No window, scene, news or question is open.
bool Interruptions::IsFree() const {
    return _notices.IsFarmQuiet() && !_shortages.IsExplaining() && !_chests.HasWaiting() &&
           _stage.backStops == 0;
}

void Interruptions::BringNext() {
    using Turn = IInterruption::Turn;
    Turn first = Turn::None;
    IInterruption* next = nullptr;
    for (IInterruption* one : _all) {
        if (const Turn turn = one->Waits(); turn < first) {
            first = turn;
            next = one;
        }
    }
    if (next && (first <= Turn::MissingGoods || _sinceLast > pause)) {
        _isInterrupted = true;
        _sinceLast = _freeFor = 0;
        next->Come();
    }
}

}  // namespace states

template<>
Type Describe<states::Interruptions>() {
    return Class<states::Interruptions>("States.Interruptions")
        .Needs<notices::RewardNoticeController, notices::NoticeMediator, chests::ChestOpener,
               tutorial::ITutorial, states::PauseOverlayGameStateMachine, analytics::IPlayTime, Stage, Touch,
               Every<states::IInterruption>>();
}
