#include "engine/stage/WindowView.h"

#include "engine/core/Fields.h"
#include "engine/stage/IClipPlayer.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/Stage.h"

#include <algorithm>

namespace {

constexpr float showSeconds = .25f;  // how long a window takes to open, the same as in the clips
constexpr float hideSeconds = .15f;  // and to close

bool IsThere(WindowView::State state) {
    return state == WindowView::State::Showing || state == WindowView::State::Visible;
}

float Soft(float part) { return 1 - (1 - part) * (1 - part) * (1 - part); }

// A little beyond its size and back.
float Springy(float part) {
    const float rest = part - 1;
    return 1 + rest * rest * (2.4f * rest + 1.4f);
}

}  // namespace

constexpr EnumName styleNames[] = {{"Pop", 0}, {"Rise", 1}, {"Fade", 2}};
constexpr std::span<const EnumName> NamesOf(WindowView::Style) { return styleNames; }

void WindowView::Visit(Fields& f) {
    f("category", category)("viewName", viewName)("style", style)("modal", modal)("dark", dark);
}

void WindowView::Created() {
    if (Owner().ActiveSelf()) {
        Set(State::Visible, 1);
    }
}

Promise<> WindowView::Show(bool instant, bool isKnown) {
    if (_state != State::Visible && (_state != State::Showing || instant)) {
        _isKnown = isKnown;
        _state = State::Showing;  // set before Enabled is called
        Owner().SetActive(true);
        const bool atOnce = instant || !Owner().ActiveInHierarchy();  // nothing moves in an inactive object
        Set(atOnce ? State::Visible : State::Showing, atOnce ? 1 : _progress);
        Play(atOnce ? "rest" : "open");
    }
    return _state == State::Showing ? _arrival.Get() : Promise<>();
}

Promise<> WindowView::Hide(bool instant) {
    if (_state != State::NotVisible && (_state != State::Hiding || instant)) {
        const bool atOnce = instant || !Owner().ActiveInHierarchy();
        if (atOnce) {
            _state = State::NotVisible;  // set before Disabled is called
            Owner().SetActive(false);
        }
        Set(atOnce ? State::NotVisible : State::Hiding, atOnce ? 0 : _progress);
        if (!atOnce) {
            Play("close");
        }
    }
    return _state == State::Hiding ? _arrival.Get() : Promise<>();
}

void WindowView::Set(State state, float progress) {
    _state = state;
    _progress = progress;
    Pose();
    progressed.Raise(progress);
    if (const State told = std::exchange(_told, _state); told != _state) {
        if (modal && IsThere(told) != IsThere(_state)) {
            Owner().OnStage().frontChanges.Raise(IsThere(_state) && !_isKnown);
        }
        std::exchange(_arrival, {}).Complete();
    }
}

void WindowView::Disabled() {
    // Switched off by other code, or together with a parent.
    if (!Owner().ActiveSelf() && _state != State::NotVisible) {
        Set(State::NotVisible, 0);
    } else if (_state == State::Showing) {
        Set(State::Visible, 1);
    } else if (_state == State::Hiding) {
        Hide(true);
    }
}

void WindowView::Destroyed() {
    if (_state != State::NotVisible) {
        Set(State::NotVisible, 0);
    }
}

void WindowView::Update(float deltaTime) {
    if (_state == State::Showing) {
        const float progress = std::min(_progress + deltaTime / showSeconds, 1.f);
        Set(progress < 1 ? State::Showing : State::Visible, progress);
    } else if (_state == State::Hiding) {
        const float progress = std::max(_progress - deltaTime / hideSeconds, 0.f);
        if (progress > 0) {
            Set(State::Hiding, progress);
        } else {
            Hide(true);
        }
    }
}

// Other components may play other clips on the same object.
IClipPlayer* WindowView::FindMoves() const {
    for (const std::shared_ptr<Component>& component : Owner().Components()) {
        auto* player = modal ? dynamic_cast<IClipPlayer*>(component.get()) : nullptr;
        if (player && player->HasClip("open") && player->HasClip("close")) {
            return player;
        }
    }
    return nullptr;
}

void WindowView::Play(std::string_view clip) const {
    if (IClipPlayer* moves = FindMoves()) {
        moves->PlayClip(clip);
    }
}

void WindowView::Pose() const {
    if (FindMoves()) {
        return;
    }
    struct Pose& pose = Owner().pose;
    pose = {};
    if (_progress >= 1) {
        return;
    }
    // The window fades away evenly, as clips do, so that things shown together with it leave together with
    // it.
    pose.alpha = _state == State::Hiding ? _progress : std::min(1.f, Soft(_progress) * 1.2f);
    if (style == Style::Pop) {
        pose.scale =
            Vec2{1, 1} * (.72f + .28f * (_state == State::Hiding ? Soft(_progress) : Springy(_progress)));
    } else if (style == Style::Rise) {
        pose.position.y = -Owner().Bounds().height * .35f * (1 - Soft(_progress));
    }
}

std::vector<WindowView*> WindowView::SameViews() const {
    std::vector<WindowView*> views = FindObjectsOfTypeAll<WindowView>(Owner().OnStage());
    std::erase_if(views, [this](const WindowView* view) {
        return view->category != category || view->viewName != viewName;
    });
    return views;
}

template<>
Type Describe<WindowView>() {
    return Class<WindowView>("Engine.WindowView");
}
