#include "persistence/Classes.h"

#include "definitions/Types.h"
#include "engine/core/Type.h"
#include "persistence/BuildingEvents.h"

namespace persistence {

struct BoostersData;
struct GameDataStorage;
struct GameDataStorageState;
struct GlobalData;
struct LocationData;
struct ShelterMiniGameState;
struct SystemData;
class AuthController;
class AuthDispatcher;
class BoostersGameSerializer;
class GameController;
class GameDataStorageSerializer;
class GameDispatcher;
class GlobalGameSerializer;
class LocationGameSerializer;
class PlayerGlobalsService;
class PlayerProfileService;
class ProfileController;
class ProfileSaver;
class RollHistorySerializer;
class SerializationService;
class SystemDataSerializer;
class UserLoginService;

}  // namespace persistence

TypeList persistence::Services() {
    return TypeList()
        .Add<PlayerProfileService, SerializationService, PlayerGlobalsService, GameDataStorage>()
        .Add<SystemDataSerializer, GameDataStorageSerializer, RollHistorySerializer>();
}

TypeList persistence::NetworkClasses() {
    return TypeList()
        .Add<AuthDispatcher, AuthController, GameDispatcher, GameController>()
        .Add<ProfileSaver, ProfileController, UserLoginService>();
}

TypeList persistence::LevelSerializers() {
    return TypeList().Add<GlobalGameSerializer, LocationGameSerializer, BoostersGameSerializer>();
}

TypeList persistence::SavedTypes() {
    return TypeList()
        .Add<SystemData, GlobalData, LocationData, BoostersData, GameDataStorageState, ShelterMiniGameState>()
        .Add(BuildingEventTypes())
        .Add(definitions::RewardTypes());
}
