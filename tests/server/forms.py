"""The different ways in which servers may write the same reply. The game must understand them all alike."""
import json
from collections import Counter
from dataclasses import dataclass
from typing import Callable

from aiohttp import web
from aiohttp.web import ContentCoding

MARK = b"\xef\xbb\xbf"  # of UTF-8, as some editors and servers put it before a text


def compact(reply):
    return json.dumps(reply, ensure_ascii=False).encode()


def spread(reply):
    """Written over many lines, with letters beyond ASCII as codes."""
    return json.dumps(reply, indent=4).encode() + b"\r\n"


def everywhere(change):
    """Changes each object and each list of a reply, the inner ones first."""
    def changed(value):
        if isinstance(value, dict):
            return change({name: changed(part) for name, part in value.items()})
        return change([changed(part) for part in value]) if isinstance(value, list) else value
    return changed


def backwards(value):
    return dict(reversed(value.items())) if isinstance(value, dict) else value


def with_news(value):
    """Adds members that the game does not know, or not there, but not to objects with numbered members, which are
    really lists."""
    is_record = isinstance(value, dict) and not any(name[:1].isdigit() for name in value)
    return {"later": {"a": [{"b": 1.5e300}, None]}, "userId": 4242, **value, "Code": "7"} if is_record else value


def with_nulls(value):
    """Adds a null after the last object of a list, as some servers do."""
    has_objects = isinstance(value, list) and value and isinstance(value[-1], dict)
    return [*value, None] if has_objects else value


def folded(reply):
    """Writes the data as a text, beside a message that looks like data."""
    if isinstance(reply.get("data"), dict):
        reply = {**reply, "data": json.dumps(reply["data"])}
    return {**reply, "message": 'say "{hi}"}'}


# Numbers in rooms that a server may also write as texts
FIGURES = {"hp", "dhp", "uid", "exp", "max", "etime", "fight", "topFight", "skinId", "x", "y", "vx", "vy", "time",
           "createTime", "beginTime", "enterRoomTime", "gameStartTime", "radius", "diagnoseOpen", "delayTolerate",
           "framePerMilliseconds"}


def with_texts(value):
    if not isinstance(value, dict):
        return value
    return {name: str(part) if name in FIGURES and isinstance(part, (int, float)) else part
            for name, part in value.items()}


def of_rooms(change):
    def changed(reply):
        return change(reply) if "entities" in str(reply.get("data")) else reply
    return changed


NEEDED = {"gamedata", "entities", "room", "state"}


def poorer(change):
    """Changes every part of the data that the game can do without."""
    def changed(reply):
        data = reply.get("data")
        if not isinstance(data, dict):
            return reply
        parts = {name: part if name in NEEDED else change(part) for name, part in data.items()}
        return {**reply, "data": {name: part for name, part in parts.items() if part is not ABSENT}}
    return changed


ABSENT = object()


@dataclass
class Form:
    change: Callable = lambda reply: reply
    write: Callable = compact
    packing: ContentCoding = None
    in_pieces: bool = False

    def response(self, reply):
        response = web.Response(body=self.write(self.change(reply)), content_type="application/json")
        if self.packing:
            response.enable_compression(self.packing)
        if self.in_pieces:
            response.enable_chunked_encoding()
        return response


ALIKE = {"compact": Form(), "backwards": Form(everywhere(backwards)), "with news": Form(everywhere(with_news)),
         "packed": Form(packing=ContentCoding.gzip), "folded": Form(folded), "with nulls": Form(everywhere(with_nulls)),
         "marked": Form(write=lambda reply: MARK + compact(reply)),
         "with texts": Form(of_rooms(everywhere(with_texts))),
         "spread": Form(write=spread, in_pieces=True), "deflated": Form(folded, packing=ContentCoding.deflate)}
POORER = {"absent": Form(poorer(lambda part: ABSENT)), "null": Form(poorer(lambda part: None)),
          "empty": Form(poorer(lambda part: part if isinstance(part, (int, float)) else type(part)()))}


ALL = ALIKE | POORER


class Forms:
    """Each reply to a type of request has another form than the one before, unless a test has set one."""

    def __init__(self):
        self.wanted = None
        self.sent = Counter()

    def next(self, key):
        names = list(ALIKE)
        self.sent[key] += 1
        return self.wanted or names[self.sent[key] % len(names)]
