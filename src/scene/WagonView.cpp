#include "scene/WagonView.h"

#include "engine/motion/Animator.h"
#include "scene/Fading.h"
#include "scene/GameEventFX.h"
#include "scene/ProductionAccumulateView.h"
#include "shell/FillProgress.h"

#include <algorithm>

namespace scene {

namespace {

constexpr float stepSpeed = 24 / .72f;  // at which the donkey's feet don't slide
constexpr float leastLoad = .45f;       // the smallest size of a load on the cart, as part of a full one

}  // namespace

void DonkeyViewController::Visit(Fields& f) { f("down", _down)("up", _up); }

void DonkeyViewController::Created() {
    SetDirection(_direction);
    UpdateAccumulatedView(0);
}

void DonkeyViewController::SetMovingState(bool isMoving) {
    if (isMoving == _isMoving) {
        return;
    }
    _isMoving = isMoving;
    for (const Ref<Animator>& animator : {_down, _up}) {
        animator->SetBool("moving", isMoving);
        animator->timeScale = 1;
    }
}

void DonkeyViewController::SetCollectingState(bool isCollecting) {
    if (isCollecting && !_isCollecting) {
        (_down->Owner().ActiveSelf() ? _down : _up)->SetTrigger("load");  // the other side would play it late
    }
    _isCollecting = isCollecting;
}

void DonkeyViewController::SetDirection(Direction direction) {
    _direction = direction;
    const bool down = direction == Direction::RightDown || direction == Direction::LeftDown;
    const bool right = direction == Direction::RightDown || direction == Direction::RightUp;
    Show(_down, down);
    Show(_up, !down);
    _down->Owner().scale.x = _up->Owner().scale.x = right ? 1 : -1;
}

// Runs after everything has moved. Only a diagonal movement turns the cart.
void DonkeyViewController::LateUpdate(float deltaTime) {
    const Vec2 moved = Owner().place.position - _prevPosition;
    _prevPosition = Owner().place.position;
    if (!_isMoving) {
        return;
    }
    if (moved.x != 0 && moved.y != 0) {
        const Direction direction = moved.x > 0 ? (moved.y > 0 ? Direction::RightUp : Direction::RightDown)
                                                : (moved.y > 0 ? Direction::LeftUp : Direction::LeftDown);
        if (direction != _direction) {
            SetDirection(direction);
        }
    }
    const float speed = deltaTime > 0 ? moved.Length() / deltaTime : 0;
    if (speed > 0) {
        _down->timeScale = _up->timeScale = std::clamp(speed / stepSpeed, .5f, 4.f);
    }
}

// An empty cart has no load, a fuller one has a larger load.
void DonkeyViewController::UpdateAccumulatedView(double fullness) {
    for (const Ref<Animator>& animator : {_down, _up}) {
        const Ref<Object> load = animator->Owner().FindObject("load");
        load->SetActive(fullness > 0);
        load->scale = Vec2{1, 1} * Mix(leastLoad, 1, static_cast<float>(fullness));
    }
}

void WagonProductionView::Visit(Fields& f) { f("rootProgressBar", _rootProgressBar)("fillRect", _fillRect); }

void WagonProductionView::Created() { Fade(_rootProgressBar.Get(), false, false); }

void WagonProductionView::SetLoadingLimitProduction(double fullness) {
    if ((fullness > 0) != _isLoaded) {
        _isLoaded = !_isLoaded;
        Fade(_rootProgressBar.Get(), _isLoaded, true);
    }
    shell::FillProgress(*_fillRect, static_cast<float>(fullness), shell::AnimDirection::Both);
}

void WagonView::Visit(Fields& f) {
    f("donkeyViewController", _donkeyViewController)("wagonProductionView", _wagonProductionView);
    f("productionAccumulateView", _productionAccumulateView)("gameEventFx", _gameEventFx);
}

}  // namespace scene

template<>
Type Describe<scene::DonkeyViewController>() {
    return Class<scene::DonkeyViewController>("Scene.DonkeyViewController");
}
template<>
Type Describe<scene::WagonProductionView>() {
    return Class<scene::WagonProductionView>("Scene.WagonProductionView");
}
template<>
Type Describe<scene::WagonView>() {
    return Class<scene::WagonView>("Scene.WagonView");
}
