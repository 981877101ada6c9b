#include "states/Doorman.h"

#include "analytics/IPlayTime.h"
#include "chests/ChestOpener.h"
#include "engine/stage/Stage.h"
#include "notices/NoticeMediator.h"
#include "notices/RewardNoticeController.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"

#include <algorithm>

namespace states {

namespace {

constexpr float rest = 2;  // seconds, in which rewards fly into their counters

}  // namespace

Doorman::Doorman(const notices::RewardNoticeController& notices, const notices::NoticeMediator& shortages,
                 const chests::ChestOpener& chests, const tutorial::ITutorial& tutorial,
                 const PauseOverlayGameStateMachine& pauses, const analytics::IPlayTime& time,
                 const Stage& stage, Every<ICaller> callers)
    : _notices(notices),
      _shortages(shortages),
      _chests(chests),
      _tutorial(tutorial),
      _pauses(pauses),
      _time(time),
      _stage(stage),
      _callers(callers) {}

double Doorman::PlayedFor() const { return std::min<double>(_sinceLesson, _time.VisitTime()); }

void Doorman::OnTick(float seconds) {
    const bool hasArrived = _pauses.IsActive<EmptyPauseOverlayGameState>();
    const bool learns = hasArrived && (!_tutorial.IsPassed() || _tutorial.HasGreeting());
    _sinceLesson = learns ? 0 : _sinceLesson + seconds;
    const bool isFree = IsFree();
    _hasCaller = !isFree && (_hasCaller || !hasArrived);
    _sinceLast = _hasCaller ? 0 : _sinceLast + seconds;
    _freeFor = isFree ? _freeFor + seconds : 0;
    if (isOpen && _freeFor > rest && _sinceLesson > pause) {
        LetIn();
    }
}

// Neither a window, a scene, news nor a question.
bool Doorman::IsFree() const {
    return _notices.IsFarmQuiet() && !_shortages.IsExplaining() && !_chests.HasWaiting() &&
           _stage.backStops == 0;
}

void Doorman::LetIn() {
    using Turn = ICaller::Turn;
    Turn first = Turn::None;
    ICaller* next = nullptr;
    for (ICaller* caller : _callers) {
        if (const Turn turn = caller->Waits(); turn < first) {
            first = turn;
            next = caller;
        }
    }
    if (next && (first <= Turn::MissingGoods || _sinceLast > pause)) {
        _hasCaller = true;
        _sinceLast = _freeFor = 0;
        next->Come();
    }
}

}  // namespace states

template<>
Type Describe<states::Doorman>() {
    return Class<states::Doorman>("States.Doorman")
        .Needs<notices::RewardNoticeController, notices::NoticeMediator, chests::ChestOpener,
               tutorial::ITutorial, states::PauseOverlayGameStateMachine, analytics::IPlayTime, Stage,
               Every<states::ICaller>>();
}
