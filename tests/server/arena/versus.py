"""A match between two sides, such as five against five. Scripts play for missing players."""
import itertools
from dataclasses import dataclass

from accounts import Account
from arena.modes import VERSUS, VERSUS_MAPS
from arena.rooms import DROPS, Room

SIDE = 5  # heroes: entities 1 to 5 are one side, 6 to 10 the other
HIGH_ARENA = 2
LAST_WORD = 5  # seconds after the end in which lost players can still connect and learn of it
# None of these names is in assets/CSV/name.tsv, where players get theirs.
STRANGERS = {"Tara": 4, "Milo": 7, "Juno": 12, "Oskar": 2, "Flora": 11, "Nilo": 13, "Kimi": 20, "Rosa": 117, "Ravi": 125,
             "Yuki": 136}
FIRST_STRANGER = 900_000  # their user ids outside of the room; in it they have none


@dataclass
class Player:
    """A player on the way into such a match. One without an account is played by a script."""
    account: Account
    skin: int
    name: str = ""

    @property
    def user(self):
        return self.account.user if self.account else FIRST_STRANGER + list(STRANGERS).index(self.name)

    @property
    def nick(self):
        return self.account.nickname if self.account else self.name


strangers = itertools.cycle(Player(None, skin, name) for name, skin in STRANGERS.items())


def filled(players, size=SIDE):
    """A whole side: the players, and strangers for those who are missing."""
    return players + list(itertools.islice(strangers, size - len(players)))


class Versus(Room):
    def __init__(self, number, map, spread, open_time, level, sides, strangers_do, mode=VERSUS):
        super().__init__(number, mode, HIGH_ARENA, spread, open_time, map=map)
        self.size = len(sides[0])
        self.gone = set()  # entities that are no longer in the ranks
        for player in itertools.chain(*sides):
            if player.account:
                self.add(player.user, player.nick, player.skin).level = level
            else:
                self.join_by_script(player.nick, player.skin, strangers_do)

    def side(self, entity):
        return (entity - 1) // self.size

    def entrance(self, entity):
        """Each side enters in its own half."""
        way = -1 if self.side(entity) == 0 else 1
        while (place := self.ground.anywhere(self.spread))[0] * way < 0:
            pass
        return place

    def foes(self, hero):
        return [other for other in self.shown() if self.side(other.entity) != self.side(hero.entity)]

    def hurt(self, target, damage, by=None):
        if not target or not by or self.side(target.entity) != self.side(by.entity):
            super().hurt(target, damage, by)

    def remove(self, entity):
        """Before the end the player may come back."""
        if self.is_late and DROPS in self.manners:
            self.gone.add(entity)

    def ranking(self):
        return [hero for hero in super().ranking() if hero.entity not in self.gone]

    @property
    def is_needed(self):
        return bool(self.sockets) or self.now() < self.created + (self.open_time + LAST_WORD) * 1000

    def step(self):
        super().step()
        self.bring_back_the_fallen()


maps = itertools.cycle(VERSUS_MAPS)


def open_versus(rooms, *sides, kind=Versus, size=SIDE):
    """Opens a match. Each side is a list of players, and strangers fill it up."""
    room = kind(next(rooms.numbers), rooms.map or next(maps), rooms.spread, rooms.open_time, rooms.level,
                [filled(side, size) for side in sides], rooms.strangers_do)
    for side in sides:
        rooms.mates.meet([player.account for player in side if player.account])
    rooms.open(room)
    return room


def member(player, leader, index=0):
    """A member of a team, as replies list it."""
    return {"userId": player.user, "nick": player.nick, "skinId": player.skin, "leader": 2 if player.user == leader else 1,
            "eid": 0, "index": index}
