"""The battle socket. A paired client connects to /room/entity, reports what its hero does, and is sent the state of
the room twenty times a second."""
import asyncio

from aiohttp import WSMsgType, web

from faults import FRAMES
from wire import Malformed, check_fields, read_json

MESSAGE = {"roomId": int, "entityId": int, "x": int, "y": int, "w": int, "h": int, "timestamp": int, "protocl": int,
           "version": str, "taskId": str, "pairType": int, "isRestart": int, "args": dict}
NUMBER = (int, float)
ARGS = {"skillMoveX": NUMBER, "skillMoveY": NUMBER, "skillTime": int, "hpMax": NUMBER, "moving": int, "skillId": int,
        "attEntityId": int, "attEntityX": int, "attEntityY": int, "skillErp": NUMBER, "skillRefHp": NUMBER,
        "eatObjId": int, "eatObjType": int, "roomType": int}
NOTED = 2000  # messages; a match of half an hour sends 40,000


# A close frame. The client answers it and disconnects. If the server disconnected first, the client's next message
# would break the connection, and the client would restore that at once.
GOODBYE = bytes.fromhex("880203e8")


class Battle:
    """All open battle sockets. Messages of players are noted as they come."""

    def __init__(self, rooms, seen, faults):
        self.rooms = rooms
        self.seen = seen
        self.faults = faults
        self.noted = 0

    async def connect(self, request):
        number, entity = int(request.match_info["room"]), int(request.match_info["entity"])
        fault = self.faults.take("socket")
        kind = fault.kind if fault else None
        self.seen.note("connect", room=number, entity=entity, fault=kind)
        if kind == "refuse":
            return web.Response(status=403)
        if kind == "missing":
            await asyncio.Event().wait()

        socket = web.WebSocketResponse(autoping=kind != "silence")
        await socket.prepare(request)
        if kind == "close":
            asyncio.get_running_loop().call_later(fault.ms / 1000, lambda: asyncio.ensure_future(socket.close()))
        room = self.rooms.by_number.get(number)
        if room and kind != "silence":
            room.sockets[entity] = send = self.sender(socket, request.transport)
            if hero := room.heroes.get(entity):
                hero.level = max(hero.level, hero.grown)
                if not hero.has_come:
                    hero.has_come, hero.entered = True, room.now()
        async for message in socket:
            if message.type in (WSMsgType.TEXT, WSMsgType.BINARY):
                self.hear(room, number, entity, message)
        if room and kind != "silence" and room.sockets.get(entity) is send:
            del room.sockets[entity]
        self.seen.note("disconnect", room=number, entity=entity, code=socket.close_code)
        return socket

    def sender(self, socket, transport):
        has_left = False

        async def send(frame):
            """Sends a frame, or what a fault makes of it. Clients that are too slow miss some."""
            nonlocal has_left
            if socket.closed or has_left or transport.get_write_buffer_size():
                return
            fault = self.faults.take("frame")
            if fault:
                frame = FRAMES[fault.kind](frame)
            if frame is None:
                return
            try:
                async with asyncio.timeout(0.2):
                    await socket.send_bytes(frame)
            except (ConnectionError, TimeoutError, RuntimeError):
                pass  # the loop over its messages notices the end
            if fault and fault.kind == "last":
                has_left = True
                transport.write(GOODBYE)
        return send

    def hear(self, room, number, entity, message):
        content, wrong = read_message(message)
        if room and wrong is None:
            room.hear(entity, content)
        if wrong or self.noted < NOTED:
            self.noted += 1
            self.seen.note("message", room=number, entity=entity, content=content, wrong=wrong)


def read_message(message):
    """Reads a message, which must be text with one JSON object. Returns its content, and what is wrong with it."""
    if message.type == WSMsgType.BINARY:
        return message.data.hex(), "binary"
    try:
        content = read_json(message.data)
    except (ValueError, RecursionError):
        return message.data, "not JSON"
    if not isinstance(content, dict):
        return content, "no JSON object"
    try:
        check_fields(content, MESSAGE)
        check_fields(content["args"], ARGS)
    except Malformed as problem:
        return content, str(problem)
    return content, None
