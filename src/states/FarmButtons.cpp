#include "states/FarmButtons.h"

#include "definitions/GlobalConstants.h"
#include "engine/stage/Button.h"
#include "settings/EnterSettingsView.h"
#include "settings/SettingsGameState.h"
#include "shell/DefinitionsHolder.h"
#include "shop/IShopNews.h"
#include "states/GameStateMachine.h"
#include "towns/ChangeLevelController.h"
#include "towns/MapGameState.h"
#include "tutorial/ITutorial.h"
#include "ui/BottomMainScreenView.h"
#include "ui/StageNumberView.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

namespace states {

namespace {

using Bar = ui::BottomMainScreenView;
using definitions::UpgradeMode;

struct Way {
    Ref<Button> Bar::*button;
    std::string_view state;
};
// What each button of the bar opens.
constexpr Way buttonWays[] = {
    {&Bar::shopBtn, "ShopGameState"},
    {&Bar::managersBtn, "ManagersGameState"},
    {&Bar::incomeBoostBtn, "IncomeBoostGameState"},
    {&Bar::collectionsBtn, "CollectionsGameState"},
    {&Bar::bonusLevelsBtn, "BonusLevelsGameState"},
    {&Bar::miniGameButton, "EnterMiniGameState"},
    {&Bar::backToCampaignBtn, "ExitSimpleRatingEventGameState"},
};

// The number of the town that unlocks a button, counted from 1; 0 when there is none.
template<class Index>
int TownOf(const world::GameWorld& game) {
    const int index = world::ValueOf<Index>(game, world::neverUnlocked);
    return index == world::neverUnlocked ? 0 : index + 1;
}

}  // namespace

FarmButtons::FarmButtons(Later<GameStateMachine> machine, world::GameWorld& game,
                         const shell::DefinitionsHolder& definitions, const tutorial::ITutorial& tutorial,
                         const shell::UIWindowContainer& windows,
                         shell::ViewContainer<ui::BottomMainScreenView> bar,
                         shell::ViewContainer<settings::EnterSettingsView> settings,
                         Later<towns::ChangeLevelController> ways, const shop::IShopNews& news)
    : _machine(machine),
      _game(game),
      _definitions(definitions),
      _tutorial(tutorial),
      _windows(windows),
      _bar(bar),
      _settings(settings),
      _ways(ways),
      _news(news) {}

void FarmButtons::Bind(Lifetime& visit) {
    for (const Way& way : buttonWays) {
        ((*_bar).*way.button)->clicked.Subscribe(visit, [this, &state = _machine->FindState(way.state)] {
            _machine->Enter(state);
        });
    }
    _bar->campaignLevelBtn->clicked.Subscribe(visit, [this] { _ways->SwitchToCampaign(false); });
    _bar->upgradeModeBtn->clicked.Subscribe(visit, [this] { ChangeUpgradeMode(); });
    _settings->settingsBtn->clicked.Subscribe(visit,
                                              [this] { _machine->Enter<settings::SettingsGameState>(); });
    for (ui::StageNumberView* view : _windows.GetWindows<ui::StageNumberView>()) {
        view->mapClicked.Subscribe(visit, [this] { OpenMap(); });
    }
    ShowState();
}

void FarmButtons::OpenMap() const {
    if (_tutorial.IsPassed() && !_tutorial.HasActiveStep()) {
        _machine->Enter<towns::MapGameState>();
    }
}

void FarmButtons::ChangeUpgradeMode() {
    const bool isMax = world::ValueOf<world::CurrentUpgradeMode>(_game) == UpgradeMode::Max;
    const UpgradeMode next = isMax ? UpgradeMode::Single : UpgradeMode::Max;
    _game.Replace<world::CurrentUpgradeMode>(next);
    _bar->SetUpgradeMode(next);
}

// Which buttons of the bar are there, and which stay locked until a later town.
void FarmButtons::ShowState() {
    _bar->SetUpgradeMode(world::ValueOf<world::CurrentUpgradeMode>(_game));
    _bar->SetUpgradeModeBtnEnabled(!_definitions.Get<definitions::GlobalConstants>().alwaysMaxUpgrade);
    _bar->ShowIncomeBoost(world::CanPayWithVideos(_game));
    _bar->SetShopBadge(_news.AnyUnseenShopItemsPresent());
    _bar->SetBonusLevelsLocked(!_game.Has<world::BonusLevelsUnlocked>(),
                               TownOf<world::BonusLevelsUnlockLevelIndex>(_game));
    _bar->SetCollectionsLocked(!_game.Has<world::CollectionsUnlocked>(),
                               TownOf<world::CollectionsUnlockLevelIndex>(_game));
}

}  // namespace states

template<>
Type Describe<states::FarmButtons>() {
    using namespace states;
    return Class<FarmButtons>("States.FarmButtons")
        .Needs<Later<GameStateMachine>, world::GameWorld, shell::DefinitionsHolder, tutorial::ITutorial,
               shell::UIWindowContainer, shell::ViewContainer<ui::BottomMainScreenView>,
               shell::ViewContainer<settings::EnterSettingsView>, Later<towns::ChangeLevelController>,
               shop::IShopNews>();
}
