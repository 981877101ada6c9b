#include "app/LevelScopes.h"

#include "app/ApplicationScope.h"
#include "app/Classes.h"
#include "app/ScopeTable.h"
#include "engine/stage/Stage.h"
#include "world/EcsWorlds.h"

namespace app {

namespace {

using enum Scope::As;

constexpr Member valley[] = {
    {"CameraBoundsVariants"}, {"BuildingViews"}, {"TrainViewController"}, {"TrainGameEventFX"},
    {"WagonGameEventFX"},     {"DynamicProps"},  {"FogOfWarView"},        {"EndOfLevelView"},
};

constexpr Member game[] = {
    {"EcsRunner", MadeNow},
    {"RateUsController"},

    {"NoticeMediator", Published},
    {"RewardNoticeController", Published},
    {"RewardQueueController"},
    {"CustomNoticeQueueController"},
    {"WelcomeBackRewardQueueController"},
    {"AdsBoosterRewardQueueController"},
    {"BuildingRewardQueueController"},
    {"ExtraBuildingLevelsRewardQueueController"},
    {"WelcomeBackNotificationController", MadeNow},
    {"ComeBackNotificationController", MadeNow},
    {"FreeChestNotificationController", MadeNow},

    {"BonusLevelsMediator"},
    {"DetailedBonusLevelsMediator"},
    {"BonusLevelCompleteMediator"},
    {"BonusLevelsViewsProvider"},
    {"BonusLevelsController", Published},
    {"ChangeLevelController", Published},
    {"BuildingParamController"},
    {"OfferToFaceController"},
    {"CollectionController"},
    {"CollectionEffectsController"},
    {"UpgradeManagerFxController"},
    {"ManagerUpgradeController"},
    {"ManagersItemViewFactory"},
    {"CurrencyItemViewFactory"},
    {"RewardItemViewFactory"},
    {"WelcomeBackController", Published},
    {"WelcomeBackEcsController"},
    {"GlobalQuestController", Published},
    {"QuestInfoController", MadeNow},
    {"QuestHelperController"},
    {"GameHelperController"},
    {"TutorialController", Published},
    {"TutorialActionFactory"},
    {"TutorialTriggerFactory"},
    {"TutorialButtonProvider"},
    {"ShopMediator", Published},
    {"ShopBadgeMediator"},
    {"ShopPackMediator"},
    {"ShopItemController"},
    {"ChestOpenMediator", Published},
    {"ChestInfoController"},
    {"NoAdsOfferController", Published},
    {"OfferPopupMediator"},
    {"AnalyticsManager"},
    {"SettingsController"},
    {"DailyBonusController"},
    {"StartAnimationController"},
    {"BuildingsUpgradeController", Published},
    {"BuildingsViewController"},
    {"ApplicationPauseController", Published},
    {"GatherFxController"},
    {"IncomeBoostController"},
    {"BarnTimeController"},
    {"BuildingResourceController"},
    {"BuildingModelController"},
    {"BuildingAnimalIconsController"},
    {"OneTimeOfferController"},
    {"GameEventsController", Published},
    {"WagonAvailableController"},
    {"CollectionItemShopMediator"},
    {"TutorialNpcController"},
    {"ThematicEventsLeaderboardController"},
    {"ThematicEventController"},
    {"EnterMiniGameController"},
    {"RankSimpleRatingEventController"},
    {"ExitSimpleRatingEventController"},
    {"EndSimpleRatingEventController"},
    {"ThematicEventItemController"},

    // What the player is doing. The other states are made when they are entered.
    {"ShopPackGameState", Published},
    {"PopupOfferGameState", Published},
    {"DetailedManagerGameState", Published},
    {"RewardEventGameState", Published},
    {"IncomeBoostGameState", Published},
    {"GameStateMachine", Published},
    {"PauseOverlayGameStateMachine", Published},

    {"GlobalGameSerializer"},
    {"LocationGameSerializer"},
    {"BoostersGameSerializer"},

    {"SystemDialogMediator"},
    {"VersionRewardMediator"},
    {"MapViewMediator"},
    {"CameraMove", Published},
    {"CameraZoom", Published},
};

}  // namespace

LevelScopes::LevelScopes(Scope& application, Stage& stage, const world::EcsWorlds& worlds)
    : _application(application), _stage(stage), _worlds(worlds) {}

void LevelScopes::OpenValley(std::string_view scene) {
    _valley = std::make_unique<Scope>("the valley", &_application);
    _valley->Give(_stage.OpenScene(scene, Stage::Load::Alone));
    _worlds.GiveTo(*_valley);
    Install(*_valley, valley, NamedIn(valley, Classes()));
    _valley->Start();
}

void LevelScopes::OpenGame(std::string_view scene) {
    _game = std::make_unique<Scope>("the game", _valley.get());
    _game->Give(_stage.OpenScene(scene, Stage::Load::Added));
    const TypeList levels = Without(Classes(), ApplicationClasses());
    Install(*_game, game, Without(levels, NamedIn(valley, levels)));
    _game->Start();
}

void LevelScopes::Close() {
    _game.reset();
    _valley.reset();
}

void LevelScopes::OnTick(float seconds) {
    for (Scope* scope : {_valley.get(), _game.get()}) {
        if (scope) {
            scope->Tick(seconds);
        }
    }
}

void LevelScopes::OnLateTick(float seconds) {
    for (Scope* scope : {_valley.get(), _game.get()}) {
        if (scope) {
            scope->LateTick(seconds);
        }
    }
}

}  // namespace app

template<>
Type Describe<app::LevelScopes>() {
    return Class<app::LevelScopes>("App.LevelScopes").Needs<Scope, Stage, world::EcsWorlds>();
}
