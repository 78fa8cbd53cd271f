"""How the modes of matches differ."""

FREE_FOR_ALL, TIMED, PARTY, VERSUS, OPEN, OPEN_WITH_CHESTS, ROYALE, RANKED = 1, 3, 4, 5, 7, 8, 9, 10
MONSTERS = {OPEN, OPEN_WITH_CHESTS, ROYALE}  # can appear there, so frames also send kinds and revivals
SIDES = {VERSUS, RANKED}  # fight each other
HAS_TIME = {TIMED}  # whoever falls comes back until it is up
KILLS_RANK = HAS_TIME | SIDES
TELLS_END = HAS_TIME | SIDES  # in other modes players ask whether their time is over
PARTY_MAPS = VERSUS_MAPS = range(10, 18)
CHEST_MAP = 23
ROYALE_MAPS = 27, 28
FIRST_MAP = 18  # of the four arenas: their numbers follow


def map_of(mode, arena):
    return CHEST_MAP if mode == OPEN_WITH_CHESTS else FIRST_MAP + max(1, min(4, arena))
