"""Several players at once, each a stage of its own, on one server of the tests."""
import json
import subprocess
import sys
import urllib.request
from pathlib import Path

ROOT = Path(__file__).parents[2]


def start(*command):
    return subprocess.Popen(command, stdin=subprocess.PIPE, stdout=subprocess.PIPE, text=True)


class Server:
    def __init__(self, **rooms):
        self.process = start(ROOT / "tests/server/run")
        self.address = "http://127.0.0.1:" + self.process.stdout.readline().split()[1]
        self.ask("rooms", rooms)

    def ask(self, what, wanted=None):
        body = None if wanted is None else json.dumps(wanted).encode()
        request = urllib.request.Request(f"{self.address}/test/{what}", body, {"Content-Type": "application/json"})
        return json.load(urllib.request.urlopen(request))

    def change(self, name, **fields):
        """The hero of that name, in the newest room."""
        room = self.ask("rooms")[-1]
        entity = next(hero["entity"] for hero in room["heroes"] if hero["name"] == name)
        self.ask("room", {"room": room["number"], "hero": entity, "set": fields})

    def end_match(self):
        """In the newest room. A clock would end it before a busy machine has brought everybody there."""
        self.ask("room", {"room": self.ask("rooms")[-1]["number"], "open_time": 0})


class Player:
    def __init__(self, name, seed, screen, server, stage, folder):
        self.name = name
        self.process = start(stage, "/dev/stdin", folder)
        self.tell(f"screen {screen}", f"seed {seed}", "set guide 1", f'set nickname "{name}"', "set goldCoinCount 90000",
                  f"server {server.address}", "boot")

    def tell(self, *lines):
        self.process.stdin.write("\n".join(lines) + "\n")
        self.process.stdin.flush()

    def ask(self, command):
        """What the stage prints for it."""
        self.tell(command, "get nickname")
        told = []
        for line in self.process.stdout:
            if line.strip() == f'"{self.name}"':
                return told
            told.append(line.rstrip("\n"))
        sys.exit(f"{self.name}'s game has ended")

    def catch_up(self):
        """Until it has done all that it was told. Each game has a clock of its own: who waits for another one's deed
        begins after that."""
        self.ask("heroes")

    def texts(self, panel):
        """What stands there, by the end of its path."""
        lines = [line.partition(" label ") for line in self.ask("see") if f"{panel}/" in line]
        return {path.partition(f"{panel}/")[2]: rest.split('"')[1] for path, label, rest in lines if label}

    def invitation(self):
        """What stands in the link that was shared last, behind the address: the phone gives it to the game."""
        return self.ask("shared")[-1].split("/join/")[1].split()[0]


def end(server, players):
    for player in players:
        player.tell("quit")
        player.process.stdin.close()
    for player in players:
        assert player.process.wait() == 0, player.name
    server.process.stdin.close()
