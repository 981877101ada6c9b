#include "app/Classes.h"

#include "economy/Systems.h"
#include "persistence/Network.h"
#include "world/Systems.h"

namespace foundation {
class DependentRandom;
class LocalNotificationsService;
class ObjectPool;
class TimeCheatPrevention;
}  // namespace foundation

namespace shell {
class FarmSoundAccentController;
class LoaderController;
class MusicController;
class SoundController;
class UIWindowContainer;
}  // namespace shell

namespace world {
class EcsRunner;
class EcsWorlds;
struct FrameStep;
}  // namespace world

namespace persistence {
class PlayerProfileService;
class SerializationService;
}  // namespace persistence

namespace economy {
class LevelsService;
}

namespace windows {
class ReconnectWindow;
}

namespace app {

class LevelScopes;
class Locations;
class Saving;

const TypeList& Classes() {
    static const TypeList classes =
        TypeList()
            .Add<foundation::DependentRandom, foundation::LocalNotificationsService, foundation::ObjectPool,
                 foundation::TimeCheatPrevention>()
            .Add<shell::FarmSoundAccentController, shell::LoaderController, shell::MusicController,
                 shell::SoundController, shell::UIWindowContainer>()
            .Add<world::EcsRunner, world::EcsWorlds, world::FrameStep>()
            .Add(world::Systems())
            .Add<persistence::PlayerProfileService, persistence::SerializationService>()
            .Add(persistence::NetworkClasses())
            .Add<economy::LevelsService>()
            .Add(economy::Systems())
            .Add<windows::ReconnectWindow>()
            .Add<LevelScopes, Locations, Saving>();
    return classes;
}

}  // namespace app
