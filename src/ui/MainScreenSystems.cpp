#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "foundation/TimeFormat.h"
#include "shell/ViewContainer.h"
#include "towns/IBonusLevels.h"
#include "ui/AttentionBounce.h"
#include "ui/BottomMainScreenView.h"
#include "ui/MainScreen.h"
#include "ui/RefreshSystem.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/ViewState.h"

namespace ui {

using shell::ViewContainer;
using towns::IBonusLevels;
using world::GameWorld;

// The tutorial and the saved game say which parts of the main screen there are. For single buttons see
// states/FarmButtons.
class MainScreenAvailableShowSystem final : public RefreshSystem {
public:
    MainScreenAvailableShowSystem(GameWorld& game, MainScreen& screen) : _screen(screen) {
        MainScreen::WatchParts(changes, game);
    }

private:
    void Refresh() override { _screen.Refresh(); }

    MainScreen& _screen;
};

// Draws attention to a boost that the player isn't using.
class BottomX2AnimationAvailableShowSystem final : public RefreshSystem {
public:
    BottomX2AnimationAvailableShowSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar)
        : _game(game), _bar(bar) {
        changes.Watch(game.Select<world::BottomX2AnimationAvailableShow>(), On::Both);
    }

private:
    void Refresh() override {
        _bar->XMultiplier().Require<AttentionBounce>().SetOn(
            _game.Has<world::BottomX2AnimationAvailableShow>());
    }

    GameWorld& _game;
    ViewContainer<BottomMainScreenView> _bar;
};

// Shows on the bar of the main screen how strong the boost of all income is, and how much time is left of it.
class BoosterTimerRenderSystem final : public RefreshSystem {
public:
    BoosterTimerRenderSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar,
                             const Localisation& texts)
        : _boosters(game.Select<world::Booster>()), _bar(bar), _texts(texts) {
        changes.Watch(game.Select(All<world::Booster, world::Timer>()), On::Both);
    }

private:
    void Refresh() override {
        const Entity booster = _boosters.First();
        const auto* timer = booster.Try<world::Timer>();
        _bar->SetMultiplier(timer, timer ? static_cast<int>(booster.Get<world::Booster>().value) : 1);
        if (timer) {
            _bar->SetTimer(foundation::SecondsToTime(timer->current, _texts));
        }
    }

    Group& _boosters;
    ViewContainer<BottomMainScreenView> _bar;
    const Localisation& _texts;
};

// From a bonus town a button leads back to the campaign.
class LevelViewStateRenderSystem final : public RefreshSystem {
public:
    LevelViewStateRenderSystem(GameWorld& game, ViewContainer<BottomMainScreenView> bar,
                               const IBonusLevels& levels)
        : _bar(bar), _levels(levels) {
        changes.Watch(game.Select<world::BonusLevelTimeout>(), On::Both);
        changes.Watch(game.Select(All<world::BonusLevelTimeout>().None<world::Timer>()), On::Both);
    }

private:
    void Refresh() override { _bar->ShowCampaignButton(_levels.IsBonusLevelActive()); }

    ViewContainer<BottomMainScreenView> _bar;
    const IBonusLevels& _levels;
};

}  // namespace ui

using namespace ui;

template<>
Type Describe<MainScreenAvailableShowSystem>() {
    return Class<MainScreenAvailableShowSystem>("Ui.MainScreenAvailableShowSystem")
        .Needs<GameWorld, MainScreen>();
}
template<>
Type Describe<BottomX2AnimationAvailableShowSystem>() {
    return Class<BottomX2AnimationAvailableShowSystem>("Ui.BottomX2AnimationAvailableShowSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>>();
}
template<>
Type Describe<BoosterTimerRenderSystem>() {
    return Class<BoosterTimerRenderSystem>("Ui.BoosterTimerRenderSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>, Localisation>();
}
template<>
Type Describe<LevelViewStateRenderSystem>() {
    return Class<LevelViewStateRenderSystem>("Ui.LevelViewStateRenderSystem")
        .Needs<GameWorld, ViewContainer<BottomMainScreenView>, IBonusLevels>();
}
