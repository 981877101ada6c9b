#include "tutorial/TutorialArrowView.h"

#include "definitions/TutorialActions.h"
#include "engine/stage/Camera.h"
#include "shell/UIWindow.h"
#include "tutorial/LockScreenView.h"
#include "ui/UIRootView.h"

#include <algorithm>
#include <cmath>

namespace tutorial {

namespace {

using definitions::TutorialArrowDirection;

constexpr float hopSeconds = .5f;     // of one hop of the tutorial's hand
constexpr float fadeSeconds = .35f;   // in which the hand appears, and disappears
constexpr float sizeInValley = .75f;  // of the hand at a farm, compared with that at a window
constexpr float hopInValley = 20;     // of the hand at a farm
constexpr float cloudsAndHand = 290;  // the height of both, from the upper edge of the screen

// Where the tip of the hand touches the target, as a fraction of its size, how far the hand is turned, and
// how far it hops. Below a target it stays clear of what is said there.
struct Pointing {
    Vec2 tip;
    float rotation;
    float hop = 80;
};
Pointing PointingTo(TutorialArrowDirection direction) {
    switch (direction) {
        case TutorialArrowDirection::Down:
            return {{.5f, 0}, 180, 28};
        case TutorialArrowDirection::Left:
            return {{0, .5f}, 90};
        default:
            return {{.5f, 1}, 0};
    }
}

// In the valley the hand turns towards the road in the middle, and comes from below if it would otherwise lie
// behind the clouds.
Pointing PointingInValley(const Rect& target, const Rect& screen, float turn) {
    if (target.Top() > screen.Top() - cloudsAndHand) {
        turn = 180 - turn;
    }
    if (target.Center().x < screen.Center().x) {
        turn = -turn;
    }
    return {Vec2{.5f, .5f} + Matrix::Rotate(turn) * Vec2{0, .5f}, turn};
}

bool IsPartOf(const Object& object, const Object& whole) {
    return &object == &whole || (object.Parent() && IsPartOf(*object.Parent(), whole));
}

}  // namespace

void TutorialArrowView::Visit(Fields& f) { f("image", _image); }

Promise<> TutorialArrowView::Show(Object& target, TutorialArrowDirection direction, Options options) {
    Object& hand = Owner();
    _target = target;
    _direction = direction;
    _options = options;
    _isShown = true;
    Object& layer = LayerOf(target, options);
    if (hand.Parent() != &layer) {
        hand.SetParent(layer);
    }
    if (options.valley && &layer != _home.Get()) {
        hand.SetSiblingIndex(0);  // it covers none of the words over the valley
    } else {
        hand.SetLast();
    }
    Follow(target);
    _bounce.Kill();
    _image->place.position = {};
    const float hop = options.valley ? hopInValley : PointingTo(direction).hop;
    _bounce = Tween(MoveTo(*_image, {0, hop}, hopSeconds));
    _bounce.Loops(-1, Tween::Loop::BackAndForth);
    KillTweens(hand);
    return Tween(FadeTo(hand, 1, fadeSeconds)).Finished();
}

Promise<> TutorialArrowView::Hide() {
    _isShown = false;
    _bounce.Kill();
    KillTweens(Owner());
    return Tween(FadeTo(Owner(), 0, fadeSeconds)).Finished();
}

void TutorialArrowView::Leave(const Object& target) {
    if (_target.Get() == &target) {
        Hide();
    }
}

// The layer is never the target itself, or the hand would be destroyed with it. The controls of the main
// screen are windows, too, but each has others above it.
Object& TutorialArrowView::LayerOf(const Object& target, Options options) const {
    const auto* root = _home->FindInParents<ui::UIRootView>();
    if (options.ignoreUISorting || !root) {
        return *_home;
    }
    const auto* window = target.FindInParents<shell::UIWindow>();
    return window && !IsPartOf(target, root->MainScreen()) ? window->Owner() : root->MainScreen();
}

void TutorialArrowView::LateUpdate(float) {
    if (!_isShown) {
        return;
    }
    if (_target) {
        Follow(*_target);
    } else {
        Hide();
    }
}

void TutorialArrowView::Follow(const Object& whole) {
    const auto* part = whole.Find<TutorialArrowRoot>();
    const Object& target = part && part->arrowRoot ? *part->arrowRoot : whole;
    Matrix toRoot = target.ToRoot();
    if (_options.valley) {
        toRoot = _options.valley->WorldToUi() * toRoot;
    }
    const Object& layer = *Owner().Parent();
    const Rect area = Bounds(layer.ToRoot().Inverse() * toRoot, target.Bounds());
    const float turn = part ? part->turn : 0;
    Pointing pointing = PointingTo(_direction);
    if (_options.valley) {
        pointing = PointingInValley(area, layer.Bounds(), turn);
    } else {
        pointing.rotation += turn;
    }
    Owner().rotation = pointing.rotation;
    Owner().place = {.position = area.At(pointing.tip)};
    StayOnScreen(area.width / 2);
    _image->SetActive(IsInSight(target));
}

// Near an edge the hand is mirrored, so that its thumb is on that side. If it is still cut off, it moves
// inwards on its target.
void TutorialArrowView::StayOnScreen(float mostWay) {
    Object& hand = Owner();
    const float size = _options.valley ? sizeInValley : 1;
    hand.scale = {size, size};
    float way = WayInwards();
    if (way == 0) {
        return;
    }
    hand.scale.x = -size;
    if (const float mirrored = WayInwards(); std::abs(mirrored) < std::abs(way)) {
        way = mirrored;
    } else {
        hand.scale.x = size;
    }
    hand.place.position.x += std::clamp(way, -mostWay, mostWay);
}

// How far the hand would have to move to be fully visible.
float TutorialArrowView::WayInwards() const {
    const Object& hand = Owner();
    const Rect screen = Bounds(hand.Parent()->ToRoot().Inverse() * _home->ToRoot(), _home->Bounds());
    const Rect area = Bounds(hand.ToParent() * Matrix::Scale(_image->scale), _image->Bounds());
    return std::max(screen.x - area.x, 0.f) + std::min(screen.Right() - area.Right(), 0.f);
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialArrowRoot>() {
    return Class<tutorial::TutorialArrowRoot>("Tutorial.TutorialArrowRoot");
}
template<>
Type Describe<tutorial::TutorialArrowView>() {
    return Class<tutorial::TutorialArrowView>("Tutorial.TutorialArrowView");
}
