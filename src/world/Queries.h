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

// Questions that many classes ask about the game. A missing entity counts as an empty one.
namespace world {

class GameWorld;

Entity GetManagerEntity(GameWorld& game, std::string_view managerId);  // one that is missing is logged
std::vector<Entity> GetAllManagerEntities(GameWorld& game, definitions::BuildingResourceType goods);
std::vector<Entity> GetManagerEntities(GameWorld& game, definitions::BuildingResourceType goods,
                                       definitions::LevelType levelType);  // that take part in this level
bool TakesPart(const GameWorld& game, Entity manager, definitions::LevelType levelType);
bool IsAway(const GameWorld& game, Entity manager);  // works in an event's town: the cards are of no use here
Entity GetBuildingEntity(GameWorld& game, int buildingNumber);
Entity GetBuildingEntity(GameWorld& game, definitions::BuildingResourceType goods);

definitions::BuildingTypeEnum GetBuildingTypeEnum(Entity building);  // Business for a farm, else None

// Buildings are counted by their numbers: the result is the highest, or 0 when there is none.
int GetHighestNumber(const Group& buildings);
int GetCountAllBuildings(GameWorld& game);
int GetCountBusinessBuildings(GameWorld& game);
int GetCountBuildings(GameWorld& game, definitions::BuildingTypeEnum type);  // None: all of them
int GetMaxOpenedNumberBuilding(GameWorld& game);

// The first entity whose component has this value, such as FindBy(managers, &Manager::id, "Milk_Animal").
template<class T, class Member, class Value>
Entity FindBy(const Group& group, Member T::*member, const Value& value) {
    for (const Entity entity : group) {
        if (entity.Get<T>().*member == value) {
            return entity;
        }
    }
    return {};
}

// Whether players can ever pay with a video. Those who have bought the game without ads needn't watch it.
bool CanPayWithVideos(const GameWorld& game);

BigInt StockOf(Entity holder);  // the goods that lie in a building or the cart

// The kind of town that the player is in. That of an event counts only if it is among the given ones.
definitions::ContentFilterType GetCurrentLocationType(
    definitions::LevelType levelType, std::string_view eventId,
    std::span<const definitions::ContentFilterType> contentFilterTypes);

// The value of a component of an entity or of the world, or `otherwise` if it is missing.
template<class T, class Home>
auto ValueOf(const Home& home, decltype(T::value) otherwise = {}) {
    const T* component = home.template Try<T>();
    return component ? component->value : otherwise;
}

// Adds to the value of a component. A missing one begins at 0.
template<class T, class Home>
void Increase(Home&& home, const decltype(T::value)& by) {
    home.template Replace<T>(ValueOf<T>(home) + by);
}

// None if nothing was announced yet.
template<class State, class World>
NotifyShowState GetNotifyState(const World& game) {
    return ValueOf<State>(game, NotifyShowState::None);
}

using definitions::ViewAvailableShowType;

void SetAvailable(GameWorld& game, ViewAvailableShowType type, bool isAvailable);

}  // namespace world
