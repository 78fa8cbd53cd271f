"""The queue for battle royale. Each player asks every two seconds who is there, until a room is ready."""
import itertools
import json
import time

from arena import frames
from arena.modes import ROYALE, ROYALE_MAPS
from arena.royale import Royale
from arena.versus import FIRST_STRANGER, STRANGERS
from replies import Refused, answers

ASK, LEAVE, SETTLE = 80, 81, 84
WAITS, GATHERS, IS_READY = 0, 1, 3
PATIENCE = 5  # seconds without a request after which a player has left the queue
GOLD = dict(enumerate((60, 50, 40, 35, 30, 25, 20, 15, 10, 5), 1))  # by place
RIVALS = [{"name": name, "skin": skin, "does": "survive"} for name, skin in [*STRANGERS.items(), ("Pepe", 143)]]


class Gathering:
    def __init__(self, rooms):
        self.rooms = rooms
        self.waiting = {}  # by user: the account, its hero, when it asked last, and how often
        self.seats = {}  # by user: the room that was found, and the hero there
        self.maps = itertools.cycle(ROYALE_MAPS)

    def ask(self, account, skin):
        """The room, once there is one for this player."""
        now = time.monotonic()
        self.waiting = {user: one for user, one in self.waiting.items() if now - one[2] < PATIENCE}
        if self.awaits(account.user):
            return self.seats[account.user][0]
        self.leave_room(account.user)
        times = self.waiting.get(account.user, (0,))[-1]
        self.waiting[account.user] = account, skin, now, times + 1
        if len(self.waiting) + len(self.rivals()) < self.rooms.crowd:
            return None
        self.open_room()
        return self.seats[account.user][0]

    def awaits(self, user):
        """Whether a player was told of a room but has not come there, perhaps because the reply was lost."""
        room, hero = self.seats.get(user, (None, None))
        return room and room.number in self.rooms.by_number and hero.entity in room.heroes and not hero.echo

    def leave(self, user):
        self.waiting.pop(user, None)
        self.leave_room(user)

    def leave_room(self, user):
        if user in self.seats:
            room, hero = self.seats.pop(user)
            room.remove(hero.entity)

    def rivals(self):
        """The scripted rivals so far. With each request more of them fill the places that are left."""
        missing = max(0, self.rooms.crowd - len(self.waiting))
        times = max((times for *_, times in self.waiting.values()), default=0) - 1
        came = missing if times >= self.rooms.gathers else missing * times // self.rooms.gathers
        return [*self.rooms.company, *RIVALS][:came]

    def open_room(self):
        room = Royale(next(self.rooms.numbers), self.rooms.map or next(self.maps), self.rooms.spread, self.rooms.pace)
        for rival in self.rivals():
            room.join_by_script(**rival)
        for user, (account, skin, *_) in self.waiting.items():
            self.seats[user] = room, room.seat(user, account.nickname, skin, self.rooms.level)
        self.waiting = {}
        self.rooms.open(room)

    def team(self):
        players = [{"userId": user, "nickName": account.nickname, "skinId": skin}
                   for user, (account, skin, *_) in self.waiting.items()]
        players += [{"userId": FIRST_STRANGER + number, "nickName": rival["name"], "skinId": rival["skin"]}
                    for number, rival in enumerate(self.rivals())]
        return [{**player, "index": index} for index, player in enumerate(players)]


def open_gathering(rooms, socket_url):
    gathering = Gathering(rooms)

    @answers(ASK, userId=int, pairType=int, skinId=int, nickName=str)
    def ask(account, content):
        if rooms.refusal:
            raise Refused(rooms.refusal, "no room")
        if content["pairType"] != ROYALE:
            raise Refused(-1, "no such queue")
        account.nickname = content["nickName"]
        room = gathering.ask(account, content["skinId"])
        if room is None:
            team = gathering.team()
            return {"state": GATHERS if len(team) > 1 else WAITS, "team": team}
        found = frames.snapshot(room)
        return {**found, "state": IS_READY, "team": [], "websocketUrl": socket_url(),
                "room": json.dumps(found["room"]),  # the game accepts it as a text, too
                "gameStartTime": str(room.created), "toxicSmog": room.gas.phases(), **rooms.link_settings}

    @answers(LEAVE, userId=int)
    def leave(account, content):
        gathering.leave(account.user)
        return {}

    @answers(SETTLE, userId=int, teamId=int, roomId=int, rank=int, pairType=int, score=int)
    def settle(account, content):
        if content["roomId"] in account.settled:
            raise Refused(-1, "that match was settled")
        gold = account.pay_match(GOLD.get(content["rank"], 0))
        points = account.earn_points(content["pairType"], content["score"], content["roomId"])
        account.settled.append(content["roomId"])
        return {"isHave": int(gold > 0), "gold": gold, "session": f"s{content['roomId']}", **points}
