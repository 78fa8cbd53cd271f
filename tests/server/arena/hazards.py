"""Spikes that come and go, and saws that move to and fro. Both hurt."""
import math

from arena.fighters import TRAP_PROOF

OUT, BACK = 2, 1
SPIKES_TURN = 3  # seconds
SAW_REACH, SPIKES_REACH = 1.2, 1.3
SAW_WAY, SAW_SPEED = 4, 3
DAMAGE, PAUSE = 12, 0.5


class Hazards:
    def __init__(self, ground):
        self.ground = ground
        self.time = 0
        self.spikes_state = BACK
        self.saws = {}
        self.next_hurt = {}
        self.move(0)

    def move(self, seconds):
        self.time += seconds
        self.spikes_state = OUT if int(self.time / SPIKES_TURN) % 2 else BACK
        phase = self.time * SAW_SPEED / SAW_WAY
        for number, (x, y) in self.ground.saws.items():
            self.saws[number] = (x + SAW_WAY * math.sin(phase), y, math.copysign(1, math.cos(phase)), 0)

    def damage(self, hero):
        """How much they hurt a hero now."""
        if self.time < self.next_hurt.get(hero.entity, 0):
            return 0
        spikes = self.ground.spikes.values() if self.spikes_state == OUT else ()
        near = any(math.dist((hero.x, hero.y), place) < SPIKES_REACH for place in spikes) or \
            any(math.dist((hero.x, hero.y), saw[:2]) < SAW_REACH for saw in self.saws.values())
        if not near:
            return 0
        self.next_hurt[hero.entity] = self.time + PAUSE
        return 0 if hero.health <= DAMAGE and hero.knows(TRAP_PROOF) else DAMAGE
