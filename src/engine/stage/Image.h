#pragma once

#include "engine/stage/Graphic.h"
#include "engine/stage/Looks.h"

#include <string>

// A piece of the art kit, a plain colour or an arc. As an `image` it keeps its proportions and stands in the
// middle of its room; as any other kind it fills the room, with borders that keep their size. If it has
// another picture for when it can't be used, it shows that one instead of losing its colour.
class Image final : public Graphic {
public:
    Image(const Looks& looks, bool keepsProportion) : _looks(looks), _keepsProportion(keepsProportion) {}

    std::string_view Picture() const override;
    void SetPicture(std::string_view picture) override;
    void SetOff(std::string_view picture) { _off = picture; }
    void SetDisabled(bool disabled) { _disabled = disabled; }  // shows that other picture
    bool SetPressed(bool pressed);                             // false when it has no picture for that
    void SetRing(float radius, float width) { _ring = {radius, width}; }
    void SetStands(bool stands) { _stands = stands; }  // on its own 0,0, even where that is a corner
    void SetPlain(bool plain) { _plain = plain; }
    void SetSolid(bool solid) { _solid = solid; }

    bool Present() const override;
    Vec2 SizeFor(Vec2 told) const override;
    Rect Standing() const override;
    bool Solid() const override { return _solid; }
    bool Plain() const override { return _plain && Picture().empty(); }
    void Draw(Painter& painter, Rect room) override;

private:
    bool IsOff() const { return !_off.empty() && (_disabled || look == Look::Grey); }
    const Piece* FindPiece() const { return Picture().empty() ? nullptr : _looks.art.Find(Picture()); }

    const Looks& _looks;
    bool _keepsProportion;
    bool _stands = false;
    bool _plain = false;
    bool _solid = false;
    bool _disabled = false;
    bool _pressed = false;
    std::string _picture;
    std::string _off;
    Vec2 _ring;
};
