"""A battle royale: the gas closes in, everybody is told who falls, and the last one standing wins."""
import math
from struct import pack

from arena.fighters import RELIVE
from arena.food import FAR, Food
from arena.frames import hundredths, name_bytes
from arena.modes import ROYALE
from arena.rooms import FRAME, Room

HIGH_ARENA = 2

# When the circle begins to wait, to shrink, to wait and so on, in seconds, and how large it is each time it waits.
TURNS = 0, 45, 60, 100, 110, 150, 160, 200, 210, 250, 255, 300, 310
RADII = 90, 50, 35, 25, 15, 8, 0
WAITS, SHRINKS = 0, 1
BY_HERO, BY_GAS = 1, 5  # what the kill feed says
HURT = 8  # a second, at the usual pace
SOON = 25  # seconds


class Gas:
    """Its circle stays in the middle of the arena. At pace 10 it closes within half a minute."""

    def __init__(self, pace):
        self.turns = [round(turn / pace) for turn in TURNS]
        self.damage = HURT * math.sqrt(pace)

    def phases(self):
        """The phases, as listed in the reply that leads into the room. The last one never ends."""
        return [{"type": SHRINKS if number % 2 else WAITS, "st": start, "wt": end - start,
                 "radius": RADII[min(number // 2 + 1, len(RADII) - 1)]}
                for number, (start, end) in enumerate(zip(self.turns, (*self.turns[1:], self.turns[-1])))]

    def radius(self, seconds):
        """The radius of the circle at that time."""
        for number, (start, end) in enumerate(zip(self.turns, self.turns[1:])):
            if seconds < end:
                before, after = RADII[number // 2:number // 2 + 2]
                part = (seconds - start) / (end - start) if number % 2 else 0
                return before + part * (after - before)
        return RADII[-1]


class Royale(Room):
    def __init__(self, number, map, spread, pace):
        super().__init__(number, ROYALE, HIGH_ARENA, spread, map=map)
        self.food = Food(self.ground, *FAR)
        self.gas, self.pace = Gas(pace), pace
        self.places = {}  # by entity: the ranks of those who fell for good
        self.beaten_by = {}
        self.kills = []  # not sent to anybody yet
        self.brings_back = True

    @property
    def seconds(self):
        return (self.now() - self.created) / 1000

    @property
    def haven(self):
        """The distance from the middle that stays free of gas for some time."""
        return self.gas.radius(self.seconds + SOON / self.pace)

    def alive(self):
        """How many are left. A player who can still be revived counts."""
        return len(self.heroes.keys() - self.places.keys())

    def remove(self, entity):
        self.places.setdefault(entity, self.alive())
        super().remove(entity)

    def hear(self, entity, told):
        if entity in self.places or not self.brings_back:
            told["isRestart"] = 0
        super().hear(entity, told)

    def hurt(self, target, damage, by=None):
        if target:
            self.beaten_by[target.entity] = by
        super().hurt(target, damage, by)

    def step(self):
        super().step()
        radius = self.gas.radius(self.seconds)
        for hero in self.shown():
            if math.hypot(hero.x, hero.y) > radius and self.alive() > 1:
                self.hurt(hero, self.gas.damage * FRAME)
            if hero.health <= 0:
                self.fall(hero)

    def fall(self, hero):
        self.kills.append((hero, self.beaten_by.get(hero.entity)))
        if hero.revived or not hero.knows(RELIVE):
            self.places.setdefault(hero.entity, self.alive())

    # Further parts of its frames

    def news(self):
        parts = [b"U#" + pack("<Bhhh", 0, 0, 0, hundredths(self.gas.radius(self.seconds)))]
        kills, self.kills = self.kills, []
        if kills:
            parts.append(b"\x11\x12" + pack("<B", len(kills)))
        for hero, by in kills:
            parts.append(pack("<q", hero.entity) + name_bytes(hero.name) + pack("<B", BY_HERO if by else BY_GAS))
            if by:
                parts.append(pack("<q", by.entity) + name_bytes(by.name))
        return b"".join(parts)

    def word_to(self, entity):
        """How many are left, and the player's rank."""
        return b"s`" + pack("<BB", self.alive(), self.places.get(entity, self.alive()))
