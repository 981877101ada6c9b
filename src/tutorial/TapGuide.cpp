#include "tutorial/TapGuide.h"

#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/stage/Button.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Image.h"
#include "engine/stage/Object.h"
#include "scene/BuildingManagerView.h"
#include "scene/BuildingUpgradeView.h"
#include "scene/BuildingView.h"
#include "scene/ProductionProgressView.h"
#include "tutorial/LockScreenView.h"
#include "tutorial/TutorialArrowView.h"
#include "tutorial/TutorialViewContainer.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"
#include "world/Visuals.h"

#include <stdexcept>

namespace tutorial {

using definitions::BuildingButtonEnum;

namespace {

const Object& PartOf(const scene::BuildingView& view, BuildingButtonEnum button) {
    switch (button) {
        case BuildingButtonEnum::Collect:
            return view.ProgressView().Owner();
        case BuildingButtonEnum::Manager:
            return view.ManagerView().Owner();
        default:
            return view.UpgradeView().Owner();  // which shows one of its two buttons
    }
}

// A price stays bright together with the level above it.
const Object& BrightPart(const Button& target) {
    const auto* upgrade = target.Owner().FindInParents<scene::BuildingUpgradeView>();
    return upgrade ? upgrade->Owner() : target.Owner();
}

// A lesson says "tap the farm", so a tap on the house counts for its gauge.
const Object* HouseOf(const Button& target) {
    const auto* building = target.Owner().FindInParents<scene::BuildingView>();
    const bool isGauge = target.Owner().FindInParents<scene::ProductionProgressView>();
    const Image* const house = building && isGauge ? building->MainBuildingView() : nullptr;
    return house ? &house->Owner() : nullptr;
}

}  // namespace

// One wait for taps: follows the button and counts the taps on it.
class TapGuide::Watch {
public:
    Watch(TapGuide& guide, Lifetime& step, const Taps& taps) : _guide(guide), _step(step), _taps(taps) {}
    ~Watch() {
        if (_taps.showArrow && _current && _guide._arrow) {
            _guide._arrow->Leave(_current->Owner());
        }
    }

    bool GoesOn() const { return _count < _taps.count && _gone < _taps.patience; }

    void Look(float seconds) {
        Button* target = _taps.find();
        const bool canBeTapped = target && target->CanBeTapped();
        _gone = canBeTapped || (target && _taps.lockScreen) ? 0 : _gone + seconds;
        if (target && target != _current.Get()) {
            _current = target;
            target->clicked.Subscribe(_listening.Begin(_step), [this] { Count(); });
            _isShown = false;
        }
        if (target && !_isShown && !IsStillComing(target->Owner())) {
            _isShown = true;
            Show(*target);
        }
    }

    void End() {
        if (_taps.unlockScreenAfter && _guide._lockScreen) {
            _guide._lockScreen->Unlock();
        }
    }

private:
    // Whether the button has yet to fade in: the screen stays bright while its window celebrates.
    static bool IsStillComing(const Object& target) {
        return target.ActiveInHierarchy() && !IsInSight(target);
    }

    void Show(Button& target) {
        if (_taps.lockScreen && _taps.isInValley) {
            _guide._lockScreen->LockByWorldButton(target, BrightPart(target), HouseOf(target),
                                                  _guide._cameras);
        } else if (_taps.lockScreen) {
            _guide._lockScreen->Lock(target);
        }
        if (_taps.showArrow) {
            _guide.Point(target, _taps.direction, _taps.isInValley, _taps.isOverAll);
        }
    }

    void Count() {
        if (++_count == _taps.count && _taps.lockScreen) {
            _guide._lockScreen->Lock();  // so that no further tap counts
        }
    }

    TapGuide& _guide;
    Lifetime& _step;
    const Taps& _taps;
    Ref<Button> _current;
    bool _isShown = false;
    Phase _listening;
    int _count = 0;
    float _gone = 0;  // for how long there has been no button, in seconds
};

TapGuide::TapGuide(Lifetime& level, LockScreenView& lockScreen, TutorialArrowView& arrow,
                   const TutorialViewContainer& buttons, world::GameWorld& game, const Cameras& cameras,
                   Clock& clock)
    : life(level),
      _lockScreen(lockScreen),
      _arrow(arrow),
      _buttons(buttons),
      _game(game),
      _cameras(cameras),
      _clock(clock) {}

Button* TapGuide::Find(definitions::TutorialButton id, int levelId) const {
    return _buttons.GetButton(id, levelId);
}

Button* TapGuide::Find(int buildingNumber, BuildingButtonEnum button) const {
    const Entity building = world::GetBuildingEntity(_game, buildingNumber);
    const auto* view = building.Try<world::BuildingViewRef>();
    if (!view) {
        throw std::runtime_error("There is no building " + std::to_string(buildingNumber) + " to point at.");
    }
    return FindButton(PartOf(*view->buildingView, button));
}

void TapGuide::Point(Button& target, definitions::TutorialArrowDirection direction, bool isInValley,
                     bool ignoreUISorting) {
    if (_arrow) {
        _arrow->Show(target.Owner(), direction,
                     {.ignoreUISorting = ignoreUISorting || _lockScreen->IsLocked(),
                      .valley = isInValley ? &_cameras : nullptr});
    }
}

const Object* TapGuide::PointsAt() const { return _arrow ? _arrow->PartOfInterface() : nullptr; }

void TapGuide::HideArrow() {
    if (_arrow) {
        _arrow->Hide();
    }
}

Promise<> TapGuide::Wait(Lifetime& step, Taps taps) {
    Watch watch(*this, step, taps);
    while (watch.GoesOn()) {
        watch.Look(static_cast<float>(_clock.LastStep()));
        co_await _clock.Frames(1);
    }
    watch.End();
}

TapGuide::Taps TapGuide::Hint(Callback<Button*()> find) {
    return {.find = std::move(find),
            .showArrow = true,
            .lockScreen = false,
            .unlockScreenAfter = false,
            .patience = .5f};
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TapGuide>() {
    return Class<tutorial::TapGuide>("Tutorial.TapGuide")
        .Needs<Lifetime, tutorial::LockScreenView, tutorial::TutorialArrowView,
               tutorial::TutorialViewContainer, world::GameWorld, Cameras, Clock>();
}
