#include "engine/motion/TileMap.h"

#include <cmath>

Vec2 TileMap::PlaceOf(Vec2i cell) const {
    return _grid * Vec2{static_cast<float>(cell.x), static_cast<float>(cell.y)};
}

Vec2i TileMap::CellAt(Vec2 place) const {
    const Vec2 cell = _toCells * place;
    return {static_cast<int>(std::lround(cell.x)), static_cast<int>(std::lround(cell.y))};
}

std::string_view TileMap::TileAt(Vec2i cell) const {
    const auto tile = _tiles.find(cell);
    return tile == _tiles.end() ? std::string_view() : tile->second;
}

void TileMap::SetTile(Vec2i cell, std::string_view tile) {
    if (tile.empty()) {
        _tiles.erase(cell);
    } else {
        _tiles.insert_or_assign(cell, std::string(tile));
    }
}

std::vector<Vec2i> TileMap::Cells() const {
    std::vector<Vec2i> cells;
    for (const auto& [cell, tile] : _tiles) {
        cells.push_back(cell);
    }
    return cells;
}
