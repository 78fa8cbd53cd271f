"""The players that the server knows, and what it holds for each. Fields are named as in the replies."""
import copy
import json
from pathlib import Path

from today import DAY, now, today

TABLES = Path(__file__).parents[2] / "assets" / "CSV"

ARENAS = 5
ARENA = {"arenaId": 0, "unlock": 0, "maxonlineScore": 0, "maxofflineScore": 0, "killonline": 0, "killoffline": 0,
         "killonlineover": 0, "killofflineover": 0, "maxHPonline": 0, "maxHPoffline": 0, "gameNumber": 0}

RANKS = [[0, 100, 200], [300, 400, 500], [600, 700, 800], [900, 1050, 1200], [1400, 1600, 1800], [2000, 2300], [2600]]
PRIZES = {6: [24], 7: [24, 200]}  # heroes, by tier


def season_reward(segment):
    def reward(type, coins=0, diamonds=0, hero=""):
        return {"type": type, "coinNum": str(coins), "diamondNum": str(diamonds), "skinIds": str(hero)}

    rewards = [reward("1", coins=100 * segment)]
    if segment > 3:
        rewards.append(reward("2", diamonds=10 * segment))
    return {"minScore": RANKS[segment - 1][0], "rewards": rewards + [reward("3", hero=hero) for hero in PRIZES.get(segment, [])]}


PROFILE = {
    "gamedata": {"coin": 0, "diamond": 0, "arenaList": "2", "skinList": "1"},
    "arenaData": [{**ARENA, "arenaId": slot + 1, "unlock": int(slot == 1)} for slot in range(ARENAS)],
    "boxTimeOver": 5, "videoTimeOver": 5, "levelLimit": 3, "firstCharge": 0, "isNewUser": 0, "adDiamondNum": 20,
    "perpetual": 0, "common": 0, "commonRemain": -1, "advance": 0, "advanceRemain": -1,
    "qualifyingOpenTime": "0", "qualifyingScoreRank": "0", "qualifyingGameScoreDan": json.dumps(RANKS),
    "qualifyingGameSeasonReward": json.dumps([season_reward(segment) for segment in range(1, 8)]),
    "qualifyingGameMatchTimeOut": 15000, "qualifyingScore": 1, "canReceiveSeasonReward": 0, "qualifyingKilledNum": 20,
    "qualifyingUserCount": 3, "limitHeroStatus": -1,
    "battleReviveType": 1, "revivePow": 2.0, "reviveBaseCoin": 25, "reviveBaseDiamond": 5.0,
    "settlementCoinMultiple": 3,
    "userSevenLoginCount": 1, "userSevenDrawLoginCount": 1, "userSevenDrawLoginRecord": 1,  # see gifts.py
    "propAllStr": "401:0,402:0,500:0,601:0,602:0,603:0",
    "boxIsActive": 0, "boxContent": [], "activityList": [],  # festivals.py fills them
    "rechargeDouble": {"rechargeIsActive": 0, "panelIsActive": 0, "starttime": "2025-03-01", "endtime": "2025-03-03"},
    "dragonActivity": {"activityIsActive": 0, "rewardIsActive": 0, "startDate": "2025-01-28 00:00:00",
                       "endDate": "2025-02-04 00:00:00", "rewardStartDate": "2025-02-04 00:00:00",
                       "rewardEndDate": "2025-02-06 00:00:00"}}
CONFIG = {
    "version": 34, "insertScreenValidTime": 60, "insertScreenInterval": 120, "insertScreenAdOverTime": 30,
    "homeMode": 1, "homeModeRun": 2, "reliveLevel": 2, "reliveTimesInOneRound": 3, "reliveByAdVideoIndex": 1, "relivePrice": "5,10",
    "reviveTimeout": 120, "battleRoyaleCDTime": 0}
FOR_GOOD = ("break_through_card", "increase_goldencoins_card", "increase_luckybox_card")
MORE_MATCH_COINS = 300  # a day, with the first of these
FOR_A_WEEK = {"common_weekly_card": "common", "senior_weekly_card": "advance"}
SALE = {"nyear_hero_1": {"count": 0, "isShow": "3", "picId": 153}}  # not in the store's table
FIRST_HERO = 137
COINS, DIAMONDS, EGG_COINS = 401, 402, 500
MONEY = {COINS: "coin", DIAMONDS: "diamond"}
FOR_A_PIECE, FOR_A_HERO = 50, 300  # coins
POINTS = 600  # plus the number of a festival: the prop that counts its points
CARD = {"activityStatus": 0, "cardStatus": 0, "endtime": "0", "remainingtime": "0"}

# Features register here: in SCENES what `Account.set` can set up by a name, in EACH_DAY what begins anew with the day,
# and in AT_SYNC what a sync brings up to date before it is answered.
SCENES, EACH_DAY, AT_SYNC = {}, [], []
VIDEOS = 3  # a day that give diamonds


class Account:
    """One player. `profile`, `config` and `card` are sent as they are, so a test changes a reply by changing them."""

    def __init__(self, user, hardid):
        self.user = user
        self.hardid = hardid
        self.nickname = ""
        self.profile = copy.deepcopy(PROFILE)
        self.is_money_set = False
        self.config = dict(CONFIG)
        self.card = dict(CARD)
        self.mail = ""  # a bag of mails on its way, see mail.py
        self.mails, self.mail_time = [], 0  # mail_time: when the newest was written
        self.board, self.taken = "none", []  # the notice board, see boards.py, and the gifts claimed there
        self.is_thanked = False  # for having updated
        self.day = today()
        self.videos = VIDEOS  # left today that still give diamonds
        self.match_coins = 0  # paid for today's matches
        self.match_coin_limit = 500
        self.season = []  # rewards of the last season
        self.settled = []  # rooms whose festival points were counted before the match's result came
        self.orders = 0
        self.swapped = {}  # by the number of an exchange: the last day, and how often
        self.achieved = {}
        self.weekly = []  # festivals that come back each weekend
        self.gifts = {"day": 0, "christmas": None, "hunt": {"beasts": 0, "others": 0, "taken": [], "rooms": []}}

    def set(self, fields):
        """Merges fields into this account. Money that is set here overrides the next upload."""
        self.is_money_set |= "gamedata" in fields.get("profile", {})
        self.config |= fields.get("config", {})  # of any name: each feature reads its own, as a `Switch` does
        merge(vars(self), {name: value for name, value in fields.items() if name not in (*SCENES, "goods", "config")})
        for name in fields.keys() & SCENES.keys():
            SCENES[name](self, fields[name])
        if "goods" in fields:  # "602:30,500:0": the new count of each prop
            self.hold(numbers(fields["goods"]))
        if "activityList" in fields.get("profile", {}):
            self.hold({POINTS + there["activityId"]: there.get("score", 0) for there in self.festivals()})
        self.count_points()

    def live(self):
        """Begins the day, if it has changed since the last request."""
        if self.day == today():
            return
        self.day = today()
        self.videos, self.match_coins = VIDEOS, 0
        for renew in EACH_DAY:
            renew(self)

    def pay_match(self, coins):
        """Pays for a match as much as the daily limit still allows, and returns that."""
        paid = max(0, min(coins, self.match_coin_limit - self.match_coins))
        self.match_coins += paid
        self.profile["gamedata"]["coin"] += paid
        return paid

    def buy(self, product):
        """Gives everything that a product brings. Returns what the phone's shop then reports to the game."""
        goods = find("store_diamond", "id", product) or SALE[product]
        purse = self.profile["gamedata"]
        purse["diamond"] += int(goods["count"])
        if goods["isShow"] == "3":
            self.add_hero(int(goods["picId"]))
        elif product == "gold_skins_trial_card":
            self.card = {"activityStatus": 1, "cardStatus": 1, "endtime": str((now() + DAY) // 1000),
                         "remainingtime": str(DAY)}
        elif product in FOR_GOOD:
            self.profile["perpetual"] |= 1 << FOR_GOOD.index(product)
            self.match_coin_limit += MORE_MATCH_COINS if product == FOR_GOOD[0] else 0
        elif product in FOR_A_WEEK:
            card = FOR_A_WEEK[product]
            self.profile.update({card: 1, f"{card}Remain": 6})
        if not self.profile["firstCharge"] and product not in ("yiyuan_activity", "gold_skins_trial_card"):
            self.profile["firstCharge"] = 1
            self.add_hero(FIRST_HERO)
        self.add_props({EGG_COINS: 5})
        self.orders += 1
        return {"status": 100, "count": purse["diamond"], "productId": product, "orderId": f"{self.user}-{self.orders}"}

    def card_now(self):
        """The new-player card, with the time that it has left."""
        left = int(self.card["endtime"]) * 1000 - now()
        if self.card["cardStatus"] == 1 and int(self.card["endtime"]):
            self.card.update(cardStatus=1 if left > 0 else 2, remainingtime=str(max(left, 0)))
        return self.card

    def combine(self, piece):
        """Turns pieces into their hero. Returns the hero and the changed props, or None."""
        hero = find("skin_piece_config", "pieceId", piece)
        if hero is None or self.props().get(piece, 0) < int(hero["pieceNum"]):
            return None
        self.add_hero(int(hero["skinId"]))
        held = self.count(piece)
        left = held - int(hero["pieceNum"])
        return int(hero["skinId"]), self.give({piece: -held, **({COINS: left * FOR_A_PIECE} if left else {})})

    def add_hero(self, hero):
        skins = {int(skin) for skin in self.profile["gamedata"]["skinList"].split(",") if skin} | {hero}
        self.profile["gamedata"]["skinList"] = ",".join(map(str, sorted(skins)))

    def in_place_of(self, prop, count):
        """What a prize becomes: coins, if it is a hero that the player has, or pieces that it does not need."""
        piece = find("skin_piece_config", "pieceId", prop)
        if piece and (self.owns(piece["skinId"]) or self.count(prop) >= int(piece["pieceNum"])):
            return COINS, count * FOR_A_PIECE
        return (COINS, count * FOR_A_HERO) if prop in heroes() and self.owns(prop) else (prop, count)

    def award(self, prizes):
        """Gives prizes, or what they become."""
        goods = {}
        for prop, count in (self.in_place_of(*prize) for prize in prizes.items()):
            goods[prop] = goods.get(prop, 0) + count
        return self.give(goods)

    def give(self, goods):
        """Gives goods of any kind, by their prop: money, heroes, pieces, egg coins. Negative counts take them.
        Returns the changes and the new totals, as replies list them."""
        purse = self.profile["gamedata"]
        for prop, count in goods.items():
            if prop in MONEY:
                purse[MONEY[prop]] += count
            elif prop in heroes():
                self.add_hero(prop)
        changes, totals = self.add_props({prop: count for prop, count in goods.items() if prop not in MONEY})
        self.mirror_money()
        money = {prop: count for prop, count in goods.items() if prop in MONEY}
        return joined(listed(money), changes), joined(listed({prop: purse[MONEY[prop]] for prop in money}), totals)

    def mirror_money(self):
        """Copies the money to the props, which list it as well."""
        purse = self.profile["gamedata"]
        self.profile["propAllStr"] = listed(self.props() | {prop: purse[name] for prop, name in MONEY.items()})

    def owns(self, hero):
        return str(hero) in self.profile["gamedata"]["skinList"].split(",")

    def count(self, prop):
        return self.profile["gamedata"][MONEY[prop]] if prop in MONEY else self.props().get(prop, 0)

    def totals(self, props):
        return listed({prop: self.count(prop) for prop in sorted(props)})

    def hold(self, totals):
        """Sets the counts of props, whatever there was."""
        self.add_props({prop: count - self.count(prop) for prop, count in totals.items()})

    def props(self):
        return numbers(self.profile["propAllStr"])

    def add_props(self, changes):
        """Adds props, and returns the changes and the new totals, as replies list them."""
        held = self.props()
        held.update({prop: held.get(prop, 0) + count for prop, count in changes.items()})
        self.profile["propAllStr"] = listed(held)
        self.count_points()
        return listed(changes), listed({prop: held[prop] for prop in changes})

    def festivals(self):
        return [there for there in self.profile["activityList"] if there]

    def count_points(self):
        """The score of a festival is how many of its points the player holds."""
        for there in self.festivals():
            there["score"] = self.props().get(POINTS + there["activityId"], 0)

    def earn_points(self, mode, points, room):
        """Adds a match's points to the festival that counts its mode, once for each match and up to the limit."""
        points = 0 if room in self.settled else points
        for there in self.festivals():
            if there["activityIsActive"] == 1 and there["activityGame"] == mode:
                earned = max(0, min(points, there["scoreLimit"] - there["score"]))
                self.add_props({POINTS + there["activityId"]: earned})
                return {"activityId": there["activityId"], "changeScore": earned, "finalScore": there["score"],
                        "scoreLimit": there["scoreLimit"] - there["score"]}
        return {"activityId": 0, "changeScore": 0, "finalScore": 0, "scoreLimit": 0}

    def fell_beasts(self, room, count):
        """Counts the beasts of a match once, however often its result comes. Returns how many were counted."""
        hunt = self.gifts["hunt"]
        if self.profile["dragonActivity"]["activityIsActive"] != 1 or room in hunt["rooms"]:
            return 0
        hunt["rooms"].append(room)
        hunt["beasts"] += count
        return count

    def sync(self, upload):
        """Takes over what can be earned and spent without the server. The purse is the one that the device knows: what
        was paid here without its knowledge is gone, so the game asks for that first. A newcomer's device knows none, as
        it may be that of an old player who has installed the game again."""
        held = self.profile
        if upload["isNewUser"] and not self.is_money_set:
            held["gamedata"].update(coin=upload["coin"], diamond=upload["diamond"])
        self.is_money_set = False
        held["isNewUser"] |= upload["isNewUser"]
        for slot, brought in enumerate(upload["arenaData"]["list"][:ARENAS]):
            arena = held["arenaData"][slot]
            for name in arena.keys() - {"arenaId"}:
                arena[name] = max(arena[name], brought[name])
        skins = {int(skin) for skin in held["gamedata"]["skinList"].split(",") if skin}
        skins |= {skin["id"] for skin in upload["skinData"] if skin["unlock"]}
        arenas = [arena["arenaId"] for arena in held["arenaData"] if arena["unlock"]]
        held["gamedata"].update(skinList=",".join(map(str, sorted(skins))), arenaList=",".join(map(str, arenas)))
        self.mirror_money()
        for refresh in AT_SYNC:
            refresh(self)


def numbers(props):
    """Reads "401:100,500:2" into counts by prop."""
    return dict(map(int, pair.split(":")) for pair in props.split(",") if pair)


def listed(props):
    return ",".join(f"{prop}:{count}" for prop, count in props.items())


def joined(*lists):
    return ",".join(filter(None, lists))


def heroes():
    """The props that are heroes. Each has the number of its hero."""
    return {int(row["propId"]) for row in rows("prop_config") if row["propType"] == "6"}


def rows(table):
    """The rows of a table of the game, by the names of its columns."""
    names, *lines = (TABLES / f"{table}.tsv").read_text().rstrip("\n").split("\n")
    return [dict(zip(names.split("\t"), line.split("\t"))) for line in lines]


def find(table, column, value):
    """The first row of a table that holds a value, or None."""
    return next((row for row in rows(table) if row[column] == str(value)), None)


class Accounts:
    """All players, by user id and by the device that registered them."""

    def __init__(self):
        self.by_user, self.by_device = {}, {}

    def of_device(self, hardid):
        """The account of a device; a new one at its first visit."""
        if hardid not in self.by_device:
            account = Account(1001 + len(self.by_user), hardid)
            self.by_device[hardid] = self.by_user[account.user] = account
        return self.by_device[hardid]


def merge(held, fields):
    """Merges new values into held ones. {"0": {...}} changes the first entry of a list."""
    for name, value in fields.items():
        if isinstance(held, list):
            name = int(name)
        elif name not in held:
            raise KeyError(name)
        if isinstance(value, dict):
            merge(held[name], value)
        else:
            held[name] = value
