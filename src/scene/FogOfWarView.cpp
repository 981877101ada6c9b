#include "scene/FogOfWarView.h"

#include <limits>

namespace scene {

namespace {

constexpr float edgeSeconds = 1.68f;  // how long the fog takes to lift from a farm
constexpr float sinksBy = 10;         // world units
constexpr float sinksFor = 5;         // how long the last fog fades, in seconds, when all farms are open
constexpr float sunkAlpha = .4f;      // how faint it is by then

}  // namespace

void FogOfWarView::SetFogOfWarBuildingPos(Vec2 position) {
    const Vec2 place{_edge->place.position.x, position.y * _unit};
    _moving.Kill();
    if (std::exchange(_firstTime, false)) {
        _edge->place.position = place;
    } else {
        _moving = Tween(MoveTo(*_edge, place, edgeSeconds, Ease::InOutQuad));
    }
    edgeMoves.Raise(position.y - _below);
}

void FogOfWarView::Hide() {
    if (std::exchange(_hidden, true)) {
        return;
    }
    edgeMoves.Raise(std::numeric_limits<float>::lowest());
    if (_firstTime) {  // the fog already went during an earlier visit
        Owner().SetActive(false);
        return;
    }
    const Vec2 below = Owner().place.position - Vec2{0, sinksBy * _unit};
    Tween::Sequence(Owner())
        .Then(MoveTo(Owner(), below, sinksFor, Ease::Linear))
        .With(FadeTo(Owner(), sunkAlpha, sinksFor, Ease::Linear))
        .OnEnd([this] { Owner().SetActive(false); });
}

}  // namespace scene
