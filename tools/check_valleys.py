#!/usr/bin/env python3
"""Drives the cart over every road as the game does, and checks the other rules for valleys."""

import csv
import json
import math
import sys
from pathlib import Path

DATA = Path(__file__).resolve().parent.parent / "assets/data"
NEIGHBOURS = (0, -1), (0, 1), (-1, 0), (1, 0)  # in the order in which the cart looks at them
FASTEST = 10  # seconds for the whole road, with the best managers
HALF_VIEW = 8  # of the screen's width, in units of the world
SCREEN_HEIGHT = 960 / 33.75
HEAD, BAR = 3.4, 2.8  # how much the fixed controls hide at the top and at the bottom
OFFERS = 10.1  # how far down the icons of offers and events reach
ROOF = 2.9  # the height of the station
TRAIN_BEHIND, TRAIN_BEFORE = 8.7, 2.3  # how far the train reaches from its stopping point
BELOW_FARM = 2.43  # where a farm's lowest control is
breaches = []


class Road:
    def __init__(self, valley):
        self.cells = [tuple(cell) for cell in valley["road"]]
        self.grid = valley["grid"]

    def place(self, cell):
        grid = self.grid
        return tuple(grid["origin"][i] + cell[0] * grid["x"][i] + cell[1] * grid["y"][i] for i in (0, 1))

    def beside(self, cell):
        around = [(cell[0] + x, cell[1] + y) for x, y in NEIGHBOURS]
        return [neighbour for neighbour in around if neighbour in self.cells]

    def length(self):
        return sum(math.dist(self.place(a), self.place(b)) for a, b in zip(self.cells, self.cells[1:]))

    def drive(self, start, end, step, speed):
        """What goes wrong on the way, or None."""
        cell, (x, y), target = start, self.place(start), None
        for _ in range(20000):
            if not target:
                target = min(self.beside(cell), key=lambda neighbour: math.dist(neighbour, end))
                continue
            to_x, to_y = self.place(target)
            way = math.dist((x, y), (to_x, to_y))
            if way > 1e-5:
                ahead = [b - a for a, b in zip(self.place(cell), self.place(target))]
                if (to_x - x) * ahead[0] <= 0 or (to_y - y) * ahead[1] <= 0:
                    return f"looks the wrong way at {cell}"
                x, y = x + (to_x - x) / way * speed * step, y + (to_y - y) / way * speed * step
            if way < speed * step:
                cell, target = target, None
            if cell == end:
                return None
        return "never arrives"


def check_road(valley, need):
    road, stops = Road(valley), [tuple(building["wait"]) for building in valley["buildings"][1:]]
    cells = road.cells
    need(len(cells) <= 400, "the road is too long")
    for i, cell in enumerate(cells):
        expected = set(cells[max(i - 1, 0):i] + cells[i + 1:i + 2])
        need(set(road.beside(cell)) == expected, f"the road touches itself or breaks at {cell}")
        need(abs(road.place(cell)[0]) <= 1.3, f"the road leaves the middle at {cell}")
    wrong = [stop for i, stop in enumerate(stops) if stop in stops[:i] or stop not in cells]
    if not need(not wrong, f"a stop is shared or off the road: {wrong}"):
        return
    order = [cells.index(stop) for stop in stops]
    need(order == sorted(order) and order[0] == 0 and order[-1] == len(cells) - 1,
         "the stops follow the road: the barn first, the last farm at its end")
    need(tuple(valley["buildings"][1]["end"]) == cells[-1], "the barn's end is that of the road")
    speed = road.length() / FASTEST
    for start in stops:
        for end in stops:
            for step in (1 / 60, 0.1):
                trouble = start != end and road.drive(start, end, step, speed)
                need(not trouble, f"from {start} to {end} the cart {trouble}")


def check_buildings(valley, need):
    buildings = valley["buildings"]
    for building in buildings:
        number, (x, y) = building["number"], building["at"]
        need((x > 0) == (building["side"] == "right"), f"building {number} stands on the other side")
        room = 6.8 if number else 6
        near = [other for other in buildings[2:] if other is not building and
                other["side"] == building["side"] and abs(other["at"][1] - y) < room]
        need(not near, f"building {number} has no room for its controls")
        yards = [piece["at"] for piece in valley["ground"] if piece["piece"] == "ground-yard"]
        need(any(math.dist((x, y), yard) < 1 for yard in yards), f"building {number} stands in no ground-yard")
    for i, farm in enumerate(buildings[2:], 2):
        lowest = min(building["at"][1] for building in buildings[:i])
        need(farm["at"][1] - BELOW_FARM > lowest - valley["fog"], f"fog hides building {farm['number']}")
    for plant in valley["wild"]:
        near = [building for building in buildings if math.dist(plant["at"], building["at"]) <= valley["clear"]]
        need(len(near) == 1, f"{plant['piece']} at {plant['at']} must go with exactly one building")


def check_camera(valley, need):
    buildings, (left, bottom), (right, top) = valley["buildings"], valley["camera"]["min"], valley["camera"]["max"]
    need((left, right) == (-HALF_VIEW, HALF_VIEW), "the camera's bounds are as wide as the screen")
    need(bottom + BAR + BELOW_FARM <= buildings[-1]["at"][1], "the last farm lies below the camera's bounds")
    need(buildings[0]["at"][1] + ROOF <= top - OFFERS, "the offers cover the station")
    need(top - SCREEN_HEIGHT + BAR <= buildings[3]["at"][1] - BELOW_FARM, "the first screen shows two farms")


def check_train(valley, need):
    train, top = valley["train"], valley["camera"]["max"][1]
    stop, leave, arrive = train["stop"], train["leave"], train["arrive"]
    need(stop[1] == leave[1] == arrive[1], "the train drives on one line")
    need(stop[1] + 3.1 <= top - HEAD + .2, "the controls hide the train")
    need(leave[0] - TRAIN_BEHIND >= HALF_VIEW and arrive[0] + TRAIN_BEFORE <= -HALF_VIEW,
         "the train appears or vanishes in view")
    need((leave[0] - arrive[0]) / train["speed"] <= 5, "the train is too slow for the shortest trip")


def main():
    farms = {}
    with open(DATA / "buildings/buildings.csv", encoding="utf-8", newline="") as sheet:
        for row in csv.DictReader(sheet):
            farms[int(row["LevelId"])] = int(row["number"]) - 1
    valleys = [json.loads(path.read_text("utf-8")) for path in sorted((DATA / "valleys").glob("*.json"))]
    of_levels = [valley["level"] for valley in valleys]
    for level in sorted({*farms, *of_levels}):
        if level not in farms:
            breaches.append(f"level {level} has a valley, but no buildings")
        elif of_levels.count(level) != 1:
            breaches.append(f"level {level} has {of_levels.count(level)} valleys, and needs one")
    for valley in (one for one in valleys if one["level"] in farms):
        def need(kept, breach, name=valley["name"]):
            if not kept:
                breaches.append(f"{name}: {breach}")
            return kept

        numbers = [building["number"] for building in valley["buildings"]]
        expected = list(range(farms[valley["level"]] + 2))
        if need(numbers == expected, f"has the buildings {numbers}, and its level {expected}"):
            for check in (check_road, check_buildings, check_camera, check_train):
                check(valley, need)
    print("\n".join(breaches))
    return bool(breaches)


if __name__ == "__main__":
    sys.exit(main())
