#pragma once

#include "engine/core/Geometry.h"

class Camera;
class Object;
class ScrollView;

// Where things in the interface lie, according to the last layout; see Loop::Layout.

Rect GetWorldRect(const Object& object);
// On the screen that the camera fills.
Rect GetOverlayRectByWorld(const Object& object, const Camera& camera);
// In the object's own coordinates.
Rect ToLocalSpace(const Object& object, Rect world);
Rect ToLocalSpace(const Object& object, const Object& other);

// Scrolls the child into sight, and does nothing if it is already there. `alwaysToTop`: the child should
// begin where the view begins, if there is enough below it.
void ScrollToView(ScrollView& scrollView, const Object& child, bool alwaysToTop = false);
void ScrollToView(ScrollView& scrollView, Rect childWorldRect, bool alwaysToTop = false);
void ScrollToCenter(ScrollView& scrollView, Rect childWorldRect);
