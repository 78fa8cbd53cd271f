"""An open or timed room where strangers eat, grow and fight."""
import random

from arena.modes import HAS_TIME
from arena.rooms import Room
from arena.versus import STRANGERS


class Lively(Room):
    def __init__(self, *details):
        super().__init__(*details)
        for name, skin in STRANGERS.items():
            self.join_by_script(name, skin, "feast")
        self.food.place = self.entrance

    def entrance(self, entity=0):
        """Who comes and what grows follows the players, or they would find nothing outside the middle of a large map."""
        players = [(hero.x, hero.y) for hero in self.heroes.values() if hero.user and not hero.is_down]
        return self.ground.near(random.choice(players)) if players else super().entrance(entity)

    def step(self):
        """In a timed room the fallen come back. Elsewhere another stranger comes, who is small yet."""
        super().step()
        if self.mode in HAS_TIME:
            return self.bring_back_the_fallen()
        for fallen in [self.heroes[entity] for entity in self.scripts if self.heroes[entity].is_down]:
            self.remove(fallen.entity)
            self.join_by_script(fallen.name, fallen.skin, "feast")

    def give_up_the_lost(self):
        """Players whose line is lost can come back to their heroes until a timed match ends."""
        if self.mode not in HAS_TIME or self.is_late:
            super().give_up_the_lost()
