"""Reads requests, and checks that they are written correctly."""
import hashlib
import json
import re
from urllib.parse import unquote

PROTOCOL = "27"
TAIL = {"key", "protocolVer", "user", "checkout"}

# What may stand in a value as it is. Not the plus sign: some decoders read it as a blank, some do not.
LEGAL = re.compile(r"(?:[A-Za-z0-9\-._~!$'()*,;:@/?]|%[0-9A-Fa-f]{2})*+")
STILL_ENCODED = re.compile(r"%[0-9A-Fa-f]{2}")


class Malformed(Exception):
    """A request that a real server would refuse, and why."""


def read_query(text, names):
    """The values of a query that must hold exactly these names, each once; decoded once."""
    values = {}
    for part in text.split("&"):
        name, _, value = part.partition("=")
        if name in values:
            raise Malformed(f"'{name}' stands there twice")
        if not LEGAL.fullmatch(value):
            raise Malformed(f"'{name}' is not percent-encoded")
        try:
            values[name] = unquote(value, errors="strict")
        except UnicodeDecodeError:
            raise Malformed(f"'{name}' is not UTF-8") from None
    if values.keys() != set(names):
        wrong = ", ".join(sorted(values.keys() ^ set(names)))
        raise Malformed(f"missing or unexpected in the query: {wrong}")
    return values


def read_operation(text):
    """A request's type, user and content, from a query or a body of the same form."""
    values = read_query(text, TAIL | {"content"})
    if values["protocolVer"] != PROTOCOL or values["checkout"] != "1":
        raise Malformed("another protocol version or checkout")
    return whole_number(values, "key"), whole_number(values, "user"), read_content(values["content"])


# Matches are asked for in another form, with names that have no quotes: content={userId:1001,pairType:8}
RAW = {"12": TAIL | {"content", "lang", "cv", "os"}, "14": TAIL - {"user"}, "19": TAIL - {"user"} | {"content"}}


def read_raw(text):
    """Reads a request in that form; returns None if it has another."""
    names = {part.partition("=")[0] for part in text.split("&")}
    key = next((key for key, wanted in RAW.items() if f"key={key}&" in text and names == wanted), None)
    if key is None:
        return None
    values = read_query(text, RAW[key])
    content = values.get("content", "{}")
    if not re.fullmatch(r"\{(\w+:-?\d+(,\w+:-?\d+)*)?\}", content):
        raise Malformed("the content is no list of numbers in braces")
    numbers = {name: int(number) for name, number in re.findall(r"(\w+):(-?\d+)", content)}
    return int(key), numbers.get("userId", numbers.get("uid", -1)), numbers


def whole_number(values, name):
    if not re.fullmatch(r"0|-?[1-9][0-9]*", values[name]):
        raise Malformed(f"'{name}' is not a whole number")
    return int(values[name])


def read_json(text):
    """Raises a ValueError also for what nobody could write again, such as NaN or half a letter."""
    value = json.loads(text)
    json.dumps(value, ensure_ascii=False, allow_nan=False).encode()
    return value


def read_content(text):
    try:
        content = read_json(text)
    except (ValueError, RecursionError):
        raise Malformed("the content is not JSON") from None
    if not isinstance(content, dict):
        raise Malformed("the content is not a JSON object")
    check_texts(content)
    return content


def check_texts(value):
    """The game never sends a percent sign followed by two hex digits, so a text with these was encoded twice."""
    if isinstance(value, str) and STILL_ENCODED.search(value):
        raise Malformed(f"encoded twice: {value}")
    if isinstance(value, dict):
        value = value.values()
    if not isinstance(value, str) and hasattr(value, "__iter__"):
        for part in value:
            check_texts(part)


def check_fields(content, fields):
    """Checks that every field is there, with a value of its kind."""
    for name, kind in fields.items():
        if name not in content:
            raise Malformed(f"the content lacks '{name}'")
        value = content[name]
        if not isinstance(value, kind) or isinstance(value, bool):
            raise Malformed(f"'{name}' is no {getattr(kind, '__name__', 'number')}")


def signature(key):
    """The digest of the key as this protocol writes it: a byte below 16 gives one digit."""
    return "".join(f"{byte:X}" for byte in hashlib.md5(key.encode()).digest())
