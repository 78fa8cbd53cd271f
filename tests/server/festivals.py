"""Festivals: a shop that swaps match points for goods, achievements, and the egg machine. Goods and prices come from
the game's own tables."""
import random

from accounts import COINS, DIAMONDS, EACH_DAY, EGG_COINS, POINTS, PROFILE, SCENES, find, joined, listed, numbers, rows
from replies import REFUSED, Refused, answers
from today import date, is_weekend, today

# All festivals, by the names that tests give them: the number, the mode of the matches that earn points, and the most
# points that a player can hold.
FESTIVALS = {"weekend": (1, 3, 200), "christmas": (2, 5, 1000), "new_year": (3, 9, 600)}
NAMES = {name: number for name, (number, _, _) in FESTIVALS.items()}
MATCHES = {number: mode for number, mode, _ in FESTIVALS.values()}
LIMITS = {number: most for number, _, most in FESTIVALS.values()}
DAYS, DAYS_TO_SWAP = 6, 10
EVERY_DAY = 1
CLOSED, CANNOT_PAY, SOLD_OUT = -1005, 2, 3
FOR_EGG_COINS, FOR_VIDEO, FOR_COINS = 1, 2, 3


def one_of(entries, name, number):
    return next((entry for entry in entries if entry and entry.get(name) == number), None)


def put(entries, name, entry):
    """Adds an entry, or replaces the one with the same number."""
    there = one_of(entries, name, entry[name])
    if there:
        entries[entries.index(there)] = entry
    else:
        entries.append(entry)


# The state of festivals and egg boxes. One call makes each of them rich, empty (open, but with nothing in it) or
# finished, also while the game runs: {"festival": {"christmas": "rich"}}, {"eggs": {"weekend": "finished"}}
# With {"weekly": ["weekend"]} they come and go by the server's date.

def festival(number, is_open):
    return {"activityId": number, "activityType": number, "activityIsActive": int(is_open), "score": 0,
            "exchangeIsActive": int(is_open), "scoreLimit": LIMITS[number], "activityGame": MATCHES[number],
            "startDate": date(today()), "endDate": date(today() + DAYS), "exchangeStartDate": date(today()),
            "exchangeEndDate": date(today() + DAYS_TO_SWAP), "exchangeContent": []}


def box(number, is_open):
    terms = find("box_limit_config", "boxId", number)
    return {"boxId": number, "startDate": date(today()) + " 00:00:00", "endDate": date(today() + DAYS) + " 00:00:00",
            "isActive": int(is_open), "coinLimit": int(terms["coinLimit"]), "advLimit": int(terms["adcLimitNum"]),
            "cost": int(terms["coinEggNum"])}


def shelf(account, number):
    """The goods of a festival, with how often the player has bought each."""
    sold = ("exchangePropId", "exchangePropNum", "propId", "propNum", "limitType", "limitNum")
    return [{"exchangeId": int(row["itemId"]), **{name: int(row[name]) for name in sold}, "exchangeNum": times,
             "exchangeStatus": int(times < int(row["limitNum"]))}
            for row in rows("integral_config") if row["activityType"] == str(number)
            for times in [times_swapped(account, row)]]


def times_swapped(account, row):
    day, times = account.swapped.get(row["itemId"], (0, 0))
    return times if day == today() or int(row["limitType"]) != EVERY_DAY else 0


def set_festivals(account, wanted):
    for name, how in wanted.items():
        there = festival(NAMES[name], how != "finished")
        if how == "rich":
            account.swapped.clear()
            there["exchangeContent"] = shelf(account, NAMES[name])
        put(account.profile["activityList"], "activityId", there)
        if how != "finished":
            account.hold({POINTS + NAMES[name]: LIMITS[NAMES[name]] if how == "rich" else 0})
    account.count_points()


def set_eggs(account, wanted):
    boxes = account.profile["boxContent"]
    for name, how in wanted.items():
        there = box(NAMES[name], how != "finished")
        if how != "rich":
            there.update(coinLimit=0, advLimit=0)
        put(boxes, "boxId", there)
        if how != "finished":
            account.hold({EGG_COINS: 50 if how == "rich" else 0})
    account.profile["boxIsActive"] = int(any(one and one["isActive"] for one in boxes))


def set_weekly(account, names):
    account.weekly, is_on = names, is_weekend(today())
    for number in map(NAMES.get, names):
        goods = shelf(account, number)
        for offer in goods:
            account.swapped.pop(str(offer["exchangeId"]), None)
        put(account.profile["activityList"], "activityId",
            {**festival(number, is_on), "exchangeContent": shelf(account, number) if is_on else []})
        put(account.profile["boxContent"], "boxId", box(number, is_on))
    account.count_points()


def begin_day(account):
    """Some goods and draws come back each day."""
    for there in account.festivals():
        if there["endDate"] < date(today()):  # it comes again
            there.update({name: day for name, day in festival(there["activityId"], True).items() if "Date" in name})
        for offer in there.get("exchangeContent", []):
            if offer.get("limitType") == EVERY_DAY:
                offer.update(exchangeNum=0, exchangeStatus=1)
    for there in filter(None, account.profile["boxContent"]):
        there.update({name: box(there["boxId"], True)[name] for name in ("coinLimit", "advLimit")})
    if any(there["activityIsActive"] != is_weekend(today()) for there in account.festivals()
           if there["activityId"] in map(NAMES.get, account.weekly)):
        set_weekly(account, account.weekly)


PROFILE.update(activityList=[festival(1, False)], boxContent=[box(1, False)])
SCENES.update(festival=set_festivals, eggs=set_eggs, weekly=set_weekly)
EACH_DAY.append(begin_day)


# The shop

@answers(215, user=int)
def scores(account, content):
    return {"activityList": [{"activityId": there["activityId"], "score": there["score"]}
                             for there in account.festivals()]}


@answers(211, user=int, exchangeId=int, activityId=int)
def swap(account, content):
    there = one_of(account.profile["activityList"], "activityId", content["activityId"])
    if not there or there["exchangeIsActive"] != 1:
        raise Refused(CLOSED, "that shop is closed")
    row = find("integral_config", "itemId", content["exchangeId"])
    offer = one_of(shelf(account, there["activityId"]), "exchangeId", content["exchangeId"])
    told = {"activityId": there["activityId"], "exchangeId": content["exchangeId"]}
    if not offer or not offer["exchangeStatus"] or account.in_place_of(offer["propId"], 1)[0] != offer["propId"]:
        return {"code": SOLD_OUT, **told}
    price, points = offer["exchangePropNum"], offer["exchangePropId"]
    if there["score"] < price:
        return {"code": CANNOT_PAY, **told}
    account.hold({points: there["score"] - price})
    changes, totals = account.give({offer["propId"]: offer["propNum"]})
    account.swapped[row["itemId"]] = (today(), offer["exchangeNum"] + 1)
    there["exchangeContent"] = shelf(account, there["activityId"])
    offer = one_of(there["exchangeContent"], "exchangeId", content["exchangeId"])
    return {"code": 1, **told, "totalNum": offer["exchangeNum"], "exchangeStatus": offer["exchangeStatus"],
            "changeValue": changes, "finalValue": joined(totals, listed({points: there["score"]})),
            "curScore": there["score"]}


REACHED, CLAIMED = 2, 3


def set_goals(account, reached):
    """Achievements that can be claimed: {"goals": [1, 4]}"""
    account.achieved = {str(goal): REACHED for goal in reached}


SCENES["goals"] = set_goals


@answers(212, user=int, id=int, activityId=int)
def claim_achievement(account, content):
    told = {"achievementId": content["id"], "activityId": content["activityId"]}
    row = find("achievement_config", "achievementId", content["id"])
    if not row or account.achieved.get(str(content["id"])) != REACHED:
        return {"code": CANNOT_PAY, **told}
    account.achieved[str(content["id"])] = CLAIMED
    changes, totals = account.award(numbers(row["rewardStr"]))
    return {"code": 1, **told, "changeValue": changes, "finalValue": totals}


# The egg machine

@answers(214, eggId=int, boxId=int, num=int, openType=int)
def draw(account, content):
    number, count, way = content["boxId"], content["num"], content["openType"]
    there = one_of(account.profile["boxContent"], "boxId", number)
    if not there or there["isActive"] != 1 or count not in (1, 10):
        raise Refused(REFUSED, "no such draw")
    changes, left = pay_draw(account, there, count, way)
    prizes, given = random.choices(*contents(number), k=count), []
    for prize in prizes:
        given.append(account.in_place_of(*prize))
        account.give(dict(given[-1:]))
    for prop, amount in given:
        changes[prop] = changes.get(prop, 0) + amount
    return {"code": 1, "changeValue": listed(changes), "finalValue": account.totals(changes), "rewardValue": pairs(prizes),
            "exchangeValue": pairs(given), "openType": way, "lastNum": left, "boxId": number}


def pay_draw(account, there, count, way):
    """Takes the price of a draw. Returns what was taken, and how many draws of that kind are left."""
    terms = find("box_limit_config", "boxId", there["boxId"])
    prices = {FOR_EGG_COINS: {EGG_COINS: count * int(terms["costEggNums"])}, FOR_COINS: {COINS: int(terms["coinEggNum"])}}
    price = prices.get(way, {})
    limit = {FOR_VIDEO: "advLimit", FOR_COINS: "coinLimit"}.get(way)
    if limit and (count != 1 or there[limit] < 1) or any(account.count(prop) < price[prop] for prop in price):
        raise Refused(REFUSED, "that cannot be paid")
    taken = {prop: -price[prop] for prop in price}
    account.give(taken)
    if limit:
        there[limit] -= 1
    return taken, there[limit] if limit else 0


def contents(number):
    """The prizes of a box, and how often each comes."""
    held = [row for row in rows("box_config") if row["boxType"] == str(number)]
    return [(int(row["propId"]), int(row["propNum"])) for row in held], [int(row["chance"]) for row in held]


def pairs(prizes):
    return ",".join(f"{prop}:{count}" for prop, count in prizes)


@answers(217, shopId=int, num=int)
def buy_egg_coins(account, content):
    price = content["num"] * int(rows("box_limit_config")[0]["diamondNum"])
    if content["num"] < 1 or account.count(DIAMONDS) < price:
        return {"code": CANNOT_PAY, "shopId": content["shopId"]}
    changes, totals = account.give({DIAMONDS: -price, EGG_COINS: content["num"]})
    return {"code": 1, "shopId": content["shopId"], "rewardValue": listed({EGG_COINS: content["num"]}),
            "changeValue": changes, "finalValue": totals}
