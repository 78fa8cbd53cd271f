"""The ranked mode. A player's team gets mates and rivals, its matches count for the season, and a season that ends pays."""
import json
from collections import Counter

from accounts import RANKS
from arena import frames
from arena.modes import RANKED
from arena.rooms import IS_OVER
from replies import Refused, answers
from teams import (AT_REST, CANCEL, COUNTS_DOWN, GATHERS, IS_OVER as IS_CLOSED, LEAVE, PLAYS, SEEKS_MATES, SEEKS_RIVALS,
                   Teams)
from arena.versus import Versus, open_versus

CLAIM, CREATE, START, LOOK, STOP, SETTLE = range(90, 96)
NO_TEAM, SEASON_FIRST, TOO_LATE = -203, -205, -1
IS_FULL = 7
PATIENCE = 20  # requests of another player, after which a silent one has left the queue
WON, LOST = (30, 40), (-20, 10)  # points and coins


class Ranked(Versus):
    """A match that ends by its clock, or when a side has beaten enough rivals."""

    def __init__(self, *details):
        super().__init__(*details, mode=RANKED)
        self.goal = 0
        self.results = {}  # by user: how often it was asked for; True once it was counted

    def beaten(self, side):
        return sum(hero.kills for hero in self.heroes.values() if self.side(hero.entity) == side)

    def step(self):
        super().step()
        if self.time_flag != IS_OVER and max(self.beaten(0), self.beaten(1)) >= self.goal:
            self.open_time = (self.now() - self.created) / 1000 - 0.001

    def count(self, account):
        """Pays the points and coins of a player's match, once."""
        if self.results.get(account.user) is True:
            return
        self.results[account.user] = True
        side = next(self.side(hero.entity) for hero in self.heroes.values() if hero.user == account.user)
        points, coins = WON if self.beaten(side) > self.beaten(1 - side) else LOST
        account.profile["qualifyingScore"] = max(1, account.profile["qualifyingScore"] + points)
        account.pay_match(coins)


class RankedTeams(Teams):
    def __init__(self, rooms):
        super().__init__(rooms)
        self.silence = {}  # by user: requests of each other player since its own last one
        self.last_room = {}  # by user

    @staticmethod
    def player(team):
        return next(iter(team.members.values()))

    def size_of(self, team):
        return self.player(team).account.profile["qualifyingUserCount"]

    def hear(self, user):
        """Measures time by the requests of players, since a busy machine slows all their clocks."""
        for other, questions in self.silence.items():
            questions[user] += other != user
        self.silence[user] = Counter()

    def advance(self):
        for user, team in list(self.of_user.items()):
            if team.state in (SEEKS_MATES, SEEKS_RIVALS, COUNTS_DOWN) and \
                    max(self.silence[user].values(), default=0) > PATIENCE:
                self.leave(user)
        super().advance()
        for team in self.by_id.values():
            if team.state == PLAYS and team.room.time_flag == IS_OVER:
                team.go_on(IS_CLOSED)

    def play(self, team):
        both = [one for one in (team, team.rival) if one]
        room = open_versus(self.rooms, team.side, team.rival.side if team.rival else [], kind=Ranked, size=self.size_of(team))
        room.goal = self.player(team).account.profile["qualifyingKilledNum"]
        for one in both:
            one.room, one.rival = room, None
            self.last_room.update(dict.fromkeys(one.members, room))
            one.go_on(PLAYS)

    def settle(self, account):
        """Counts a player's last match, unless it is still running."""
        room = self.last_room.get(account.user)
        if room and (room.time_flag == IS_OVER or room.number not in self.rooms.by_number):
            room.count(account)


def told(player):
    return {"userId": player.user, "nickName": player.nick, "skinId": player.skin, "status": 0, "inviteId": 0}


def open_ranked(rooms, socket_url):
    teams = RankedTeams(rooms)

    def own(account, content):
        teams.hear(account.user)
        team = teams.find(content["teamId"]) if content["teamId"] in teams.by_id else None
        if team is None or account.user not in team.members:
            raise Refused(NO_TEAM, "no such team")
        return team

    @answers(CREATE, userId=int, skinId=int)
    def create(account, content):
        """Makes a team, or returns the player's present one."""
        if account.profile["canReceiveSeasonReward"]:
            raise Refused(SEASON_FIRST, "the last season's reward comes first")
        teams.advance()
        teams.settle(account)
        team = teams.of_user.get(account.user)
        if team is None or team.state == IS_CLOSED:
            team = teams.create(account, content["skinId"])
        return {"teamId": team.id, "state": GATHERS if team.state in AT_REST else team.state, "number": 1,
                "leaderUserId": account.user, "roomType": RANKED, "members": [told(teams.player(team))],
                "score": account.profile["qualifyingScore"]}

    @answers(START, userId=int, teamId=str)
    def start(account, content):
        team = own(account, content)
        if team.state not in AT_REST or rooms.refusal:
            raise Refused(TOO_LATE, "it cannot begin")
        team.go_on(SEEKS_MATES)

    @answers(LOOK, userId=int, teamId=str, roomType=int, pairType=int, skinId=int)
    def look(account, content):
        team = own(account, content)
        teams.player(team).skin = content["skinId"]  # may change until the match begins
        team.questions[account.user] += 1
        if rooms.ranked_says:
            said = rooms.ranked_says.pop(0)
            if said in (IS_CLOSED, IS_FULL):
                teams.leave(account.user)
            return status(team, said)
        if team.state != PLAYS:
            return status(team, GATHERS if team.state in AT_REST else team.state)
        return {**frames.snapshot(team.room, team.room.heroes.values()), **status(team, PLAYS), "websocketUrl": socket_url(),
                "roomOpenTime": str(round(team.room.open_time)), **rooms.link_settings}

    def status(team, state):
        groups = [{"leaderUserId": one.user, "number": 1, "roomId": 0, "roomType": RANKED, "roomMapId": 0, "status": state,
                   "teamId": team.id if one.account else f"s{one.user}", "teamMembers": [told(one)]}
                  for one in team.side or team.members.values()]
        left = max(0, rooms.counts_down - max(team.questions.values(), default=0)) if state == COUNTS_DOWN else 0
        return {"status": state, "waitDiffTime": left, "operatorType": 0, "playerCount": len(groups), "dataList": groups}

    @answers(STOP, userId=int, teamId=str, operatorType=int)
    def stop(account, content):
        team, way = own(account, content), content["operatorType"]
        if team.state in (COUNTS_DOWN, PLAYS):
            raise Refused(TOO_LATE, "the match is about to begin")
        if way == LEAVE:
            teams.leave(account.user)
        elif way == CANCEL and team.state in (SEEKS_MATES, SEEKS_RIVALS):
            teams.break_up(team, GATHERS)
        return {"operatorType": way}

    @answers(SETTLE, userId=int)
    def settle(account, content):
        """The first replies may come before the match has been counted."""
        room = teams.last_room.get(account.user)
        if room and room.results.setdefault(account.user, 0) is not True:
            room.results[account.user] += 1
            if room.results[account.user] > rooms.counts_late:
                teams.settle(account)
        return {"coin": account.profile["gamedata"]["coin"], "score": account.profile["qualifyingScore"]}

    @answers(CLAIM, userId=int)
    def claim(account, content):
        """Paid once. Another request gets the same reply."""
        held = account.profile
        if held["canReceiveSeasonReward"]:
            held["canReceiveSeasonReward"] = 0
            tier = max((number for number, bounds in enumerate(RANKS) if held["qualifyingScore"] >= bounds[0]), default=0)
            account.season = json.loads(held["qualifyingGameSeasonReward"])[tier]["rewards"]
            for reward in account.season:
                held["gamedata"]["coin"] += int(reward["coinNum"])
                held["gamedata"]["diamond"] += int(reward["diamondNum"])
                if reward["skinIds"]:
                    account.add_hero(int(reward["skinIds"]))
            held["qualifyingScore"] = max(1, held["qualifyingScore"] // 2)
        if not account.season:
            raise Refused(TOO_LATE, "no season has ended")
        won = {reward["type"] for reward in account.season}
        return {"coin": held["gamedata"]["coin"] if "1" in won else 0,
                "diamond": held["gamedata"]["diamond"] if "2" in won else 0,
                "skin": ",".join(reward["skinIds"] for reward in account.season if reward["skinIds"]),
                "score": held["qualifyingScore"]}
