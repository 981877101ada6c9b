#include "offers/HeliBonusController.h"

#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "offers/HeliBonusView.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/ViewState.h"

#include <utility>

namespace offers {

HeliBonusController::HeliBonusController(Lifetime& scopeLife, HeliBonusView& view,
                                         const world::EcsWorlds& worlds, IRandom& random)
    : life(scopeLife), _view(view), _worlds(worlds), _random(random) {}

void HeliBonusController::OnInitialise() {
    _view->onClick.Subscribe(life, [this] { HandleClick(); });
}

// From the left edge to beyond the right one, at any height between the controls.
Promise<> HeliBonusController::Fly(float seconds) {
    const Rect screen = _view->Owner().Parent()->Bounds();
    const float margin = .3f * screen.height;
    const auto height = [&] { return _random.Float(margin, screen.height - margin); };
    _tween.Kill();
    _flight.Complete();
    _flight = {};
    _view->InitFlight({-margin, height()});
    const Vec2 from = _view->Owner().place.position;
    const Vec2 target{screen.width + margin, height()};
    _tween = Tween(ChangeValue(
        _view->Owner(), 0, 1, seconds,
        [this, from, target](float part) { _view->Owner().place.position = Mix(from, target, part); },
        Ease::Linear));
    _tween.OnEnd([this] {
        _view->Owner().SetActive(false);
        _flight.Complete();
    });
    return _flight.Get();
}

void HeliBonusController::HandleClick() {
    if (!_tween.Running()) {
        return;  // it has been caught and is fading
    }
    _worlds.Input()->Set<world::TapOnHelicopter>(true);
    _view->PlayClickEffects();
    if (const auto caught = std::exchange(onClick, {})) {
        caught();
    }
    Stop();
    _view->Leave();
}

void HeliBonusController::Stop() {
    _tween.Kill();
    onClick = {};
    if (world::GameWorld* game = _worlds.Game(); game && game->Has<world::HeliBonus>()) {
        game->EntityOf<world::HeliBonus>().Set<world::Cleanup>(true);
    }
    _flight.Complete();
}

}  // namespace offers

template<>
Type Describe<offers::HeliBonusController>() {
    return Class<offers::HeliBonusController>("Offers.HeliBonusController")
        .Needs<Lifetime, offers::HeliBonusView, world::EcsWorlds, IRandom>();
}
