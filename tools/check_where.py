#!/usr/bin/env python3
"""Reports each newcomer's question for which `./where` doesn't list the right file among the first."""

import runpy
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
FIRST = 3
QUESTIONS = {
    "manager price": "assets/data/buildings/buildings.csv",
    "where is the price of a new farm set": "assets/data/buildings/buildings.csv",
    "the cart is too slow": "assets/data/buildings/buildings.csv",
    "how much does a chest cost in gems": "assets/data/shop/shop.json",
    "how long are absences paid": "assets/data/constants/global_constants.json",
    "which quests open the next town": "assets/data/levels/levels.json",
    "the button sound is too loud": "assets/sounds/sounds.json",
    "icons at the right": "src/offers/OfferIconSystems",
    "who decides which hint the hand shows": "src/states/IdleHints",
    "how do I add a kind of reward": "src/definitions/Rewards",
}


def main():
    where = runpy.run_path(str(ROOT / "where"))
    files = where["everything"]()
    faults = 0
    for question, right in QUESTIONS.items():
        first = [str(file.path) for file, _ in where["ask"](question, files)[:FIRST]]
        if right not in first:
            print(f"where: {question}? It names {', '.join(first)} before {right}")
            faults += 1
    return faults > 0


if __name__ == "__main__":
    sys.exit(main())
