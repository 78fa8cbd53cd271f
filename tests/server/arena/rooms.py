"""The rooms in which players meet. Each sends its state to all its players twenty times a second."""
import asyncio
import itertools
import time

from arena import frames
from arena.fighters import APPETITE, CHOSEN, FIRST_MONSTER, HEALED, LEARNER, MEDICINE, Fighter
from arena.food import MORE_HEALTH, SKILL_BOX, WORTH, HEALTH, Food
from arena.ground import MIDDLE, ground
from arena.hazards import Hazards
from arena.modes import HAS_TIME, KILLS_RANK, MONSTERS, TELLS_END, map_of
from arena.scripts import SCRIPTS
from mates import Mates

FRAME = 0.05
SEATS = 40
PATIENCE = 10  # seconds in which a lost player may come back to its hero
AWAY = 5000  # milliseconds until a fallen scripted hero comes back, where the match goes on for it
RUNS, IS_OVER = 2, 1

# Ways in which rooms can be less kind
DROPS = "drops"  # who leaves after the end is gone from the ranks at once
KEEPS = "keeps"  # who leaves stays in the ranks
GOES_ON = "goes on"  # heroes fight and come back after the end, though it was told
HOLDS = "holds"  # a player who fell, left and enters again gets the fallen hero
APART = "apart"  # the ranks come in messages of their own
MANNERS = DROPS, KEEPS, GOES_ON, HOLDS, APART


class Room:
    def __init__(self, number, mode, arena, spread, open_time=0, forgets_time=False, map=None):
        self.number, self.mode, self.arena, self.seats = number, mode, arena, SEATS
        self.map = map or map_of(mode, arena)
        self.ground = ground(self.map)
        self.open_time, self.spread, self.forgets_time = open_time, spread, forgets_time
        self.pause = FRAME  # seconds between two frames
        self.manners = ()  # see `MANNERS`
        self.food = Food(self.ground)
        self.hazards = Hazards(self.ground)
        self.entities, self.monsters = itertools.count(1), itertools.count(FIRST_MONSTER)
        self.heroes = {}   # by entity
        self.sockets = {}  # by entity
        self.scripts = {}  # by entity: what a hero without a player does
        self.back_at = {}  # by entity: when a fallen scripted hero comes back
        self.shots = []  # of scripted heroes, in flight
        self.created = self.now()  # last, so that its time begins once the room is ready

    @staticmethod
    def now():
        return int(time.time() * 1000)

    # Who is there

    def entrance(self, entity):
        """The place where a hero enters."""
        return self.ground.anywhere(self.spread)

    def foes(self, hero):
        """The heroes that this one may fight."""
        return [other for other in self.shown() if other is not hero]

    def seat(self, user, name, skin, level=1):
        """The player's hero. Who comes back while it lives, and has not chosen another one, gets the same."""
        for hero in self.heroes.values():
            lives = not hero.is_down and hero.health > 0
            if (hero.user, hero.skin) == (user, skin) and (lives or HOLDS in self.manners):
                hero.last_seen = time.monotonic()
                hero.is_down = False  # the reply lists it, even without health
                return hero
        self.heroes = {entity: hero for entity, hero in self.heroes.items() if hero.user != user}
        hero = self.add(user, name, skin)
        hero.grown = level
        return hero

    def add(self, user, name, skin, monster=None):
        entity = next(self.entities if monster is None else self.monsters)
        hero = Fighter(entity, user, name, skin, *self.entrance(entity), self.now(), kind=monster or 0)
        hero.last_seen = time.monotonic()
        self.heroes[entity] = hero
        return hero

    def join_by_script(self, name, skin, does="stand", monster=None, place=None, aim=(1, 0), skills=()):
        hero = self.add(0, name, skin, monster)
        hero.x, hero.y = place or (hero.x, hero.y)
        hero.aim = tuple(aim)
        for skill in skills:
            hero.learn(skill, CHOSEN, self.now())
        self.scripts[hero.entity] = SCRIPTS[does]
        return hero

    def remove(self, entity):
        self.heroes.pop(entity, None)
        self.scripts.pop(entity, None)

    def shown(self):
        """Those in the arena. The hero of a player who is still on the way is not there yet."""
        return [hero for hero in self.heroes.values() if not hero.is_down and (hero.has_come or not hero.user)]

    def ranking(self):
        def worth(hero):
            return -(hero.kills if self.mode in KILLS_RANK else hero.score)
        return sorted((hero for hero in self.heroes.values() if not hero.is_monster), key=worth)[:255]

    # What happens

    @property
    def time_flag(self):
        return IS_OVER if self.mode in TELLS_END and self.is_late and not self.forgets_time else RUNS

    @property
    def is_late(self):
        """The time is over, whether the room says so or not."""
        return self.now() > self.created + self.open_time * 1000

    @property
    def stands_still(self):
        """After the end nothing changes, as players learn of it at different times."""
        return self.time_flag == IS_OVER and GOES_ON not in self.manners

    def hear(self, entity, told):
        """Takes a message in which a player reports what its hero does."""
        hero = self.heroes.get(entity)
        if hero is None:
            return
        now, args = self.now(), told["args"]
        place = told["x"] / 100, told["y"] / 100  # of a fallen hero: where it fell, if its room has monsters
        hero.last_seen = time.monotonic()
        hero.echo = told["timestamp"]
        if self.stands_still:
            return
        if hero.is_down and told["isRestart"]:
            hero.come_back(place if self.mode in MONSTERS else self.entrance(entity), now)
        if hero.is_down or told["isRestart"]:  # its player does not know yet that it is back
            return
        hero.x, hero.y = place
        hero.moving = bool(args["moving"])
        hero.aim, hero.attacked = (args["skillMoveX"], args["skillMoveY"]), args["skillTime"]
        if hero.health > 0:
            hero.health += max(args["hpMax"] - hero.most, 0)
        hero.most = args["hpMax"]
        hero.health = min(hero.health, hero.most)
        if args["skillId"] != -1:
            hero.learn(args["skillId"], args["skillType"], now)
        if args.get("incExp"):
            hero.gain(args["incExp"])
        self.eat(hero, args["eatObjId"], args["eatObjType"])
        if args["attEntityId"]:
            self.hurt(self.heroes.get(args["attEntityId"]), -args["skillErp"], hero)
        if args["skillRefHp"]:
            hero.change_health(args["skillRefHp"], now)
        for pet, does in zip(hero.pets, args.get("babies", ())):
            pet.update({name: does[name] / 100 for name in ("x", "y", "vx", "vy")}, angle=does["angle"], time=does["time"])

    def eat(self, hero, id, kind):
        piece = self.food.eat(id, kind) if kind != -1 else None
        if piece is None or kind == SKILL_BOX:  # its player has already reported that skill
            return
        if kind in (HEALTH, MORE_HEALTH):
            hero.heal(WORTH[kind] * (1 + hero.value(*APPETITE)))
        else:
            hero.gain(WORTH[kind] * (1 + hero.value(*LEARNER)))

    def hurt(self, target, damage, by=None):
        if target and target.change_health(-damage, self.now()) and by:
            by.beat(target)

    # What the players are sent

    @property
    def is_needed(self):
        return any(hero.user for hero in self.heroes.values())

    def news(self):
        """Further parts of a frame for all players, in special rooms."""
        return b""

    def word_to(self, entity):
        """Further parts of a frame for one player."""
        return b""

    async def run(self):
        """Runs the room until everybody has left for good."""
        frame = 0
        while self.is_needed:
            await asyncio.sleep(self.pause)
            frame += 1
            if not self.stands_still:
                self.step()
            self.give_up_the_lost()
            self.throw_out_liars()
            if frame % round(1 / FRAME) == 0:
                self.food.second_passes()
            fallen = [hero for hero in self.shown() if hero.health <= 0]
            await self.tell()
            for hero in fallen:  # their fall has been sent; those who fall meanwhile come with the next frame
                hero.is_down = hero.health <= 0

    def step(self):
        if GOES_ON in self.manners and self.is_late:
            for hero in self.heroes.values():
                hero.kills += hero.entity % 2  # so each frame would make another result
                if hero.is_down:
                    hero.come_back(self.entrance(hero.entity), self.now())
        self.hazards.move(FRAME)
        self.shots = [shot for shot in self.shots if next(shot, False)]
        for entity, script in list(self.scripts.items()):
            if not self.heroes[entity].is_down:
                script(self, self.heroes[entity])
        for hero in self.shown():
            if not hero.is_monster and (damage := self.hazards.damage(hero)):
                self.hurt(hero, damage)
            if hero.knows(MEDICINE):
                hero.change_health(HEALED * FRAME, self.now())

    def bring_back_the_fallen(self):
        for entity in self.scripts:
            hero, now = self.heroes[entity], self.now()
            if hero.is_down and now > self.back_at.setdefault(entity, now + AWAY):
                del self.back_at[entity]
                hero.come_back(self.entrance(entity), now)

    def give_up_the_lost(self):
        if KEEPS in self.manners and self.sockets:
            return
        patience = 0 if DROPS in self.manners and self.is_late else PATIENCE
        for entity, hero in list(self.heroes.items()):
            if entity not in self.scripts and entity not in self.sockets and \
                    time.monotonic() - hero.last_seen > patience:
                self.remove(entity)

    def throw_out_liars(self):
        """A single hero that no frame can hold would end the match for everybody."""
        self.heroes = {entity: hero for entity, hero in self.heroes.items() if frames.can_tell_of(hero, self.mode)}

    async def tell(self):
        if not self.sockets:
            return
        body, standing, now = frames.body(self), frames.standing(self), self.now()
        for entity, send in list(self.sockets.items()):
            hero = self.heroes.get(entity)
            parts = frames.head(now, hero.echo if hero else 0) + body, standing + self.word_to(entity)
            for message in parts if APART in self.manners else [b"".join(parts)]:
                await send(message)


class Rooms:
    """Players of one mode and arena meet in one room, until it is full or its time is nearly over."""

    def __init__(self):
        self.by_number = {}
        self.numbers = itertools.count(1)
        self.open_time = 120  # seconds of a timed room
        self.forgets_time = False  # rooms never say that their time is over
        self.spread = MIDDLE  # how far from the middle players begin
        self.link_settings = {}  # settings of the link, sent in pair replies
        self.refusal = 0  # if not 0, players are refused with this code
        self.level = 1  # of players who enter
        self.kind = Room  # of open and timed rooms
        self.company = []  # scripted heroes in each room: {"name": "Al", "skin": 7, "does": "hunt"}
        # Battle royale
        self.crowd = 12  # heroes in a room; scripted ones fill it up
        self.gathers = 3  # requests after which all are there
        self.pace = 1  # how many times as fast the gas closes in
        self.map = 0  # 0: the map of the mode and the arena, or its maps in turn
        # Five against five
        self.finds_mates, self.finds_rivals = 3, 6  # requests after which strangers fill the sides
        self.counts_down = 11  # further requests until the match
        self.strangers_do = "brawl"
        # Ranked matches
        self.counts_late = 1  # requests for a match's result before it is counted
        self.ranked_says = []  # statuses to answer the next requests with, whatever the truth
        self.manners = []
        self.mates = Mates()
        self.tasks = set()

    def join(self, account, mode, arena, skin):
        for room in self.by_number.values():
            is_late = room.mode in HAS_TIME and room.now() > room.created + room.open_time * 500
            if (room.mode, room.arena) == (mode, arena) and len(room.heroes) < room.seats and not is_late:
                return room, room.seat(account.user, account.nickname, skin, self.level)
        room = self.kind(next(self.numbers), mode, arena, self.spread, self.open_time, self.forgets_time, self.map)
        for other in self.company:
            room.join_by_script(**other)
        hero = room.seat(account.user, account.nickname, skin, self.level)
        self.open(room)
        return room, hero

    def open(self, room):
        """Opens a room, which then runs until nobody is left."""
        room.manners = tuple(self.manners)
        self.by_number[room.number] = room
        task = asyncio.ensure_future(self.keep(room))
        self.tasks.add(task)
        task.add_done_callback(self.tasks.discard)

    async def keep(self, room):
        try:
            await room.run()
        finally:
            del self.by_number[room.number]
