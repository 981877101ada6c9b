#include "engine/stage/Touch.h"

#include "engine/core/FindIn.h"
#include "engine/stage/Button.h"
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

// The code that listened to such a window is already busy with something else.
bool IsInClosingWindow(const Object* object) {
    for (; object; object = object->Parent()) {
        const WindowView* window = object->Find<WindowView>();
        if (window && window->GetState() == WindowView::State::Hiding) {
            return true;
        }
    }
    return false;
}

// Whether something solid lies there in front of the object at `index`. If that object stands in the valley,
// nothing else in the valley counts.
bool IsCovered(const Sight& sight, std::size_t index, const Component* taker, Vec2 place) {
    const std::vector<Seen>& all = sight.All();
    const std::size_t behind = index < sight.UiBegins() ? sight.UiBegins() : index + 1;
    for (std::size_t i = all.size(); i-- > behind;) {
        if (all[i].object->GetGraphic()->Solid() && Covers(all[i], place)) {
            return FindTaker(all[i].object) != taker;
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

// The held button may have shrunk, or moved away while the view flies. The finger loses it only by dragging
// off it, or when something has come over both the finger and the button.
bool Touch::IsOver(const Finger& finger, const Hold& hold, const Sight& sight) {
    const std::vector<Seen>& all = sight.All();
    const auto held = std::ranges::find(all, hold.object.Get(), &Seen::object);
    if (finger.drags || held == all.end()) {
        Object* hit = Hit(sight, finger.position);  // maybe another part of the same card
        return hit && (hit == hold.object.Get() || FindTaker(hit) == hold.component.Get());
    }
    const auto isCovered = [&](Vec2 place) {
        return IsCovered(sight, static_cast<std::size_t>(held - all.begin()), hold.component.Get(), place);
    };
    return !isCovered(finger.position) || !isCovered(held->toScreen * hold.grip);
}

void Touch::FrontChanges(bool isNew) {
    _late.FrontChanges(isNew);
    if (isNew) {
        LoseHolds();  // or a finger held on "buy" would go on buying behind the window
    }
}

void Touch::PressBack(const Sight& sight) {
    const std::vector<Seen>& all = sight.All();
    for (std::size_t i = all.size(); i-- > 0;) {
        Button* button = all[i].object->Find<Button>();
        if (!button || !button->leadsBack || IsInClosingWindow(all[i].object)) {
            continue;
        }
        const Vec2 place = all[i].toScreen * all[i].object->Bounds().Center();
        if (FindTaker(Hit(sight, place)) == button && !_late.Add({.place = place, .leadsBack = true})) {
            button->Click();
        }
        return;
    }
}

Finger* Touch::Find(int id) {
    return FindIn(_fingers, [id](const Finger& one) { return one.id == id && !one.lifted; });
}

Touch::Hold* Touch::Held(int id) {
    return FindIn(_holds, [id](const Hold& one) { return one.finger == id; });
}

void Touch::Down(int id, Vec2 position, const Sight& sight) {
    if (Find(id)) {  // nobody reported its release: the desktop took it, and the other fingers
        LetGo();
    }
    Finger finger{id, position, position, position, 0, false, false, false};
    Object* hit = Hit(sight, position, &finger.overUi);
    Component* taker = IsInClosingWindow(hit) ? nullptr : FindTaker(hit);
    finger.overUi |= taker != nullptr;
    _fingers.push_back(finger);
    if (taker) {
        const auto seen = std::ranges::find(sight.All(), hit, &Seen::object);
        _holds.push_back(
            {id, *hit, seen->toScreen.Inverse() * position, *taker, dynamic_cast<ITouchable*>(taker)});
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
    const Hold* held = Held(id);
    const bool leadsBack = held && held->component && held->touchable->LeadsBack();
    const bool isLate = _late.Add({finger->position, finger->drags, leadsBack});
    finger->lifted = true;
    finger->overUi |= isLate;
    const Finger last = *finger;
    if (!held) {
        return;
    }
    const Hold hold = *held;
    _holds.erase(_holds.begin() + (held - _holds.data()));
    if (hold.component) {
        hold.touchable->Released(last, !isLate && IsOver(last, hold, sight));
    }
}

void Touch::LetGo() {
    _fingers.clear();
    LoseHolds();
}

void Touch::LoseHolds() {
    for (const Hold& hold : std::exchange(_holds, {})) {
        if (hold.component) {
            hold.touchable->TouchLost();
        }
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
    _late.EndFrame(seconds);
    _untouchedFor = _fingers.empty() ? _untouchedFor + seconds : 0;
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
