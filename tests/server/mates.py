"""Who played with whom, who is online, and the invitations that players send each other."""
import json
import time
from collections import defaultdict

from replies import MESSAGE_DOWN, MESSAGE_UP, answers
from wire import Malformed

PRESENCE, INVITE, MESSAGES, RECENT = 20, 21, 22, 29
FREE, IN_MATCH, OFFLINE = 0, 1, 3
PATIENCE = 50  # seconds without a message after which a player is offline
MOST = 12


class Mates:
    def __init__(self):
        self.of = defaultdict(dict)  # by user: the accounts that it played with, the last one last
        self.heard = {}  # by user: its state, its hero, and when it reported them
        self.inbox = defaultdict(list)  # by user: invitations that it has not seen

    def meet(self, accounts):
        """Notes that these players fight on the same side."""
        for account in accounts:
            for other in accounts:
                if other is not account:
                    self.of[account.user].pop(other.user, None)
                    self.of[account.user][other.user] = other

    def state(self, user):
        state, _, last = self.heard.get(user, (OFFLINE, 0, 0))
        return state if time.monotonic() - last < PATIENCE else OFFLINE

    def recent(self, user):
        return [{"uid": mate.user, "uname": mate.nickname, "state": self.state(mate.user),
                 "icon": self.heard.get(mate.user, (0, 1))[1]} for mate in list(self.of[user].values())[:-MOST - 1:-1]]


def open_messages(mates):
    @answers(PRESENCE, MESSAGE_UP, state=int, skinId=int)
    def presence(account, content):
        mates.heard[account.user] = content["state"], content["skinId"], time.monotonic()
        return {}

    @answers(INVITE, MESSAGE_UP, toUser=str, fromUser=int, fromUserName=str, fromTeamId=str)
    def invite(account, content):
        if content["fromUser"] != account.user:
            raise Malformed("an invitation in another's name")
        mates.inbox[int(content["toUser"])].append(content)
        return {}

    @answers(MESSAGES, MESSAGE_DOWN)
    def messages(account, content):
        return {"msessage": json.dumps(mates.inbox.pop(account.user, []), ensure_ascii=False)}

    @answers(RECENT, userid=int, idType=int)
    def recent(account, content):
        return {"r_teams": json.dumps(mates.recent(account.user), ensure_ascii=False)}
