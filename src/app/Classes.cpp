#include "app/Classes.h"

#include "account/Classes.h"
#include "analytics/Classes.h"
#include "chests/Classes.h"
#include "collections/Classes.h"
#include "economy/Classes.h"
#include "economy/FinanceTable.h"
#include "events/Classes.h"
#include "gameevents/Classes.h"
#include "managers/Classes.h"
#include "notices/Classes.h"
#include "offers/Classes.h"
#include "persistence/Classes.h"
#include "quests/Classes.h"
#include "scene/Classes.h"
#include "services/Classes.h"
#include "settings/Classes.h"
#include "shelter/Classes.h"
#include "shop/Classes.h"
#include "states/Classes.h"
#include "towns/Classes.h"
#include "tutorial/Classes.h"
#include "ui/Classes.h"
#include "updates/Classes.h"
#include "welcome/Classes.h"
#include "world/Classes.h"

class RtManager;

namespace foundation {
class CachedDependentChanceProvider;
class DependentRandom;
class LocalNotificationsService;
class ObjectPool;
class TimeCheatPrevention;
}  // namespace foundation

namespace shell {
class FarmSoundAccentController;
class GeneralGameInitializer;
class LoaderController;
class MarluneGameInitializer;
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

namespace sdk {
class PlatformSDKHolder;
}

namespace outside {
class EventJournal;
class LocalAds;
class LocalAppAnalytics;
class LocalAttribution;
class LocalSocialNetwork;
class LocalStore;
}  // namespace outside

namespace app {

class AgreementsState;
class FinanceScreens;
class GlobalStateMachine;
class InitializeState;
class LevelExit;
class LevelScopes;
class LoadSceneForMiniGameState;
class LoadSceneState;
class LoadState;
class Locations;
class PlayLevelState;
class Saving;
class SaveFailure;
class StartFailure;
class UnloadSceneState;

TypeList ProgramClasses() {
    return TypeList()
        .Add<RtManager>()
        .Add<foundation::CachedDependentChanceProvider, foundation::DependentRandom,
             foundation::LocalNotificationsService, foundation::ObjectPool, foundation::TimeCheatPrevention>()
        .Add<shell::FarmSoundAccentController, shell::GeneralGameInitializer, shell::LoaderController,
             shell::MarluneGameInitializer, shell::MusicController, shell::SoundController,
             shell::UIWindowContainer>()
        .Add<world::EcsWorlds>()
        .Add(persistence::Services())
        .Add(persistence::NetworkClasses())
        .Add<economy::LevelsService, economy::PurchaseTrackerProcessor>()
        .Add(economy::FinanceClasses())
        .Add<outside::LocalAds, outside::LocalStore, outside::EventJournal>()
        .Add<outside::LocalAttribution, outside::LocalAppAnalytics, outside::LocalSocialNetwork>()
        .Add<FinanceScreens, LevelExit, LevelScopes, Locations, SaveFailure, Saving, StartFailure>()
        .Add<GlobalStateMachine, InitializeState, AgreementsState, LoadState, LoadSceneState,
             LoadSceneForMiniGameState, PlayLevelState, UnloadSceneState>();
}

TypeList FeatureClasses() {
    return TypeList()
        .Add(world::Classes())
        .Add(persistence::LevelSerializers())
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
        .Add(services::Classes())
        .Add(analytics::Classes())
        .Add<sdk::PlatformSDKHolder>()
        .Add(shop::Classes())
        .Add(offers::Classes())
        .Add(gameevents::Classes())
        .Add(events::Classes())
        .Add(managers::Classes())
        .Add(chests::Classes())
        .Add(quests::Classes())
        .Add(collections::Classes())
        .Add(tutorial::Classes())
        .Add(shelter::FarmClasses());
}

TypeList Modules() { return {}; }

}  // namespace app
