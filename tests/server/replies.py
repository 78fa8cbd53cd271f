"""What the server answers to each type of request: a table from its number to its path, its fields and its handler."""
from dataclasses import dataclass
from typing import Callable

from accounts import TABLES
from today import now
from wire import Malformed, check_fields

OK = 0
UNKNOWN_USER = -22
NOTHING_LEFT = -101
REFUSED = -1
NO_HANDLER = -404

GAME = "/vantra/operation"
MESSAGE_UP = "/msg-up/operation"
MESSAGE_DOWN = "/msg-down/operation"
MARQUEE = "/gamep"
PATHS = (GAME, MESSAGE_UP, MESSAGE_DOWN, MARQUEE)


@dataclass
class Operation:
    path: str
    fields: dict
    answer: Callable  # takes the account and the content, and returns the reply's data


class Refused(Exception):
    """Raised by a handler to refuse a request; the data goes with the refusal."""

    def __init__(self, code, message, data=None):
        super().__init__(message)
        self.code = code
        self.data = data


OPERATIONS = {}


def answers(key, path=GAME, /, **fields):
    """Registers a handler, with the fields that its request must carry."""
    def enter(answer):
        OPERATIONS[key] = Operation(path, fields, answer)
        return answer
    return enter


def reply(accounts, path, key, user, content):
    """The whole reply to a request. A malformed request raises an exception."""
    account = accounts.by_user.get(user)
    operation = OPERATIONS.get(key)
    if operation is None:
        return envelope(key, NO_HANDLER, f"no handler for requests of type {key}")
    if path != operation.path:
        raise Malformed(f"type {key} belongs to {operation.path}")
    check_fields(content, operation.fields)
    if content.get("userId", user) != (SOMEBODY if user == NOBODY and key == VERSION else user):
        raise Malformed(f"sent for user {user}, speaks of user {content['userId']}")
    if key == REGISTER:
        return envelope(key, OK, "", register(accounts, content))
    if account is None and key not in (CHECK_TIME, VERSION):
        return envelope(key, UNKNOWN_USER, f"unknown user {user}")
    if account:
        account.live()
    try:
        return envelope(key, OK, "", operation.answer(account, content))
    except Refused as no:
        return envelope(key, no.code, str(no), no.data)


def envelope(key, code, message, data=None):
    whole = {"code": code, "key": key, "message": message}
    return whole if data is None else {**whole, "data": data}


REGISTER, CHECK_TIME, VERSION = 10, 14, 64  # these work without an account
NOBODY, SOMEBODY = -1, 1  # user ids of a player without an account
UPLOAD = 40
ORDER = 23  # of diamonds, or of none by a device that asks for its balances


@answers(REGISTER, hardid=str, oldHardid=str, nickName=str)
def register(accounts, content):
    if not content["hardid"]:
        raise Malformed("a device without an id")
    account = accounts.of_device(content["hardid"])
    account.nickname = content["nickName"]
    return account.user


@answers(CHECK_TIME)
def check_time(account, content):
    return now()


@answers(63, userId=int, version=int, isDomestic=int)
def game_config(account, content):
    return {"skillDatas": skill_rows(), **account.config}


@answers(UPLOAD, userId=int, deviceId=str, oldHardid=str, idType=int, timeZone=int, channelId=int, battleReliveType=int,
         ReliveNumEveryBattle=int, isDomestic=int, currentSkinId=int, currentResSkinId=int, coin=int, diamond=int,
         isNewUser=int, finalScore=int, arenaData=dict, skinData=list)
def profile_sync(account, content):
    check_fields(content["arenaData"], {"highFirstUnlock": int, "list": list})
    for arena in content["arenaData"]["list"]:
        check_fields(arena, dict.fromkeys(account.profile["arenaData"][0], int))
    for skin in content["skinData"]:
        check_fields(skin, {"id": int, "unlock": int})
    account.sync(content)
    return account.profile


DEVICE = {"userId": int, "deviceId": str, "oldHardid": str, "idType": int}
FREE_VIDEO = 1001


@answers(24, **DEVICE)
def free_videos(account, content):
    return {"a_times": account.videos, "adDiamondNum": account.profile["adDiamondNum"], "utc": now()}


@answers(ORDER, operateType=int, **DEVICE)
def operate_diamonds(account, content):
    purse = account.profile["gamedata"]
    if content["operateType"] == FREE_VIDEO:
        check_fields(content, {"type": int, "num": int, "business": str})
        if content["num"] and account.videos <= 0:
            raise Refused(NOTHING_LEFT, "no video is left today", {"op_code": -1, "diamond": 0, "coin": 0})
        account.videos -= content["num"] > 0
        purse["diamond"] += content["num"]
    return {"op_code": 0, "diamond": purse["diamond"], "coin": purse["coin"], "pid": "",
            "operateType": content["operateType"], "utc": now()}


@answers(37, userId=int, roomId=int, online=int, coinNum=int, log=str, score=int, pairType=int, addProcess=int)
def match_over(account, content):
    account.pay_match(content["coinNum"])
    room, beasts = content["roomId"], account.fell_beasts(content["roomId"], content["addProcess"])
    return {"coin": account.profile["gamedata"]["coin"], "roomId": room, "userId": account.user,
            "dayLimit": account.match_coin_limit, "dayNum": account.match_coins,
            "localProcess": account.gifts["hunt"]["beasts"], "changeProcess": beasts,
            **account.earn_points(content["pairType"], content["score"], room)}


@answers(61, userId=int)
def match_coin_limit(account, content):
    return {"coinLimit": account.match_coin_limit, "coinDayNum": account.match_coins,
            "upperLimit": account.match_coins >= account.match_coin_limit}


@answers(203, userId=int)
def new_player_card(account, content):
    return account.card_now()


@answers(213, pieceId=int)
def combine(account, content):
    built = account.combine(content["pieceId"])
    if built is None:
        return {"code": 0, "changeValue": "", "skinId": 0}
    hero, (changes, totals) = built
    return {"code": 1, "changeValue": changes, "finalValue": totals, "skinId": hero}


@answers(62, userId=int)
def first_charge(account, content):
    return {"skinId": 137, "diamond": 240}


@answers(66, userId=int, deviceId=str, idType=int)
def week_cards(account, content):
    return {name: account.profile[name] for name in ("perpetual", "common", "commonRemain", "advance", "advanceRemain")}


@answers(60, userId=int, video=int, level=int, session=str, deviceId=str)
def gift_box(account, content):
    """The coins in the gift box of a match, and the total of such boxes."""
    coins = 20 * (2 if content["video"] == 1 else 1)
    account.profile["gamedata"]["coin"] += coins
    return {"coin": account.profile["gamedata"]["coin"], "coinRewardNum": coins, "coinTotal": coins, "reward": 1}


@answers(218, propId=int, num=int)
def give_for_tests(account, content):
    account.give({content["propId"]: content["num"]})


@answers(35, MARQUEE, lan=str, key=str)
def marquee(account, content):
    return {"value": "Vantra"}


SKILL_HEADER = 4
SKILL_CELLS = {
    1: ("type", int), 4: ("ModiHit", float), 5: ("ModiDefence", float), 6: ("ModiSpeed", float),
    7: ("ModiDistance", float), 8: ("ModiArrowSpeed", float), 9: ("ModiHitInter", float), 10: ("ModiHP", float),
    11: ("maxLevel", int), 12: ("value1", float), 13: ("value2", float), 14: ("value3", float), 15: ("value4", float),
    18: ("repel", float), 19: ("arrowScale", float), 20: ("rate", float)}


def skill_rows():
    """The rows of the game's own skill table, which the server's rows replace. Empty cells are left out. Texts,
    icons and paths are made up, since the game must keep its own."""
    rows = []
    for path in TABLES.glob("skill.*"):
        for line in path.read_text(encoding="utf-8").splitlines()[SKILL_HEADER:]:
            cells = dict(enumerate(line.split("\t")))
            rows.append({name: kind(cells[cell]) for cell, (name, kind) in SKILL_CELLS.items() if cells.get(cell)})
    return [{**row, "ContentID": row["type"], "icon": f"skill{row['type']}", "path": "skill/object"}
            for row in rows if "type" in row]
