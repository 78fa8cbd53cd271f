"""The fighters in a room: heroes and monsters."""
from dataclasses import dataclass, field
from functools import cache

from accounts import find, rows

HIGHEST_LEVEL = 25
SAFE = 5000  # milliseconds in which a newcomer cannot be hurt
SHIELDS, BLADES = (33, 118), (34, 119, 132)
BUBBLE, BUBBLE_POINTS = 158, 50
MEDICINE, HEALED = 504, 5  # points a second
RELIVE = 401  # revives its hero once
TRAP_PROOF = 182  # spikes and saws cannot finish its hero off
APPETITE, LEARNER = (19, 1019), (20, 1020)  # food brings more health, or more experience
SNACK, FEAST = 178, 601  # health for each victory, and full health at each new level
CHOSEN, FOUND = 1, 2  # ways to a skill
USUAL_HEALTH = 125
FIRST_MONSTER = 1_000_000


@dataclass
class Fighter:
    """A hero or a monster. Places are in world units, times in milliseconds."""
    entity: int
    user: int
    name: str
    skin: int
    x: float
    y: float
    entered: int
    kind: int = 0  # of a monster, by its size
    most: float = USUAL_HEALTH
    health: float = USUAL_HEALTH
    shield: float = 0
    level: int = 1
    grown: int = 1  # its level once its player has arrived, as each hero begins at level 1
    experience: float = 0
    score: int = 0
    kills: int = 0
    kills_above: int = 0
    monsters: int = 0
    moving: bool = False
    aim: tuple = (1.0, 0.0)
    attacked: int = 0
    revived: bool = False
    has_come: bool = False  # its player has connected
    is_down: bool = False  # fallen, and no longer part of the frames
    skills: dict = field(default_factory=lambda: {CHOSEN: [], FOUND: []})
    buffs: dict = field(default_factory=dict)  # skill: since when
    pets: list = field(default_factory=list)
    echo: int = 0  # the timestamp of its player's last message
    last_seen: float = 0
    goal: tuple = None  # where a scripted hero goes
    rests_until: int = 0  # until when it waits there

    def __post_init__(self):
        if not self.is_monster:
            for skill in skills_of(self.skin):
                self.learn(skill, FOUND, self.entered)

    @property
    def is_monster(self):
        return self.entity >= FIRST_MONSTER

    def learn(self, skill, way, now):
        self.skills[CHOSEN if way == CHOSEN else FOUND].append(skill)
        if skill in SHIELDS + BLADES:
            self.buffs[skill] = now
        if skill == BUBBLE:
            self.shield = BUBBLE_POINTS
        if skill in pets() and all(pet["skill"] != skill for pet in self.pets):
            self.pets.append({"entityId": len(self.pets) + 1, "skill": skill, "x": self.x, "y": self.y, "vx": 0, "vy": 0,
                              "angle": 0, "time": 0})

    def knows(self, skill):
        return any(skill in skills for skills in self.skills.values())

    def value(self, *skills):
        """What those of these skills that it knows add up to."""
        return sum(value_of(skill) for skill in skills if self.knows(skill))

    def heal(self, points):
        if self.health > 0:
            self.health = min(self.health + points, self.most)

    def gain(self, experience):
        self.score += int(experience * 10)
        if self.level >= HIGHEST_LEVEL:
            return
        self.experience += experience
        while self.experience >= self.level * 10 and self.level < HIGHEST_LEVEL:
            self.experience -= self.level * 10
            self.level += 1
            if self.knows(FEAST):
                self.heal(self.most)

    def change_health(self, points, now):
        """Returns whether that ends the fighter."""
        if self.health <= 0 or (points < 0 and now < self.entered + SAFE):
            return False
        if points < 0 and self.shield > 0:
            absorbed = min(self.shield, -points)
            self.shield -= absorbed
            points += absorbed
        self.health = min(self.health + points, self.most)
        return self.health <= 0

    def beat(self, other):
        if other.is_monster:
            self.monsters += 1
        else:
            self.kills += 1
            self.kills_above += other.level > self.level
        self.heal(self.value(SNACK))
        self.score += 100 * other.level
        self.gain(10 * other.level)

    def come_back(self, place, now):
        self.x, self.y = place
        self.health, self.entered, self.revived, self.is_down = self.most, now, True, False


@cache
def value_of(skill):
    """The first value in a skill's row."""
    return float(find("skill", "type", skill)["value1"])


@cache
def pets():
    """The skills that bring a pet."""
    return {int(row["type"]) for row in rows("pet") if row["type"].isdigit()}


@cache
def skills_of(skin):
    """The skills that a hero has from the start."""
    own = find("skin", "id", skin) or {"skillIds": ""}
    return [int(skill) for skill in own["skillIds"].split(";") if skill]
