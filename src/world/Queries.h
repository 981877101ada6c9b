#pragma once

#include "definitions/Levels.h"
#include "definitions/Managers.h"
#include "definitions/ViewAvailableShowType.h"
#include "engine/entity/Group.h"
#include "world/Unlocking.h"

#include <span>
#include <string_view>
#include <vector>

class BigInt;

// Questions that many ask of the game. An entity that isn't there has nothing.
namespace world {

class GameWorld;

Entity GetManagerEntity(GameWorld& game, std::string_view managerId);  // one that is missing is logged
std::vector<Entity> GetAllManagerEntities(GameWorld& game, definitions::BuildingResourceType goods);
std::vector<Entity> GetManagerEntities(GameWorld& game, definitions::BuildingResourceType goods,
                                       definitions::LevelType levelType);  // that take part in this level
bool TakesPart(const GameWorld& game, Entity manager, definitions::LevelType levelType);
bool IsAway(const GameWorld& game, Entity manager);  // in the town of an event: nobody knows his cards here
Entity GetBuildingEntity(GameWorld& game, int buildingNumber);
Entity GetBuildingEntity(GameWorld& game, definitions::BuildingResourceType goods);

definitions::BuildingTypeEnum GetBuildingTypeEnum(Entity building);  // only farms are told from the others

// Buildings are counted by their numbers: it is the highest, or 0 when there is none.
int GetHighestNumber(const Group& buildings);
int GetCountAllBuildings(GameWorld& game);
int GetCountBusinessBuildings(GameWorld& game);
int GetCountBuildings(GameWorld& game, definitions::BuildingTypeEnum type);  // of all for None
int GetMaxOpenedNumberBuilding(GameWorld& game);

// The first of which a component says this, such as FindBy(managers, &Manager::id, "Milk_Animal").
template<class T, class Member, class Value>
Entity FindBy(const Group& group, Member T::*member, const Value& value) {
    for (const Entity entity : group) {
        if (entity.Get<T>().*member == value) {
            return entity;
        }
    }
    return {};
}

// Whether what costs a video can ever be had. Who has bought the game without them gets it at once.
bool CanPayWithVideos(const GameWorld& game);

BigInt StockOf(Entity holder);  // the goods that lie in a building or the cart

// The kind of place the player is in, as far as it is among those that something belongs to.
definitions::ContentFilterType GetCurrentLocationType(
    definitions::LevelType levelType, std::string_view eventId,
    std::span<const definitions::ContentFilterType> contentFilterTypes);

// What a component of an entity or of the world holds, or what holds where there is none.
template<class T, class Home>
auto ValueOf(const Home& home, decltype(T::value) otherwise = {}) {
    const T* component = home.template Try<T>();
    return component ? component->value : otherwise;
}

// Adds to what a component holds. Where there is none, it begins at 0.
template<class T, class Home>
void Increase(Home&& home, const decltype(T::value)& by) {
    home.template Replace<T>(ValueOf<T>(home) + by);
}

// None where nothing was announced yet.
template<class State, class World>
NotifyShowState GetNotifyState(const World& game) {
    return ValueOf<State>(game, NotifyShowState::None);
}

using definitions::ViewAvailableShowType;

void SetAvailable(GameWorld& game, ViewAvailableShowType type, bool isAvailable);

}  // namespace world
