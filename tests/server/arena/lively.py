"""An open or timed room where strangers eat, grow and fight."""
from arena.modes import HAS_TIME
from arena.rooms import Room
from arena.versus import STRANGERS


class Lively(Room):
    def __init__(self, *details):
        super().__init__(*details)
        for name, skin in STRANGERS.items():
            self.join_by_script(name, skin, "feast")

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
