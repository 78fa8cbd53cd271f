"""An open or timed room where strangers eat, grow and fight."""
from arena.food import Food
from arena.modes import TIMED
from arena.rooms import Room
from arena.versus import STRANGERS


# Strangers go where food is. Closer to the middle than elsewhere, they and the player meet.
NEAR = 28, 3


class Lively(Room):
    def __init__(self, *details):
        super().__init__(*details)
        self.food = Food(self.ground, *NEAR)
        for name, skin in STRANGERS.items():
            self.join_by_script(name, skin, "feast")

    def step(self):
        """In a timed room the fallen come back. Elsewhere another stranger comes, who is small yet."""
        super().step()
        if self.mode == TIMED:
            return self.bring_back_the_fallen()
        for fallen in [self.heroes[entity] for entity in self.scripts if self.heroes[entity].is_down]:
            self.remove(fallen.entity)
            self.join_by_script(fallen.name, fallen.skin, "feast")
