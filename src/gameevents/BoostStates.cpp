#include "engine/core/EnumName.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeFormat.h"
#include "gameevents/GameEventNews.h"
#include "gameevents/GameEventState.h"
#include "gameevents/GameEventsController.h"
#include "gameevents/MonetizationEventView.h"
#include "scene/BuildingsViewController.h"
#include "shell/ViewContainer.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>
#include <cmath>

// Events after which buildings work better for a while.
namespace gameevents {

using namespace definitions;
using namespace world;

namespace {

// The effect's button shows the time left. If the effect is already running, button and time are replaced.
void Run(Entity effect, float seconds, const std::string& icon, const char* prefab) {
    if (effect.Has<Offer>()) {
        effect.Remove<Offer>();
    }
    effect.Replace<Timer>(seconds, seconds);
    effect.Set<Active>(true);
    effect.Add<Offer>(OfferSide::Right, icon, prefab);
}

// An event for all buildings of a type. Such events differ in the effect and in the member for its strength.
template<class Model, float Model::*amount, class Effect>
class BuildingTypeState : public GameEventState {
public:
    BuildingTypeState(EventTools& eventTools, shell::ViewContainer<MonetizationEventView> views)
        : GameEventState(eventTools), _views(views) {}

protected:
    virtual std::string TermGroup() const = 0;
    virtual std::string FactorText(float value) const { return "x" + ToText(value); }
    virtual bool ShortensWork() const { return false; }

private:
    MonetizationEventView* Fill(const OfferedEvent& event) override {
        const auto& model = static_cast<const Model&>(*event.model);
        const std::string type(NameOf(model.buildingAffected));
        MonetizationEventView* view = _views.GetByName(type);
        if (view) {
            // Farms still take their breaks, so they don't gain as much as the number says.
            const bool isTrue = !ShortensWork() || model.buildingAffected != BuildingTypeEnum::Business;
            view->SetFactor(isTrue ? FactorText(model.*amount) : "");
            view->SetText(tools.texts.Translate(
                "Window/MonetizationEvent/Desription/" + TermGroup() + "/" + type,
                {ToText(model.*amount), foundation::SecondsToWords(model.appliedDurationSec, tools.texts)}));
        }
        return view;
    }

    float Apply(const OfferedEvent& event) override {
        const auto& model = static_cast<const Model&>(*event.model);
        tools.game.Replace<Effect>(model.buildingAffected, model.*amount);
        Run(tools.game.EntityOf<Effect>(), model.appliedDurationSec, event.icon, "OfferItem");
        tools.TellRewardGet(model);
        return model.appliedDurationSec;
    }

    shell::ViewContainer<MonetizationEventView> _views;
};

}  // namespace

// Each load takes a fixed number of seconds.
class BuildingDurationConstEventGameState final
    : public BuildingTypeState<BuildingDurationConstEventModel,
                               &BuildingDurationConstEventModel::productionDuration,
                               BuildingDurationConstEvent> {
    using BuildingTypeState::BuildingTypeState;
    std::string TermGroup() const override { return "DurationConst"; }
    std::string AnalyticsName(const OfferedEvent&) const override { return "BuildingDurationConstEvent"; }
    bool ShortensWork() const override { return true; }
    std::string FactorText(float seconds) const override {
        return foundation::SecondsToLocalizedTime(seconds, tools.texts);
    }
};

// All farms, or the loading of cart or train, are faster.
class BuildingDurationMultiplierEventGameState final
    : public BuildingTypeState<BuildingDurationDecreaseEventModel,
                               &BuildingDurationDecreaseEventModel::multiplier,
                               BuildingDurationMultiplierEvent> {
    using BuildingTypeState::BuildingTypeState;
    std::string TermGroup() const override { return "DurationMultiplier"; }
    std::string AnalyticsName(const OfferedEvent&) const override {
        return "BuildingDurationMultiplierEvent";
    }
    bool ShortensWork() const override { return true; }
    std::string FactorText(float part) const override {
        return std::to_string(static_cast<int>(std::lround((part - 1) * 100))) + "%";
    }
};

// All farms make more, or the cart or the train carries more.
class BuildingProductionIncreaseEventGameState final
    : public BuildingTypeState<BuildingTypeProductionIncreaseEventModel,
                               &BuildingTypeProductionIncreaseEventModel::multiplier,
                               BuildingProductionIncreaseEvent> {
    using BuildingTypeState::BuildingTypeState;
    std::string TermGroup() const override { return "ProductionIncrease"; }
    std::string AnalyticsName(const OfferedEvent&) const override {
        return "BuildingProductionIncreaseEvent";
    }
};

// A single farm earns several times as much.
class FarmBuildingProductionIncreaseEventGameState final : public GameEventState {
public:
    FarmBuildingProductionIncreaseEventGameState(EventTools& eventTools,
                                                 shell::ViewContainer<MonetizationEventView> views,
                                                 scene::BuildingsViewController& pictures)
        : GameEventState(eventTools), _views(views), _pictures(pictures) {}

private:
    using Model = FarmBuildingProductionIncreaseEventModel;

    MonetizationEventView* Fill(const OfferedEvent& event) override {
        const Entity farm = GetBuildingEntity(tools.game, event.buildingNumber);
        MonetizationEventView* view = _views.GetByName("FarmBuildingProductionIncrease");
        if (!farm.Alive() || !view) {
            return nullptr;
        }
        const auto& boost = static_cast<const Model&>(*event.model);
        const BaseBuildingModel& building = *farm.Get<BuildingDefinition>().model;
        const BigInt income = farm.Get<ProductionConfig>().incomePerIteration;
        view->SetPicture(_pictures.GetBuildingImage(building));
        view->SetFactor("x" + ToText(boost.multiplier));
        view->SetIncomes(foundation::ToShortString(income),
                         foundation::ToShortString(income.Times(boost.multiplier)));
        view->SetText(tools.texts.Translate(
            "Window/MonetizationEvent/Description/LastFarmProductionIncrease",
            {ToText(boost.multiplier), foundation::SecondsToWords(boost.appliedDurationSec, tools.texts),
             tools.texts.Translate(building.nameTerm)}));
        return view;
    }

    float Apply(const OfferedEvent& event) override {
        const auto& boost = static_cast<const Model&>(*event.model);
        const float seconds = boost.appliedDurationSec;
        const auto isSame = [&event](Entity other) {
            return other.Get<ConcreteBuildingProductionIncreaseEvent>().buildingNumber ==
                   event.buildingNumber;
        };
        const Group& running = tools.game.Select<ConcreteBuildingProductionIncreaseEvent>();
        const auto former = std::ranges::find_if(running, isSame);
        const Entity effect = former == running.end() ? tools.game.Create() : *former;
        effect.Replace<ConcreteBuildingProductionIncreaseEvent>(event.buildingNumber, boost.multiplier);
        Run(effect, seconds, event.icon, "GameEventOfferItemX10");
        Hurry(GetBuildingEntity(tools.game, event.buildingNumber), seconds);
        tools.TellRewardGet(boost);
        return seconds;
    }

    std::string AnalyticsName(const OfferedEvent&) const override {
        return "FarmBuildingProductionIncreaseEvent";
    }

    // A cycle that would outlast the boost ends within it, so that the next one still gains from it.
    void Hurry(Entity farm, float boost) const {
        constexpr float reserve = 2;
        constexpr float nextCycle = 4;
        const auto* timer = farm.Try<Timer>();
        if (!timer) {
            farm.Set<RequireGetProduct>(true);
        } else if (!farm.Has<PrecycleInProgress>() && timer->current + nextCycle >= boost - reserve) {
            const float left = std::max(0.f, std::min(timer->current, boost - reserve) - nextCycle);
            farm.Replace<Timer>(left, timer->max);
            const Entity collector = tools.game.Create();
            collector.Add<NonSerializableTimer>(left + .1f, left + .1f);
            collector.Add<Action>([farm] {
                if (farm.Alive()) {
                    farm.Set<RequireGetProduct>(true);
                }
            });
        }
    }

    shell::ViewContainer<MonetizationEventView> _views;
    scene::BuildingsViewController& _pictures;
};

}  // namespace gameevents

using namespace gameevents;

template<>
Type Describe<BuildingDurationConstEventGameState>() {
    return Class<BuildingDurationConstEventGameState>("GameEvents.BuildingDurationConstEventGameState")
        .Needs<EventTools, shell::ViewContainer<MonetizationEventView>>();
}
template<>
Type Describe<BuildingDurationMultiplierEventGameState>() {
    return Class<BuildingDurationMultiplierEventGameState>(
               "GameEvents.BuildingDurationMultiplierEventGameState")
        .Needs<EventTools, shell::ViewContainer<MonetizationEventView>>();
}
template<>
Type Describe<BuildingProductionIncreaseEventGameState>() {
    return Class<BuildingProductionIncreaseEventGameState>(
               "GameEvents.BuildingProductionIncreaseEventGameState")
        .Needs<EventTools, shell::ViewContainer<MonetizationEventView>>();
}
template<>
Type Describe<FarmBuildingProductionIncreaseEventGameState>() {
    return Class<FarmBuildingProductionIncreaseEventGameState>(
               "GameEvents.FarmBuildingProductionIncreaseEventGameState")
        .Needs<EventTools, shell::ViewContainer<MonetizationEventView>, scene::BuildingsViewController>();
}
