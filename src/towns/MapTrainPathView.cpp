#include "towns/MapTrainPathView.h"

#include "engine/motion/Animator.h"
#include "foundation/ObjectPool.h"
#include "ui/BezierSpline.h"
#include "ui/UISplineMeshStrip.h"

#include <algorithm>
#include <cmath>

namespace towns {

namespace {

constexpr int effectsAhead = 16;
constexpr float leastChange = .001f;

// So that no puff looks like its neighbour.
constexpr float sizesOfPuffs[] = {1, .78f, 1.12f, .88f};

}  // namespace

void MapTrainPathView::PathEntry::Visit(Fields& f) { f("viewObject", viewObject)("viewSpline", viewSpline); }

void MapTrainPathView::Visit(Fields& f) {
    f("pathView", _pathView)("animationTimeSec", _animationTimeSec)("progress", _progress);
    f("vfx", _vfx)("vfxScale", _vfxScale)("vfxTimeSec", _vfxTimeSec)("vfxDelaySec", _vfxDelaySec);
    f("spawnVfxDistance", _spawnVfxDistance);
}

void MapTrainPathView::Created() {
    const auto tracks =
        std::ranges::count_if(_pathView, [](const PathEntry& e) { return bool(e.viewSpline); });
    float begin = 0;
    for (PathEntry& entry : _pathView) {
        const float end = entry.viewSpline ? begin + 1 / static_cast<float>(tracks) : begin;
        entry.progressRange = {begin, end};
        begin = end;
        Show(entry, false);
    }
}

void MapTrainPathView::Share(Object& engine, Object& vfxRoot) {
    _engine = engine;
    _vfxRoot = vfxRoot;
}

void MapTrainPathView::Disabled() {
    _vfxTween.Kill();
    _progressTween.Kill();
}

void MapTrainPathView::SetProgress(float part, bool animatedShow) {
    if (std::abs(_progress - part) > leastChange) {
        _progress = part;
        for (const PathEntry& entry : _pathView) {
            Show(entry, animatedShow);
        }
    }
}

void MapTrainPathView::Show(const PathEntry& entry, bool animatedShow) const {
    const foundation::RangeF& range = entry.progressRange;
    if (entry.viewObject) {
        Object& object = *entry.viewObject;
        const bool appears = range.min <= _progress && !object.ActiveSelf();
        object.SetActive(range.min <= _progress);
        if (appears && animatedShow) {
            Tween(PunchScale(object, {1.2f, 1.2f}, .2f));
        }
    } else if (entry.viewSpline) {
        entry.viewSpline->SetFillAmount(range.GetK(_progress));
    }
}

Promise<> MapTrainPathView::PlayOpeningAnimation(foundation::ObjectPool& effects) {
    SetProgress(0, false);
    _lastVfxSpawnPos.reset();
    if (!_vfx.empty()) {
        effects.CreatePool(_vfx, effectsAhead);
    }
    const auto evenly = [this](auto set) {
        return ChangeValue(Owner(), 0, 1, _animationTimeSec, std::move(set), Ease::Linear);
    };
    _vfxTween = Tween(evenly([this, &effects](float part) { Run(part, effects); }));
    _progressTween = Tween::Sequence(Owner()).Wait(_vfxDelaySec).Then(evenly([this](float part) {
        SetProgress(part, true);
    }));
    co_await Any(_progressTween.Finished());
    SetProgress(1, true);
}

void MapTrainPathView::Run(float part, foundation::ObjectPool& effects) {
    const auto entry = std::ranges::find_if(_pathView, [part](const PathEntry& one) {
        return one.viewSpline && one.progressRange.max >= part - leastChange;
    });
    if (entry == _pathView.end()) {
        return;
    }
    const ui::BezierSpline& line = entry->viewSpline->Line();
    const float at = entry->progressRange.GetK(part);
    const Vec2 place = line.Curve().Point(at);
    _engine->SetWorldPosition(line.Owner().ToRoot() * place);
    TurnEngine(line.Curve().Tangent(at));
    LeaveSteam(line.To(*_vfxRoot) * place, effects);
}

// The engine turns round in the bends, and tilts a little with the slope.
void MapTrainPathView::TurnEngine(Vec2 way) const {
    constexpr float size = .36f;      // of the train on the map
    constexpr float thinnest = .12f;  // while it turns round
    constexpr float steepest = 22;    // degrees
    const float side = way.x < 0 ? -1.f : 1.f;
    const float slope = Vec2{std::abs(way.x) + .4f, way.y}.Degrees();
    _engine->scale = {size * side * std::clamp(2.5f * std::abs(way.x), thinnest, 1.f), size};
    _engine->rotation = side * std::clamp(slope, -steepest, steepest);
}

void MapTrainPathView::LeaveSteam(Vec2 place, foundation::ObjectPool& effects) {
    if (_vfx.empty() || (_lastVfxSpawnPos && (place - *_lastVfxSpawnPos).Length() < _spawnVfxDistance)) {
        return;
    }
    _lastVfxSpawnPos = place;
    Object& puff = effects.Spawn(_vfx, *_vfxRoot, place);
    const float size = _vfxScale * sizesOfPuffs[_vfxCount % std::ssize(sizesOfPuffs)];
    puff.scale = {_vfxCount % 2 == 0 ? size : -size, size};
    ++_vfxCount;
    if (auto* movement = puff.Find<Animator>()) {
        movement->PlayClip(movement->State());  // from its beginning
    }
    effects.Recycle(&puff, _vfxTimeSec);
}

}  // namespace towns

template<>
Type Describe<towns::MapTrainPathView>() {
    return Class<towns::MapTrainPathView>("Towns.MapTrainPathView");
}
