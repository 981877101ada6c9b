#include "engine/stage/ScrollView.h"

#include "engine/stage/Object.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float friction = 2.2f;     // how soon a thrown list stops: most of its speed goes in half a second
constexpr float brakes = 13;         // the same beyond its end
constexpr float pullsBack = 14;      // how fast it springs back from there
constexpr float beyondTheEnd = .5f;  // how far it follows the finger there, and less the further it gets
constexpr float wheelStep = 60;      // how far a list scrolls with each step of the mouse wheel
constexpr float remembers = .025f;   // how long the finger's speed counts, in seconds
constexpr float slow = 100;          // per second; a tap on a list this slow means what lies under the finger

// Always less than the length of the view.
float Stretched(float pull, float length) {
    return pull * beyondTheEnd / (1 + std::abs(pull) * beyondTheEnd / length);
}
Vec2 Stretched(Vec2 pull, Vec2 length) { return {Stretched(pull.x, length.x), Stretched(pull.y, length.y)}; }
float PullFor(float stretched, float length) {
    const float left = std::max(1 - std::abs(stretched) / length, .01f);
    return stretched / (beyondTheEnd * left);
}
Vec2 PullFor(Vec2 stretched, Vec2 length) {
    return {PullFor(stretched.x, length.x), PullFor(stretched.y, length.y)};
}

}  // namespace

Vec2 ScrollView::Scrolled() const { return Owner().arrange.scrolled; }

void ScrollView::Set(Vec2 scrolled) { Owner().arrange.scrolled = scrolled; }

Vec2 ScrollView::Inside(Vec2 scrolled) const { return Max({}, Min(scrolled, _range)); }

void ScrollView::ScrollTo(Vec2 scrolled) {
    _speed = {};
    _pulled = Inside(scrolled);
    Set(_pulled);
}

void ScrollView::ScrollTo(const Object& child, Vec2 point) {
    Vec2 place = child.Bounds().At(point);
    for (const Object* object = &child; object != &Owner(); object = object->Parent()) {
        if (!object->Parent()) {
            return;
        }
        place = object->ToParent() * place;
    }
    const Vec2 away = place - Owner().Bounds().At(point);
    ScrollTo(Scrolled() + Vec2{away.x, -away.y});
}

bool ScrollView::Wheeled(float steps) {
    if (_range.y <= 0) {
        return false;
    }
    ScrollTo(Scrolled() - Vec2{0, steps * wheelStep});
    return true;
}

// Where the children lie when nothing is scrolled.
Rect ScrollView::Content() const {
    Rect content;
    const Vec2 back{Scrolled().x, -Scrolled().y};
    for (const std::unique_ptr<Object>& child : Owner().Children()) {
        if (child->ActiveSelf()) {
            const Rect bounds = child->Bounds() + child->Position() + back;
            content = content.Empty() ? bounds : Union(content, bounds);
        }
    }
    return content;
}

void ScrollView::LayoutDone() {
    const Rect view = Owner().Bounds();
    const Rect content = Content();
    const Vec2 before = _range;
    _range = content.Empty() ? Vec2{} : Max({}, {content.Right() - view.Right(), view.y - content.y});
    if (!_held && _range != before) {
        Set(Inside(Scrolled()));
    }
}

bool ScrollView::TakesOver(const Finger& finger) const {
    const Vec2 way = finger.position - finger.start;
    return std::abs(way.x) > std::abs(way.y) ? _range.x > 0 : _range.y > 0;
}

bool ScrollView::Catches() const { return _speed.Length() > slow; }

void ScrollView::Pressed(const Finger& finger) {
    _held = true;
    _last = finger.position;
    _speed = _pushed = {};
    const Vec2 end = Inside(Scrolled());
    _pulled = end + PullFor(Scrolled() - end, Owner().Bounds().Size());
}

void ScrollView::Dragged(const Finger& finger) {
    const Vec2 moved = finger.position - _last;
    _last = finger.position;
    _pulled += Vec2{_range.x > 0 ? -moved.x : 0, _range.y > 0 ? moved.y : 0};
    const Vec2 end = Inside(_pulled);
    const Vec2 next = end + Stretched(_pulled - end, Owner().Bounds().Size());
    _pushed += next - Scrolled();
    Set(next);
}

void ScrollView::Released(const Finger&, bool) { _held = false; }

// A finger that is lost doesn't throw the list.
void ScrollView::TouchLost() {
    _held = false;
    _speed = _pushed = {};
}

void ScrollView::Update(float deltaTime) {
    if (deltaTime <= 0) {
        return;
    }
    if (_held || _pushed != Vec2{}) {
        const float old = std::exp(-deltaTime / remembers);
        _speed = _speed * old + std::exchange(_pushed, {}) / deltaTime * (1 - old);
    }
    if (!_held) {
        Fly(deltaTime);
    }
}

void ScrollView::Fly(float deltaTime) {
    const Vec2 end = Inside(Scrolled());
    const Vec2 beyond = Scrolled() - end;
    if (_speed == Vec2{} && beyond == Vec2{}) {
        return;
    }
    _speed *= std::exp(-(beyond == Vec2{} ? friction : brakes) * deltaTime);
    Vec2 next = Scrolled() + _speed * deltaTime - beyond * (1 - std::exp(-pullsBack * deltaTime));
    if (_speed.Length() < 8) {
        _speed = {};
        next = (next - Inside(next)).Length() < .5f ? Inside(next) : next;
    }
    Set(next);
}
