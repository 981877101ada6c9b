#include "persistence/BuildingEvents.h"

#include "persistence/ProfileData.h"
#include "persistence/SavedParts.h"
#include "world/EventChannels.h"

namespace persistence {

using namespace world;

namespace {

// Some events affect one building, and several can run at once. Others affect all buildings of a type.
template<class Event>
class SavedEvent final : public BuildingEventData {
public:
    using KnownAs = BuildingEventData;

    SavedEvent() = default;
    explicit SavedEvent(Entity entity) : _event(entity.Get<Event>()) { SaveInto(*this, entity); }

    void Visit(Fields& fields) {
        auto& [target, amount] = _event;
        VisitVersion(fields)(forOne ? "BuildingNumber" : "BuildingTypeAffected", target);
        fields(forOne ? "Multiplier" : "Value", amount);
        InText text(fields);
        Each(text);
    }
    template<class F>
    void Each(F& f) {
        f("Timer", _timer, with<Timer>)("Offer", _offer, with<Offer>);
    }

    void Load(GameWorld& game) override {
        Entity entity = forOne ? Entity() : game.EntityOf<Event>();
        if (!entity.Alive()) {
            entity = game.Create();
        }
        entity.Replace<Event>(_event);
        LoadFrom(*this, entity);
        entity.Set<Active>(true);
    }

private:
    static constexpr bool forOne = std::is_same_v<Event, ConcreteBuildingProductionIncreaseEvent>;

    Event _event{};
    SavedTimer _timer;
    std::optional<OfferData> _offer;
};

template<class... Event>
void Save(GameWorld& game, std::vector<std::shared_ptr<BuildingEventData>>& saved) {
    const auto each = [&]<class T>(std::type_identity<T>) {
        for (const Entity entity : game.Select(All<T>().template None<Cleanup>())) {
            saved.push_back(std::make_shared<SavedEvent<T>>(entity));
        }
    };
    (each(std::type_identity<Event>()), ...);
}

template<class Event>
const Type& Named(std::string_view name) {
    static const Type type = Class<SavedEvent<Event>>(name);
    return type;
}

}  // namespace

std::vector<std::shared_ptr<BuildingEventData>> SaveBuildingEvents(GameWorld& game) {
    std::vector<std::shared_ptr<BuildingEventData>> saved;
    Save<ConcreteBuildingProductionIncreaseEvent, BuildingDurationMultiplierEvent,
         BuildingProductionIncreaseEvent, BuildingDurationConstEvent>(game, saved);
    return saved;
}

// Saves contain the last two parts of these names.
TypeList BuildingEventTypes() {
    return TypeList()
        .Add(Named<ConcreteBuildingProductionIncreaseEvent>(
            "Persistence.BuildingEvents.ConcreteBuildingProductionIncreaseEventData"))
        .Add(Named<BuildingDurationMultiplierEvent>(
            "Persistence.BuildingEvents.BuildingDurationMultiplierEventData"))
        .Add(Named<BuildingProductionIncreaseEvent>(
            "Persistence.BuildingEvents.BuildingProductionIncreaseEventData"))
        .Add(Named<BuildingDurationConstEvent>("Persistence.BuildingEvents.BuildingDurationConstEventData"));
}

}  // namespace persistence
