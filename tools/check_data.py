#!/usr/bin/env python3
"""Reports each place where the game's data breaks the rules that the game relies on."""

import contextlib
import csv
import json
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
ASSETS = ROOT / "assets"
DATA = ASSETS / "data"
PICTURES = {"_iconName", "_uiViewName", "_boxViewName", "_buildingViewName", "_offerIconId", "_offerViewName",
            "_viewId", "_viewName", "ViewId", "RewardViewId", "IconId", "CityMapIcon", "BannerViewName",
            "EventIcon", "EventBackground"}
breaches = []
at_work = []


class Row(dict):
    """A row of a sheet, which knows its place."""


def rows(name):
    with open(DATA / name, encoding="utf-8", newline="") as sheet:
        reader, found = csv.DictReader(sheet), []
        for cells in reader:
            found.append(Row(cells))
            found[-1].place = f"{name.removeprefix('../')}:{reader.line_num}"
        return found


def document(name):
    return json.loads((DATA / name).read_text("utf-8"))


@contextlib.contextmanager
def at(place):
    """Breaches inside are reported with this place. Unreadable data counts as one, and the check goes on after it."""
    at_work.append(place)
    try:
        yield
    except (LookupError, TypeError, ValueError) as mistake:
        need(False, f"can't be read ({type(mistake).__name__}: {mistake})")
    finally:
        at_work.pop()


def need(kept, breach):
    if not kept:
        breaches.append(f"{at_work[-1]}: {breach}")


def unique(values, what):
    """Reports values that occur twice, whatever their case. Returns them all in lower case."""
    seen = set()
    for value in values:
        need(str(value).lower() not in seen, f"{what}: {value} twice")
        seen.add(str(value).lower())
    return seen


def code_names(file, pattern):
    return set(re.findall(pattern, (ROOT / "src" / file).read_text("utf-8")))


def places(text):
    return sorted(set(re.findall(r"{\d}", text)))


def ends(cell):
    """The ends of a range such as 10-19, or of a single number."""
    low, _, high = cell.partition("-")
    return int(low), int(high or low)


texts = rows("../texts/texts.csv")
terms = {row["Term"]: row for row in reversed(texts)}  # the first of several with the same name
levels = {level["Id"]: level for level in document("levels/levels.json")}
managers = {row["_id"]: row for row in rows("managers/managers.csv")}
chests = {chest["_id"]: chest["_reward"]["_conditionals"] for chest in document("chests/chests.json")}
quests = rows("quests/quests.csv")
buildings_of = {}
for building in rows("buildings/buildings.csv"):
    buildings_of.setdefault(int(building["LevelId"]), []).append(building)
granted = code_names("economy/FinanceTable.cpp", r"Line<(\w+),") | {"ChestReward", "PackReward"}
shown = code_names("definitions/RewardLooks.cpp", r"(?:typeid\(|Money<|Things<)(\w+Reward)")
quantities = code_names("quests/Quantities.cpp", r'"(\w+Trigger)"')
event_towns = {key for key, level in levels.items() if level["LevelType"] == "ThematicEvent"}


def check_look(reward):
    need(reward in shown, f"definitions/RewardLooks.cpp has no line for {reward}, so its card has no title")


def check_reward(cell, place):
    name, _, rest = cell.partition("(")
    values = [value.strip() for value in rest.rstrip(")").split(",")]
    need(not name or name in granted, f"{place}: economy/FinanceTable.cpp has nobody who grants a {name}")
    if name:
        check_look(name)
    need(name != "ChestReward" or values[0] in chests, f"{place}: unknown chest {values[0]}")
    need(name != "ManagersCardReward" or values[-1] in managers, f"{place}: unknown manager {values[-1]}")


def check_texts():
    for row in texts:
        with at(row.place):
            term = row["Term"]
            need(terms[term] is row, f"text {term}: {terms[term].place} has it, too")
            need(row["English"] and row["Chinese"], f"text {term}: a language is missing")
            need(places(row["English"]) == places(row["Chinese"]), f"text {term}: its places differ by language")
    for row in rows("../texts/places.csv"):
        with at(row.place):
            term, count = row["Term"], int(row["Places"])
            need(term in terms, f"text {term}: missing, the game asks for it")
            filled = places(terms.get(term, {}).get("English", ""))
            need(len(filled) == count, f"text {term}: the game fills {count} places")


def check_buildings():
    steps = {}
    for row in rows("buildings/steps.csv"):
        with at(row.place):
            steps.setdefault(row["table"], []).append(ends(row["_levels"]))
    for name, spans in steps.items():
        with at("buildings/steps.csv"):
            whole = all(after[0] == before[1] + 1 for before, after in zip(spans, spans[1:]))
            need(spans[0][0] == 1 and whole, f"steps {name}: a gap or a wrong order")

    everything = [building for town in buildings_of.values() for building in town]
    prefabs = {line.split()[0] for line in (ASSETS / "views/prefabs.txt").read_text("utf-8").splitlines() if line}
    unique([building["_id"] for building in everything], "buildings")
    for building in everything:
        with at(building.place):
            name = building["_id"]
            last = steps[building["_stepSpecs"]][-1][1]
            need(last >= int(building["_maxUpgradedLevel"]), f"{name}: its steps end before its highest level")
            need(building["_nameTerm"] in terms, f"{name}: no text {building['_nameTerm']}")
            need(float(building["_increaseUpgradePriceMultiplier"]) > 1, f"{name}: its levels don't get dearer")
            need(float(building["_levelMultiplier"]) > 0, f"{name}: earns nothing")
            prefix = "MV_" if int(building["LevelId"]) in event_towns else ""
            for season in ("summer",) if prefix else ("summer", "winter"):
                look = f"{building['_viewName']}@{season}"
                need(look in prefabs, f"{name}: views/prefabs.txt has no {look}")
            for kind in ("Manager", "Animal", "Device"):
                need(f"{prefix}{building['_resourceType']}_{kind}" in managers, f"{name}: no {kind}")
    for level, town in buildings_of.items():
        with at(town[0].place):
            check_town(level, town)

    with at("buildings/resources.csv"):
        unique([row["_type"] + row["_viewType"] for row in rows("buildings/resources.csv")], "looks of goods")


def check_town(level, town):
    need([int(one["number"]) for one in town] == list(range(len(town))), f"level {level}: building numbers")
    first = [one["class"] for one in town[:3]]
    need(first == ["TrainBuildingModel", "BarnBuildingModel", "BusinessBuildingModel"],
         f"level {level}: the train station stands first, then the barn, then the farms")
    unique([one["_resourceType"] for one in town], f"level {level}, goods")
    need(town[2]["_priceOpen"] == "FreePrice()" and town[2]["_isUniqueBuilding"] == "false",
         f"level {level}: the first farm must be free, or upgrades of the barn can eat the money to begin with")
    need(float(town[1]["_firstIncomePerSec"]) >= 1, f"level {level}: the cart carries nothing")


def check_managers():
    tables = {}
    for row in rows("managers/levels.csv"):
        with at(row.place):
            table = tables.setdefault(row["table"], [])
            need(row["level"] == str(len(table)), f"level {len(table)} of {row['table']} belongs here")
            table.append(row)
    unique(managers, "managers")
    for name, manager in managers.items():
        with at(manager.place):
            filters = manager["_contentFilterTypes"].split("|")
            need(("Default" in filters) != ("ThematicEvent" in filters),
                 f"manager {name}: belongs either to the campaign or to events")
            need(manager["_levels"] in tables, f"manager {name}: no levels")
            need(f"Managers/{name}" in terms, f"no text Managers/{name}")


def check_chests():
    for name, rules in chests.items():
        with at(f"chests/chests.json: {name}"):
            for rule in rules:
                if rule["$type"] in ("ManagersCardChestConditional", "CollectionItemChestConditional",
                                     "ActivatorItemChestConditional"):
                    high = rule["_value2"]
                    need(rule["_value1"] == high or high % 1 > 0.5,
                         f"cards are cut to whole numbers, so {high} is never drawn")


def check_levels():
    for key, level in levels.items():
        with at("levels/levels.json"):
            place = f"level {key}"
            own = [quest for quest in quests if int(quest["LevelId"]) == key]
            with at("quests/quests.csv"):
                unique([quest["_id"] for quest in own], place)
            untimed = sum(float(quest["_durationTime"]) <= 0 for quest in own)
            needed = level["CountCompletedQuestsToNextLevel"]
            need(needed < untimed, f"{place}: needs {needed} quests and has {untimed} without a time limit")
            counted = [(quest["_questTrigger"], quest["_ecsTrigger"], quest["_target"])
                       for quest in own if quest["_fromCurrentPlayerValue"] == "true"
                       or quest["_questTrigger"] == "TargetViewedAdsTrigger"]
            need(len(counted) == len(set(counted)), f"{place}: two counted quests share their class and target")
            need(key in buildings_of and level["LevelNameTerm"] in terms, f"{place}: no buildings or no name")
            need(level["LevelType"] == "ThematicEvent" or level["DefaultLevelRewards"], f"{place}: no reward")
            if level["LevelType"] == "Bonus":
                before = [levels[other]["LevelType"] for other in level["RequiredLevels"]]
                need(before and set(before) == {"Campaign"}, f"{place}: a bonus town opens after cities")
            for quest in own:
                with at(quest.place):
                    check_quest(quest, len(buildings_of[key]))
            with at("quests/quests.csv"):
                check_dear_farms(place, own, buildings_of[key])
    need(levels[1]["LevelType"] == "Campaign", "level 1: the game begins with a city")
    cities = [key for key, level in levels.items() if level["LevelType"] == "Campaign"]
    with at("views/Map.view"):
        view = (ASSETS / "views/Map.view").read_text("utf-8")
        for city in cities:
            need(re.search(rf"\bMapLevel .*\bnumber={city}\b", view), f"city {city} is not on the map")
        ways = re.search(r"\bways=(\S+)", view)[1].split(",")
        need(len(ways) == len(cities) - 1, f"{len(cities)} cities have {len(ways)} ways between them")


def check_quest(quest, buildings):
    place = f"quest {quest['LevelId']}/{quest['_id']}"
    for term in (quest["_term"], quest["_titleTerm"]):
        need(term in terms, f"{place}: no text {term}")
    quantity = quest["_ecsTrigger"].partition("(")[0]
    need(quantity in quantities, f"{place}: quests/Quantities.cpp has no {quantity}")
    need(quantity in code_names("quests/GoalPlaces.cpp", r'{"(\w+)"'),
         f"{place}: a tap on it leads nowhere, quests/GoalPlaces.cpp has no {quantity}")
    number = int(quest["_buildingNumber"] or 0)
    need(float(quest["_target"]) > 0 and number < buildings, f"{place}: no such goal")
    check_reward(quest["_reward"], place)


def check_dear_farms(place, quests, town):
    """Players who buy what is cheapest open a farm when single levels cost as much; this check allows 3 times that."""
    for farm in town:
        price = re.search(r"\d+", farm["_priceOpen"])

        def is_reached(quest):
            number = int(quest["_buildingNumber"] or 0)
            if not quest["_ecsTrigger"].startswith("UpgradeBuildingTrigger") or number >= int(farm["number"]):
                return False
            first, growth = (float(town[number][column])
                             for column in ("_firstUpgradePrice", "_increaseUpgradePriceMultiplier"))
            return first * growth ** (float(quest["_target"]) - 1) <= 3 * float(price[0])

        if price:
            panel = [quest["_buildingNumber"] for quest in quests if not is_reached(quest)][:3]
            need(panel != [farm["number"]] * 3, f"{place}: three quests in a row wait for farm {farm['number']}")


def check_collections():
    cards = rows("collections/cards.csv")
    ids = {int(card["_id"]) for card in cards}
    unique([card["_id"] for card in cards + rows("collections/results.csv")], "cards")
    for card in cards:
        with at(card.place):
            need(re.fullmatch(r"(Hard|Pie|Soft)CurrencyPrice\(\d+\)", card["_price"]),
                 f"card {card['_id']}: this price can't be multiplied, five cards would cost as much as one")
    for collection in rows("collections/collections.csv"):
        with at(collection.place):
            place = f"collection {collection['_id']}"
            used = re.findall(r"(\d+)\)", collection["_items"] + collection["_activator"])
            need(len(used) == 5 and all(int(card) in ids for card in used), f"{place}: four cards, one activator")
            need(int(collection["_collectCount"]) > 0, f"{place}: gives no reward")
            need(int(collection["_unlockLevelId"]) in levels, f"{place}: opens in no city")
            after = levels.get(int(collection["_unlockBuyAfterLevel"]), {})
            need(after.get("LevelType") == "Bonus", f"{place}: its cards are for sale after a bonus town")
            need(float(collection["_baseValue"]) > 1, f"{place}: an effect of 1 or less weakens the building")
            check_reward(collection["_collectReward"], place)


def check_shop():
    products = {row["InAppBundleId"] for row in rows("shop/inapps.csv")}
    views = {(row["BindedType"], row["Tag"]): row["ItemView"] for row in rows("shop/views.csv")}
    entries = document("shop/shop.json")["_shopItems"]
    unique([entry["Id"] for entry in entries], "shop")
    sold = [entry["Price"]["_productId"] for entry in entries if entry["Price"]["$type"] == "InappPrice"]
    unique(sold, "shop, products of the store")
    need(set(sold) == products, f"shop: a late purchase finds nothing to give for {products ^ set(sold)}")
    for entry in entries:
        with at("shop/shop.json"):
            place, reward = f"shop {entry['Id']}", entry["Reward"]["$type"]
            view = views.get((reward, entry["Reward"].get("_viewTag", "")))
            need(view, f"{place}: no view for it in views.csv")
            need(entry["CategoryId"] != "Pack" or "ViewFilter" in entry or view == "DynamicShopPackList",
                 f"{place}: packs of this tab are sold in the list; in the event town their window closes at once")
            need(f"Window/Shop/Category/{entry['ShopType']}" in terms, f"{place}: its tab has no title")
            need(entry["Price"]["$type"] != "RewardedVideoPrice" or reward in ("ChestReward", "IdleTimeReward"),
                 f"{place}: for a video it could be taken without end")
    need(any(entry["Id"] == 101 for entry in entries), "shop: entry 101 must be the free chest")


def check_boosts():
    """Each video replaces the running boost with the next step."""
    steps = sorted(document("boosters/boosters.json")["Items"], key=lambda step: step["Multiplier"])
    gains = [(step["Multiplier"] - 1) * step["DurationInMin"] for step in steps]
    for step, gain, before in zip(steps[1:], gains[1:], gains):
        need(gain > before, f"{step['Id']}: adds the income of {gain:g} minutes, the step before it that of {before:g}")


def check_event(event):
    place, other = f"event {event['_id']}", event["_anotherPrice"]
    kinds = {reward["$type"] for reward in event["_rewards"]}
    towns = set(event["_allowOnLevelIds"] or levels)
    need(towns <= set(levels), f"{place}: unknown level")
    need("PieCurrencyReward" not in kinds or not towns & event_towns, f"{place}: ordinary pies in an event town")
    need("EventPieCurrencyReward" not in kinds or towns <= event_towns, f"{place}: event pies elsewhere")
    need(other["$type"] != "RewardedVideoPrice", f"{place}: both buttons ask for a video")
    if "HardCurrencyReward" in kinds and other["$type"] == "HardCurrencyPrice":
        least = min(reward["_amount"] for reward in event["_rewards"])
        need(other["_amount"] < least, f"{place}: costs more gems than it gives")
    need(event["$type"] != "BuildingDurationDecreaseEventModel" or event["_multiplier"] < 1,
         f"{place}: a factor of 1 or more slows the buildings")


def check_ranks(event):
    ranks = [rank for rank in rows("thematic_events/ranks.csv") if rank["EventId"] == event["Id"]]
    need([int(rank["RankId"]) for rank in ranks] == list(range(1, 22)),
         f"ranks of {event['Id']}: 1 to 21, the last out of reach")
    only_there = {name for name, rules in chests.items()
                  if any(rule["$type"].startswith(("EventPie", "ThematicEvent")) for rule in rules)}
    for rank in ranks[:20]:
        with at(rank.place):
            place, reward = f"rank {rank['RankId']}", rank["Reward"]
            check_reward(reward, place)
            lost = reward.startswith(("EventPie", "ThematicEvent")) or any(f"({c})" in reward for c in only_there)
            need(reward and not lost, f"{place}: paid when the event is over, so it must be worth something then")
    towns_quests = sum(int(quest["LevelId"]) == event["LevelId"] for quest in quests)
    need(sum(int(rank["QuestsCount"]) for rank in ranks[:20]) <= towns_quests,
         f"ranks of {event['Id']}: not enough quests for 20")


def check_events():
    events = [event for channel in document("event_channels/event_channels.json") for event in channel["_items"]]
    unique([event["_id"] for event in events], "events (a running one blocks its id in all channels)")
    for event in events:
        with at("event_channels/event_channels.json"):
            check_event(event)

    boards = {row["_id"] for row in rows("thematic_events/leaderboard.csv")}
    loader = (ASSETS / "views/Loader.view").read_text("utf-8")
    ways = re.search(r"eventLoaderBackgrounds=(\S+)", loader)[1].split(",")
    for event in document("thematic_events/events.json"):
        with at("thematic_events/events.json"):
            place = f"event {event['Id']}"
            need(event["Id"] in ("Mistvale", "Park", "Mistvale_2"), f"{place}: no kind of content is called so")
            need(event["LevelId"] in event_towns and event["Id"] in boards, f"{place}: no town or no leaderboard")
            need(event["LoaderEventBgImage"] in ways, f"{place}: Loader.view has no {event['LoaderEventBgImage']}")
        with at("thematic_events/ranks.csv"):
            check_ranks(event)


def can_come(trigger, steps):
    """Whether a trigger can ever fire when these steps have been passed."""
    conditions = [can_come(one, steps) for one in trigger.get("conditions", [])]
    match trigger["$type"]:
        case "StepCompletedNode": return trigger["id"] in steps
        case "AllNode" | "SequenceNode": return bool(conditions) and all(conditions)
        case "AnyOfNode": return any(conditions)
    return True


def all_actions(actions):
    """The single actions, also those that are grouped in others."""
    return [one for action in actions for one in (all_actions(action.get("actions", [])) or [action])]


def check_tutorial():
    steps = [step for chapter in document("tutorial/chapters.json") for step in chapter["steps"]]
    unique([step["id"] for step in steps], "steps of the tutorial")
    passed, before = set(), None
    while passed != before:
        before, passed = passed, {step["id"] for step in steps if can_come(step["enter"], passed)}
    for step in steps:
        need(step["id"] in passed, f"tutorial step {step['id']}: never begins; it waits for itself, for a step that "
                                   "isn't there or for a group without conditions")
    actions = {step["id"]: all_actions(step["actions"]) for step in steps}
    kinds = {id: [action["$type"] for action in all] for id, all in actions.items()}
    unlocked = next((step["id"] for step in steps if "UnlockQuest" in kinds[step["id"]]), 0)
    for step in steps:
        with at("tutorial/chapters.json"):
            place = f"tutorial step {step['id']}"
            need(step["id"] > 0, f"{place}: ids are above 0")
            buttons = [action.get("_tutorialButton") for action in actions[step["id"]]]
            taps = [button for button, kind in zip(buttons, kinds[step["id"]]) if kind == "ClickOnButton"]
            need("QuestCompleted" not in taps, f"{place}: a tap can't wait for QuestCompleted, use Quest")
            if step["id"] < unlocked and "Quest" in buttons:
                need("ShowNextQuest" in kinds[step["id"]][:buttons.index("Quest")],
                     f"{place}: after a restart the quest panel is empty, so show the quest first")


def check_shelter():
    shelter = document("shelter/shelter.json")
    units, waves = shelter["Units"]["Units"], shelter["Waves"]
    unique([unit["Id"] for unit in units], "units of the shelter")
    for unit, dearer in zip(units, units[1:]):
        need(all(unit[key] < dearer[key] for key in ("BuyPrice", "BaseDamage", "BaseUpgradePrice")),
             f"shelter {dearer['Id']}: not dearer and stronger than the one before")
    world = (ASSETS / "views/ShelterWorld.view").read_text("utf-8")
    for unit in units:
        need(len(unit["StageLevels"]) == len(unit["StageBonuses"]), f"shelter {unit['Id']}: a stage has no bonus")
        need(re.search(rf"- units id={unit['Id']}\b", world), f"shelter {unit['Id']}: ShelterWorld.view has no place")
    need(waves["FirstWaveHitPoints"] > 0, "shelter: the first wave is already beaten")
    need(shelter["MiniGameAdsOffersDef"]["AdsOffers"], "shelter: no offers")
    need(shelter["LevelId"] not in levels, "shelter: its id is that of a town")


def lines(folder, endings):
    """The lines of all these files, each with its place."""
    for path in sorted(path for path in folder.rglob("*") if path.suffix in endings):
        for number, line in enumerate(path.read_text("utf-8").splitlines(), 1):
            yield f"{path.relative_to(folder)}:{number}", line


def check_references():
    """Every text and chest that is named anywhere must exist. Code may put the name of a text together from parts."""
    groups = "|".join(sorted({term.partition("/")[0] for term in terms if "/" in term}))
    quoted = rf'"((?:{groups})/[^"]+)"'
    for place, line in lines(DATA, {".json"}):
        with at(place):
            for term in re.findall(quoted, line):
                need(term in terms, f"no text {term}")
            for quantity in re.findall(r'"_ecsTrigger": "(?:\w+\.)*(\w+)', line):
                need(quantity in quantities, f"quests/Quantities.cpp has no {quantity}")
            for value in re.findall(r'"\$type": "(\w+(?:Reward|Price))"', line):
                if place.startswith("event_channels/"):
                    continue  # boosts, which the events grant themselves
                need(value in granted, f"economy/FinanceTable.cpp has nobody who grants or takes a {value}")
                if value.endswith("Reward"):
                    check_look(value)
            for chest in re.findall(r'"ChestReward", "_id": "([^"]+)"', line):
                need(chest in chests, f"no chest {chest}")
    for place, line in lines(ASSETS / "views", {".view"}):
        with at(place):
            for term in re.findall(r'\bterm=([^\s"$]+)|=([A-Za-z]\w*/[^\s"$]+)', line):
                need("".join(term) in terms, f"no text {''.join(term)}")
    for place, line in lines(ROOT / "src", {".cpp", ".h"}):
        if place.startswith("workbench/"):
            continue  # names of buttons look the same there
        with at(place):
            for part in re.findall(quoted, line):
                need(any(term.startswith(part) for term in terms), f"no text {part}")


def check_names(fields, known, what):
    """Each of these fields must name something that exists."""
    known = {name.lower() for name in known}

    def check(name, place):
        with at(place):
            need(not name or name.lower() in known, f"no {what} {name}")

    for path in sorted(DATA.rglob("*.csv")):
        for row in rows(str(path.relative_to(DATA))):
            for column in fields & set(row):
                check(row[column], row.place)
    for place, line in lines(DATA, {".json"}):
        for name in re.findall(rf'"(?:{"|".join(fields)})": "([^"]*)"', line):
            check(name, place)


def check_pictures_and_views():
    drawn = {path.stem for path in (ASSETS / "art").glob("*.svg")}
    sprites = dict(line.split() for line in (ASSETS / "art/sprites.txt").read_text("utf-8").splitlines())
    for name, picture in sprites.items():
        need(re.split("[@#]", picture)[0] in drawn, f"no picture {picture} for {name}")
    check_names(PICTURES, drawn | set(sprites), "picture")
    small = code_names("definitions/RewardLooks.cpp", r'smallPicture = "([^"]+)"')
    need(small <= drawn | set(sprites), f"no picture {small - drawn - set(sprites)}, which rewards have")
    views = {path.stem for path in (ASSETS / "views").glob("*.view")}
    check_names({"ItemView", "ViewPrefabAddress"}, views, "view")


def check_clips():
    """Everything that a clip moves must be an object in some view or a part of some picture."""
    objects = {"self"}
    for _, line in lines(ASSETS / "views", {".view"}):
        objects.update(re.findall(r"^\s*[^\s+#-]\S* ([^\s=]+)(?!\S)", line))
    for picture in (ASSETS / "art").glob("*.svg"):
        objects.update(re.findall(r'\bid="([^"]+)"', picture.read_text("utf-8")))
    for place, line in lines(ASSETS / "views", {".anim"}):
        with at(place):
            moved = re.match(r"\s+(\S+)\s+[a-z]\w*\s.*\d:", line)
            for name in moved[1].split(",") if moved else ():
                need(name.rpartition("/")[2] in objects, f"no view or picture has a {name}")


def check_sounds():
    table = json.loads((ASSETS / "sounds/sounds.json").read_text("utf-8"))
    files = {path.stem for path in (ASSETS / "sounds").glob("*.ogg")}
    for name, effect in table["effects"].items():
        need(files.issuperset(effect.get("variants", [name])), f"{name}: a file is missing")
    for name, songs in table["playlists"].items():
        need(files.issuperset(songs), f"{name}: a song is missing")
    calls = (*lines(ASSETS / "views", {".view"}), *lines(ROOT / "src", {".cpp"}))
    for place, line in calls:
        with at(place):
            for name in re.findall(r'\b(?:sound|refusal)=(\w+)|sounds(?:\.|->)(?:Play|Loop)\("(\w+)"', line):
                need("".join(name) in files | set(table["effects"]), f"no sound {''.join(name)}")


for check, file in ((check_texts, "texts/texts.csv"), (check_buildings, "buildings/buildings.csv"),
                    (check_managers, "managers/managers.csv"), (check_chests, "chests/chests.json"),
                    (check_levels, "levels/levels.json"), (check_collections, "collections/cards.csv"),
                    (check_shop, "shop/shop.json"), (check_boosts, "boosters/boosters.json"),
                    (check_events, "thematic_events/ranks.csv"),
                    (check_tutorial, "tutorial/chapters.json"), (check_shelter, "shelter/shelter.json"),
                    (check_references, "data"), (check_pictures_and_views, "art/sprites.txt"),
                    (check_clips, "views"), (check_sounds, "sounds/sounds.json")):
    with at(file):
        check()
print("\n".join(breaches))
sys.exit(bool(breaches))
