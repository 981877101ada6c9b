#pragma once

#include "engine/core/Geometry.h"

class Camera;
class Object;
class ScrollView;

// Where things of the interface lie, by the last layout; see Loop::Layout.

Rect GetWorldRect(const Object& object);
// On the screen that the camera fills.
Rect GetOverlayRectByWorld(const Object& object, const Camera& camera);
// As the object counts.
Rect ToLocalSpace(const Object& object, Rect world);
Rect ToLocalSpace(const Object& object, const Object& other);

// Scrolls so that the child is seen, and not at all if it is seen already. `alwaysToTop`: it is to begin
// where the view begins, as far as there is enough below it.
void ScrollToView(ScrollView& scrollView, const Object& child, bool alwaysToTop = false);
void ScrollToView(ScrollView& scrollView, Rect childWorldRect, bool alwaysToTop = false);
void ScrollToCenter(ScrollView& scrollView, Rect childWorldRect);
