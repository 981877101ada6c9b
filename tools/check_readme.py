#!/usr/bin/env python3
"""Tries a short form of each command in the README: check_readme.py PRESET"""

import os
import re
import subprocess
import sys
from pathlib import Path
from tempfile import TemporaryDirectory

ROOT = Path(__file__).resolve().parent.parent
LIMIT = 300  # seconds that a trial may take, even with sanitizers on a busy machine
COMMAND = re.compile(r"^    ([^ {].*?)(?:  .*)?$", re.M)
# Each command of the README, and how bash tries it. $NEW is a folder, empty at first, that also holds the players' data.
TRIALS = {
    "./play": "./play; mv barnroad.png $NEW",
    "./check": "# runs just now",
    "./where": "./where chest price | tee /dev/stderr | grep shop.json; ./where quests/ | grep QuestBoard",
    "./play gallery": "./play gallery Shop --picture $NEW/shop.png; test -s $NEW/shop.png",
    "./play economy --days 30": "./play economy --days 1 --first 1 | tee /dev/stderr | grep 'last town'",
    "./play economy --city 2 --seed 7": "./play economy --city 2 --seed 7 --hours 1",
    "./play save FILE [SECOND FILE]": """
        save=$(ls $NEW/*/Data/Profile.save)  # of the first trial
        ./play save $save
        ./play save $save $NEW/plain.json
        ./play save $NEW/plain.json $NEW/again.save
        ./play save $NEW/again.save $NEW/again.json
        cmp $NEW/plain.json $NEW/again.json""",
    "./play bench": "./play bench --once",
    "cmake --preset dev && cmake --build --preset dev": """
        cmake --preset dev || cmake --fresh --preset dev  # another compiler may have begun the folder
        cmake --build --preset dev -- -n""",
    "ctest --preset dev": "ctest --preset dev -N -R engine/core | grep 'Total Tests: [1-9]'",
    "build/dev/test-engine-core --gtest_filter='BigInt*'":
        "build/$BARNROAD_PRESET/test-engine-core --gtest_filter='BigInt*' | tee /dev/stderr | grep 'PASSED.* [1-9]'",
}  # fmt: skip


def main():
    faults = 0
    with TemporaryDirectory() as new:
        nobody_looks = {"SDL_VIDEODRIVER": "none", "SDL_AUDIODRIVER": "dummy"}
        places = {"NEW": new, "XDG_DATA_HOME": new, "BARNROAD_PRESET": sys.argv[1]}
        environment = {name: value for name, value in os.environ.items() if not name.endswith("DISPLAY")}
        for command in COMMAND.findall((ROOT / "README.md").read_text()):
            trial = TRIALS.get(command, "echo 'tools/check_readme.py has no trial for it'; false")
            bash = ["timeout", "--kill-after=9", str(LIMIT), "bash", "-euo", "pipefail", "-c", trial]
            done = subprocess.run(bash, cwd=ROOT, text=True, env=environment | nobody_looks | places,
                                  stdout=subprocess.PIPE, stderr=subprocess.STDOUT)  # fmt: skip
            if done.returncode != 0:
                late = f" after {LIMIT} s" * (done.returncode in (124, 137))
                print(f"README.md: {command} fails{late}:", *done.stdout.splitlines()[-15:], sep="\n    ")
                faults += 1
    return faults > 0


if __name__ == "__main__":
    sys.exit(main())
