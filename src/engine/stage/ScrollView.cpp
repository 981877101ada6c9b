#include "engine/stage/ScrollView.h"

#include "engine/stage/Object.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float friction = 3.2f;     // a throw loses most of its speed in a third of a second
constexpr float pullsBack = 14;      // from beyond the end
constexpr float beyondTheEnd = .4f;  // of what the finger moves
constexpr float wheelStep = 60;

}  // namespace

Vec2 ScrollView::Scrolled() const { return Owner().arrange.scrolled; }

void ScrollView::Set(Vec2 scrolled) { Owner().arrange.scrolled = scrolled; }

Vec2 ScrollView::Inside(Vec2 scrolled) const { return Max({}, Min(scrolled, _range)); }

void ScrollView::ScrollTo(Vec2 scrolled) {
    _speed = {};
    Set(Inside(scrolled));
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
    _speed = {};
    Set(Inside(Scrolled() - Vec2{0, steps * wheelStep}));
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
    _range = content.Empty() ? Vec2{} : Max({}, {content.Right() - view.Right(), view.y - content.y});
    if (!_held) {
        Set(Inside(Scrolled()));
    }
}

bool ScrollView::TakesOver(const Finger& finger) const {
    const Vec2 way = finger.position - finger.start;
    return std::abs(way.x) > std::abs(way.y) ? _range.x > 0 : _range.y > 0;
}

void ScrollView::Pressed(const Finger& finger) {
    _held = true;
    _last = finger.position;
    _speed = _pushed = {};
}

void ScrollView::Dragged(const Finger& finger) {
    const Vec2 moved = finger.position - _last;
    _last = finger.position;
    Vec2 push{_range.x > 0 ? -moved.x : 0, _range.y > 0 ? moved.y : 0};
    if (Inside(Scrolled()) != Scrolled()) {
        push *= beyondTheEnd;
    }
    _pushed += push;
    Set(Scrolled() + push);
}

void ScrollView::Released(const Finger&, bool) { _held = false; }

void ScrollView::Update(float deltaTime) {
    if (deltaTime <= 0) {
        return;
    }
    if (_held) {
        // The speed at which the finger lets go is that of its last frames.
        _speed = _speed * .4f + std::exchange(_pushed, {}) / deltaTime * .6f;
        return;
    }
    const Vec2 end = Inside(Scrolled());
    if (_speed == Vec2{} && end == Scrolled()) {
        return;
    }
    const Vec2 beyond = Scrolled() - end;
    _speed *= std::exp(-(beyond == Vec2{} ? friction : 4 * friction) * deltaTime);
    Vec2 next = Scrolled() + _speed * deltaTime - beyond * (1 - std::exp(-pullsBack * deltaTime));
    if (_speed.Length() < 8) {
        _speed = {};
        next = (next - Inside(next)).Length() < .5f ? Inside(next) : next;
    }
    Set(next);
}
