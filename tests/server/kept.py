"""Accounts that outlast the server, for those who want to look around in the game: ./play server"""
import asyncio
import itertools
import json
import os
from contextlib import suppress

from accounts import AT_SYNC, Accounts
from today import today

# The first evening begins with the lessons, and everything is open. The second brings what others have after weeks, so
# that there is something to see everywhere: money, egg coins, points for the festival, and nearly all pieces of a hero.
WELCOME = {"festival": {"weekend": "rich", "christmas": "rich"}, "eggs": {"weekend": "rich"},
           "goods": "500:0,601:0,602:0", "gifts": {"week": "new"}, "mail": "live", "board": "live"}
PLENTY, SEASON_POINTS = {401: 2000, 402: 300, 500: 50, 601: 100, 602: 500, 1201: 24}, 350
PAUSE = 1  # seconds between two looks at what has changed


class KeptAccounts(Accounts):
    """Reads the accounts from a file, and writes them there again and again."""

    def __init__(self, file):
        super().__init__()
        self.file = file
        self.written = ""
        if os.path.exists(file):
            with open(file, encoding="utf-8") as kept:
                self.written = kept.read()
        for fields in json.loads(self.written or "[]"):
            vars(super().of_device(fields["hardid"])).update(fields)
        AT_SYNC.insert(0, welcome_back)  # before the new day is counted

    def of_device(self, hardid):
        is_new = hardid not in self.by_device
        account = super().of_device(hardid)
        if is_new:
            account.set(WELCOME)
        return account

    def rooms(self):
        """Numbers of rooms that no account knows yet, since each pays only once for a match."""
        known = (room for one in self.by_user.values() for room in (*one.settled, *one.gifts["hunt"]["rooms"]))
        return itertools.count(1 + max(known, default=0))

    def write(self):
        text = json.dumps([vars(account) for account in self.by_user.values()], ensure_ascii=False)
        if text == self.written:
            return
        with open(f"{self.file}.new", "w", encoding="utf-8") as fresh:
            fresh.write(text)
        os.replace(f"{self.file}.new", self.file)
        self.written = text

    async def keep(self):
        while True:
            await asyncio.sleep(PAUSE)
            with suppress(OSError):  # a full disk may have room again
                self.write()


def welcome_back(account):
    """On top of what the device brings, which may know more than the server."""
    if account.profile["userSevenLoginCount"] == 1 and account.gifts["day"] < today():
        account.give(PLENTY)
        account.profile["qualifyingScore"] += SEASON_POINTS
