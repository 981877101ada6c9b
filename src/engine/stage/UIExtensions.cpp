#include "engine/stage/UIExtensions.h"

#include "engine/core/Expect.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Object.h"
#include "engine/stage/ScrollView.h"

Rect GetWorldRect(const Object& object) { return Bounds(object.ToRoot(), object.Bounds()); }

Rect GetOverlayRectByWorld(const Object& object, const Camera& camera) {
    return Bounds(camera.ToScreen(), GetWorldRect(object));
}

Rect ToLocalSpace(const Object& object, Rect world) { return Bounds(object.ToRoot().Inverse(), world); }

Rect ToLocalSpace(const Object& object, const Object& other) {
    return ToLocalSpace(object, GetWorldRect(other));
}

void ScrollToView(ScrollView& scrollView, const Object& child, bool alwaysToTop) {
    ScrollToView(scrollView, GetWorldRect(child), alwaysToTop);
}

void ScrollToView(ScrollView& scrollView, Rect childWorldRect, bool alwaysToTop) {
    const Vec2 range = scrollView.Range();
    Expect(range.x <= 0 || range.y <= 0, "Implement when elements of this type will appear");
    const Rect view = scrollView.Owner().Bounds();
    const Rect child = ToLocalSpace(scrollView.Owner(), childWorldRect);
    // How far the child reaches over the edge where the view begins, and over the other one.
    const bool upright = range.y > 0;
    const float before = upright ? child.Top() - view.Top() : view.x - child.x;
    const float behind = upright ? view.y - child.y : child.Right() - view.Right();
    if (!alwaysToTop && (before > 0) == (behind > 0)) {
        return;  // in sight, or larger than the view
    }
    // In a column the child crosses the view to its far end, in a row it stops as soon as all of it is seen.
    const bool toStart = alwaysToTop || (upright ? behind > 0 : before > 0);
    const float push = toStart ? -before : behind;
    scrollView.ScrollTo(scrollView.Scrolled() + (upright ? Vec2{0, push} : Vec2{push, 0}));
}

void ScrollToCenter(ScrollView& scrollView, Rect childWorldRect) {
    const Vec2 away =
        ToLocalSpace(scrollView.Owner(), childWorldRect).Center() - scrollView.Owner().Bounds().Center();
    scrollView.ScrollTo(scrollView.Scrolled() + Vec2{away.x, -away.y});
}
