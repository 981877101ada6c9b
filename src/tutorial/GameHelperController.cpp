#include "tutorial/GameHelperController.h"

#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"
#include "quests/IQuestHints.h"
#include "tutorial/RankHint.h"
#include "tutorial/TapGuide.h"
#include "tutorial/TutorialController.h"
#include "ui/CameraMove.h"
#include "ui/IScreens.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>

namespace tutorial {

using namespace definitions;
using world::BuildingConfig;

namespace {

constexpr int lastTownWithHints = 2;  // where the hand shows idle players what to do
constexpr double manyLoads = 2;       // that wait for the next building
constexpr float flies = .5f;          // seconds in which the camera flies to what the hand points at

bool HasGoods(Entity building) { return world::StockOf(building) > 0; }
bool HasNone(Entity building) { return !HasGoods(building); }

double StockOf(const Group& buildings) {
    double stock = 0;
    for (const Entity building : buildings) {
        stock += world::StockOf(building).ToDouble();
    }
    return stock;
}

std::optional<int> LastOf(const Group& buildings) {
    std::optional<int> last;
    for (const Entity building : buildings) {
        last = std::max(last.value_or(0), building.Get<world::BuildingNumber>().value);
    }
    return last;
}

template<class Test>
bool AnyOf(const Group& buildings, const Test& test) {
    for (const Entity building : buildings) {
        if (test(building)) {
            return true;
        }
    }
    return false;
}

Vec2 MiddleOf(const Button& button) { return button.Owner().ToRoot() * button.Owner().Bounds().Center(); }

TapGuide::Taps InValley(Callback<Button*()> find) {
    TapGuide::Taps taps = TapGuide::Hint(std::move(find));
    taps.isInValley = true;
    return taps;
}

}  // namespace

GameHelperController::GameHelperController(Lifetime& level, TutorialController& tutorial,
                                           const economy::LevelsService& levels, ui::CameraMove& camera,
                                           TapGuide& guide, RankHint& rank, world::GameWorld& game,
                                           quests::IQuestHints& questHints, ui::IScreens& screens)
    : life(level),
      _tutorial(tutorial),
      _levels(levels),
      _camera(camera),
      _guide(guide),
      _rank(rank),
      _questHints(questHints),
      _buildings(game.Select(All<BuildingConfig>())),
      _farms(game.Select(All<BuildingConfig, world::BusinessBuilding>())),
      _barns(game.Select(All<BuildingConfig, world::BarnBuilding>())),
      _trains(game.Select(All<BuildingConfig, world::TrainBuilding>())),
      _readyFarms(
          game.Select(All<BuildingConfig, world::BusinessBuilding, world::ProductReady, world::Opened>()
                          .None<world::Automation>())),
      _readyBarns(game.Select(
          All<BuildingConfig, world::BarnBuilding, world::ProductReady>().None<world::Automation>())),
      _readyTrains(game.Select(
          All<BuildingConfig, world::TrainBuilding, world::ProductReady>().None<world::Automation>())) {
    _tutorial.startStep.Subscribe(life, [this](int) { EndHints(); });
    screens.changed.Subscribe(life, [this, &screens] {
        if (!screens.ShowsFarm()) {
            EndHints();
        }
    });
    screens.hidingWindows.Subscribe(life, [this] { EndHints(); });
}

// Hints end as soon as a lesson, a scene or another screen begins.
void GameHelperController::EndHints() {
    _hint.End();
    _questHint.End();
}

Promise<bool> GameHelperController::ShowGameHint(bool mayMoveView) {
    Lifetime& hint = _hint.Begin(life);
    if (_tutorial.HasActiveStep()) {
        return false;
    }
    const LevelType type = _levels.LevelType();
    if (type == LevelType::ThematicEvent && _rank.IsDue()) {
        return _rank.Show(hint);
    }
    if (type == LevelType::Bonus || _levels.LevelId() > lastTownWithHints) {
        return false;
    }
    if (_guide.Find(TutorialButton::QuestCompleted)) {
        return PointAtQuest(hint);
    }
    if (const std::optional<int> building = BuildingToCollect()) {
        return PointAtBuilding(hint, *building, mayMoveView);
    }
    const std::optional<int> building = BuildingToBuy();
    return building ? PointAtPrice(hint, *building) : Promise<bool>(false);
}

// The end of the chain comes first: what lies there is closest to becoming coins.
std::optional<int> GameHelperController::BuildingToCollect() const {
    if (!AnyOf(_buildings, [](Entity one) { return !one.Has<world::Automation>(); })) {
        return {};
    }
    if (!_readyTrains.Empty() && AnyOf(_barns, HasGoods)) {
        return LastOf(_readyTrains);
    }
    if (AnyOf(_farms, HasGoods) && AnyOf(_readyBarns, HasNone)) {
        return LastOf(_readyBarns);
    }
    return AnyOf(_readyFarms, HasGoods) ? std::nullopt : LastOf(_readyFarms);
}

// A new farm comes first, then a building that is too small for the goods piling up in front of it.
std::optional<int> GameHelperController::BuildingToBuy() const {
    for (const Entity farm : _farms) {
        if (farm.Has<world::Closed>() && CanBuy(farm)) {
            return farm.Get<world::BuildingNumber>().value;
        }
    }
    for (const Entity train : _trains) {
        if (StockOf(_barns) > manyLoads * train.Get<world::TrainBuilding>().production && CanBuy(train)) {
            return train.Get<world::BuildingNumber>().value;
        }
    }
    for (const Entity barn : _barns) {
        if (StockOf(_farms) > manyLoads * barn.Get<world::BarnBuilding>().production && CanBuy(barn)) {
            return barn.Get<world::BuildingNumber>().value;
        }
    }
    return {};
}

// Whether the price of a building is green.
bool GameHelperController::CanBuy(Entity building) const {
    const Button* price = _guide.Find(building.Get<world::BuildingNumber>().value, BuildingButtonEnum::Build);
    return price && price->CanBeTapped();
}

Promise<bool> GameHelperController::PointAtQuest(Lifetime& hint) {
    TapGuide::Taps taps = TapGuide::Hint([this] { return _guide.Find(TutorialButton::QuestCompleted); });
    taps.direction = TutorialArrowDirection::Down;
    co_await _guide.Wait(hint, std::move(taps));
    co_return true;
}

// Finds no button behind the controls at the edges: the hand would point at those.
Button* GameHelperController::FindInView(int buildingNumber, BuildingButtonEnum button) const {
    Button* const found = _guide.Find(buildingNumber, button);
    const bool isInView = found && (_camera.IsMoved() || _camera.Sees(MiddleOf(*found)));
    return isInView ? found : nullptr;
}

Promise<bool> GameHelperController::PointAtBuilding(Lifetime& hint, int buildingNumber, bool mayMoveView) {
    const Button* gauge = _guide.Find(buildingNumber, BuildingButtonEnum::Collect);
    Promise<> seen;
    if (gauge && mayMoveView) {
        seen = ui::BringIntoView(hint, _camera, MiddleOf(*gauge), flies);
    }
    const auto find = [this, buildingNumber] {
        return FindInView(buildingNumber, BuildingButtonEnum::Collect);
    };
    if (!find()) {
        co_return false;
    }
    const Promise<> tapped = _guide.Wait(hint, InValley(find));
    co_await All(seen, tapped);
    co_return true;
}

// Ends when there is something better to do. The camera stays: players may be looking at what they save for.
Promise<bool> GameHelperController::PointAtPrice(Lifetime& hint, int buildingNumber) {
    const auto findWhileBest = [this, buildingNumber]() -> Button* {
        const bool isBest = !_guide.Find(TutorialButton::QuestCompleted) && !BuildingToCollect() &&
                            BuildingToBuy() == buildingNumber;
        return isBest ? FindInView(buildingNumber, BuildingButtonEnum::Build) : nullptr;
    };
    co_await _guide.Wait(hint, InValley(findWhileBest));
    co_return true;
}

void GameHelperController::ShowQuestHint() {
    if (_tutorial.IsPassed() && !_tutorial.HasActiveStep()) {
        _questHints.ShowHelper(_questHint.Begin(life));
    }
}

}  // namespace tutorial

template<>
Type Describe<tutorial::GameHelperController>() {
    return Class<tutorial::GameHelperController>("Tutorial.GameHelperController")
        .Is<tutorial::IHints>()
        .Needs<Lifetime, tutorial::TutorialController, economy::LevelsService, ui::CameraMove,
               tutorial::TapGuide, tutorial::RankHint, world::GameWorld, quests::IQuestHints, ui::IScreens>();
}
