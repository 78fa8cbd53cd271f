"""Requests that only tests send: to read what came in, set faults, change an account or a file."""
import time

from aiohttp import web

from forms import ALIKE, POORER
from today import set_now


class Seen:
    """Everything that came in, oldest first."""

    def __init__(self):
        self.notes = []

    def note(self, what, **details):
        self.notes.append({"what": what, "at": int(time.time() * 1000), **details})


def add_control(app, world):
    async def seen(request):
        """All notes, or those whose fields have the values of the query: /test/seen?what=request&key=40
        Without the first ten of them: &after=10"""
        wanted = dict(request.query)
        after = int(wanted.pop("after", 0))
        return web.json_response([note for note in world.seen.notes
                                  if all(str(note.get(name)) == value for name, value in wanted.items())][after:])

    async def set_fault(request):
        """{"key": 40, "kind": "late", "times": 2, "ms": 500}; the key is a request type, a file's path or "socket". A
        refusal may have a "code". Returns how many faults were still due there."""
        wanted = await request.json()
        try:
            return web.json_response(world.faults.add(**wanted))
        except (TypeError, ValueError) as problem:
            raise web.HTTPBadRequest(text=str(problem))

    async def release(request):
        """{"key": 40}: sends the replies to that type of request that a fault has held."""
        world.faults.release((await request.json())["key"])
        return web.json_response({})

    async def get_forms(request):
        return web.json_response({"alike": list(ALIKE), "poorer": list(POORER)})

    async def set_form(request):
        """{"form": "packed"}: the form of all replies from now on. An empty one lets the forms take turns again."""
        world.forms.wanted = (await request.json())["form"]
        return web.json_response({})

    async def get_account(request):
        account = world.accounts.by_user.get(int(request.query["user"]))
        if account is None:
            raise web.HTTPNotFound()
        return web.json_response(vars(account))

    async def set_account(request):
        """{"hardid": "the device", "set": {"profile": {"gamedata": {"coin": 70}}}}; returns the whole account."""
        wanted = await request.json()
        account = world.accounts.of_device(wanted["hardid"])
        try:
            account.set(wanted["set"])
        except KeyError as name:
            raise web.HTTPBadRequest(text=f"an account has no {name}")
        return web.json_response(vars(account))

    async def purchase(request):
        """{"hardid": "the device", "product": "diamonds_60"}: pays for a product and adds its goods to the account.
        Returns what the phone reports to the game."""
        wanted = await request.json()
        return web.json_response(world.accounts.of_device(wanted["hardid"]).buy(wanted["product"]))

    async def set_date(request):
        """{"now": 1740830400000}: sets the server's date and time."""
        set_now((await request.json())["now"])
        return web.json_response({})

    async def set_file(request):
        """Replaces the file whose path is in the query by the body."""
        world.files[request.query["path"]] = await request.text()
        return web.json_response({})

    async def get_rooms(request):
        """All rooms, with those who fight there."""
        return web.json_response([{"number": room.number, "mode": room.mode, "arena": room.arena, "map": room.map,
                                   "heroes": [vars(hero) for hero in room.heroes.values()]}
                                  for room in world.rooms.by_number.values()])

    async def set_rooms(request):
        """{"open_time": 20, "link_settings": {"diagnoseOpen": 1}}: settings of the rooms that open from now on."""
        for name, value in (await request.json()).items():
            setattr(world.rooms, name, value)
        return web.json_response({})

    async def set_room(request):
        """{"room": 1, "open_time": 0, "pause": 0.01, "add": {"name": "Al", "skin": 7, "does": "hunt"}, "hero": 3,
        "set": {"health": 1}}. An added hero may also have "skills" and an "aim", or be a monster, with "monster": 1
        for a huge one. Returns its entity id."""
        wanted = await request.json()
        room = world.rooms.by_number[wanted["room"]]
        for name in {"open_time", "pause", "brings_back"} & wanted.keys():
            setattr(room, name, wanted[name])
        if "hero" in wanted:
            for name, value in wanted["set"].items():
                setattr(room.heroes[wanted["hero"]], name, value)
        if "add" not in wanted:
            return web.json_response({})
        return web.json_response({"entity": room.join_by_script(**wanted["add"]).entity})

    async def call_friend(request):
        """{"to": "invite", "user": 1001}: a friend gathers a team and sends that player a message; returns the last part of
        the link that leads there. To "host" opens a party and returns its code; to "join" enters the player's party."""
        wanted = await request.json()
        user, rooms = wanted["user"], world.rooms
        friend = world.accounts.of_device("a friend's phone")
        friend.nickname = "Ada"
        if wanted["to"] == "join":
            rooms.parties.enter(rooms.parties.of_user[user], friend, 7)
            return web.json_response("")
        if wanted["to"] == "host":
            return web.json_response(rooms.parties.create(friend, 2, 7).id)
        team = rooms.teams.create(friend, 7)
        if wanted["to"] == "invite":
            rooms.mates.inbox[user].append(
                {"toUser": str(user), "fromUser": friend.user, "fromUserName": "Ada", "fromTeamId": team.id})
        return web.json_response(f"{friend.user}_{team.id}")

    app.add_routes([web.get("/test/rooms", get_rooms), web.post("/test/rooms", set_rooms),
                    web.post("/test/room", set_room), web.get("/test/seen", seen), web.post("/test/fault", set_fault),
                    web.post("/test/release", release),
                    web.get("/test/forms", get_forms), web.post("/test/forms", set_form),
                    web.get("/test/account", get_account), web.post("/test/account", set_account),
                    web.post("/test/purchase", purchase), web.post("/test/date", set_date),
                    web.post("/test/file", set_file), web.post("/test/friend", call_friend)])
