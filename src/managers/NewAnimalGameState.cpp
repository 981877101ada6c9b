#include "managers/NewAnimalGameState.h"

#include "definitions/GlobalConstants.h"
#include "engine/core/Clock.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/stage/Button.h"
#include "managers/ManagersItemViewFactory.h"
#include "managers/UpgradeManagerNoticeView.h"
#include "scene/BuildingView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/SoundController.h"
#include "ui/CameraMove.h"
#include "ui/CameraZoom.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

namespace managers {

using definitions::ManagerCardType;

namespace {

constexpr float nearZoom = 3;        // of the camera at a farm with a new animal
constexpr float travel = .5f;        // how long the camera flies to a new animal; in seconds, like all below
constexpr double beforeChange = .5;  // until the animal gets its new look
constexpr double callsAfter = 1.2;   // until it moos, clucks or bleats
constexpr double afterCall = .8;     // until the camera flies back

bool IsAnimal(Entity manager) {
    return manager.Alive() &&
           manager.Get<world::ManagerDefinition>().model->cardType == ManagerCardType::Animal;
}

}  // namespace

NewAnimalGameState::NewAnimalGameState(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                                       states::IGameStateHistoryController& history,
                                       shell::ViewContainer<UpgradeManagerNoticeView> notice,
                                       ui::CameraMove& move, ui::CameraZoom& zoom,
                                       const ManagersItemViewFactory& cards, shell::ISoundController& sounds,
                                       Clock& clock)
    : _game(game),
      _definitions(definitions),
      _history(history),
      _notice(notice),
      _move(move),
      _zoom(zoom),
      _cards(cards),
      _sounds(sounds),
      _clock(clock) {}

// Whether the camera flies to the farm to show its new animals.
bool NewAnimalGameState::CheckIsAvailableEnterForBuilding(Entity building, bool isForcedAnimation) const {
    if (_definitions.Get<definitions::GlobalConstants>().disableZoomOnUpgrades || !building.Alive() ||
        _game.Has<world::SwitchingLevel>() || !building.Has<world::Opened>() ||
        building.Get<world::BuildingDefinition>().model->automationManager == ManagerCardType::Animal) {
        return false;
    }
    return isForcedAnimation || _game.Has<world::NewAnimalAnimationAvailableShow>();
}

bool NewAnimalGameState::CheckIsAvailableEnterForManager(Entity manager, bool isForcedAnimation) const {
    return IsAnimal(manager) &&
           CheckIsAvailableEnterForBuilding(
               GetBuildingEntity(_game, manager.Get<world::ManagerDefinition>().model->resourceType),
               isForcedAnimation);
}

void NewAnimalGameState::OnEnter(Entity buildingOrManager) {
    const bool isManager = buildingOrManager.Has<world::Manager>();
    _manager = isManager ? buildingOrManager : Entity();
    _building = isManager
                    ? GetBuildingEntity(_game, _manager.Get<world::ManagerDefinition>().model->resourceType)
                    : buildingOrManager;
    if (CanPlay()) {
        Play();
    } else {
        _building = {};
        _history.GoBackFrom(*this);
    }
}

bool NewAnimalGameState::CanPlay() const {
    if (!_building.Alive() || !_building.Has<world::BuildingConfig>() || !_building.Has<world::Opened>() ||
        !_building.Has<world::BuildingViewRef>()) {
        return false;
    }
    return IsAtFarm(_building.Get<world::BuildingDefinition>().model->resourceType);
}

Promise<> NewAnimalGameState::Play() {
    _building.Set<world::RestrictChange>(true);
    _isNear = true;
    try {
        co_await LookAtAnimals();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "NewAnimalGameState");
    }
    _history.GoBackFrom(*this);
}

Promise<> NewAnimalGameState::LookAtAnimals() {
    _skipped = {};
    if (_notice->btnSkip) {
        _notice->btnSkip->Owner().SetActive(true);
        _notice->btnSkip->clicked.Subscribe(Visit(), [this] { _skipped.Complete(); });
    }
    _notice->HideMultiplier();
    const Vec2 farm = _building.Get<world::BuildingViewRef>().buildingView->Owner().WorldPosition();
    co_await All(_zoom.SetTargetZoom(nearZoom, travel), _move.Visit(farm, travel), _notice->Show());
    co_await Watch(beforeChange);
    ReleaseAnimals();
    if (IsAnimal(_manager)) {
        _notice->ShowAnimal(_cards.PictureOf(*_manager.Get<world::ManagerDefinition>().model), farm,
                            _building.Get<world::ManagerMultiplierIncome>().currentValue);
    } else if (_building.Alive()) {
        _building.Get<world::BuildingViewRef>().buildingView->Rejoice();
    }
    co_await Watch(callsAfter);
    if (_building.Alive()) {
        _sounds.Play(_building.Get<world::BuildingDefinition>().model->soundName);
    }
    co_await Watch(afterCall);
    co_await Return();
}

Promise<> NewAnimalGameState::Return() {
    _isNear = false;
    _notice->LeaveOnlyShade();
    return All(_zoom.SetDefaultZoom(travel), _move.Return(travel));
}

// A player who has seen enough can skip the rest.
Promise<> NewAnimalGameState::Watch(double seconds) { co_await Any(_clock.Real(seconds), _skipped.Get()); }

void NewAnimalGameState::ReleaseAnimals() {
    if (!_building.Alive()) {
        return;
    }
    _building.Set<world::RestrictChange>(false);
    if (IsAnimal(_manager)) {
        Release(_manager);
    }
}

void NewAnimalGameState::Release(Entity animal) {
    GetBuildingEntity(_game, animal.Get<world::ManagerDefinition>().model->resourceType)
        .Set<world::AvailableChangeAnimalSkin>(true);
}

void NewAnimalGameState::OnExit() {
    ReleaseAnimals();
    _building = _manager = {};
    _notice->Hide();
    if (_isNear) {
        Return();
    }
}

}  // namespace managers

template<>
Type Describe<managers::NewAnimalGameState>() {
    return Class<managers::NewAnimalGameState>("Managers.NewAnimalGameState")
        .Needs<world::GameWorld, shell::DefinitionsHolder, states::IGameStateHistoryController,
               shell::ViewContainer<managers::UpgradeManagerNoticeView>, ui::CameraMove, ui::CameraZoom,
               managers::ManagersItemViewFactory, shell::ISoundController, Clock>();
}
