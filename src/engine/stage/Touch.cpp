#include "engine/stage/Touch.h"

#include "engine/stage/Graphic.h"
#include "engine/stage/Object.h"
#include "engine/stage/Sight.h"
#include "engine/stage/WindowView.h"

#include <algorithm>

namespace {

bool Covers(const Seen& seen, Vec2 position) {
    return seen.clip.Contains(position) && seen.toScreen.Determinant() != 0 &&
           seen.object->Bounds().Contains(seen.toScreen.Inverse() * position);
}

// The nearest component from the object upwards that agrees.
template<class F>
Component* FindTouchable(Object* object, const F& agrees) {
    for (; object; object = object->Parent()) {
        for (const std::shared_ptr<Component>& component : object->Components()) {
            ITouchable* touchable = dynamic_cast<ITouchable*>(component.get());
            if (touchable && component->IsEnabled() && agrees(*touchable)) {
                return component.get();
            }
        }
    }
    return nullptr;
}

Component* FindTaker(Object* hit) {
    Component* catcher = FindTouchable(hit, [](const ITouchable& one) { return one.Catches(); });
    return catcher ? catcher : FindTouchable(hit, [](const ITouchable& one) { return one.TakesTouch(); });
}

// Whoever listened to such a window is busy with something else already.
bool IsInClosingWindow(const Object* object) {
    for (; object; object = object->Parent()) {
        const WindowView* window = object->Find<WindowView>();
        if (window && window->GetState() == WindowView::State::Hiding) {
            return true;
        }
    }
    return false;
}

}  // namespace

Object* Touch::Hit(const Sight& sight, Vec2 position, bool* overUi) {
    const std::vector<Seen>& all = sight.All();
    for (std::size_t i = all.size(); i-- > 0;) {
        if (all[i].object->GetGraphic()->Solid() && Covers(all[i], position)) {
            if (overUi) {
                *overUi = i >= sight.UiBegins();
            }
            return all[i].object;
        }
    }
    return nullptr;
}

bool Touch::IsMeantForClosedWindow(Vec2 position) const {
    constexpr float quick = .6f;  // seconds from tap to tap
    constexpr float near = 40;    // from the tap before
    const bool isClosed = _window && (!_window->IsEnabled() || IsInClosingWindow(&_window->Owner()));
    return isClosed && _sinceTap < quick && (position - _tapped).Length() < near;
}

Finger* Touch::Find(int id) {
    const auto found = std::find_if(_fingers.begin(), _fingers.end(),
                                    [id](const Finger& one) { return one.id == id && !one.lifted; });
    return found == _fingers.end() ? nullptr : &*found;
}

Touch::Hold* Touch::Held(int id) {
    const auto found =
        std::find_if(_holds.begin(), _holds.end(), [id](const Hold& one) { return one.finger == id; });
    return found == _holds.end() ? nullptr : &*found;
}

void Touch::Down(int id, Vec2 position, const Sight& sight) {
    if (Find(id)) {
        return;
    }
    Finger finger{id, position, position, position, 0, false, false, false};
    Object* hit = Hit(sight, position, &finger.overUi);
    const bool isLate = !finger.overUi && IsMeantForClosedWindow(position);
    Component* taker = isLate || IsInClosingWindow(hit) ? nullptr : FindTaker(hit);
    finger.overUi |= isLate || taker;
    if (!isLate) {
        _window = hit ? hit->FindInParents<WindowView>() : nullptr;
    }
    _tapped = position;
    _sinceTap = 0;
    _fingers.push_back(finger);
    if (taker) {
        _holds.push_back({id, *hit, *taker, dynamic_cast<ITouchable*>(taker)});
        _holds.back().touchable->Pressed(finger);
    }
}

void Touch::Move(int id, Vec2 position) {
    Finger* finger = Find(id);
    if (!finger || finger->position == position) {
        return;
    }
    Vec2 from = std::exchange(finger->position, position);
    if (!finger->drags) {
        const Vec2 way = position - finger->start;
        if (way.Length() <= dragsFrom) {
            return;
        }
        finger->drags = true;
        from = finger->start + way * (dragsFrom / way.Length());
    }
    Hold* hold = Held(id);
    if (hold && hold->component) {
        TakeOver(*hold, *finger, from);
        hold->touchable->Dragged(Finger(*finger));
    }
}

void Touch::TakeOver(Hold& hold, const Finger& finger, Vec2 from) {
    Component* taker =
        hold.isDrag ? nullptr : FindTouchable(&hold.component->Owner(), [&](const ITouchable& one) {
            return one.TakesOver(finger);
        });
    if (!taker) {
        return;
    }
    if (taker != hold.component.Get()) {
        std::exchange(hold.touchable, dynamic_cast<ITouchable*>(taker))->TouchLost();
        hold.component = *taker;
    }
    hold.isDrag = true;
    Finger start = finger;
    start.position = from;
    hold.touchable->Pressed(start);
}

void Touch::Up(int id, const Sight& sight) {
    Finger* finger = Find(id);
    if (!finger) {
        return;
    }
    finger->lifted = true;
    const Finger last = *finger;
    const Hold* held = Held(id);
    if (!held) {
        return;
    }
    const Hold hold = *held;
    _holds.erase(_holds.begin() + (held - _holds.data()));
    if (hold.component) {
        // A pressed card shrinks, and another part of it may lie under the finger now.
        Object* hit = Hit(sight, last.position);
        const bool isOver = hit && (hit == hold.object.Get() || FindTaker(hit) == hold.component.Get());
        hold.touchable->Released(last, isOver);
    }
}

void Touch::Wheel(Vec2 position, float steps, const Sight& sight) {
    bool overUi = false;
    Object* hit = Hit(sight, position, &overUi);
    if (!FindTouchable(hit, [steps](ITouchable& one) { return one.Wheeled(steps); }) && !overUi) {
        _worldWheel += steps;
    }
}

void Touch::EndFrame(float seconds) {
    _worldWheel = 0;
    _sinceTap += seconds;
    std::erase_if(_fingers, [](const Finger& finger) { return finger.lifted; });
    for (Finger& finger : _fingers) {
        finger.before = finger.position;
        finger.seconds += seconds;
    }
    for (std::size_t i = 0; i < _holds.size();) {
        const Hold hold = _holds[i];
        if (hold.component && !hold.component->IsEnabled()) {
            _holds.erase(_holds.begin() + static_cast<std::ptrdiff_t>(i));
            hold.touchable->TouchLost();
        } else {
            ++i;
        }
    }
}
