#include "quests/Quantities.h"

#include "engine/core/Text.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace quests {

using namespace world;

namespace {

// What a quantity is read from.
struct Source {
    GameWorld& game;
    const Group& group;
    std::string_view parameter;

    template<class T, class Member>
    Entity With(Member T::*member) const {  // the one that the parameter names
        if constexpr (std::is_same_v<Member, int>) {
            return FindBy(group, member, ToNumber<int>(parameter).value_or(-1));
        } else {
            return FindBy(group, member, parameter);
        }
    }
};

struct Quantity {
    std::string_view name;
    std::size_t kind;
    Query (*watched)();
    Amounts (*read)(const Source& source);
    // For events instead of amounts: what to tell when an entity joins the group, or leaves it.
    Amounts (*joined)(const Source& source, Entity entity) = nullptr;
    Amounts (*left)(const Source& source, Entity entity) = nullptr;
    // Whether goals for it count as reached at this moment, whatever the amount.
    bool (*isWaived)(const GameWorld& game) = nullptr;
};

template<class Number>
constexpr std::size_t kindOfNumber = std::is_same_v<Number, int>      ? 0
                                     : std::is_same_v<Number, double> ? 1
                                                                      : 2;

// A quantity that always has a value.
template<auto read>
constexpr Quantity Value(std::string_view name, Query (*watched)()) {
    using Number = decltype(read(std::declval<const Source&>()));
    return {name, kindOfNumber<Number>, watched,
            [](const Source& source) -> Amounts { return {Amount(read(source))}; }};
}

// The value of a component that exists only once.
template<class T>
constexpr Quantity Total(std::string_view name) {
    return Value<[](const Source& source) { return ValueOf<T>(source.game); }>(name, [] { return All<T>(); });
}

// A list of numbers that come one by one.
template<class List>
constexpr Quantity Numbers(std::string_view name) {
    return {name, kindOfNumber<int>, [] { return All<List>(); },
            [](const Source& source) {
                const std::vector<int> list = ValueOf<List>(source.game);
                return Amounts(list.begin(), list.end());
            }};
}

constexpr Amounts (*none)(const Source&) = [](const Source&) -> Amounts { return {0.}; };

bool IsUpgraded(Entity building) {
    const auto* config = building.Try<BuildingConfig>();
    return config && config->upgradeCount > 1;
}

Amounts AdViews(const Source& source) { return {ValueOf<QuestAdViewsCount>(source.game)}; }

// Players needn't watch videos that they have paid to get rid of, or that this build doesn't have.
bool NeedsNoVideos(const GameWorld& game) { return game.Has<NoAdsPurchased>() || game.Has<VideosMissing>(); }

int LevelOfBuilding(const Source& source) {
    const Entity building = source.With(&BuildingNumber::value);
    return building.Alive() ? building.Get<BuildingConfig>().upgradeCount : 0;
}

int LevelsOfAll(const Source& source) {
    int sum = 0;
    for (const Entity building : source.group) {
        sum += building.Get<BuildingConfig>().upgradeCount;
    }
    return sum;
}

double EarnedOfBuilding(const Source& source) {
    return ValueOf<BuildingEarnedProduction>(source.With(&BuildingNumber::value)).ToDouble();
}

double LevelOfManager(const Source& source) {
    const Entity manager = source.With(&Manager::id);
    return manager.Alive() ? manager.Get<Manager>().level : 0;
}

Amounts OpenedBuildings(const Source& source) {
    Amounts numbers{0.};
    for (const Entity building : source.group) {
        numbers.emplace_back(static_cast<double>(building.Get<BuildingNumber>().value));
    }
    return numbers;
}

Amounts NewestBuilding(const Source& source, Entity opened) {
    if (IsUpgraded(opened)) {
        return {};
    }
    return {static_cast<double>(GetHighestNumber(source.group))};
}

// What quests can count. Earnings and spending are only read here: economy/EarnedSpentSystems adds them up.
const Quantity quantities[] = {
    // Buildings
    Value<LevelOfBuilding>("UpgradeBuildingTrigger",
                           [] { return All<BuildingConfig, BuildingNumber>().None<Closed>(); }),
    Value<LevelsOfAll>("UpgradeAllBuildingsTrigger", [] { return All<BuildingConfig, Opened>(); }),
    Value<[](const Source& source) { return static_cast<int>(source.With(&BuildingNumber::value).Alive()); }>(
        "AutomatizationBuildingTrigger", [] { return All<Automation, BuildingConfig, BuildingNumber>(); }),
    Value<[](const Source& source) { return static_cast<int>(source.group.Size()); }>(
        "AutomatizationAllBuildingsTrigger", [] { return All<Automation, BuildingConfig>(); }),
    Value<EarnedOfBuilding>(
        "EarnedPerBuildingTrigger",
        [] { return All<BuildingConfig, BuildingNumber, BuildingEarnedProduction>().None<Closed>(); }),
    Value<EarnedOfBuilding>("EarnedSoftPerBuildingTrigger",
                            [] { return All<BuildingConfig, BuildingNumber, BuildingEarnedProduction>(); }),
    {"NewBuildingTrigger", kindOfNumber<double>,
     [] { return All<BuildingDefinition, BuildingNumber, Opened>(); }, OpenedBuildings, NewestBuilding},
    {"NewBusinessTrigger", kindOfNumber<double>, [] { return All<Opened>(); }, none,
     [](const Source&, Entity opened) {
         return opened.Has<BusinessBuilding>() && !IsUpgraded(opened) ? Amounts{1.} : Amounts();
     }},

    // Managers
    Value<LevelOfManager>("UpgradeManagerTrigger", [] { return All<Manager>(); }),
    Total<CollectedManagersUpgrades>("UpgradeAllManagersTrigger"),
    Total<CollectedCardsCount>("CollectedCardsTrigger"),
    Value<[](const Source& source) { return static_cast<int>(source.group.Size()); }>(
        "CollectionsUnlockedTrigger", [] { return All<CollectionsUnlocked>(); }),

    // Money
    Total<SoftCurrency>("HasSoftTrigger"),
    Total<EarnedSoft>("EarnedSoftTrigger"),
    Total<SpentSoft>("SpentSoftTrigger"),
    Total<EarnedPie>("EarnedPieTrigger"),
    Total<SpentPie>("SpentPieTrigger"),
    Total<EarnedEventPie>("EarnedEventPieTrigger"),
    Total<SpentEventPie>("SpentEventPieTrigger"),

    // Offers
    {"AdViewsCountTrigger", kindOfNumber<int>, [] { return Any<QuestAdViewsCount, NoAdsPurchased>(); },
     AdViews,
     // Told again even if unchanged: the player may have paid to get rid of videos.
     [](const Source& source, Entity) { return AdViews(source); }, nullptr, NeedsNoVideos},
    {"NewOfferTrigger", kindOfNumber<double>, [] { return All<ActiveEvent>(); }, none,
     [](const Source&, Entity) -> Amounts { return {1.}; }},
    {"StartHeliTrigger", kindOfNumber<double>, [] { return All<HeliBonus, Timer>(); }, none, nullptr,
     [](const Source&, Entity bonus) { return bonus.Has<Timer>() ? Amounts() : Amounts{1.}; }},

    // Progress in the game
    Numbers<CompletedQuests>("QuestCompletedTrigger"),
    Numbers<PassedTutorialSteps>("TutorialStepCompletedTrigger"),
    Value<[](const Source& source) { return source.game.Has<AvailableGoToNextCity>() ? 1. : 0.; }>(
        "AvailableNextCityTrigger", [] { return All<AvailableGoToNextCity>(); }),
};

const Quantity& Find(std::string_view name) {
    const std::string_view ownName = NameOf(name);
    const auto found = std::ranges::find_if(
        quantities, [ownName](const Quantity& one) { return EqualIgnoreCase(one.name, ownName); });
    if (found == std::end(quantities)) {
        throw std::invalid_argument("Cannot find type '" + std::string(name) + "'");
    }
    return *found;
}

// Listens to a quantity for one caller of `Watch`.
class Listener {
public:
    Listener(const Quantity& quantity, GameWorld& game, std::string_view parameter,
             Callback<void(const Amount&)> tell)
        : _quantity(quantity),
          _game(game),
          _group(game.Select(quantity.watched())),
          _parameter(parameter),
          _tell(std::move(tell)) {}

    static void Begin(Lifetime& life, const std::shared_ptr<Listener>& one) {
        const Quantity& quantity = one->_quantity;
        if (!quantity.left) {
            one->_group.added.Subscribe(life, [one](const Change& change) { one->Joined(change.entity); });
        } else {
            one->_group.removed.Subscribe(life, [one](const Change& change) {
                one->Tell(one->_quantity.left(one->Read(), change.entity));
            });
        }
        one->TellNews();
    }

private:
    Source Read() const { return {_game, _group, _parameter}; }

    void Joined(Entity entity) {
        if (_quantity.joined) {
            Tell(_quantity.joined(Read(), entity));
        } else {
            TellNews();
        }
    }

    // Tells only what wasn't there last time: new entries of a list, or a value that has changed.
    void TellNews() {
        Amounts now = _quantity.read(Read());
        const Amounts before = std::exchange(_told, now);
        std::erase_if(now, [&before](const Amount& one) { return std::ranges::count(before, one) > 0; });
        Tell(now);
    }

    void Tell(const Amounts& amounts) const {
        for (const Amount& amount : amounts) {
            _tell(amount);
        }
    }

    const Quantity& _quantity;
    GameWorld& _game;
    Group& _group;
    const std::string _parameter;
    const Callback<void(const Amount&)> _tell;
    Amounts _told;
};

}  // namespace

std::string_view NameOf(std::string_view quantity) {
    const std::string_view name = quantity.substr(0, quantity.find('('));
    return Trim(name.substr(name.rfind('.') + 1));
}

std::string_view ParameterOf(std::string_view quantity) {
    const std::size_t open = quantity.find('(');
    return open == quantity.npos ? "" : Trim(WithoutEnd(Trim(quantity.substr(open + 1)), ")"));
}

std::size_t KindOf(std::string_view quantity) { return Find(quantity).kind; }

bool IsWaived(const GameWorld& game, std::string_view quantity) {
    const auto isWaived = Find(quantity).isWaived;
    return isWaived && isWaived(game);
}

Amounts Read(GameWorld& game, std::string_view quantity) {
    const Quantity& found = Find(quantity);
    return found.read({game, game.Select(found.watched()), ParameterOf(quantity)});
}

void Watch(Lifetime& life, GameWorld& game, std::string_view quantity, Callback<void(const Amount&)> tell) {
    Listener::Begin(life,
                    std::make_shared<Listener>(Find(quantity), game, ParameterOf(quantity), std::move(tell)));
}

}  // namespace quests
