"""The battle socket. A client that was paired connects to /room/entity; so far the server only listens."""
import asyncio
import json

from aiohttp import WSMsgType, web


class Battle:
    """All open battle sockets. What players send is noted as it comes."""

    def __init__(self, seen, faults):
        self.seen = seen
        self.faults = faults

    async def connect(self, request):
        room, entity = int(request.match_info["room"]), int(request.match_info["entity"])
        fault = self.faults.take("socket")
        kind = fault.kind if fault else None
        self.seen.note("connect", room=room, entity=entity, fault=kind)
        if kind == "refuse":
            return web.Response(status=403)
        if kind == "missing":
            await asyncio.Event().wait()

        socket = web.WebSocketResponse(autoping=kind != "silence")
        await socket.prepare(request)
        if kind == "close":
            asyncio.get_running_loop().call_later(fault.ms / 1000, lambda: asyncio.ensure_future(socket.close()))
        async for message in socket:
            if message.type in (WSMsgType.TEXT, WSMsgType.BINARY):
                self.seen.note("message", room=room, entity=entity, **read_message(message))
        self.seen.note("disconnect", room=room, entity=entity, code=socket.close_code)
        return socket


def read_message(message):
    """Players speak JSON text, one object a message."""
    if message.type == WSMsgType.BINARY:
        return {"content": message.data.hex(), "wrong": "binary"}
    try:
        content = json.loads(message.data)
    except (ValueError, RecursionError):
        return {"content": message.data, "wrong": "not JSON"}
    return {"content": content, "wrong": None if isinstance(content, dict) else "no JSON object"}
