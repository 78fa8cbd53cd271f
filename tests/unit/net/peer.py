#!/usr/bin/python3
"""The server at the other end of these tests. The path of a request tells it what to do: /status/500.

It prints its plain port, its encrypted port and the file of the certificate that it made for itself, and ends when
nobody reads its output any more.
"""
import asyncio
import ctypes
import itertools
import logging
import pathlib
import select
import ssl
import struct
import subprocess
import sys
import tempfile
from socket import SO_LINGER, SOL_SOCKET

from aiohttp import WSMsgType, web

SO_ATTACH_FILTER = 26

sys.dont_write_bytecode = True
sys.path.append(str(pathlib.Path(__file__).parents[2] / "server"))

import faults


async def echo(request):
    return web.Response(body=f"{request.method} {request.query_string} ".encode() + await request.read())


def port_of(request):
    """Tells requests on one connection from those on another."""
    return str(request.transport.get_extra_info("peername")[1])


async def connection(request):
    return web.Response(text=port_of(request))


async def deafen(request):
    """Answers, but from then on nothing reaches this end of the connection, as if its network were gone."""
    drop_all = ctypes.create_string_buffer(struct.pack("HBBI", 6, 0, 0, 0))  # a packet filter that keeps 0 bytes
    program = struct.pack("HP", 1, ctypes.addressof(drop_all))
    request.transport.get_extra_info("socket").setsockopt(SOL_SOCKET, SO_ATTACH_FILTER, program)
    return web.Response(text=port_of(request))


async def status(request):
    return web.Response(status=int(request.match_info["status"]), text="the body", headers={"Location": "/echo?moved"})


async def fault(request):
    wanted = faults.Fault(request.match_info["kind"], int(request.query.get("ms", 0)))
    text = request.query.get("text", '{"code":0}')
    return await faults.send(request, port_of(request) if text == "connection" else text, wanted)


seen = []  # how each socket ended, and what was reported


async def tell_seen(request):
    return web.Response(text="\n".join(seen))


async def report(request):
    seen.append("report " + await request.text())
    return web.Response()


async def refuse(request):
    raise web.HTTPForbidden()


async def missing(request):
    await asyncio.Event().wait()


async def open_socket(request, **options):
    socket = web.WebSocketResponse(compress=False, max_msg_size=0, **options)
    await socket.prepare(request)
    return socket


async def talk(request):
    """Answers each message with a binary one that says what it was."""
    socket = await open_socket(request)
    async for message in socket:
        text = message.type == WSMsgType.TEXT
        await socket.send_bytes(b"text " + message.data.encode() if text else b"binary " + message.data)
    seen.append(f"{request.match_info['kind']} {socket.close_code}")
    return socket


async def silence(request):
    """Takes everything and sends nothing, not even pongs."""
    socket = await open_socket(request, autoping=False)
    async for _ in socket:
        pass
    return socket


async def parts(request):
    """Sends one message in two frames, after a text that is not meant for the game."""
    socket = await open_socket(request)
    await socket.send_str("text")
    request.transport.write(b"\x02\x04one \x80\x03two")
    await socket.receive()
    return socket


async def huge(request):
    socket = await open_socket(request)
    await socket.send_bytes(bytes(faults.HUGE))
    await socket.receive()
    return socket


async def close(request):
    """Closes properly as soon as something comes."""
    socket = await open_socket(request)
    await socket.receive()
    await socket.close(code=4000)
    return socket


async def cut(request):
    """Breaks the connection as soon as something comes."""
    socket = await open_socket(request)
    await socket.receive()
    request.transport.abort()
    return socket


async def leave(request):
    """Sends a last message and a close frame as soon as something comes, and is gone: later messages are rejected."""
    socket = await open_socket(request)
    await socket.receive()
    connection = request.transport
    connection.get_extra_info("socket").setsockopt(SOL_SOCKET, SO_LINGER, struct.pack("ii", 1, 0))
    connection.write(b"\x82\x04last\x88\x02\x03\xe8")
    connection.abort()
    return socket


async def busy(request):
    raise web.HTTPServiceUnavailable()


async def hang_up(request):
    request.transport.abort()
    return web.Response()


async def mute(request):
    """Accepts the connection, and never says a word."""
    await asyncio.sleep(3600)


def in_turn(*kinds):
    """Serves each connection in another way."""
    turns = itertools.cycle(kinds)

    async def serve_socket(request):
        return await next(turns)(request)

    return serve_socket


async def deaf(request):
    """Sends messages for a while before it reads anything."""
    socket = await open_socket(request)
    request.transport.pause_reading()
    for _ in range(int(request.query["times"])):
        await socket.send_bytes(b"still here")
        await asyncio.sleep(0.02)
    request.transport.resume_reading()
    async for _ in socket:
        pass
    return socket


SOCKETS = {each.__name__: each for each in (refuse, missing, talk, silence, parts, huge, close, leave, cut, deaf, busy)}
SOCKETS.update(cut_then_talk=in_turn(cut, talk), cut_then_refuse=in_turn(cut, refuse), mute_then_talk=in_turn(mute, talk),
               starting=in_turn(busy, hang_up, cut, busy, talk))


async def socket(request):
    return await SOCKETS[request.match_info["kind"]](request)


def certificate(folder):
    key, file = folder + "/key.pem", folder + "/certificate.pem"
    subprocess.run(["openssl", "req", "-x509", "-newkey", "rsa:2048", "-nodes", "-keyout", key, "-out", file, "-days",
                    "2", "-subj", "/CN=localhost", "-addext", "subjectAltName=DNS:localhost"],
                   check=True, stderr=subprocess.DEVNULL)
    context = ssl.SSLContext(ssl.PROTOCOL_TLS_SERVER)
    context.load_cert_chain(file, key)
    return context, file


def wait_for_end():
    poll = select.poll()
    poll.register(sys.stdout, 0)
    poll.poll()


async def serve(folder):
    app = web.Application(client_max_size=faults.HUGE)
    app.add_routes([web.route("*", "/echo", echo), web.get("/connection", connection),
                    web.get("/deafen", deafen), web.get("/status/{status}", status), web.get("/seen", tell_seen),
                    web.post("/report", report), web.get("/fault/{kind}", fault), web.get("/socket/{kind}", socket)])
    runner = web.AppRunner(app, access_log=None)
    await runner.setup()
    context, file = certificate(folder)
    await web.TCPSite(runner, "127.0.0.1", 0).start()
    await web.TCPSite(runner, "127.0.0.1", 0, ssl_context=context).start()
    print(*(port for _, port in runner.addresses), file, flush=True)
    await asyncio.get_running_loop().run_in_executor(None, wait_for_end)


logging.disable()  # broken connections are expected here
with tempfile.TemporaryDirectory() as folder:
    asyncio.run(serve(folder))
