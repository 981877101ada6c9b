#include "managers/UpgradeManagerFxController.h"

#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/stage/Button.h"
#include "engine/stage/Image.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/NewAnimalGameState.h"
#include "managers/UpgradeManagerNoticeView.h"
#include "notices/RewardNoticeController.h"
#include "scene/BuildingView.h"
#include "states/GameStateMachine.h"
#include "ui/CameraMove.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

namespace managers {

namespace {

constexpr float flight = .3f;          // seconds for the camera to fly to a promoted manager's farm
constexpr double oldFactorStands = 1;  // seconds, over that farm
constexpr double newFactorStands = 2;

}  // namespace

UpgradeManagerFxController::UpgradeManagerFxController(Lifetime& scopeLife, world::GameWorld& game,
                                                       const economy::LevelsService& levels,
                                                       states::GameStateMachine& machine,
                                                       shell::ViewContainer<UpgradeManagerNoticeView> notice,
                                                       ui::CameraMove& camera,
                                                       const ManagersItemViewFactory& cards, Clock& clock,
                                                       Later<notices::RewardNoticeController> notices)
    : life(scopeLife),
      _game(game),
      _levels(levels),
      _machine(machine),
      _notice(notice),
      _camera(camera),
      _cards(cards),
      _clock(clock),
      _notices(notices) {}

Entity UpgradeManagerFxController::FindBuilding(Entity manager) const {
    const Entity building =
        GetBuildingEntity(_game, manager.Get<world::ManagerDefinition>().model->resourceType);
    return _game.Has<world::IncreaseFarmMultiplierAnimationAvailableShow>() && building.Alive() &&
                   building.Has<world::Opened>() && building.Has<world::BuildingViewRef>()
               ? building
               : Entity();
}

Promise<> UpgradeManagerFxController::ShowManagerUpgradeFarmFx(Entity manager, float prevMultiplier,
                                                               float currentMultiplier) {
    SkipAll();
    return ShowAfterOthers(manager, prevMultiplier, currentMultiplier);
}

Promise<> UpgradeManagerFxController::ShowAfterOthers(Entity manager, float prevMultiplier,
                                                      float currentMultiplier) {
    const auto* event = _game.Try<world::CurrentThematicEvent>();
    if (_levels.LevelType() == definitions::LevelType::ThematicEvent && event &&
        event->state == world::ThematicEventStateType::Available) {
        return {};
    }
    if (prevMultiplier == currentMultiplier) {  // the first level of a manager adds nothing yet
        return {};
    }
    const Entity building = FindBuilding(manager);
    if (!building.Alive()) {
        return {};
    }
    _queue.push_back(
        {manager.Get<world::ManagerDefinition>().model, building, prevMultiplier, currentMultiplier});
    return _last = PlayNext(_last);
}

void UpgradeManagerFxController::SkipAll() {
    for (Effect& effect : _queue) {
        effect.isSkipped = true;
    }
}

Promise<> UpgradeManagerFxController::Finished() {
    while (_last.Pending()) {
        co_await Any(_last);
    }
}

// Waits while NewAnimalGameState is the current screen, because it moves the camera, too. A screen above it
// may be waiting for this effect. Whatever fails, the player gets the screen back.
Promise<> UpgradeManagerFxController::PlayNext(Promise<> before) {
    co_await Any(before);
    while (_machine.IsActive<NewAnimalGameState>()) {
        co_await _clock.Frames(1);
    }
    std::exception_ptr failure;
    try {
        if (!_queue.front().isSkipped) {
            co_await Play(_queue.front());
        }
    } catch (...) {
        failure = std::current_exception();
    }
    _queue.pop_front();
    if (_machine.HidesWindows()) {
        co_await GiveScreenBack();
    }
    if (failure) {
        std::rethrow_exception(failure);
    }
}

// The next effect takes the screen over as it is, even if it is asked for while the camera returns.
Promise<> UpgradeManagerFxController::GiveScreenBack() {
    _notice->LeaveOnlyShade();
    if (!IsFollowed()) {
        co_await Any(_camera.Return(flight));
    }
    if (IsFollowed()) {
        co_return;
    }
    _machine.ShowCurrentWindows();
    if (_notices->IsQueueEmpty()) {
        _notice->Hide();
        co_return;
    }
    Tween::Delay(_notice->Owner(), shell::UIWindow::noticeStands, [this] {
        if (!_machine.HidesWindows()) {
            _notice->Hide();
        }
    }).InRealTime();
}

bool UpgradeManagerFxController::IsFollowed() const {
    return !_queue.empty() && !_machine.IsActive<NewAnimalGameState>();
}

Promise<> UpgradeManagerFxController::Play(const Effect& effect) {
    if (!effect.building.Alive()) {
        co_return;
    }
    const Ref<scene::BuildingView> farm = effect.building.Get<world::BuildingViewRef>().buildingView;
    Lifetime played(life);
    _machine.HideAllWindows();
    _notice->HideMultiplier();
    if (_notice->btnSkip) {
        _notice->btnSkip->Owner().SetActive(true);
        _notice->btnSkip->clicked.Subscribe(played, [this] { SkipAll(); });
    }
    _notice->SetManager(_cards.PictureOf(*effect.manager));
    _notice->Show(shell::UIShowFlags::New | shell::UIShowFlags::Instant);
    _notice->ShowShade();  // replaces the shade of the manager's notice, which goes now
    co_await _camera.Visit(farm->Owner().WorldPosition(), flight);
    if (const Image* const picture = farm->MainBuildingView()) {
        const Matrix place = picture->Owner().ToRoot();
        _notice->SetImage(picture->Picture());
        _notice->SetImagePos(Bounds(place, picture->Owner().Bounds()), place.right.x < 0);
    }
    co_await ShowFactors(effect);
}

Promise<> UpgradeManagerFxController::ShowFactors(const Effect& effect) {
    if (!effect.isSkipped) {
        co_await _notice->ShowPrevMultiplier(effect.prevMultiplier);
    }
    co_await WaitUnlessSkipped(effect, oldFactorStands);
    _notice->ShowMultiplier(effect.currentMultiplier);
    co_await WaitUnlessSkipped(effect, newFactorStands);
}

// Looks in each frame: if the tap ended the wait itself, the next effect would begin before it is skipped.
Promise<> UpgradeManagerFxController::WaitUnlessSkipped(const Effect& effect, double seconds) {
    for (; seconds > 0 && !effect.isSkipped; seconds -= _clock.LastStep()) {
        co_await _clock.Frames(1);
    }
}

}  // namespace managers

template<>
Type Describe<managers::UpgradeManagerFxController>() {
    return Class<managers::UpgradeManagerFxController>("Managers.UpgradeManagerFxController")
        .Needs<Lifetime, world::GameWorld, economy::LevelsService, states::GameStateMachine,
               shell::ViewContainer<managers::UpgradeManagerNoticeView>, ui::CameraMove,
               managers::ManagersItemViewFactory, Clock, Later<notices::RewardNoticeController>>();
}
