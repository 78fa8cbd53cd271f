"""Gifts for logging in and for hunting: the first seven days, Christmas, and the New-Year beasts. Each is off until
a test turns it on."""
import json
import time

from accounts import AT_SYNC, COINS, DIAMONDS, EGG_COINS, PROFILE, SCENES, find, numbers
from replies import NOTHING_LEFT, REFUSED, Refused, answers
from today import DAY, date, now, today


# One call sets up each of them, also while the game runs: {"gifts": {"week": "new", "christmas": "rich"}}.
# new: it begins today. rich: as much as possible can be taken. empty: everything was taken.
# finished: it is over.

def set_gifts(account, wanted):
    for name, how in wanted.items():
        {"week": set_week, "christmas": set_christmas, "hunt": set_hunt}[name](account, how)


# Seven days. Types: 1 coins, 2 diamonds, 3 a hero, 4 egg coins

WEEK = [(4, 5), (3, 15), (1, 300), (2, 20), (1, 500), (2, 40), (3, 16)]
NAMES = {1: "coinNum", 2: "diamondNum", 3: "skinId", 4: "gameCoinNum"}


def login_gift(day):
    kind, what = WEEK[day - 1]
    return {"day": str(day), "type": str(kind), "coinNum": "0", "diamondNum": "0", "skinId": "", "gameCoinNum": "0",
            NAMES[kind]: str(what)}


def set_week(account, how):
    days, record = {"new": (1, 0), "rich": (7, 0), "empty": (1, 1), "finished": (7, 127)}[how]
    account.profile.update(userSevenLoginCount=days, userSevenDrawLoginCount=record.bit_count(),
                           userSevenDrawLoginRecord=record)
    account.gifts["day"] = today()


def count_day(account):
    """Counts a new day on which the player logs in."""
    there = account.gifts
    if there["day"] and there["day"] < today():
        there["day"] = today()
        account.profile["userSevenLoginCount"] += 1
    if there["christmas"]:
        visit(there["christmas"])


@answers(52, userId=int, day=str)
def take_login_gift(account, content):
    day, held = int(content["day"]), account.profile
    if not 1 <= day <= min(7, held["userSevenLoginCount"]) or held["userSevenDrawLoginRecord"] >> day - 1 & 1:
        raise Refused(REFUSED, f"no gift is left of day {day}")
    kind, what = WEEK[day - 1]
    account.give({what: 1} if kind == 3 else {{1: COINS, 2: DIAMONDS, 4: EGG_COINS}[kind]: what})
    held["userSevenDrawLoginRecord"] |= 1 << day - 1
    held["userSevenDrawLoginCount"] += 1
    return {"coin": account.count(COINS), "diamond": account.count(DIAMONDS), "gameCoin": account.count(EGG_COINS),
            "skin": str(what) if kind == 3 else "", "type": kind}


PROFILE.update(sevenLoginConfigs=json.dumps([login_gift(day) for day in range(1, 8)]), saleActive=None)


# Christmas: a box a day, and more for those who come often

CHRISTMAS_DAYS = 20
TOTALS = {3: (1, 800), 10: (2, 80), 18: (3, 204)}


def box(day):
    return (2, 10 + 2 * day) if day % 5 == 0 else (1, 100 + 10 * day)


def set_christmas(account, how):
    gone = {"new": 0, "rich": 17, "empty": 4, "finished": CHRISTMAS_DAYS}[how]
    begin = today() - gone
    came = list(range(1, gone + 1))
    there = {"begin": begin, "came": came, "taken": [], "totals": []}
    if how == "empty":
        there.update(taken=[*came, gone + 1], totals=[3])
    account.gifts["christmas"] = there
    boxes = [{"day": date(begin + day - 1), "type": box(day)[0], "num": box(day)[1], "heroId": 0, "diffDays": day}
             for day in range(1, CHRISTMAS_DAYS + 1)]
    totals = [{"total": total, "type": kind, "num": 0 if kind == 3 else what, "heroId": what if kind == 3 else 0}
              for total, (kind, what) in TOTALS.items()]
    account.profile["saleActive"] = {
        "saleActiveOpen": 1, "everyDayLoginAwardConfig": json.dumps(boxes), "totalLoginAwardConfig": json.dumps(totals),
        "activeResourceStartTime": date(begin) + " 00:00:00",
        "activeResourceEndTime": date(begin + CHRISTMAS_DAYS - 1) + " 00:00:00"}


def visit(there):
    """Counts today's visit. Returns the day of Christmas, from 1."""
    day = today() - there["begin"] + 1
    if day <= CHRISTMAS_DAYS and day not in there["came"]:
        there["came"].append(day)
    return day


def christmas_of(account):
    there = account.gifts["christmas"]
    day = visit(there) if there else CHRISTMAS_DAYS + 1
    if day > CHRISTMAS_DAYS:
        raise Refused(NOTHING_LEFT, "Christmas is over")
    return there, day


def logs(account, there):
    def log(number, reward, taken):
        return {"id": number, "userId": account.user, "activeType": 0, "rewardType": reward[0], "rewardNum": reward[1],
                "totalDays": number, "created": now(), "receive": int(number in taken)}
    return {"everyDayLoginLog": [{**log(day, box(day), there["taken"]), "diffDays": day}
                                 for day in range(1, CHRISTMAS_DAYS + 1)],
            "totalLoginLog": [log(total, reward, there["totals"]) for total, reward in TOTALS.items()]}


@answers(50, userId=int, clientVersion=str, systemType=int, channelId=int, hardId=str)
def christmas(account, content):
    there, day = christmas_of(account)
    return {"saleActiveUser": {"userId": account.user, "loginCount": len(there["came"]), "diffDays": day,
                               "lastLoginTime": now(), "created": now(), "clientVersion": content["clientVersion"],
                               "areaLocation": "", "protocolVersion": 27},
            "saleActiveResource": {"channelId": content["channelId"], "saleType": 1, "icon": "",
                                   "startTime": there["begin"] * DAY,
                                   "endTime": (there["begin"] + CHRISTMAS_DAYS) * DAY, "flushTime": 0},
            **logs(account, there)}


@answers(51, userId=int, opType=int, hardId=str, channelId=int, type=int)
def take_christmas_gift(account, content):
    there, day = christmas_of(account)
    number = content["opType"]
    if content["type"] == 0:
        taken, can, reward = there["taken"], number == day, box(day)
    else:
        taken, can, reward = there["totals"], number in TOTALS and len(there["came"]) >= number, TOTALS.get(number)
    if not can or number in taken:
        raise Refused(REFUSED, "that is not to be had")
    kind, what = reward
    account.give({what: 1} if kind == 3 else {{1: COINS, 2: DIAMONDS}[kind]: what})
    taken.append(number)
    return {"type": kind, "count": 1 if kind == 3 else what, "reward_type": content["type"], "optype": number,
            "heroId": what if kind == 3 else 0, **logs(account, there)}


# The hunt for the New-Year beast

ALL_HUNTERS, ALL_BEASTS = 48210, 2_640_000
HUNT_DAYS, PAID_DAYS = 7, 2


def set_hunt(account, how):
    begin = today()
    account.profile["dragonActivity"] = {
        "activityIsActive": int(how != "finished"), "rewardIsActive": int(how != "finished"),
        "startDate": date(begin) + " 00:00:00", "endDate": date(begin + HUNT_DAYS) + " 00:00:00",
        "rewardStartDate": date(begin) + " 00:00:00", "rewardEndDate": date(begin + HUNT_DAYS + PAID_DAYS) + " 00:00:00"}
    account.gifts["hunt"] = {"beasts": 60 if how == "rich" else 0, "others": ALL_BEASTS if how == "rich" else 0,
                             "taken": [], "rooms": []}


def beasts(account):
    there = account.gifts["hunt"]
    return {"localProcess": there["beasts"], "globalProcess": there["others"] + there["beasts"],
            "rewardIds": ",".join(map(str, there["taken"])), "num": ALL_HUNTERS}


def inventory(account):
    return account.totals({*account.props(), COINS, DIAMONDS})


@answers(261, user=int)
def hunt(account, content):
    return beasts(account)


@answers(262, rewardId=int)
def take_hunt_reward(account, content):
    number, there, how = content["rewardId"], account.gifts["hunt"], beasts(account)
    reward = find("dragon_activity_reward", "id", number)
    is_on = account.profile["dragonActivity"]["rewardIsActive"] == 1
    if not reward or not is_on or number in there["taken"] or \
            how["globalProcess" if reward["type"] == "1" else "localProcess"] < int(reward["killNum"]):
        return {"code": 0, "rewardId": number, "changeValue": "", "finalValue": inventory(account)}
    there["taken"].append(number)
    changes, _ = account.award(numbers(reward["rewardStr"]))
    return {"code": 1, "rewardId": number, "changeValue": changes, "finalValue": inventory(account)}


SCENES.update(gifts=set_gifts)
AT_SYNC.append(count_day)
