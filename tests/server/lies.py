"""Frames and replies that are mostly readable but make no sense: lists of a thousand or of none, quotes where none
belong, numbers at their limits, and times of another century."""
import json
import random
import struct

HEAD = 19  # bytes with which each frame begins: its status and two times
FIRST_TIME = 3
NUMBERS = (0, -1, 1, 0.5, 255, 32768, 2**31 - 1, -2**31, 2**31, 2**63 - 1, -2**63, 1e308, -1e-300)
LETTERS = ('"', "'", "\\", "{", "}", "[", "]", '"}', '{"', ",", ":", "\0", "\n", "null", "9" * 30, "\ud83d")
HERO, FOOD = b"En\0", b"En\1"  # with which their records begin; a hero's id follows


def crowd(true):
    """Repeats the last hero ten thousand times, each time with another id."""
    hero = true[HEAD:].partition(FOOD)[0].split(HERO)[-1][8:]
    many = b"".join(HERO + struct.pack("<q", 1000 + number) + hero for number in range(10_000))
    return true[:HEAD] + many + true[HEAD:]


def frame(true):
    if random.random() < 0.01:
        return crowd(true)
    changed = bytearray(true)
    for _ in range(random.randint(1, 4)):
        at = random.randrange(FIRST_TIME if random.random() < 0.1 else HEAD, len(changed))
        kind = random.randrange(10)
        if kind == 0:  # repeats a part many times
            part = changed[at:at + random.randint(1, 120)]
            changed[at:at] = part * random.randint(1, 200)
        elif kind == 1:
            del changed[at:at + random.randint(1, 60)]
        else:
            changed[at] = random.choice((0, 1, 127, 128, 255, random.randrange(256)))
        if len(changed) <= HEAD:
            return bytes(changed)
    return bytes(changed)


def reply(true):
    """Changes some values of a reply, and sometimes breaks its text."""
    whole = json.loads(true)
    for _ in range(random.randint(1, 4)):
        change_somewhere(whole)
    text = json.dumps(whole, ensure_ascii=random.random() < 0.5)
    if random.random() < 0.3:
        at = random.randrange(len(text))
        text = text[:at] + random.choice(LETTERS) * random.randint(1, 300) + text[at + random.randint(0, 3):]
    return text.encode(errors="surrogatepass")


def change_somewhere(whole):
    """Replaces a value at a random place."""
    place = whole
    while True:
        names = list(place) if isinstance(place, dict) else list(range(len(place)))
        name = random.choice(names)
        inner = place[name]
        if not isinstance(inner, (dict, list)) or not inner or random.random() < 0.2:
            place[name] = another(inner)
            return
        place = inner


def another(value):
    kind = random.randrange(9)
    if kind == 0:
        return None
    if kind == 1:
        return [value] * random.choice((0, 1, 3, 1000))
    if kind == 2:
        return {} if random.random() < 0.5 else {"a": value}
    if kind == 3:
        return json.dumps(value)
    if kind == 4:
        return "".join(random.choices(LETTERS, k=random.randint(0, 30))) + str(value)[:100]
    if kind == 5 and isinstance(value, list):
        return value * random.choice((2, 100))
    return random.choice(NUMBERS) if kind < 8 else str(random.choice(NUMBERS))
