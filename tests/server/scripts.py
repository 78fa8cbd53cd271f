"""What heroes without a player do, so that a test finds company."""
import math

STEP = 0.25  # units in a frame
COPYING_PETS = (41, 43, 45)  # they tell their angle in another measure than those with an aim of their own


def attack(room, hero):
    """All of them at once, with the pets, which stand around it."""
    hero.attacked = room.now()
    heading = math.degrees(math.atan2(*hero.aim))
    for number, pet in enumerate(hero.pets):
        turn = math.tau * number / len(hero.pets)
        pet.update(x=hero.x + math.cos(turn), y=hero.y + math.sin(turn), time=hero.attacked,
                   angle=heading - 90 if pet["skill"] in COPYING_PETS else 360 - heading)


def nearest_player(room, hero):
    """None when nobody plays there."""
    players = [other for other in room.shown() if other.entity in room.sockets]
    return min(players, key=lambda other: math.dist((hero.x, hero.y), (other.x, other.y)), default=None)


def aim_at(hero, other):
    """How far away that is."""
    way, reach = (other.x - hero.x, other.y - hero.y), math.dist((hero.x, hero.y), (other.x, other.y))
    hero.aim = (way[0] / max(reach, 0.01), way[1] / max(reach, 0.01))
    return reach


# Those that a test can name: what one does in each frame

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
    """Runs around and shoots, at nobody."""
    circle(room, hero)
    shoot(room, hero)


def hunt(room, hero):
    """Runs after the nearest player, and shoots each second when it is close."""
    prey = nearest_player(room, hero)
    if prey is None:
        return
    hero.moving = aim_at(hero, prey) > 3
    if hero.moving:
        hero.x += hero.aim[0] * STEP / 2
        hero.y += hero.aim[1] * STEP / 2
    elif room.now() - hero.attacked > 1000:
        attack(room, hero)
        room.hurt(prey, 15, hero)


SCRIPTS = {script.__name__: script for script in (stand, circle, shoot, spar, hunt)}
