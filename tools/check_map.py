#!/usr/bin/env python3
"""Reports each place that the map or a comment names, such as `quests/GoalPlaces`, but that doesn't exist."""

import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
PLACE = re.compile(r"\b((?:[a-z]\w*/)+[A-Z]\w+)\b(?!…)")  # a folder and a file in it


def main():
    files = [
        path.relative_to(ROOT) for top in ("src", "server", "tests", "tools", "assets") for path in (ROOT / top).rglob("*.*")
    ]
    there = {path.with_suffix("").as_posix() for path in files}
    ends = {name.split("/", start)[-1] for name in there for start in range(name.count("/") + 1)}
    faults = 0
    for file in [Path("ARCHITECTURE.md"), *(path for path in files if path.suffix in (".h", ".cpp"))]:
        for number, line in enumerate((ROOT / file).read_text().splitlines(), 1):
            told = line if file.suffix == ".md" else line.partition("// ")[2]
            for place in PLACE.findall(told):
                if place not in ends:
                    print(f"{file}:{number}: {place} doesn't exist")
                    faults += 1
    return faults > 0


if __name__ == "__main__":
    sys.exit(main())
