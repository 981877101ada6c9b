#!/usr/bin/env python3
"""Checks the rules that the data must keep; prints every breach and ends with 1 when there is one."""
import csv, json, re, sys
from pathlib import Path

ASSETS, BAD = Path(__file__).resolve().parent.parent / "assets", []
ROOT = ASSETS / "data"
rows = lambda name: list(csv.DictReader(open(ROOT / name, encoding="utf-8", newline="")))
data = lambda name: json.loads((ROOT / name).read_text("utf-8"))
span = lambda text: tuple(int(x) for x in (text.split("-") * 2)[:2]) if "-" not in text else tuple(map(int, text.split("-")))


def need(ok, text):
    if not ok:
        BAD.append(text)


def unique(values, what):
    seen = set()
    for v in values:
        need(str(v).lower() not in seen, f"{what}: {v} twice")
        seen.add(str(v).lower())
    return seen


terms = {r["Term"]: r for r in rows("../texts/texts.csv")}
for k, r in terms.items():
    need(r["English"] and r["Chinese"], f"text {k}: a language is missing")
    need(sorted(set(re.findall(r"{\d}", r["English"]))) == sorted(set(re.findall(r"{\d}", r["Chinese"]))), f"text {k}: places differ between the languages")
for r in rows("../texts/places.csv"):
    need(r["Term"] in terms, f"text {r['Term']}: missing, the game asks for it")
    need(len(set(re.findall(r"{\d}", terms.get(r["Term"], {}).get("English", "")))) == int(r["Places"]), f"text {r['Term']}: the game fills {r['Places']} places")

# buildings and steps
steps = {}
for r in rows("buildings/steps.csv"):
    steps.setdefault(r["table"], []).append(span(r["_levels"]))
for name, spans in steps.items():
    need(spans[0][0] == 1 and all(b[0] == a[1] + 1 for a, b in zip(spans, spans[1:])), f"steps {name}: gap or wrong order")
buildings = rows("buildings/buildings.csv")
ids = unique([b["_id"] for b in buildings], "buildings")
by_level = {}
for b in buildings:
    by_level.setdefault(int(b["LevelId"]), []).append(b)
    need(steps[b["_stepSpecs"]][-1][1] >= int(b["_maxUpgradedLevel"]), f"{b['_id']}: steps end before the highest level")
    need(b["_nameTerm"] in terms, f"{b['_id']}: no name text")
    need(float(b["_increaseUpgradePriceMultiplier"]) > 1 and float(b["_levelMultiplier"]) > 0, f"{b['_id']}: growth")
for level, bs in by_level.items():
    need([int(b["number"]) for b in bs] == list(range(len(bs))), f"level {level}: building numbers")
    need([b["class"] for b in bs[:3]] == ["TrainBuildingModel", "BarnBuildingModel", "BusinessBuildingModel"], f"level {level}: order of buildings")
    unique([b["_resourceType"] for b in bs], f"level {level} goods")
    need(bs[2]["_priceOpen"] == "FreePrice()" and bs[2]["_isUniqueBuilding"] == "false", f"level {level}: the first farm must be free, or barn upgrades can eat the start money")
    need(float(bs[1]["_firstIncomePerSec"]) >= 1, f"level {level}: barn without capacity")
unique([r["_type"] + r["_viewType"] for r in rows("buildings/resources.csv")], "resource looks")
looks = {b["_viewName"] for b in buildings}
for r in rows("buildings/resources.csv"):
    need(r["_farmViewName"] not in looks, f"resource {r['_type']}: _farmViewName is a big picture of the goods, not the farm")
for i in data("buildings/building_list.json")["_buildingModel"]:
    need(i.lower() in ids, f"building list: {i}")

# managers
tables = {}
for r in rows("managers/levels.csv"):
    tables.setdefault(r["table"], []).append(r)
managers = {r["_id"]: r for r in rows("managers/managers.csv")}
unique(managers, "managers")
for k, m in managers.items():
    filters = m["_contentFilterTypes"].split("|")
    need(("Default" in filters) != ("ThematicEvent" in filters), f"manager {k}: exactly one of Default and ThematicEvent")
    need(m["_levels"] in tables and f"Managers/{k}" in terms, f"manager {k}: levels or name missing")

for b in buildings:
    prefix = "MV_" if b["LevelId"] == "201" else ""
    for kind in ("Manager", "Animal", "Device"):
        need(f"{prefix}{b['_resourceType']}_{kind}" in managers, f"{b['_id']}: no {kind}")

# chests, levels, quests
chests = {c["_id"]: c["_reward"] for c in data("chests/chests.json")}
for k, c in chests.items():
    for r in c["_conditionals"]:
        if r["$type"] in ("CollectionItemChestConditional", "ActivatorItemChestConditional"):
            need(r["_value1"] == r["_value2"] or r["_value2"] % 1 > 0.5, f"chest {k}: cards are cut to whole numbers, so {r['_value2']} is never drawn")
event_chests = {k for k, c in chests.items() if any(r["$type"].startswith(("EventPie", "ThematicEvent")) for r in c["_conditionals"])}


def reward(text, where):
    name, _, rest = text.partition("(")
    args = [a.strip() for a in rest.rstrip(")").split(",")]
    need(name != "ChestReward" or args[0] in chests, f"{where}: unknown chest {args[0]}")
    need(name != "ManagersCardReward" or args[1] in managers, f"{where}: unknown manager {args[-1]}")


levels = {l["Id"]: l for l in data("levels/levels.json")}
quests = rows("quests/quests.csv")
for k, l in levels.items():
    qs = [q for q in quests if int(q["LevelId"]) == k]
    unique([q["_id"] for q in qs], f"quests of level {k}")
    untimed = sum(float(q["_durationTime"]) <= 0 for q in qs)
    need(l["CountCompletedQuestsToNextLevel"] < untimed, f"level {k}: {l['CountCompletedQuestsToNextLevel']} quests needed of {untimed} untimed")
    keys = [(q["_questTrigger"], q["_ecsTrigger"], q["_target"]) for q in qs if q["_fromCurrentPlayerValue"] == "true"]
    need(len(keys) == len(set(keys)), f"level {k}: two counted quests share class and target")
    need(k in by_level and l["LevelNameTerm"] in terms, f"level {k}: buildings or name")
    need(l["LevelType"] == "ThematicEvent" or l["DefaultLevelRewards"], f"level {k}: no completion reward")
    need(l["LevelType"] != "Bonus" or l["RequiredLevels"] and all(levels[i]["LevelType"] == "Campaign" for i in l["RequiredLevels"]), f"level {k}: a bonus town opens after campaign cities")
    for m in l["_levelsManagers"]:
        need(m in managers, f"level {k}: manager {m}")
    for q in qs:
        need(q["_term"] in terms and q["_titleTerm"] in terms, f"quest {k}/{q['_id']}: text")
        need(float(q["_target"]) > 0 and (not q["_buildingNumber"] or int(q["_buildingNumber"]) < len(by_level[k])), f"quest {k}/{q['_id']}: target")
        reward(q["_reward"], f"quest {k}/{q['_id']}")
need(levels[1]["LevelType"] == "Campaign", "level 1 must be the first campaign city")

# collections
cards = {int(r["_id"]) for r in rows("collections/cards.csv")}
unique([r["_id"] for r in rows("collections/cards.csv")] + [r["_id"] for r in rows("collections/results.csv")], "cards")
for c in rows("collections/cards.csv"):
    need(re.fullmatch(r"(Hard|Pie|Soft)CurrencyPrice\(\d+\)", c["_price"]), f"card {c['_id']}: this price can't be multiplied, five cards would cost as much as one")
for c in rows("collections/collections.csv"):
    need(all(int(i) in cards for i in re.findall(r"(\d+)\)", c["_items"] + c["_activator"])) and c["_items"].count("|") == 3, f"collection {c['_id']}: cards")
    need(int(c["_collectCount"]) > 0 and int(c["_unlockLevelId"]) in levels and levels[int(c["_unlockBuyAfterLevel"])]["LevelType"] == "Bonus", f"collection {c['_id']}: levels")
    need(float(c["_baseValue"]) > 1, f"collection {c['_id']}: an effect of 1 or less weakens the building")
    reward(c["_collectReward"], f"collection {c['_id']}")

# shop
products = {r["InAppBundleId"] for r in rows("shop/inapps.csv")}
entries = data("shop/shop.json")["_shopItems"]
unique([e["Id"] for e in entries], "shop")
sold = [e["Price"]["_productId"] for e in entries if e["Price"]["$type"] == "InappPrice"]
unique(sold, "shop, store product")
need(set(sold) == products, f"shop: a purchase that arrives late is looked up here, but nothing sells {products - set(sold)}")
views = {(r["BindedType"], r["Tag"]): r["ItemView"] for r in rows("shop/views.csv")}
for e in entries:
    view = views.get((e["Reward"]["$type"], e["Reward"].get("_viewTag", "")))
    need(view, f"shop {e['Id']}: no view for it in views.csv")
    need(e["CategoryId"] != "Pack" or "ViewFilter" in e or view == "DynamicShopPackList", f"shop {e['Id']}: packs of this tab are sold in the list; in the event town their window closes at once")
    need(f"Window/Shop/Category/{e['ShopType']}" in terms, f"shop {e['Id']}: its tab has no title")
    need(e["Price"]["$type"] != "RewardedVideoPrice" or e["Reward"]["$type"] in ("ChestReward", "IdleTimeReward"), f"shop {e['Id']}: this reward has no cooldown when paid with a video")
need(any(e["Id"] == 101 for e in entries), "shop: entry 101 must be the free chest")

# events
channels, fairs = data("event_channels/event_channels.json"), {k for k, l in levels.items() if l["LevelType"] == "ThematicEvent"}
unique([i["_id"] for c in channels for i in c["_items"]], "channel events (an active one blocks its id in all channels)")
for channel in channels:
    for i in channel["_items"]:
        kinds, places, other = {r["$type"] for r in i["_rewards"]}, set(i["_allowOnLevelIds"] or levels), i["_anotherPrice"]
        need(places <= set(levels), f"event {i['_id']}: unknown level")
        need("PieCurrencyReward" not in kinds or not places & fairs, f"event {i['_id']}: ordinary pies in an event town")
        need("EventPieCurrencyReward" not in kinds or places <= fairs, f"event {i['_id']}: event pies outside the event town")
        need(other["$type"] != "RewardedVideoPrice", f"event {i['_id']}: both buttons ask for a video")
        need("HardCurrencyReward" not in kinds or other["$type"] != "HardCurrencyPrice" or other["_amount"] < min(r["_amount"] for r in i["_rewards"]), f"event {i['_id']}: costs more gems than it gives")
        need(0 <= i["_id"] <= 255 and i["_rewards"] and i["_offerDurationSec"] > 0, f"channel {channel['_id']} event {i['_id']}")
        need(i["$type"] != "BuildingDurationDecreaseEventModel" or i["_multiplier"] < 1, f"event {i['_id']}: a factor of 1 or more slows the buildings")
ranks = rows("thematic_events/ranks.csv")
need([int(r["RankId"]) for r in ranks] == list(range(1, 22)) and all(r["Reward"] for r in ranks[:20]), "ranks 1 to 20 with rewards, then an unreachable one")
for r in ranks[:20]:
    reward(r["Reward"], f"rank {r['RankId']}")
    need(not r["Reward"].startswith(("EventPie", "ThematicEvent")) and not any(f"({c})" in r["Reward"] for c in event_chests), f"rank {r['RankId']}: is paid when the event is over and its reward worthless")
for e in data("thematic_events/events.json"):
    need(e["Id"] in ("Mistvale", "Park", "Mistvale_2") and e["LevelId"] in fairs, f"event {e['Id']}: unknown kind of content or no town")
    need(any(r["_id"] == e["Id"] for r in rows("thematic_events/leaderboard.csv")), f"event {e['Id']}: no groups")
need(sum(int(r["QuestsCount"]) for r in ranks[:20]) <= sum(q["LevelId"] == "201" for q in quests), "event town: not enough quests for rank 20")
need({b["Id"] for b in data("boosters/boosters.json")["Items"]} == {"AdIncomeBoosterX2", "AdIncomeBoosterX4", "AdIncomeBoosterX8"}, "boosters")

# tutorial
steps = [s for c in data("tutorial/chapters.json") for s in c["steps"]]
unique([s["id"] for s in steps], "tutorial steps")
unlocked = next(s["id"] for s in steps if any(a["$type"] == "UnlockQuest" for a in s["actions"]))
for s in steps:
    kinds, buttons = [a["$type"] for a in s["actions"]], [a.get("_tutorialButton") for a in s["actions"]]
    need(s["id"] > 0 and not any(a["$type"] == "ClickOnButton" and a["_tutorialButton"] == "QuestCompleted" for a in s["actions"]), f"tutorial step {s['id']}: a tap can't wait for QuestCompleted, use Quest")
    need(s["id"] >= unlocked or "Quest" not in buttons or "ShowNextQuest" in kinds[:buttons.index("Quest")], f"tutorial step {s['id']}: after a restart the quest panel is empty, so show the quest first")

# shelter
shelter = data("shelter/shelter.json")
units, drawn = shelter["Units"]["Units"], {p.stem for p in ASSETS.glob("art/shelter-defender-*.svg")}
unique([u["Id"] for u in units], "shelter units")
need(not drawn or sorted(u["IconId"] for u in units) == sorted(drawn), "shelter: units and drawn defenders differ")
for u, nxt in zip(units, units[1:]):
    need(all(u[k] < nxt[k] for k in ("BuyPrice", "BaseDamage", "BaseUpgradePrice")), f"shelter {nxt['Id']}: not dearer and stronger than the one before")
need(all(len(u["StageLevels"]) == len(u["StageBonuses"]) for u in units), "shelter: a stage without bonus")
need(shelter["Waves"]["FirstWaveHitPoints"] > 0 and shelter["MiniGameAdsOffersDef"]["AdsOffers"] and shelter["LevelId"] not in levels, "shelter: hit points, offers or level id")

# every text and every referenced chest in the nested documents
for path in ROOT.glob("*/*.json"):
    text = path.read_text("utf-8")
    for term in re.findall(r'"((?:Shop|Levels|Tutorial|Chests|Shelter|Events|Collections)/[^"]+)"', text):
        need(term in terms, f"{path.name}: no text {term}")
    for chest in re.findall(r'"ChestReward", "_id": "([^"]+)"', text):
        need(chest in chests, f"{path.name}: no chest {chest}")

print("\n".join(BAD) or f"data in order: {len(levels)} levels, {len(buildings)} buildings, {len(quests)} quests, {len(managers)} managers, {len(entries)} shop entries, {len(terms)} texts")
sys.exit(bool(BAD))
