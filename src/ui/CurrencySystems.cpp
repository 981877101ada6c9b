#include "definitions/RewardLooks.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "notices/RewardNoticeController.h"
#include "shell/UIWindowContainer.h"
#include "tutorial/ITutorial.h"
#include "ui/CurrencyView.h"
#include "ui/GatherFxController.h"
#include "ui/IScreens.h"
#include "world/Chests.h"
#include "world/EcsWorlds.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace ui {

using definitions::Counter;
using world::GameWorld;

// Keeps all counters of coins, gems or pies at what the player owns. Their plus buttons lead to the shop, if
// it sells any, and are there only while nothing lies over the farm.
template<class View, class... Owned>
class CurrencyRenderSystem : public ReactiveSystem {
public:
    CurrencyRenderSystem(Lifetime& life, GameWorld& game, const shell::UIWindowContainer& windows,
                         IScreens& screens, const tutorial::ITutorial& tutorial,
                         notices::RewardNoticeController& notices)
        : _game(game),
          _life(life),
          _windows(windows),
          _screens(screens),
          _tutorial(tutorial),
          _notices(notices) {
        changes.Watch(game.Select(Any<Owned..., world::InClosedChests<Owned>...>()));
    }

    void Initialise() final {
        for (View* view : _windows.GetWindows<View>()) {
            _views.emplace_back(view);
            view->plusClicked.Subscribe(_life, [this] {
                if (_tutorial.IsPassed()) {
                    _screens.OpenShop(Category());
                }
            });
        }
        ShowValue();
        _notices.activeChanged.Subscribe(_life, [this](bool) { UpdateButtons(); });
        _screens.changed.Subscribe(_life, [this] { UpdateButtons(); });
        _screens.pauseChanged.Subscribe(_life, [this] { UpdateButtons(); });
        UpdateButtons();
    }

protected:
    virtual std::string_view Category() const = 0;  // of the shop
    virtual void ShowValue() = 0;

    template<class T>
    void Show() {
        const double hidden = world::ValueOf<world::InClosedChests<T>>(_game);
        ForEachView([&, owned = world::ValueOf<T>(_game)](View& view) { view.SetValue(owned, hidden); });
    }

    template<class F>
    void ForEachView(const F& call) {
        for (const Ref<View>& view : _views) {
            if (view) {
                call(*view);
            }
        }
    }

    GameWorld& _game;

private:
    void React(std::span<const Entity>) final { ShowValue(); }

    void UpdateButtons() {
        const bool enabled = _screens.ShowsFarm() && !_notices.IsActive() && _screens.ShopSells(Category());
        ForEachView([&](View& view) { view.SetButtonEnabled(enabled); });
    }

    Lifetime& _life;
    const shell::UIWindowContainer& _windows;
    IScreens& _screens;
    const tutorial::ITutorial& _tutorial;
    notices::RewardNoticeController& _notices;
    std::vector<Ref<View>> _views;
};

class CurrencySoftRenderSystem final : public CurrencyRenderSystem<SoftCurrencyView, world::SoftCurrency> {
    using CurrencyRenderSystem::CurrencyRenderSystem;
    std::string_view Category() const override { return ShopCategory::timeRewind; }
    void ShowValue() override { Show<world::SoftCurrency>(); }
};

class CurrencyHardRenderSystem final : public CurrencyRenderSystem<HardCurrencyView, world::HardCurrency> {
    using CurrencyRenderSystem::CurrencyRenderSystem;
    std::string_view Category() const override { return ShopCategory::hard; }
    void ShowValue() override { Show<world::HardCurrency>(); }
};

// The town of an event has pies of its own.
class CurrencyPieRenderSystem final
    : public CurrencyRenderSystem<PieCurrencyView, world::PieCurrency, world::ThematicEventPieCurrency> {
    using CurrencyRenderSystem::CurrencyRenderSystem;
    std::string_view Category() const override { return ShopCategory::pie; }
    bool InEvent() const { return _game.Has<world::UseEventPieCurrency>(); }
    template<class T>
    static bool Concerns(Entity changed) {
        return changed.Has<T>() || changed.Has<world::InClosedChests<T>>();
    }
    bool Filter(Entity changed) const override {
        return InEvent() ? Concerns<world::ThematicEventPieCurrency>(changed)
                         : Concerns<world::PieCurrency>(changed);
    }
    void ShowValue() override {
        ForEachView([this](PieCurrencyView& view) { view.ShowThoseOfEvent(InEvent()); });
        InEvent() ? Show<world::ThematicEventPieCurrency>() : Show<world::PieCurrency>();
    }
};

// A building's income flies into the counter, unless it was earned while a window was open.
template<class Request, Counter counter>
class GatherFxSystem : public ReactiveSystem {
public:
    GatherFxSystem(GameWorld& game, GatherFxController& fx) : _fx(fx) {
        changes.Watch(game.Select<Request>());
    }

private:
    void React(std::span<const Entity> buildings) final {
        for (const Entity building : buildings) {
            const Request* request = building.Try<Request>();
            if (!request) {
                continue;
            }
            if (!_fx.IsModalWindowOpen()) {
                _fx.PlayCurrencyGatherFx(counter, request->worldPos, request->shortCount);
            }
            building.Remove<Request>();
        }
    }

    GatherFxController& _fx;
};

class CurrencyFxRenderSystem final : public GatherFxSystem<world::CurrencyRewardFX, Counter::Coins> {
    using GatherFxSystem::GatherFxSystem;
};
class PieFxRenderSystem final : public GatherFxSystem<world::PieRewardFX, Counter::Pies> {
    using GatherFxSystem::GatherFxSystem;
};

template<class System>
Type DescribeCurrency(std::string_view name) {
    return Class<System>(name)
        .template Needs<Lifetime, GameWorld, shell::UIWindowContainer, IScreens, tutorial::ITutorial,
                        notices::RewardNoticeController>();
}

}  // namespace ui

using namespace ui;

template<>
Type Describe<CurrencySoftRenderSystem>() {
    return DescribeCurrency<CurrencySoftRenderSystem>("Ui.CurrencySoftRenderSystem");
}
template<>
Type Describe<CurrencyHardRenderSystem>() {
    return DescribeCurrency<CurrencyHardRenderSystem>("Ui.CurrencyHardRenderSystem");
}
template<>
Type Describe<CurrencyPieRenderSystem>() {
    return DescribeCurrency<CurrencyPieRenderSystem>("Ui.CurrencyPieRenderSystem");
}
template<>
Type Describe<CurrencyFxRenderSystem>() {
    return Class<CurrencyFxRenderSystem>("Ui.CurrencyFxRenderSystem").Needs<GameWorld, GatherFxController>();
}
template<>
Type Describe<PieFxRenderSystem>() {
    return Class<PieFxRenderSystem>("Ui.PieFxRenderSystem").Needs<GameWorld, GatherFxController>();
}
