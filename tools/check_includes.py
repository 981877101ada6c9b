#!/usr/bin/env python3
"""Reports each file outside the rooms of src/rooms.txt, and each include that breaks their order."""

import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
INCLUDE = re.compile(r'\s*#\s*include\s*["<]([^">]+)')


def read_rooms():
    """For each folder, the folders whose files it may include."""
    allowed = {}
    folders_of = {}
    for line in (ROOT / "src/rooms.txt").read_text().splitlines():
        if line and not line.startswith("#"):
            [library], folders, uses, _ = (column.split() for column in line.split("|"))
            above = [folder for used in uses or folders_of for folder in folders_of[used]]
            folders_of[library] = folders
            allowed.update((folder, folders + above) for folder in folders)
    return allowed


def room_of(path, rooms):
    return next((room for room in rooms if path.startswith(room + "/")), None)


def main():
    rooms = read_rooms()
    faults = 0
    for file in sorted(path for top in ("src", "tests") for path in (ROOT / top).rglob("*.*")):
        room = room_of(file.relative_to(ROOT).as_posix().split("/", 1)[1], rooms)
        if not room and file.parent != ROOT / "src" and file.is_relative_to(ROOT / "src"):
            print(f"{file.relative_to(ROOT)}: src/rooms.txt has no line for its folder")
            faults += 1
        if room and file.suffix in (".h", ".cpp"):
            for number, line in enumerate(file.read_text().splitlines(), 1):
                include = INCLUDE.match(line)
                other = include and room_of(include[1], rooms)
                if other and other not in rooms[room]:
                    print(f"{file.relative_to(ROOT)}:{number}: {room} may not include {include[1]}")
                    faults += 1
    return faults > 0


sys.exit(main())
