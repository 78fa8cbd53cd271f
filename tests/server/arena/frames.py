"""Describes a room to its players: once as a whole, in the reply that leads into it, then in frames."""
from struct import error, pack
from urllib.parse import quote

from arena.food import CHEST, SKILL_BOX
from arena.modes import KILLS_RANK, MONSTERS, SIDES
from temper import BEHIND

HERO, FOOD = 0, 1
MOST_SKILLS = 255  # of each way; every box that a hero finds brings one


def hundredths(value):
    return max(-32768, min(32767, round(value * 100)))


def snapshot(room, heroes=None):
    """The whole room, with all heroes that stand or with the given ones."""
    entities = {}
    for hero in heroes or [hero for hero in room.heroes.values() if not hero.is_down]:
        attributes = {
            "hp": max(hero.health, 0), "dhp": hero.shield, "uid": hero.user, "name": quote(hero.name), "lev": hero.level,
            "exp": hero.experience, "max": hero.most, "move": int(hero.moving), "etime": hero.entered,
            "fight": hero.kills, "topFight": hero.kills_above, "skinId": hero.skin,
            "buffs": [{"sid": skill, "time": time} for skill, time in hero.buffs.items()],
            "skillClassifies": [{"type": way, "skillList": skills} for way, skills in hero.skills.items()]}
        entities[f"{HERO}.{hero.entity}"] = {
            "eid": hero.entity, "hattr": attributes, "loc": {"x": hundredths(hero.x), "y": hundredths(hero.y)}}
    for piece in room.food.pieces:
        if piece.kind not in (SKILL_BOX, CHEST):  # these come with the first frame
            entities[f"{FOOD}.{piece.id}"] = {"eid": piece.id, "pattr": {"type": piece.kind},
                                              "loc": {"x": hundredths(piece.x), "y": hundredths(piece.y)}}
    opened = room.created - BEHIND
    return {"entities": entities, "enterRoomTime": room.now() - BEHIND,
            "room": {"roomId": room.number, "state": 1, "aliveNumber": len(room.heroes), "level": room.arena,
                     "number": room.seats, "roomMap": room.map, "createTime": opened, "beginTime": opened}}


def head(time, echo, status=0):
    return b"Da" + pack("<Bqq", status, time, echo)


def body(room):
    """What is in the room."""
    parts = [hero_record(hero, room.mode) for hero in room.shown()]
    parts += [food_record(piece) for piece in room.food.pieces]
    parts += [b"sp" + pack("<BB", number, room.hazards.spikes_state) for number in room.ground.spikes]
    parts += [b"ci" + pack("<Bhhff", number, hundredths(x), hundredths(y), mx, my)
              for number, (x, y, mx, my) in room.hazards.saws.items()]
    return b"".join(parts) + room.news()


def standing(room):
    """The ranks, and whether the time is over."""
    return ranks(room) + (b"\x84\x8d" if room.mode in SIDES else b"tm") + pack("<B", room.time_flag)


def name_bytes(name):
    return name.encode()[:99] + b"\0"


def hero_record(hero, mode):
    parts = [b"En", pack("<Bq", HERO, hero.entity)]
    if mode in MONSTERS:
        parts.append(pack("<B", hero.kind))
    parts += [pack("<hhffi", hundredths(hero.x), hundredths(hero.y), max(hero.health, 0), hero.shield, hero.user),
              name_bytes(hero.name),
              pack("<BihBqhhB", hero.level, int(hero.experience), int(hero.most), hero.moving, hero.entered,
                   hero.kills, hero.kills_above, hero.skin)]
    if mode in MONSTERS:
        parts.append(pack("<B", hero.revived))
    if hero.buffs:
        parts.append(b"bu" + pack("<B", len(hero.buffs)))
        parts += [pack("<hq", skill, time) for skill, time in hero.buffs.items()]
    if hero.pets:
        parts.append(b"ba" + pack("<B", len(hero.pets)))
        parts += [pack("<hhhhfqhh", *(hundredths(pet[part]) for part in ("x", "y", "vx", "vy")), pet["angle"],
                       pet["time"], pet["entityId"], pet["skill"]) for pet in hero.pets]
    parts.append(b"sk" + pack("<ffq", *hero.aim, hero.attacked))
    lists = [(way, skills[:MOST_SKILLS]) for way, skills in hero.skills.items() if skills]
    if lists:
        parts.append(b"s}" + pack("<B", len(lists)))
        parts += [pack("<BB", way, len(skills)) + pack(f"<{len(skills)}h", *skills) for way, skills in lists]
    return b"".join(parts)


def can_tell_of(hero, mode):
    """Whether a frame can hold what a player has reported of its hero."""
    try:
        return bool(head(0, hero.echo) + hero_record(hero, mode) + pack("<i", hero.score))
    except (error, OverflowError, ValueError):
        return False


def food_record(piece):
    extra = {SKILL_BOX: piece.skill, CHEST: piece.count}.get(piece.kind)
    return (b"En" + pack("<BhB", FOOD, piece.id, piece.kind) + (b"" if extra is None else pack("<h", extra)) +
            pack("<hh", hundredths(piece.x), hundredths(piece.y)))


def ranks(room):
    has_sides = room.mode in SIDES  # then there are no ranks
    rows = [(b"\x83\x8c" if has_sides else b"sl") + pack("<B", len(room.ranking()))]
    for rank, hero in enumerate(room.ranking(), 1):
        if room.mode in KILLS_RANK:
            numbers = (hero.skin, hero.kills)
        elif room.mode in MONSTERS:
            numbers = (hero.score, hero.skin, hero.kills, hero.monsters)
        else:
            numbers = (hero.score, hero.skin)
        place = b"" if has_sides else pack("<B", rank)
        rows.append(pack("<i", hero.entity) + place + name_bytes(hero.name) + pack(f"<{len(numbers)}i", *numbers))
    return b"".join(rows)
