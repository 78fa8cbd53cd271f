"""The server's temper. Usually it answers at once, and as the game would like it. With VANTRA_TEMPER=strict it does only
what a server must:

- An answer takes 50 to 700 ms. Beside the code and the data it holds nothing that the game could count on.
- Of the requests that the game repeats by itself, each tenth gets an HTTP 500, and only every other of these was done.
- The clock that says when a room was opened is behind the one in the room's frames.
- An order that it does not know is refused, without the player's balances.
"""
import asyncio
import os
import random
from collections import Counter

from faults import Fault
from replies import FREE_VIDEO, ORDER

IS_STRICT = os.environ.get("VANTRA_TEMPER") == "strict"
BEHIND = 8000 if IS_STRICT else 0  # milliseconds
POLLS = (15, 20, 22, 31, 33, 80, 93)

STEP = 1 / 60  # seconds of the game

chance = random.Random(1)  # of its own, or eggs would hold other prizes
asked = Counter()
steps = 0  # that the game has played so far, if a test counts them


def fault(key, content):
    """What goes wrong with this request."""
    if not IS_STRICT:
        return None
    if key == ORDER and content.get("operateType") != FREE_VIDEO:
        return Fault("refused")
    asked[key] += 1
    if key not in POLLS or asked[key] % 10:
        return None
    return Fault("500" if asked[key] % 20 else "down")


async def think():
    """Takes that long by the clock of the game, which runs faster in a test."""
    pause = chance.randint(3, 42)
    end = steps + pause
    for _ in range(pause * 10):
        if steps >= end:
            break
        await asyncio.sleep(STEP / 10)


def bare(reply):
    """Leaves out what nobody has promised."""
    return {name: reply[name] for name in ("code", "data") if name in reply} if IS_STRICT else reply
