"""The food on the ground of a room, and what it is worth."""
import itertools
import random
from dataclasses import dataclass

from arena.ground import MIDDLE

EXPERIENCE, HEALTH, MORE_EXPERIENCE, MORE_HEALTH, SKILL_BOX, CHEST = range(1, 7)
WORTH = {EXPERIENCE: 1, MORE_EXPERIENCE: 5, CHEST: 30, HEALTH: 20, MORE_HEALTH: 50}
BOX_SKILLS = (9, 27, 28, 33, 34, 41)
CHEST_PAUSE = 20  # seconds
FAR = 50, 3  # on large maps: how far from the middle food can lie, and how many times the usual amount
PIECES = {EXPERIENCE: 120, HEALTH: 24, MORE_EXPERIENCE: 16, MORE_HEALTH: 6, SKILL_BOX: 4}


@dataclass
class Piece:
    id: int
    kind: int
    x: float
    y: float
    skill: int = 0
    count: int = 0  # seconds until a chest is back


class Food:
    """Eaten food grows elsewhere, and chests come back to their places."""

    def __init__(self, ground, reach=MIDDLE, times=1):
        self.place = lambda: ground.anywhere(reach)  # where the next piece grows
        self.numbers = itertools.count(100)
        self.pieces = [self.grow(kind) for kind, count in PIECES.items() for _ in range(count * times)]
        self.pieces += [Piece(number, CHEST, *place) for number, place in ground.chests.items()]

    def grow(self, kind):
        return Piece(next(self.numbers) % 32000, kind, *self.place(), skill=random.choice(BOX_SKILLS))

    def eat(self, id, kind):
        """Removes and returns a piece, or returns None if somebody else had it first."""
        for index, piece in enumerate(self.pieces):
            if (piece.id, piece.kind) != (id, kind) or piece.count:
                continue
            if kind == CHEST:
                piece.count = CHEST_PAUSE
            else:
                self.pieces[index] = self.grow(kind)
            return piece
        return None

    def second_passes(self):
        for piece in self.pieces:
            piece.count = max(piece.count - 1, 0)
