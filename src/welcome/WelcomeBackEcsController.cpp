#include "welcome/WelcomeBackEcsController.h"

#include "definitions/GlobalConstants.h"
#include "economy/BuildingParamController.h"
#include "economy/Numbers.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeCheatPrevention.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <algorithm>

using namespace economy;
using namespace welcome;
using namespace world;

namespace {

constexpr int absenceSteps = 5;  // of equal length, however long the absence was
// The part of their usual income that farms earn while the player is away.
constexpr float idleIncomeFactor = .5f;

void LogEarnings(const UnclaimedIncome& earned) {
    LogInfo(fmt::format("WelcomeBack: max = {}, clamped = {}, soft = {} unique={}",
                        Duration::Seconds(earned.away).ToText(), Duration::Seconds(earned.earning).ToText(),
                        foundation::ToShortString(earned.coins), foundation::ToShortString(earned.goods)));
}

}  // namespace

int WelcomeBackEcsController::GetOfflineIdleTime() const {
    const auto& constants = _definitions.Get<definitions::GlobalConstants>();
    return _game.Has<IdleTimeOfferPurchased>() ? constants.offerOfflineIdleTime
                                               : constants.standardOfflineIdleTime;
}

void WelcomeBackEcsController::CalculateGlobalTimers() {
    const auto* saved = _game.Try<GlobalSerializationTime>();
    if (!saved) {
        return;
    }
    const double elapsed = std::max(0., _time.GetSecondsSinceTimeUTC(saved->value));
    for (const Entity entity : _game.Select<GlobalTimer>()) {
        const auto [current, max] = entity.Get<GlobalTimer>();
        const double left = std::clamp<double>(current - elapsed, 0, max);
        entity.Replace<GlobalTimer>(left, max);
    }
    _game.Remove<GlobalSerializationTime>();
    Render();
}

std::shared_ptr<const UnclaimedIncome> WelcomeBackEcsController::Calculate() {
    const auto* saved = _game.Try<MissionSerializationTime>();
    const double elapsed = saved ? _time.GetSecondsSinceTimeUTC(saved->value) : 0;
    if (elapsed < minBorder) {
        return nullptr;
    }
    SystemList& logic = *_runner.GetSystems("Logic");
    for (int i = 0; i < absenceSteps; ++i) {
        if (i == absenceSteps - 1) {
            _params.UpdateAllParameters();  // else an idle farm would keep a boost that has ended
        }
        _game.Replace<Tick>(static_cast<float>(elapsed / absenceSteps));
        logic.Run();
    }
    const double earning = std::min<double>(elapsed, GetOfflineIdleTime() * Duration::secondsInHour);
    const float idle = static_cast<float>(earning) * idleIncomeFactor;
    const UnclaimedIncome earned{
        .away = elapsed,
        .earning = earning,
        .coins = ToBigInteger(ValueOf<SummaryIncome>(_game) * idle),
        .goods = Finite(ValueOf<SummaryUniqueIncome>(_game) * idle),
    };
    _game.Remove<MissionSerializationTime>();
    Render();
    LogEarnings(earned);
    return std::make_shared<UnclaimedIncome>(earned);
}

void WelcomeBackEcsController::Render() {
    for (const char* list : {"Render", "Visuals"}) {
        _runner.GetSystems(list)->Run();
    }
}

template<>
Type Describe<WelcomeBackEcsController>() {
    return Class<WelcomeBackEcsController>("Welcome.WelcomeBackEcsController")
        .Needs<GameWorld, EcsRunner, foundation::TimeCheatPrevention, shell::DefinitionsHolder,
               BuildingParamController>();
}
