"""The ground of a map, as the game's own files describe it: where one can stand, and what waits there."""
import random
import re
import xml.etree.ElementTree as xml
from functools import cache
from pathlib import Path

ASSETS = Path(__file__).parents[2] / "assets"
FREE = 0
MIDDLE = 22  # on large maps players and food are brought together, so far from their middle


class Ground:
    def __init__(self, number):
        drawn = xml.parse(ASSETS / "map" / f"map{number}.tmx").getroot()
        rows = [[int(cell) for cell in line.split(",") if cell.strip()]
                for line in drawn.find("layer/data").text.split("\n") if line.strip()]
        self.half = len(rows) / 2
        self.free = [(column + 0.5 - self.half, self.half - row - 0.5) for row, cells in enumerate(rows)
                     for column, cell in enumerate(cells) if cell == FREE]
        layout = xml.parse(ASSETS / "prefab" / "Obstacle" / f"obstacle{number}.xml").getroot()
        self.spikes, self.saws, self.chests = (places(layout, name) for name in ("spikes", "circularSaw", "eatTime"))

    def anywhere(self, within=MIDDLE):
        return random.choice(self.free_within(within))

    @cache
    def free_within(self, reach):
        return [(x, z) for x, z in self.free if max(abs(x), abs(z)) < reach]


def places(layout, name):
    """The parts of that name, by their numbers."""
    found = {}
    for part in layout.iter("object"):
        if numbered := re.fullmatch(name + r"(\d+)", part.get("name", "")):
            x, _, z = map(float, part.get("position").split())
            found[int(numbered[1])] = (x, z)
    return found


@cache
def ground(number):
    return Ground(number)
