#include "app/Classes.h"

#include "account/Classes.h"
#include "economy/Classes.h"
#include "economy/FinanceTable.h"
#include "notices/Classes.h"
#include "offers/Classes.h"
#include "persistence/Classes.h"
#include "scene/Classes.h"
#include "settings/Classes.h"
#include "shop/Classes.h"
#include "states/Classes.h"
#include "towns/Classes.h"
#include "ui/Classes.h"
#include "updates/Classes.h"
#include "welcome/Classes.h"
#include "world/Classes.h"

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
class EcsWorlds;
}

namespace economy {
class LevelsService;
class PurchaseTrackerProcessor;
}  // namespace economy

namespace tutorial {
class TutorialController;
}

namespace outside {
class LocalAds;
class LocalStore;
}  // namespace outside

namespace app {

class FinanceScreens;
class GlobalStateMachine;
class InitializeState;
class LevelExit;
class LevelScopes;
class LoadSceneState;
class LoadState;
class Locations;
class PlayLevelState;
class Saving;
class SdkWait;
class StartFailure;
class UnloadSceneState;

const TypeList& Classes() {
    static const TypeList classes =
        TypeList()
            .Add<foundation::DependentRandom, foundation::LocalNotificationsService, foundation::ObjectPool,
                 foundation::TimeCheatPrevention>()
            .Add<shell::FarmSoundAccentController, shell::LoaderController, shell::MusicController,
                 shell::SoundController, shell::UIWindowContainer>()
            .Add<world::EcsWorlds>()
            .Add(world::Classes())
            .Add(persistence::Services())
            .Add(persistence::NetworkClasses())
            .Add(persistence::LevelSerializers())
            .Add<economy::LevelsService, economy::PurchaseTrackerProcessor>()
            .Add(economy::FinanceClasses())
            .Add(economy::Classes())
            .Add(ui::Classes())
            .Add(scene::Classes())
            .Add(states::Classes())
            .Add(notices::Classes())
            .Add(account::Classes())
            .Add(welcome::Classes())
            .Add(towns::Classes())
            .Add(updates::Classes())
            .Add(settings::Classes())
            .Add(shop::Classes())
            .Add(offers::Classes())
            .Add<tutorial::TutorialController>()
            .Add<outside::LocalAds, outside::LocalStore>()
            .Add<FinanceScreens, LevelExit, LevelScopes, Locations, Saving, SdkWait, StartFailure>()
            .Add<GlobalStateMachine, InitializeState, LoadState, LoadSceneState, PlayLevelState,
                 UnloadSceneState>();
    return classes;
}

TypeList Modules() { return {}; }

}  // namespace app
