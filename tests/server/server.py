"""One process with two ports: HTTP for everything asked and answered, WebSocket for battles."""
import argparse
import asyncio
import json
import os
import random
import signal
import threading
from email.utils import formatdate
from importlib import import_module
from pathlib import Path
from types import SimpleNamespace

from aiohttp import web

import faults
import files
import forms
import replies
import telemetry
import temper
from accounts import Accounts
from arena.lively import Lively
from arena.rooms import Rooms
from battle import Battle
from control import Seen, add_control
from gathering import open_gathering
from kept import KeptAccounts
from mates import open_messages
from pairing import open_doors
from party import open_parties
from ranked import open_ranked
from teams import open_teams
from today import now
from wire import Malformed, read_operation, read_raw

for module in sorted(Path(__file__).parent.glob("*.py")):
    if module.stem != "check":
        import_module(module.stem)  # each feature registers its own handlers

LONGEST_LINE = 1 << 20  # a request carries its whole content in its URL


def main():
    options = argparse.ArgumentParser(description="The game server that the tests play against.")
    options.add_argument("--http", type=int, default=8080, help="port for HTTP; 0 picks a free one")
    options.add_argument("--ws", type=int, default=8081, help="port for battle sockets; 0 picks a free one")
    options.add_argument("--keep", default="", help="a file that keeps the accounts; rooms are full of strangers")
    options.add_argument("--report-key", default="", help="the key with which clients sign their reports")
    asyncio.run(serve(options.parse_args()))


async def serve(options):
    random.seed(os.environ.get("VANTRA_SEED", None if options.keep else "1"))  # so that a test can be repeated
    accounts = KeptAccounts(options.keep) if options.keep else Accounts()
    world = SimpleNamespace(accounts=accounts, faults=faults.Faults(), forms=forms.Forms(), seen=Seen(), files={},
                            rooms=Rooms())
    for open_way in (open_doors, open_gathering, open_parties, open_teams, open_ranked):
        open_way(world.rooms, lambda: f"ws://127.0.0.1:{ws_port}")
    open_messages(world.rooms.mates)
    if options.keep:
        world.rooms.numbers, world.rooms.kind = accounts.rooms(), Lively
        keeping = asyncio.ensure_future(accounts.keep())
    http_port = await listen(game_app(world, options.report_key), options.http)
    ws_port = await listen(battle_app(world), options.ws)
    world.files.update(files.shipped(f"http://127.0.0.1:{http_port}"))

    ended = asyncio.Event()
    loop = asyncio.get_running_loop()
    for sign in (signal.SIGTERM, signal.SIGINT, signal.SIGHUP):
        loop.add_signal_handler(sign, ended.set)
    threading.Thread(target=hear_owner, args=(loop, ended), daemon=True).start()
    print(f"http {http_port} ws {ws_port}", flush=True)
    await ended.wait()
    if options.keep:
        keeping.cancel()
        accounts.write()


def hear_owner(loop, ended):
    """Echoes the standard input once the server has handled its events, so that the owner can wait for that. The end
    of the input ends the server."""
    while beats := os.read(0, 4096):
        temper.steps += len(beats)
        loop.call_soon_threadsafe(os.write, 1, beats)
    loop.call_soon_threadsafe(ended.set)


async def listen(app, port):
    """Opens a port on this machine only, and returns its number."""
    runner = web.AppRunner(app, access_log=None, max_line_size=LONGEST_LINE)
    await runner.setup()
    await web.TCPSite(runner, "127.0.0.1", port).start()
    return runner.addresses[0][1]


def battle_app(world):
    app = web.Application()
    app.add_routes([web.get(r"/{room:\d+}/{entity:\d+}", Battle(world.rooms, world.seen, world.faults).connect)])
    return app


def game_app(world, report_key):
    async def operation(request):
        path, _, query = request.raw_path.partition("?")
        return await answer(request, lambda: read_raw(query) or read_operation(query),
                            lambda key, user, content: replies.reply(world.accounts, path, key, user, content))

    async def report(request):
        body = await request.text()
        query = request.raw_path.partition("?")[2]
        return await answer(request, lambda: telemetry.read_report(query, body, report_key), lambda *_: {"code": 0})

    said = {}  # the last reply to each type of request

    async def answer(request, read, reply):
        """Notes a request and answers it, with the fault that is due for its type."""
        note = {"url": request.raw_path}
        try:
            note["key"], note["user"], note["content"] = read()
            fault = world.faults.take(note["key"]) or temper.fault(note["key"], note["content"])
            if fault and fault.kind in faults.IDLE:
                whole = {"code": fault.code, "message": "no", "data": 0 if note["key"] == replies.REGISTER else {}}
            else:
                whole = reply(note["key"], note["user"], note["content"])
            text = json.dumps(temper.bare(whole), ensure_ascii=False)
        except Malformed as problem:
            world.seen.note("request", **note, wrong=str(problem))
            return faults.text_reply(json.dumps({"code": -400, "message": str(problem)}), status=400)
        if fault and fault.kind == faults.REPEATED:
            text = said.get(note["key"], text)
        said[note["key"]] = text
        form = world.forms.next(note["key"])
        world.seen.note("request", **note, wrong=None, fault=fault and fault.kind, form=form)
        if temper.IS_STRICT:
            await temper.think()
        return await faults.send(request, text, fault, forms.ALL[form].response(json.loads(text)))

    async def file(request):
        world.seen.note("file", path=request.path, url=request.raw_path)
        if request.path not in world.files:
            raise web.HTTPNotFound()
        return await faults.send(request, world.files[request.path], world.faults.take(request.path))

    async def tell_date(request, response):
        response.headers["Date"] = formatdate(now() / 1000, usegmt=True)

    app = web.Application(client_max_size=LONGEST_LINE)
    app.on_response_prepare.append(tell_date)
    app.add_routes([web.post(path, operation) for path in replies.PATHS])
    app.add_routes([web.post(telemetry.PATH, report)])
    add_control(app, world)
    app.add_routes([web.get("/{path:.*}", file)])
    return app
