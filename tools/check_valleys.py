#!/usr/bin/env python3
"""Drives the cart over every road by its own rules and checks what else a layout must keep.
Prints a line per layout, then every breach; ends with 1 when there is one."""
import csv, json, math, sys
from pathlib import Path

DATA, BAD = Path(__file__).resolve().parent.parent / "assets/data", []
AROUND = (0, -1), (0, 1), (-1, 0), (1, 0)        # the order in which the cart looks at its neighbours
LONGEST, FASTEST = 400, 10                       # cells of a road; seconds for the whole road with the best managers
VIEW, HEAD, BAR = 8, 3.4, 2.8                    # half width of the view; what the fixed controls hide above and below
TRAIN = 8.7, 2.3                                 # how far the train reaches behind and before its stopping point
UNDER = 2.43                                     # a farm's lowest control is this far below its ground line


def need(ok, text):
    if not ok: BAD.append(text)


class Road:
    def __init__(self, layout):
        self.cells, self.grid = [tuple(c) for c in layout["road"]], layout["grid"]
        self.known = set(self.cells)

    def at(self, cell):
        g = self.grid
        return tuple(g["origin"][i] + cell[0] * g["x"][i] + cell[1] * g["y"][i] for i in (0, 1))

    def beside(self, cell):
        return [n for n in ((cell[0] + x, cell[1] + y) for x, y in AROUND) if n in self.known]

    def measure(self, start, end):
        """cells from the barn to the road's end, always on to the first neighbour that is not the last cell"""
        cell = before = start
        for steps in range(LONGEST + 1):
            if cell == end: return steps
            ways = [n for n in self.beside(cell) if n != before]
            if not ways: break
            before, cell = cell, ways[0]

    def drive(self, start, end, dt, speed):
        """frames from stop to stop; None when it never arrives, a cell when the cart does not face where it goes there"""
        cell, (x, y), aim = start, self.at(start), None
        for frame in range(20000):
            if aim:
                dx, dy = (b - a for a, b in zip((x, y), self.at(aim)))
                way, step = math.hypot(dx, dy), speed * dt
                if way > 1e-5:                   # else it stands exactly on the cell and only has to notice it
                    x, y = x + dx / way * step, y + dy / way * step
                    real = [b - a for a, b in zip(self.at(cell), self.at(aim))]
                    if dx * real[0] <= 0 or dy * real[1] <= 0: return cell
                if way < step: cell, aim = aim, None
                if cell == end: return frame
            else:                                # one frame per cell goes to choosing the next
                aim = min(self.beside(cell), key=lambda n: math.dist(n, end))


def check(layout, farms):
    name, road, b = layout["name"], Road(layout), layout["buildings"]
    say, before = lambda ok, text: need(ok, f"{name}: {text}"), len(BAD)
    say([x["number"] for x in b] == list(range(farms + 2)), f"needs the buildings 0 to {farms + 1}")
    cells, waits = road.cells, [tuple(x["wait"]) for x in b[1:]]
    # road
    say(len(cells) <= LONGEST, "road too long")
    for i, c in enumerate(cells):
        say(set(road.beside(c)) == set(cells[max(i - 1, 0):i] + cells[i + 1:i + 2]), f"the road touches itself or breaks at {c}")
    say(all(abs(road.at(c)[0]) <= 1.3 for c in cells), "the road leaves the middle")
    say(len(set(waits)) == len(waits) and set(waits) <= road.known, "a waiting cell is shared or not on the road")
    if len(BAD) > before: return
    order = [cells.index(w) for w in waits]
    say(order == sorted(order) and order[0] == 0 and order[-1] == len(cells) - 1, "the stops must follow the road, barn first, last farm at its end")
    say(road.measure(waits[0], tuple(b[1]["end"])) == len(cells) - 1, "the measured road is not the whole road")
    length = sum(math.dist(road.at(a), road.at(c)) for a, c in zip(cells, cells[1:]))
    for start in waits:
        for end in waits:
            for dt in (1 / 60, .1):
                frames = start == end or road.drive(start, end, dt, length / FASTEST)
                say(isinstance(frames, int), f"from {start} to {end} the cart " + (f"looks the wrong way at {frames}" if frames else "never arrives"))
    # buildings
    for x in b:
        say((x["at"][0] > 0) == (x["side"] == "right"), f"building {x['number']} stands on the other side")
        say(all(x is o or x["side"] != o["side"] or abs(x["at"][1] - o["at"][1]) >= (6.8 if x["number"] else 6) for o in b[2:]), f"building {x['number']} has no room for its controls")
    low = [min(x["at"][1] for x in b[:n]) for n in range(2, len(b))]
    say(all(x["at"][1] - UNDER > y - layout["fog"] for x, y in zip(b[2:], low)), "fog hides the next farm")
    for prop in layout["wild"]:
        p, (x, y) = prop["piece"], prop["at"]
        say(x == int(x) and y == int(y) and sum(math.dist((x, y), o["at"]) <= layout["clear"] for o in b) == 1, f"{p} at {x}, {y} must go with exactly one farm")
    # camera and train
    (left, bottom), (right, top) = layout["camera"]["min"], layout["camera"]["max"]
    say((left, right) == (-VIEW, VIEW) and bottom + BAR + UNDER <= b[-1]["at"][1], "camera bounds hide something")
    say(top - 960 / 33.75 + BAR <= b[3]["at"][1] - UNDER, "the first screen must show the first two farms")
    t = layout["train"]; stop, leave, arrive = t["stop"], t["leave"], t["arrive"]
    say(stop[1] == leave[1] == arrive[1] and stop[1] + 3.1 <= top - HEAD + .2, "the train must stand on one line, below the fixed controls")
    say(leave[0] - TRAIN[0] >= VIEW and arrive[0] + TRAIN[1] <= -VIEW, "the train appears or vanishes in view")
    say((leave[0] - arrive[0]) / t["speed"] <= 5, "the train is too slow for the shortest trip")
    if len(BAD) > before: return
    frames = sum(road.drive(a, c, 1 / 60, length / FASTEST) for a, c in zip(waits, waits[1:] + waits[:1]))
    print(f"  {name:<15} {farms} farms  road {len(cells)} cells, {length:.1f} units  full tour {2 * length:.1f} units, {frames / 60:.1f} s at full speed")


def main():
    farms = {}
    for r in csv.DictReader(open(DATA / "buildings/buildings.csv", encoding="utf-8", newline="")):
        farms[int(r["LevelId"])] = int(r["number"]) - 1
    layouts = [json.loads(p.read_text("utf-8")) for p in sorted((DATA / "valleys").glob("*.json"))]
    need(sorted(l["level"] for l in layouts) == sorted(farms), "every level needs exactly one layout")
    for layout in sorted(layouts, key=lambda l: l["level"]): check(layout, farms[layout["level"]])
    print("\n".join(BAD) or f"layouts in order: {len(layouts)}")
    return bool(BAD)


if __name__ == "__main__":
    sys.exit(main())
