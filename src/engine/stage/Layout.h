#pragma once

#include "engine/stage/Object.h"

// Gives every object its place and size, from parent to child. All of it is done anew each frame: 500 objects
// take a tenth of a millisecond, and nothing can be forgotten.
class Layout {
public:
    explicit Layout(Insets safeArea) : _safeArea(safeArea) {}

    // Everything below a root whose own size is known.
    void Arrange(Object& root, Rect room);
    // Something inactive, as it would be in its parent.
    void ArrangeHidden(Object& object) { Put(object, object.Parent()->Bounds()); }
    bool ChangedSizes() const { return _changed; }

private:
    void Inside(Object& object);
    void Put(Object& object, Rect parent);
    void PutGrid(std::span<Object* const> children, const ::Arrange& arrange, Rect room);
    void PutLine(std::span<Object* const> children, const ::Arrange& arrange, Rect room, int axis);
    void Set(Object& object, Vec2 anchor, Rect rect);

    Insets _safeArea;
    bool _changed = false;
};
