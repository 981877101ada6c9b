#include "engine/draw/NineParts.h"

#include <algorithm>

std::array<NinePart, 9> NinePartsOf(const Piece& piece, Rect room) {
    const Insets& edge = piece.borders;
    const Vec2 own = piece.box.Size();
    const float x[] = {room.x, room.x + edge.left, room.Right() - edge.right, room.Right()};
    const float y[] = {room.Top(), room.Top() - edge.top, room.y + edge.bottom, room.y};
    const float u[] = {0, edge.left / own.x, 1 - edge.right / own.x, 1};
    const float v[] = {1, 1 - edge.top / own.y, edge.bottom / own.y, 0};
    std::array<NinePart, 9> parts;
    auto next = parts.begin();
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            *next++ = {Rect::Between({x[column], y[row + 1]}, {x[column + 1], y[row]}),
                       Rect::Between({u[column], v[row + 1]}, {u[column + 1], v[row]})};
        }
    }
    return parts;
}

Rect RoomForBorders(const Piece& piece, Rect room) {
    const Insets& edge = piece.borders;
    const float height = std::max(room.height, edge.top + edge.bottom);
    return {room.x, room.Top() - height, std::max(room.width, edge.left + edge.right), height};
}
