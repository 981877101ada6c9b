#include "economy/Places.h"

#include "definitions/Valley.h"
#include "economy/LevelsService.h"
#include "engine/core/FindIn.h"
#include "engine/core/Needs.h"
#include "shell/DefinitionsHolder.h"

#include <algorithm>

using namespace economy;
using definitions::Valley;

namespace {

constexpr Vec2i directions[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};  // the first of equally good ones is taken

int DistanceSquared(Vec2i a, Vec2i b) {
    const Vec2i way = a - b;
    return way.x * way.x + way.y * way.y;
}

const Valley::Building* Find(const Valley* valley, int number) {
    if (!valley) {
        return nullptr;
    }
    return FindIn(valley->buildings, number, &Valley::Building::number);
}

}  // namespace

Places::Places(const Valley& valley) : _valley(&valley) {}

Places::Places(const shell::DefinitionsHolder& definitions, const LevelsService& levels)
    : _valley(definitions.Find(&Valley::level, levels.LevelId())) {}

Vec2 Places::PlaceOf(Vec2i cell) const { return _valley ? _valley->PlaceOf(cell) : Vec2(); }

std::optional<Vec2i> Places::StopOf(int buildingNumber) const {
    const Valley::Building* building = Find(_valley, buildingNumber);
    return building ? std::optional(building->wait) : std::nullopt;
}

Vec2 Places::MoneyPlaceOf(int buildingNumber) const {
    const Valley::Building* building = Find(_valley, buildingNumber);
    return building ? building->money : Vec2();
}

std::optional<Vec2i> Places::NextCell(Vec2i from, Vec2i target) const {
    std::optional<Vec2i> nearest;
    for (const Vec2i direction : directions) {
        const Vec2i cell = from + direction;
        if (std::ranges::count(_valley->road, cell) > 0 &&
            (!nearest || DistanceSquared(cell, target) < DistanceSquared(*nearest, target))) {
            nearest = cell;
        }
    }
    return nearest;
}

float Places::LengthOf(std::size_t cells) const {
    float length = 0;
    for (std::size_t i = 1; i < cells; ++i) {
        length += (PlaceOf(_valley->road[i]) - PlaceOf(_valley->road[i - 1])).Length();
    }
    return length;
}

float Places::RoadLength() const { return _valley ? LengthOf(_valley->road.size()) : 0; }

float Places::WayTo(int buildingNumber) const {
    const std::optional<Vec2i> stop = StopOf(buildingNumber);
    return stop ? LengthOf(std::ranges::find(_valley->road, *stop) - _valley->road.begin() + 1) : 0;
}

template<>
Type Describe<Places>() {
    return Class<Places>("Economy.Places").Needs<shell::DefinitionsHolder, LevelsService>();
}
