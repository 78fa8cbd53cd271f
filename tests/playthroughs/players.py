"""Several players at once, each on a stage of its own, with one of the tests' servers."""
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
        self.process = start(ROOT / "tests/server/run", "--http=0", "--ws=0")
        self.address = "http://127.0.0.1:" + self.process.stdout.readline().split()[1]
        self.ask("rooms", rooms)

    def ask(self, what, wanted=None):
        body = None if wanted is None else json.dumps(wanted).encode()
        request = urllib.request.Request(f"{self.address}/test/{what}", body, {"Content-Type": "application/json"})
        return json.load(urllib.request.urlopen(request))

    def change(self, name, **fields):
        """Changes the hero of that name in the newest room."""
        room = self.ask("rooms")[-1]
        entity = next(hero["entity"] for hero in room["heroes"] if hero["name"] == name)
        self.ask("room", {"room": room["number"], "hero": entity, "set": fields})

    def end_match(self):
        """Ends the match in the newest room: a clock might do so before a busy machine has everybody there."""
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
        """Sends a command, and returns the lines that the stage prints for it."""
        self.tell(command, "get nickname")
        told = []
        for line in self.process.stdout:
            if line.strip() == f'"{self.name}"':
                return told
            told.append(line.rstrip("\n"))
        sys.exit(f"{self.name}'s game has ended")

    def catch_up(self):
        """Waits until the player has done everything it was told. Each game has its own clock, so whoever waits for
        what another player does must begin after that."""
        self.ask("heroes")

    def texts(self, panel):
        """The texts on a panel, by the ends of their paths."""
        lines = [line.partition(" label ") for line in self.ask("see") if f"{panel}/" in line]
        return {path.partition(f"{panel}/")[2]: rest.split('"')[1] for path, label, rest in lines if label}

    def invitation(self):
        """The last part of the link that was shared last, which the phone passes on to the game."""
        return self.ask("shared")[-1].split("/join/")[1].split()[0]


def end(server, players):
    for player in players:
        player.tell("quit")
        player.process.stdin.close()
    for player in players:
        assert player.process.wait() == 0, player.name
    server.process.stdin.close()
