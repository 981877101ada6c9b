#include "ui/GatherFxController.h"

#include "definitions/RewardLooks.h"
#include "engine/core/Needs.h"
#include "engine/device/Sounds.h"
#include "engine/motion/Particles.h"
#include "engine/stage/Button.h"
#include "engine/stage/Loop.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "engine/stage/WindowView.h"
#include "ui/BottomMainScreenView.h"
#include "ui/CurrencyView.h"
#include "ui/ParticleGravityPoint.h"

#include <algorithm>

namespace ui {

template<class View>
CurrencyView* GatherFxController::FirstInSight() const {
    const auto counters = _windows.GetWindows<View>();
    const auto shown = std::ranges::find_if(
        counters, [](const View* counter) { return counter->Owner().ActiveInHierarchy(); });
    return shown == counters.end() ? nullptr : *shown;
}

CurrencyView* GatherFxController::FirstInSight(definitions::Counter counter) const {
    switch (counter) {
        using enum definitions::Counter;
        case Coins:
            return FirstInSight<SoftCurrencyView>();
        case Gems:
            return FirstInSight<HardCurrencyView>();
        case Pies:
            return FirstInSight<PieCurrencyView>();
        case Cards:
        case None:
            break;
    }
    return nullptr;
}

Vec2 GatherFxController::FromWorld(Vec2 place) const {
    return _loop.cameras.overlay.ScreenToWorld(_loop.cameras.world.WorldToScreen(place));
}

Vec2 GatherFxController::FromUi(Vec2 place) const {
    return _loop.cameras.overlay.ScreenToWorld(_loop.cameras.ui.WorldToScreen(place));
}

const Object* GatherFxController::ManagersButton() const {
    const BottomMainScreenView* const bar = _windows.GetWindow<BottomMainScreenView>();
    return bar && bar->managersBtn->Owner().ActiveInHierarchy() ? &bar->managersBtn->Owner() : nullptr;
}

void GatherFxController::Play(definitions::Counter kind, Vec2 start, int objectCount, bool isInWindow,
                              double earlier) {
    CurrencyView* const counter = FirstInSight(kind);
    const Object* const managers = kind == definitions::Counter::Cards ? ManagersButton() : nullptr;
    if (!counter && !managers) {
        return;
    }
    const std::string piece(counter ? counter->PieceName() : "card");
    Object& object = _views.Instantiate("CurrencyBurst", _scene.overlay, {{"piece", piece}});
    object.SetWorldPosition(start);
    if (!isInWindow) {
        _flights.push_back({Ref<Object>(object), Ref<CurrencyView>(counter)});
    }
    if (counter) {
        counter->AwaitPieces(std::clamp(objectCount, 1, object.Require<ParticleSystem>().settings.burst),
                             earlier);
    }
    ParticleGravityPoint& fx = object.Require<ParticleGravityPoint>();
    fx.arrived.Subscribe(fx.life, [this, awaiting = Ref<CurrencyView>(counter)] {
        _sounds.Play("coin_gain");
        if (awaiting) {
            awaiting->PieceArrived();
        }
    });
    fx.Play(FromUi(counter ? counter->IconPosition() : managers->WorldPosition()), objectCount)
        .Then(fx.life, [&object] { Destroy(object); });
}

bool GatherFxController::IsModalWindowOpen() const {
    return std::ranges::any_of(_windows.AllWindows(), [](const shell::UIWindow* window) {
        using enum WindowView::State;
        return window->IsModalWindow() && window->Owner().ActiveInHierarchy() &&
               (window->View().GetState() == Visible || window->View().GetState() == Showing);
    });
}

void GatherFxController::OnTick(float) {
    std::erase_if(_flights, [](const Flight& flight) { return !flight.fx; });
    if (!_flights.empty() && IsModalWindowOpen()) {
        for (const Flight& flight : _flights) {
            Destroy(*flight.fx);
            if (flight.counter) {
                flight.counter->AwaitNothing();
            }
        }
    }
}

}  // namespace ui

template<>
Type Describe<ui::GatherFxController>() {
    return Class<ui::GatherFxController>("Ui.GatherFxController")
        .Needs<shell::UIWindowContainer, Scene, Views, Loop, Sounds>();
}
