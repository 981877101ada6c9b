#pragma once

#include "engine/core/Geometry.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

// A grid laid over the world, some of whose cells carry a tile: the road on which the cart finds its way, the
// plants of a plot. It knows tiles by their names only and draws nothing.
class TileMap {
public:
    // Leads from a cell to its middle in the world. The sides of a cell need not be upright.
    explicit TileMap(const Matrix& grid) : _grid(grid), _toCells(grid.Inverse()) {}

    Vec2 PlaceOf(Vec2i cell) const;
    Vec2i CellAt(Vec2 place) const;

    std::string_view TileAt(Vec2i cell) const;        // "" without one
    void SetTile(Vec2i cell, std::string_view tile);  // "" clears the cell
    std::vector<Vec2i> Cells() const;                 // those with a tile, row by row

private:
    struct ByRows {
        bool operator()(Vec2i a, Vec2i b) const { return a.y != b.y ? a.y < b.y : a.x < b.x; }
    };

    Matrix _grid;
    Matrix _toCells;
    std::map<Vec2i, std::string, ByRows> _tiles;
};
