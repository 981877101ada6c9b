#include "persistence/Types.h"

#include "persistence/BuildingEvents.h"

#include "engine/core/Type.h"

namespace persistence {

struct BoostersData;
struct GameDataStorage;
struct GameDataStorageState;
struct GlobalData;
struct LocationData;
struct SystemData;
class BoostersGameSerializer;
class GameDataStorageSerializer;
class GlobalGameSerializer;
class LocationGameSerializer;
class PlayerGlobalsService;
class PlayerProfileService;
class RollHistorySerializer;
class SerializationService;
class SystemDataSerializer;

}  // namespace persistence

TypeList persistence::SavedTypes() {
    return TypeList().Add<SystemData, GlobalData, LocationData, BoostersData, GameDataStorageState>().Add(
        BuildingEventTypes());
}

TypeList persistence::Services() {
    return TypeList()
        .Add<PlayerProfileService, SerializationService, PlayerGlobalsService, GameDataStorage>()
        .Add<SystemDataSerializer, GameDataStorageSerializer, RollHistorySerializer>();
}

TypeList persistence::LevelSerializers() {
    return TypeList().Add<GlobalGameSerializer, LocationGameSerializer, BoostersGameSerializer>();
}
