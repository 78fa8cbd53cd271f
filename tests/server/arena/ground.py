"""The ground of a map, as the game's own files describe it: where heroes can stand, and what else is there."""
import math
import random
import re
import xml.etree.ElementTree as xml
from collections import deque
from functools import cache, lru_cache
from pathlib import Path

ASSETS = Path(__file__).parents[3] / "assets"
FREE, POND, GRASS = 0, 3, 7
OPEN = {FREE, GRASS}  # one can walk there
LOW = OPEN | {POND}  # shots fly over it
MIDDLE = 22  # on large maps players and food begin this close to the middle, or to a player
STRAIGHT = (1, 0), (-1, 0), (0, 1), (0, -1)
SLANTED = (1, 1), (1, -1), (-1, 1), (-1, -1)


class Ground:
    def __init__(self, number):
        drawn = xml.parse(ASSETS / "map" / f"map{number}.tmx").getroot()
        rows = [[int(cell) for cell in line.split(",") if cell.strip()]
                for line in drawn.find("layer/data").text.split("\n") if line.strip()]
        self.half = len(rows) / 2
        self.cells = {(column, row): kind for row, cells in enumerate(rows) for column, kind in enumerate(cells)}
        self.free, self.grass = ([self.middle(cell) for cell, kind in self.cells.items() if kind == wanted]
                                 for wanted in (FREE, GRASS))
        layout = xml.parse(ASSETS / "prefab" / "Obstacle" / f"obstacle{number}.xml").getroot()
        self.spikes, self.saws, self.chests = (places(layout, name) for name in ("spikes", "circularSaw", "eatTime"))

    def anywhere(self, within=MIDDLE):
        return random.choice(self.free_within(within))

    @cache
    def free_within(self, reach):
        return [(x, z) for x, z in self.free if max(abs(x), abs(z)) < reach]

    def near(self, place):
        return random.choice([free for free in self.free if math.dist(free, place) < MIDDLE] or self.free)

    # Finding the way for scripted heroes

    def middle(self, cell):
        return cell[0] + 0.5 - self.half, self.half - cell[1] - 0.5

    def cell(self, place):
        return math.floor(place[0] + self.half), math.floor(self.half - place[1])

    def is_grass(self, place):
        return self.cells.get(self.cell(place)) == GRASS

    def is_clear(self, start, end, over=frozenset(OPEN)):
        """Whether the straight way leads over such cells only. Looks at each half unit, as shots do."""
        reach = math.dist(start, end)
        parts = (min(step / 2 / reach, 1) for step in range(1, math.ceil(2 * reach) + 1))
        along = ((start[0] + (end[0] - start[0]) * part, start[1] + (end[1] - start[1]) * part) for part in parts)
        return all(self.cells.get(self.cell(place)) in over for place in along)

    @lru_cache(maxsize=100)
    def steps_to(self, goal):
        """The distance of each cell from the goal, in steps."""
        steps, todo = {goal: 0}, deque([goal])
        while todo:
            column, row = cell = todo.popleft()
            for across, down in STRAIGHT:
                beside = column + across, row + down
                if beside not in steps and self.cells.get(beside) in OPEN:
                    steps[beside] = steps[cell] + 1
                    todo.append(beside)
        return steps

    def way(self, start, goal):
        """The next place on the way to the goal; None if there is no way, or at its end."""
        steps = self.steps_to(self.cell(goal))
        column, row = here = self.cell(start)
        beside = [(column + across, row + down) for across, down in STRAIGHT]
        beside += [(column + across, row + down) for across, down in SLANTED  # but not across corners
                   if (column + across, row) in steps and (column, row + down) in steps]
        best = min((cell for cell in beside if cell in steps), key=steps.get, default=here)
        return self.middle(best) if steps.get(best, math.inf) < steps.get(here, math.inf) else None


def places(layout, name):
    """The places of the parts with this name, by their numbers."""
    found = {}
    for part in layout.iter("object"):
        if numbered := re.fullmatch(name + r"(\d+)", part.get("name", "")):
            x, _, z = map(float, part.get("position").split())
            found[int(numbered[1])] = (x, z)
    return found


@cache
def ground(number):
    return Ground(number)
