"""Teams that gather for five against five: friends in a room, then strangers who make them five, then a side to beat."""
import itertools
import json
import time
from collections import Counter

from arena import frames
from arena.versus import SIDE, Player, filled, member, open_versus
from replies import Refused, answers
from wire import check_fields

CREATE, LOOK, CHANGE, PAIR, STOP, START = 30, 31, 32, 33, 34, 36
JOIN, QUIT, KICK = 1, 2, 3  # ways to change a team
CANCEL, LEAVE = 1, 2  # ways to stop
GATHERS, SEEKS_MATES, SEEKS_RIVALS, COUNTS_DOWN, _, PLAYS, IS_OVER, BROKE_UP, CANCELLED = range(9)
AT_REST = GATHERS, BROKE_UP, CANCELLED
NO_TEAM, IS_FULL, IS_PAIRING, IS_PLAYING, FAILED = -21, -24, -11, -12, -1


class Team:
    def __init__(self, number):
        self.id = str(number)
        self.members = {}  # by user; the first one leads
        self.state, self.created = GATHERS, int(time.time() * 1000)
        self.questions = Counter()  # requests by user in this state; players send one each second of their own time
        self.side = []  # the members, and the strangers who join them
        self.rival = None  # the other team; none: strangers
        self.room = None

    @property
    def leader(self):
        return next(iter(self.members), 0)

    def go_on(self, state):
        self.state, self.questions = state, Counter()

    def waits(self, seconds):
        return max(self.questions.values(), default=0) <= seconds

    def told(self):
        """The team as its members see it while it gathers."""
        members = [member(player, self.leader, index) for index, player in enumerate(self.members.values())]
        return {"createTime": self.created, "teamId": self.id, "leaderUserId": self.leader, "number": len(members),
                "state": self.state, "roomType": 2, "members": json.dumps(members, ensure_ascii=False)}

    def paired(self):
        """The team as its members see it from then on: their side, in which each stranger forms a team."""
        def one(id, leader, players):
            return {"createTime": self.created, "leaderUserId": leader, "number": len(players), "state": self.state,
                    "teamId": id, "teamMembers": [member(player, leader) for player in players]}
        strangers = [player for player in self.side if not player.account]
        groups = [one(self.id, self.leader, list(self.members.values()))]
        groups += [one(f"s{player.user}", player.user, [player]) for player in strangers]
        count = len(self.members) + len(strangers)
        return {"dataList": groups, "playerCount": count, "tid": int(self.id), "ttid": int(self.id) + 5_000_000_000,
                "state": self.state, "countDownTime": 11, "wariDiffTime": 0}


class Teams:
    def __init__(self, rooms):
        self.rooms = rooms
        self.by_id, self.of_user = {}, {}
        self.numbers = itertools.count(501)

    def create(self, account, skin):
        self.leave(account.user)
        team = Team(next(self.numbers))
        self.by_id[team.id] = team
        return self.enter(team, account, skin)

    def enter(self, team, account, skin):
        team.members[account.user] = Player(account, skin)
        self.of_user[account.user] = team
        return team

    def gather_again(self, team):
        """After a match, whoever of the team comes back first leads it."""
        for user in list(team.members):
            self.leave(user)
        team.go_on(GATHERS)

    def leave(self, user):
        """The others stay together, and the next one leads."""
        team = self.of_user.pop(user, None)
        if team is None:
            return
        del team.members[user]
        if team.state in (SEEKS_MATES, SEEKS_RIVALS, COUNTS_DOWN):
            self.break_up(team, BROKE_UP)
        if not team.members:
            team.go_on(IS_OVER)

    def break_up(self, team, state):
        """The team that it was to play against looks for another."""
        rival, team.rival, team.side = team.rival, None, []
        team.go_on(state)
        if rival:
            rival.rival = None
            rival.go_on(SEEKS_RIVALS)

    def find(self, id):
        self.advance()
        if id not in self.by_id:
            raise Refused(NO_TEAM, "no such team")
        return self.by_id[id]

    def advance(self):
        for team in self.by_id.values():
            if team.state == SEEKS_MATES and not team.waits(self.rooms.finds_mates):
                team.side = filled(list(team.members.values()), self.size_of(team))
                team.go_on(SEEKS_RIVALS)
            if team.state == SEEKS_RIVALS:
                self.find_rival(team)
            if team.state == COUNTS_DOWN and not team.waits(self.rooms.counts_down):
                self.play(team)
            if team.state == PLAYS and (team.room.is_late or team.room.number not in self.rooms.by_number):
                team.go_on(IS_OVER)

    def size_of(self, team):
        return SIDE

    def find_rival(self, team):
        rival = next((other for other in self.by_id.values() if other is not team and other.state == SEEKS_RIVALS), None)
        if rival is None and team.waits(self.rooms.finds_rivals):
            return
        team.rival = rival
        team.go_on(COUNTS_DOWN)
        if rival:
            rival.rival = team
            rival.go_on(COUNTS_DOWN)

    def play(self, team):
        both = [one for one in (team, team.rival) if one]
        room = open_versus(self.rooms, team.side, team.rival.side if team.rival else [])
        for one in both:
            one.room, one.rival = room, None
            one.go_on(PLAYS)


def open_teams(rooms, socket_url):
    teams = rooms.teams = Teams(rooms)

    def pairing(team):
        if team.state != PLAYS:
            return team.paired()
        return {**frames.snapshot(team.room, team.room.heroes.values()), "state": PLAYS, "websocketUrl": socket_url(),
                "roomOpenTime": str(team.room.open_time), **rooms.link_settings}

    @answers(CREATE, userId=int, roomType=int, skinId=int)
    def create(account, content):
        return teams.create(account, content["skinId"]).told()

    @answers(LOOK, userId=int, teamId=str)
    def look(account, content):
        return teams.find(content["teamId"]).told()

    @answers(CHANGE, userId=int, teamId=str, opType=int, kickUid=int)
    def change(account, content):
        team, way = teams.find(content["teamId"]), content["opType"]
        if team.state == IS_OVER and way == JOIN and account.user in team.members:
            teams.gather_again(team)
        if team.state == IS_OVER:
            raise Refused(NO_TEAM, "that team is no more")
        if team.state not in AT_REST:
            raise Refused(IS_PLAYING if team.state == PLAYS else IS_PAIRING, "too late")
        if way == JOIN:
            check_fields(content, {"skinId": int, "nickname": str})
            if len(team.members) == SIDE and account.user not in team.members:
                raise Refused(IS_FULL, "full")
            account.nickname = content["nickname"]
            if account.user not in team.members:
                teams.leave(account.user)
                teams.enter(team, account, content["skinId"])
            return team.told()
        who = account.user if way == QUIT else content["kickUid"]
        if who not in team.members or (way == KICK and team.leader != account.user):
            return False
        teams.leave(who)
        return True

    @answers(START, userId=int, teamId=str)
    def start(account, content):
        team = teams.find(content["teamId"])
        if team.leader != account.user or team.state not in AT_REST or rooms.refusal:
            return False
        team.go_on(SEEKS_MATES)
        return True

    @answers(PAIR, userId=int, teamId=str, pairType=int, tid=int, ttid=int, skinId=int)
    def pair(account, content):
        team = teams.find(content["teamId"])
        if account.user not in team.members:
            raise Refused(NO_TEAM, "not in that team")
        team.members[account.user].skin = content["skinId"]  # may change until the match begins
        team.questions[account.user] += 1
        return pairing(team)

    @answers(STOP, userId=int, teamId=str, operatorType=int)
    def stop(account, content):
        team = teams.find(content["teamId"])
        if account.user not in team.members:
            raise Refused(NO_TEAM, "not in that team")
        if content["operatorType"] == LEAVE:
            teams.leave(account.user)
        elif team.state in (SEEKS_MATES, SEEKS_RIVALS) and team.leader == account.user:
            teams.break_up(team, CANCELLED)
        elif team.state not in AT_REST:
            raise Refused(FAILED, "too late")
        return team.paired()
