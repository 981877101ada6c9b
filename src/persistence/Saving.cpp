#include "persistence/Saving.h"

#include "engine/core/Scope.h"
#include "foundation/DependentRandom.h"
#include "persistence/BuildingEvents.h"
#include "persistence/JsonStorageFormat.h"

namespace persistence {

struct BoostersData;
struct GameDataStorage;
struct GameDataStorageState;
struct GlobalData;
struct LocationData;
struct SystemData;
class BoostersGameSerializer;
class EconomySaving;
class FileStorageService;
class GameDataStorageSerializer;
class GlobalGameSerializer;
class LevelSaving;
class LocationGameSerializer;
class PlayerGlobalsService;
class PlayerProfileService;
class SerializationService;
class SystemDataSerializer;

// Every run of the program begins with an empty history.
class RollHistorySerializer final : public foundation::IRollHistorySerializer {
public:
    using KnownAs = foundation::IRollHistorySerializer;
    void Serialize(const foundation::RollHistory&) override {}
    foundation::RollHistory Deserialize() override { return {}; }
};

TypeList SavedTypes() {
    return TypeList().Add<SystemData, GlobalData, LocationData, BoostersData, GameDataStorageState>().Add(
        BuildingEventTypes());
}

TypeList LevelSerializers() {
    return TypeList()
        .Add<LevelSaving, GlobalGameSerializer, LocationGameSerializer, BoostersGameSerializer>();
}

void SerializationModuleInstaller::Bind(Scope& scope) {
    scope.Give(std::make_shared<JsonStorageFormat>(SavedTypes()));
    scope.Add<FileStorageService, PlayerProfileService, SerializationService, PlayerGlobalsService>()
        .Add<SystemDataSerializer, GameDataStorage, GameDataStorageSerializer, EconomySaving>()
        .Add<RollHistorySerializer>();
}

}  // namespace persistence

template<>
Type Describe<persistence::RollHistorySerializer>() {
    return Class<persistence::RollHistorySerializer>("Persistence.RollHistorySerializer");
}
template<>
Type Describe<persistence::SerializationModuleInstaller>() {
    return Class<persistence::SerializationModuleInstaller>("Persistence.SerializationModuleInstaller");
}
