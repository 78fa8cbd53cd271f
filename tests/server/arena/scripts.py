"""What scripted heroes do, so that a test has company."""
import math
import random

from arena.fighters import CHOSEN
from arena.ground import LOW

STEP = 0.25  # units in a frame
BODY = 0.6  # units from the middle of a hero at which shots hit it
COPYING_PETS = (41, 43, 45)  # their angle is measured differently from that of pets with an aim of their own
LESSONS = 1, 33, 27, 43, 2, 16, 34, 44, 6, 9  # the skills of a growing hero, one a level


def attack(room, hero):
    """Lets a hero shoot, together with its pets, which stand around it."""
    hero.attacked = room.now()
    heading = math.degrees(math.atan2(*hero.aim))
    for number, pet in enumerate(hero.pets):
        turn = math.tau * number / len(hero.pets)
        pet.update(x=hero.x + math.cos(turn), y=hero.y + math.sin(turn), time=hero.attacked,
                   angle=heading - 90 if pet["skill"] in COPYING_PETS else 360 - heading)


def fight(room, hero, rivals, damage=15):
    """Aims at the nearest of these rivals in sight, and shoots each second. Returns that rival."""
    rival = nearest_in_sight(room, hero, rivals)
    if rival:
        reach = max(math.dist((hero.x, hero.y), (rival.x, rival.y)), 0.01)
        hero.aim = (rival.x - hero.x) / reach, (rival.y - hero.y) / reach
        if room.now() - hero.attacked > 1000:
            attack(room, hero)
            room.shots.append(shot(room, hero, rivals, damage))
    return rival


def shot(room, hero, rivals, damage):
    """Flies on in each frame, as fast and as far as players see it, and hurts the first of these rivals on its way."""
    x, y, (across, up) = hero.x, hero.y, hero.aim
    for piece in range(1, 15):  # half a unit each
        place = x + across * piece / 2, y + up * piece / 2
        if room.ground.cells.get(room.ground.cell(place)) not in LOW:
            return
        for rival in rivals:
            if math.dist(place, (rival.x, rival.y)) < BODY:
                return room.hurt(rival, damage, hero)
        if piece % 3 == 0:
            yield True


# The scripts that a test can name. Each is called in every frame.

def stand(room, hero):
    pass


def circle(room, hero):
    """Runs around where it began."""
    phase = (room.now() - hero.entered) / 1000
    hero.moving = True
    hero.x += STEP * math.cos(phase)
    hero.y += STEP * math.sin(phase)


def shoot(room, hero):
    """Stands and shoots each second, wherever it aims."""
    if room.now() - hero.attacked > 1000:
        attack(room, hero)


def spar(room, hero):
    """Runs around and shoots at nobody in particular."""
    circle(room, hero)
    shoot(room, hero)


def hunt(room, hero):
    """Goes after players only, so that one is sure to fall, however many hunt it."""
    chase(room, hero, [other for other in room.foes(hero) if other.entity in room.sockets])


def survive(room, hero):
    """Goes from one hiding place to the next, avoiding the coming gas, and shoots at rivals in sight."""
    fight(room, hero, room.foes(hero))
    if hero.goal is None or math.hypot(*hero.goal) > room.haven or (room.now() > hero.rests_until > 0):
        hero.goal, hero.rests_until = hiding_place(room, hero), 0
    hero.moving = walk(room, hero)
    if not hero.moving and not hero.rests_until:
        hero.rests_until = room.now() + random.randint(1000, 5000)


def brawl(room, hero):
    """Goes after everybody it may fight."""
    chase(room, hero, room.foes(hero))


def chase(room, hero, rivals):
    """Goes where these rivals are, and shoots at those in sight."""
    hero.moving = False
    if rivals and not fight(room, hero, rivals):
        nearest = min(rivals, key=lambda rival: math.dist((hero.x, hero.y), (rival.x, rival.y)))
        hero.goal = nearest.x, nearest.y
        hero.moving = walk(room, hero)


def feast(room, hero):
    """Goes from bite to bite and grows. Shoots at rivals in sight, the harder the higher its level."""
    rival = fight(room, hero, room.foes(hero), damage=5 + hero.level / 2)
    here = hero.x, hero.y
    left = math.dist(here, hero.goal) if hero.goal else 0
    hero.moving = left > STEP
    if hero.moving:
        hero.x += (hero.goal[0] - hero.x) * STEP / left
        hero.y += (hero.goal[1] - hero.y) * STEP / left
        return
    for piece in [one for one in room.food.pieces if math.dist(here, (one.x, one.y)) < STEP]:
        room.eat(hero, piece.id, piece.kind)
    for skill in LESSONS[:hero.level - 1]:
        if not hero.knows(skill):
            hero.learn(skill, CHOSEN, room.now())
    hero.goal = next_bite(room, here, near=(rival.x, rival.y) if rival else here)


def next_bite(room, here, near):
    """The food nearest to that place, if the way there is clear."""
    food = sorted((math.dist(near, (piece.x, piece.y)), piece.x, piece.y) for piece in room.food.pieces if not piece.count)
    return next((place for _, *place in food if room.ground.is_clear(here, place)), None)


def nearest_in_sight(room, hero, rivals):
    """The nearest of these rivals in sight. Those in the grass are only seen from close by."""
    seen, close = 6, 3
    here = hero.x, hero.y
    others = sorted((math.dist(here, (other.x, other.y)), other.entity) for other in rivals)
    for reach, entity in others:
        place = room.heroes[entity].x, room.heroes[entity].y
        if reach < (close if room.ground.is_grass(place) else seen) and room.ground.is_clear(here, place, over=LOW):
            return room.heroes[entity]
    return None


def hiding_place(room, hero):
    """A safe place in the grass, one of the nearer ones."""
    safe = [place for place in room.ground.grass if math.hypot(*place) < room.haven] or [(0.5, 0.5)]
    return min(random.sample(safe, min(4, len(safe))), key=lambda place: math.dist(place, (hero.x, hero.y)))


def walk(room, hero):
    """Takes a step towards the goal. Returns False once it is reached."""
    ahead = room.ground.way((hero.x, hero.y), hero.goal)
    if ahead is None:
        return False
    length = math.dist(ahead, (hero.x, hero.y))
    step = STEP * (0.7 if room.ground.is_grass((hero.x, hero.y)) else 1) / max(length, STEP)
    hero.x += (ahead[0] - hero.x) * step
    hero.y += (ahead[1] - hero.y) * step
    return True


SCRIPTS = {script.__name__: script for script in (stand, circle, shoot, spar, hunt, survive, brawl, feast)}
