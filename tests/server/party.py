"""Parties: friends who meet by a code that one of them shares, and play in a room of their own."""
import itertools
import json
import time

from arena import frames
from arena.modes import PARTY, PARTY_MAPS
from arena.rooms import Room
from arena.versus import Player, member
from replies import Refused, answers

LOOK, CHANGE, START = 15, 16, 17
JOIN, KICK, LEAVE = 1, 2, 3
GATHERS, IS_FULL, HAS_BEGUN, IS_OVER, IS_CLOSED = range(5)
NO_PARTY, NO_ROOM, FORBIDDEN = -21, -24, -1
MOST = 5


class Party:
    def __init__(self, number, arena):
        self.id, self.arena = f"V{number}", arena
        self.members = {}  # by user
        self.leader = 0
        self.created = int(time.time() * 1000)
        self.is_closed = False
        self.room = None

    @property
    def state(self):
        if self.is_closed:
            return IS_CLOSED
        return HAS_BEGUN if self.room else IS_FULL if len(self.members) == MOST else GATHERS

    def told(self):
        members = [member(player, self.leader, index) for index, player in enumerate(self.members.values())]
        return {"createTime": self.created, "updateTime": int(time.time() * 1000), "groupId": self.id,
                "leaderUserId": self.leader, "number": len(members), "state": self.state, "roomType": self.arena,
                "members": json.dumps(members, ensure_ascii=False)}


class Parties:
    def __init__(self, rooms):
        self.rooms = rooms
        self.by_id, self.of_user = {}, {}
        self.numbers, self.maps = itertools.count(101), itertools.cycle(PARTY_MAPS)

    def create(self, account, arena, skin):
        party = Party(next(self.numbers), arena)
        self.by_id[party.id] = party
        self.enter(party, account, skin)
        party.leader = account.user
        return party

    def enter(self, party, account, skin):
        self.leave(account.user)
        party.members[account.user] = Player(account, skin)
        self.of_user[account.user] = party

    def leave(self, user):
        """A party whose leader leaves is closed."""
        party = self.of_user.pop(user, None)
        if party is None:
            return
        party.is_closed |= party.leader == user
        del party.members[user]

    def seat(self, party, player):
        party.room.seat(player.user, player.nick, player.skin, self.rooms.level)

    def play(self, party):
        room = Room(next(self.rooms.numbers), PARTY, party.arena, self.rooms.spread, self.rooms.open_time,
                    map=self.rooms.map or next(self.maps))
        for other in self.rooms.company:
            room.join_by_script(**other)
        party.room = room
        for player in party.members.values():
            self.seat(party, player)
        self.rooms.open(room)


def open_parties(rooms, socket_url):
    parties = rooms.parties = Parties(rooms)

    def found(id):
        if id not in parties.by_id:
            raise Refused(NO_PARTY, "no such party")
        party = parties.by_id[id]
        if party.room and (party.room.is_late or party.room.number not in rooms.by_number):
            party.room, party.leader = None, 0  # it gathers for the next match, and whoever comes first leads
        return party

    def match(party):
        return {**frames.snapshot(party.room, party.room.heroes.values()), "state": HAS_BEGUN, "groupId": party.id,
                "websocketUrl": socket_url(), "roomOpenTime": str(party.room.open_time), **rooms.link_settings}

    @answers(LOOK, userId=int, roomType=int, skinId=int, groupId=str)
    def look(account, content):
        """Without an id, makes a new party. The answer leaves out that its maker is in it."""
        if not content["groupId"]:
            return {**parties.create(account, content["roomType"], content["skinId"]).told(), "members": "[]"}
        party = found(content["groupId"])
        if account.user in party.members:
            if party.state == HAS_BEGUN:
                return match(party)
            party.leader = party.leader or account.user
        return party.told()

    @answers(CHANGE, userId=int, roomType=int, skinId=int, groupId=str, opType=int)
    def change(account, content):
        party, way = found(content["groupId"]), content["opType"]
        if way == LEAVE:
            if account.user not in party.members:
                return False
            parties.leave(account.user)
            return True
        if party.is_closed or party.room and way != JOIN:
            raise Refused(NO_PARTY, "too late")
        if way == JOIN:
            if len(party.members) == MOST and account.user not in party.members:
                raise Refused(NO_ROOM, "full")
            if account.user not in party.members:
                parties.enter(party, account, content["skinId"])
            player = party.members[account.user]
            player.skin = content["skinId"]  # who went home has lost the place, and may have chosen another hero
            if party.room:
                parties.seat(party, player)
        elif party.leader != account.user:
            raise Refused(FORBIDDEN, "only who leads it may do that")
        elif content["kickUid"] in party.members:
            parties.leave(content["kickUid"])
        return party.told()

    @answers(START, userId=int, roomType=int, skinId=int, groupId=str, type=int, pairType=str, isRestart=int)
    def start(account, content):
        party = found(content["groupId"])
        if rooms.refusal or account.user not in party.members:
            raise Refused(FORBIDDEN, "no room")
        if not content["isRestart"] and party.leader != account.user:
            raise Refused(FORBIDDEN, "only who leads it may do that")
        player = party.members[account.user]
        player.skin = content["skinId"]  # another one may have been chosen after the last match
        if content["isRestart"] and party.room:
            parties.seat(party, player)  # the room may have given up waiting
        else:
            parties.play(party)
        return match(party)
