#include "engine/stage/Image.h"

#include "engine/draw/Bitmap.h"
#include "engine/draw/Painter.h"
#include "engine/stage/Button.h"
#include "engine/stage/Object.h"

#include <algorithm>

std::string_view Image::Picture() const {
    if (IsOff()) {
        return _off;
    }
    const Piece* piece = _pressed && !_picture.empty() ? _looks.art.Find(_picture) : nullptr;
    return piece && !piece->pressed.empty() ? std::string_view(piece->pressed) : _picture;
}

void Image::SetPicture(std::string_view picture) { _picture = picture; }

bool Image::SetPressed(bool pressed) {
    _pressed = pressed;
    const Piece* piece = _picture.empty() ? nullptr : _looks.art.Find(_picture);
    return piece && !piece->pressed.empty();
}

bool Image::Present() const { return !_keepsProportion || !_picture.empty() || _ring.x > 0 || _plain; }

Vec2 Image::SizeFor(Vec2 told) const {
    const Piece* piece = FindPiece();
    if (!piece) {
        return told;
    }
    const Vec2 own = piece->box.Size();
    if (told.x > 0) {
        return {told.x, told.y > 0 ? told.y : told.x * own.y / own.x};
    }
    return own;
}

Rect Image::Standing() const {
    const Piece* piece = FindPiece();
    return piece && (piece->stands || _stands) ? piece->box : Rect();
}

void Image::Draw(Painter& painter, Rect room) {
    const Look shown = IsOff() ? Look::Normal : look;
    const Color tint = shown == Look::Grey ? Greyed(color) : color;
    if (const float part = Owner().place.part.x; _ring.x > 0) {
        if (part > 0) {  // the missing part of a ring doesn't move its middle
            const Vec2 middle{room.x + room.width / part / 2, room.Center().y};
            painter.Ring(middle, _ring.x, _ring.y, part, tint);
        }
        return;
    }
    const Piece* piece = FindPiece();
    if (!piece) {
        if (_plain) {
            painter.Fill(room, tint);
        }
        return;
    }
    if (!_keepsProportion && piece->stretches) {
        if (!room.Empty()) {  // an empty bar would still show its borders
            painter.Nine(Picture(), room, shown, tint);
        }
        return;
    }
    if (Standing().Empty() || Owner().place.size != Vec2{}) {
        const Vec2 own = piece->box.Size();
        const float scale = std::min(room.width / own.x, room.height / own.y);
        room = Rect::Around(room.Center(), own * scale);
    }
    painter.Picture(Picture(), room, shown, tint);
}
