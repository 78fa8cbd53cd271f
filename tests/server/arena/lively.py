"""An open or timed room where strangers eat, grow and fight. For each who falls, another one comes."""
from arena.food import FAR, Food
from arena.rooms import Room
from arena.versus import STRANGERS


class Lively(Room):
    def __init__(self, *details):
        super().__init__(*details)
        self.food = Food(self.ground, *FAR)
        for name, skin in STRANGERS.items():
            self.join_by_script(name, skin, "feast")

    def step(self):
        super().step()
        for fallen in [self.heroes[entity] for entity in self.scripts if self.heroes[entity].is_down]:
            self.remove(fallen.entity)
            self.join_by_script(fallen.name, fallen.skin, "feast").kills = fallen.kills  # they rank a timed room
