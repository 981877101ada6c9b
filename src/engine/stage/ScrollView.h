#pragma once

#include "engine/stage/Graphic.h"
#include "engine/stage/Touch.h"

// Shows a part of something larger, which a finger can push, throw and pull a little beyond its end. It
// scrolls in the direction in which its content is too long.
class ScrollView final : public Graphic, public ITouchable {
public:
    Vec2 Scrolled() const;
    void ScrollTo(Vec2 scrolled);  // limited to what there is
    // Scrolls as far as possible to bring a point of the child onto the same point of the view: the middle,
    // or the upper left corner for {0, 1}. It goes by the last layout; see Loop::Layout.
    void ScrollTo(const Object& child, Vec2 point = {.5f, .5f});

    Vec2 Range() const { return _range; }  // how far it can go

    bool Clips() const override { return true; }
    bool Solid() const override { return true; }
    void Draw(Painter&, Rect) override {}

private:
    bool TakesTouch() const override { return true; }
    bool TakesOver(const Finger& finger) const override;
    bool Catches() const override;
    void Pressed(const Finger& finger) override;
    void Dragged(const Finger& finger) override;
    void Released(const Finger& finger, bool over) override;
    void TouchLost() override;
    bool Wheeled(float steps) override;
    void LayoutDone() override;
    void Update(float deltaTime) override;

    Rect Content() const;
    Vec2 Inside(Vec2 scrolled) const;
    void Set(Vec2 scrolled);
    void Fly(float deltaTime);

    Vec2 _range;
    Vec2 _last;    // of the finger
    Vec2 _pulled;  // how far it would have scrolled if there were no end
    Vec2 _pushed;  // since the last frame
    Vec2 _speed;
    bool _held = false;
};
