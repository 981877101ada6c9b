#include "app/Classes.h"

#include "economy/FinanceTable.h"
#include "economy/Systems.h"
#include "persistence/Network.h"
#include "persistence/Types.h"
#include "scene/Classes.h"
#include "shop/Classes.h"
#include "states/States.h"
#include "ui/Classes.h"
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

namespace economy {
class LevelsService;
class PurchaseTrackerProcessor;
}  // namespace economy

namespace progression {
class CampaignService;
class ChangeLevelController;
class GameUpdateActionsController;
}  // namespace progression

namespace tutorial {
class TutorialController;
}

namespace ui {
class CameraMove;
class CameraZoom;
class SystemDialogMediator;
class UIViewFactory;
class VersionRewardMediator;
}  // namespace ui

namespace outside {
class LocalAds;
class LocalStore;
}  // namespace outside

namespace windows {
class ForceLoginScreen;
class LoginConfirmationScreen;
class LoginScreen;
class ReconnectWindow;
class SelectProfileScreen;
class WelcomeBackWindow;
}  // namespace windows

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
            .Add<world::EcsRunner, world::EcsWorlds, world::FrameStep>()
            .Add(world::Systems())
            .Add(persistence::Services())
            .Add(persistence::NetworkClasses())
            .Add(persistence::LevelSerializers())
            .Add<economy::LevelsService, economy::PurchaseTrackerProcessor>()
            .Add(economy::FinanceClasses())
            .Add(economy::Systems())
            .Add(ui::Classes())
            .Add(shop::Classes())
            .Add(scene::Classes())
            .Add(states::States())
            .Add<progression::CampaignService, progression::ChangeLevelController,
                 progression::GameUpdateActionsController, tutorial::TutorialController>()
            .Add<ui::CameraMove, ui::CameraZoom, ui::SystemDialogMediator, ui::UIViewFactory,
                 ui::VersionRewardMediator>()
            .Add<windows::ForceLoginScreen, windows::LoginConfirmationScreen, windows::LoginScreen,
                 windows::SelectProfileScreen>()
            .Add<windows::ReconnectWindow, windows::WelcomeBackWindow>()
            .Add<outside::LocalAds, outside::LocalStore>()
            .Add<FinanceScreens, LevelExit, LevelScopes, Locations, Saving, SdkWait, StartFailure>()
            .Add<GlobalStateMachine, InitializeState, LoadState, LoadSceneState, PlayLevelState,
                 UnloadSceneState>();
    return classes;
}

TypeList Modules() { return {}; }

}  // namespace app
