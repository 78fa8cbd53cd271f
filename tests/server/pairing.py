"""How a player comes into a room and leaves it for good."""
from arena import frames
from arena.modes import VERSUS
from arena.versus import Player, open_versus
from replies import Refused, answers

PAIR, QUIT = 12, 19


def open_doors(rooms, socket_url):
    """Registers the requests with which players enter and leave matches."""

    @answers(PAIR, userId=int, w=int, h=int, roomType=int, skinId=int, pairType=int)
    def pair(account, content):
        if rooms.refusal:
            raise Refused(rooms.refusal, "no room")
        if content["pairType"] == VERSUS:  # alone into another match, right after the last one
            room = open_versus(rooms, [Player(account, content["skinId"])], [])
        else:
            room, _ = rooms.join(account, content["pairType"], content["roomType"], content["skinId"])
        return {**frames.snapshot(room), "websocketUrl": socket_url(), "roomOpenTime": str(room.open_time),
                **rooms.link_settings}

    @answers(QUIT, roomId=int, eid=int, uid=int)
    def leave(account, content):
        room = rooms.by_number.get(content["roomId"])
        if room and (hero := room.heroes.get(content["eid"])) and hero.user == account.user:
            room.remove(hero.entity)
        return {}
