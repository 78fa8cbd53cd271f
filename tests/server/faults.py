"""Replies that go wrong on purpose, so that a test can see what the game makes of them."""
import asyncio
import itertools
import json
from collections import defaultdict
from dataclasses import dataclass, field

from aiohttp import web

import lies

PAGE = "<html><body>Bad Gateway</body></html>"
GUESTS = itertools.count(1)
HUGE = 16 << 20
DEEP = 100_000


@dataclass
class Fault:
    kind: str
    ms: int = 0
    code: int = -1  # of a refusal
    released: asyncio.Event = field(default_factory=asyncio.Event)  # of a "held" reply


class Faults:
    """The faults that are still due, by type of request, in the order in which they were set."""

    def __init__(self):
        self.waiting = defaultdict(list)
        self.held = defaultdict(list)

    def add(self, key, kind, times=1, ms=0, code=-1):
        if kind not in {"socket": SOCKET_KINDS, "frame": FRAMES}.get(key, (*KINDS, LATE, HELD, REFUSED, REPEATED)):
            raise ValueError(f"no such fault: {kind}")
        waited = len(self.waiting[str(key)])
        if times == 0:  # cancels those that are still due
            self.waiting[str(key)].clear()
        self.waiting[str(key)] += [Fault(kind, ms, code)] * times
        return waited

    def take(self, key):
        waiting = self.waiting[str(key)]
        fault = waiting.pop(0) if waiting else None
        if fault and fault.kind == HELD:
            self.held[str(key)].append(fault)
        return fault

    def release(self, key):
        """Sends the replies that were held. One that was to be held is sent at once when its request comes."""
        for fault in self.held.pop(str(key), []) + self.waiting[str(key)]:
            fault.released.set()


def text_reply(text, status=200, kind="application/json"):
    return web.Response(text=text, status=status, content_type=kind)


async def missing(request, text, fault):
    await asyncio.Event().wait()


async def doubled(request, text, fault):
    """Sends the whole reply twice on one connection, the second time at once or later. The game must not take that
    for the reply to its next request."""
    body = text.encode()
    whole = f"HTTP/1.1 200 OK\r\nContent-Type: application/json\r\nContent-Length: {len(body)}\r\n\r\n".encode() + body
    connection = request.transport
    if fault.ms:
        connection.write(whole)
        await asyncio.sleep(fault.ms / 1000)
        connection.write(whole)
    else:
        connection.write(whole * 2)
    connection.close()
    return web.Response()


async def dropped(request, text, fault):
    """The connection ends instead of a reply, though the request was read."""
    request.transport.abort()
    return web.Response()


async def cut(request, text, fault):
    """The connection ends in the middle of the reply."""
    body = text.encode()
    response = web.StreamResponse()
    response.content_length = len(body)
    await response.prepare(request)
    await response.write(body[:len(body) // 2])
    request.transport.close()
    return response


async def half(request, text, fault):
    """A complete HTTP reply with only half of its text."""
    return text_reply(text[:len(text) // 2])


async def not_json(request, text, fault):
    """The log-in page of a hotel's network, which is never the same twice."""
    link = f"http://10.0.0.1/login?guest={next(GUESTS)}"
    return text_reply(f"<html>\n<script>\nlocation = '{link}'\n</script>\n</html>\n", kind="text/html")


async def error(request, text, fault):
    """"500" has done what was asked, "down" has not."""
    return text_reply(PAGE, status=500, kind="text/html")


async def empty(request, text, fault):
    return text_reply("")


async def bare(request, text, fault):
    """The server has done what was asked, but does not say what that has brought."""
    return text_reply(json.dumps({**json.loads(text), "data": {}}))


def in_quotes(value):
    if isinstance(value, dict):
        return {name: in_quotes(part) for name, part in value.items()}
    if isinstance(value, list):
        return [in_quotes(part) for part in value]
    return str(value) if isinstance(value, (int, float)) else value


async def quoted(request, text, fault):
    """Each number is written as a text."""
    whole = json.loads(text)
    return text_reply(json.dumps({**whole, "data": in_quotes(whole.get("data"))}))


async def huge(request, text, fault):
    return text_reply(json.dumps({"code": 0, "message": "x" * HUGE, "data": {}}))


async def deep(request, text, fault):
    return text_reply('{"code":0,"data":' + '{"data":' * DEEP + "0" + "}" * DEEP + "}")


async def lying(request, text, fault):
    return web.Response(body=lies.reply(text), content_type="application/json")


DOWN = "down"  # the server does nothing, and answers with 500
KINDS = {"missing": missing, "doubled": doubled, "dropped": dropped, "cut": cut, "half": half, "not json": not_json,
         "bare": bare, "quoted": quoted, "lying": lying, "500": error, "empty": empty, "huge": huge, "deep": deep,
         DOWN: error}
LATE = "late"
HELD = "held"  # late, too, but until the test releases it
REFUSED = "refused"  # the server does nothing, and says so
IDLE = (DOWN, REFUSED)
REPEATED = "repeated"  # the last reply to a request of that type comes again
SOCKET_KINDS = ("refuse", "missing", "close", "silence")
FRAMES = {"status": lambda frame: frame[:2] + b"\3" + frame[3:],
          "cut": lambda frame: frame[:len(frame) // 2],
          "crowd": lies.crowd,
          "lying": lies.frame,
          "empty": lambda frame: frame[:lies.HEAD],  # nobody is there any more
          "huge": lambda frame: frame + bytes(HUGE),
          "missing": lambda frame: None,
          "last": lambda frame: frame}  # the connection ends after it


async def send(request, text, fault, usual=None):
    """Answers with this text, or as the fault wants it."""
    kind = fault and fault.kind
    if kind == LATE:
        await asyncio.sleep(fault.ms / 1000)
    elif kind == HELD:
        await fault.released.wait()
    if kind in KINDS:
        return await KINDS[kind](request, text, fault)
    return text_reply(text) if usual is None else usual
