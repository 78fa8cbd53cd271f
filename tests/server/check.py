#!/usr/bin/python3
"""Checks the game server itself, as a client would: over HTTP and WebSocket."""
import asyncio
import json
import sys
import tempfile
import time
import unittest
from asyncio.subprocess import PIPE
from pathlib import Path
from urllib.parse import quote

sys.dont_write_bytecode = True

import aiohttp
from yarl import URL

from accounts import rows
from arena.fighters import APPETITE, FEAST, LEARNER, SNACK, TRAP_PROOF, USUAL_HEALTH
from arena.food import HEALTH, MORE_EXPERIENCE
from arena.rooms import Room
from wire import signature

RUN = Path(__file__).with_name("run")
KEY = "check"
PATIENCE = 60  # seconds; only a check that has failed takes so long
ARENA = dict.fromkeys(("arenaId", "unlock", "maxonlineScore", "maxofflineScore", "killonline", "killoffline",
                       "killonlineover", "killofflineover", "maxHPonline", "maxHPoffline", "gameNumber"), 0)


def tail(key, user):
    return f"&key={key}&protocolVer=27&user={user}&checkout=1"


def upload(user, **fields):
    arenas = [{**ARENA, "arenaId": 1}, {**ARENA, "arenaId": 2, "unlock": 1, "maxofflineScore": 50, "killonline": 2}]
    return {"userId": user, "deviceId": "d1", "oldHardid": "", "idType": 0, "timeZone": 20, "channelId": 17,
            "battleReliveType": 0, "ReliveNumEveryBattle": 0, "isDomestic": 0, "currentSkinId": 1,
            "currentResSkinId": 1, "coin": 30, "diamond": 4, "isNewUser": 1, "finalScore": 0,
            "arenaData": {"highFirstUnlock": 0, "list": arenas},
            "skinData": [{"id": 1, "unlock": 1}, {"id": 7, "unlock": 1}], **fields}


def message(**args):
    """A message that reports what a player's hero does in its room."""
    return json.dumps({
        "roomId": 1, "entityId": 1, "x": 150, "y": -200, "w": 1, "h": 1, "timestamp": 5, "protocl": 27,
        "version": "1.0", "taskId": "vantra", "pairType": 8, "isRestart": args.pop("isRestart", 0), "args": {
            "skillMoveX": 1, "skillMoveY": 0, "skillTime": 9, "hpMax": 150, "moving": 1, "skillId": -1,
            "attEntityId": 0, "attEntityX": 0, "attEntityY": 0, "skillErp": 0, "skillRefHp": 0, "eatObjId": -1,
            "eatObjType": -1, "roomType": 1, **args}})


class ServerCheck(unittest.IsolatedAsyncioTestCase):
    async def asyncSetUp(self):
        await self.start()

    async def start(self, *options):
        self.process = await asyncio.create_subprocess_exec(RUN, "--http=0", "--ws=0", "--report-key", KEY, *options,
                                                            stdin=PIPE, stdout=PIPE)
        _, http, _, ws = (await self.process.stdout.readline()).decode().split()
        self.http, self.ws = f"http://127.0.0.1:{http}", f"ws://127.0.0.1:{ws}"
        self.client = aiohttp.ClientSession(
            timeout=aiohttp.ClientTimeout(total=PATIENCE), connector=aiohttp.TCPConnector(force_close=True))  # as the game does

        await self.control("forms", {"form": "compact"})

    async def asyncTearDown(self):
        await self.end()

    async def end(self):
        await self.client.close()
        self.process.stdin.close()
        self.assertEqual(await asyncio.wait_for(self.process.wait(), PATIENCE), 0)

    async def post(self, url, body=""):
        """Posts to a URL without encoding it again."""
        async with self.client.post(URL(self.http + url, encoded=True), data=body) as answer:
            return answer.status, await answer.text()

    async def call(self, key, content, user=-1, path="/vantra/operation"):
        status, text = await self.post(f"{path}?content={quote(json.dumps(content), safe='')}{tail(key, user)}")
        return json.loads(text)

    async def control(self, path, wanted):
        status, text = await self.post("/test/" + path, json.dumps(wanted))
        self.assertEqual(status, 200, text)
        return json.loads(text)

    async def seen(self, **wanted):
        async with self.client.get(self.http + "/test/seen", params=wanted) as answer:
            return await answer.json()

    async def register(self, hardid="d1", name="A&B#ü"):
        reply = await self.call(10, {"userId": -1, "hardid": hardid, "oldHardid": "", "nickName": name})
        return reply["data"]

    async def test_account_chain(self):
        user = await self.register()
        self.assertEqual(await self.register(), user)
        self.assertNotEqual(await self.register("d2"), user)
        self.assertEqual((await self.seen(key="10"))[0]["content"]["nickName"], "A&B#ü")

        config = await self.call(63, {"userId": user, "version": 25, "isDomestic": 0}, user)
        self.assertIn("homeModeRun", config["data"])

        first = (await self.call(40, upload(user), user))["data"]
        self.assertEqual(first["gamedata"], {"coin": 30, "diamond": 4, "arenaList": "2", "skinList": "1,7"})
        self.assertEqual({name: value for name, value in first["arenaData"][1].items() if value},
                         {"arenaId": 2, "unlock": 1, "maxofflineScore": 50, "killonline": 2})
        again = (await self.call(40, upload(user, coin=99), user))["data"]
        self.assertEqual(again["gamedata"]["coin"], 99)
        self.assertTrue(again["propAllStr"].startswith("401:99,402:4"))

        await self.control("account", {"hardid": "d1", "set": {"profile": {"gamedata": {"coin": 70}}}})
        self.assertEqual((await self.call(40, upload(user), user))["data"]["gamedata"]["coin"], 70)
        self.assertEqual((await self.call(40, upload(5), 5))["code"], -22)

    async def start_kept(self):
        """Starts the server again, with accounts that it keeps. Returns the option for that."""
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        kept = f"--keep={folder.name}/accounts.json"
        await self.end()
        await self.start(kept)
        return kept

    async def test_kept_accounts_outlast_a_restart(self):
        kept = await self.start_kept()
        user = await self.register()
        first = (await self.call(40, upload(user), user))["data"]["gamedata"]
        bought = await self.control("purchase", {"hardid": "d1", "product": "diamonds_60"})
        await self.end()
        await self.start(kept)
        self.assertEqual(await self.register(), user)
        again = (await self.call(40, upload(user, coin=first["coin"], diamond=bought["count"]), user))["data"]["gamedata"]
        self.assertEqual(again, {**first, "diamond": bought["count"], "skinList": again["skinList"]})
        self.assertGreater(len(again["skinList"]), len(first["skinList"]), "the hero of the first purchase")
        coins = []
        for day in (1, 2):
            await self.control("date", {"now": int(time.time() + day * 86400) * 1000})
            coins.append((await self.call(40, upload(user), user))["data"]["gamedata"]["coin"])
        self.assertEqual(coins, [2030, 30], "the second day brings plenty")

    async def test_matches_pay_up_to_the_limit_of_the_day(self):
        user = await self.register()
        match = {"userId": user, "roomId": -1, "online": 2, "coinNum": 300, "log": "", "score": 0, "pairType": 1,
                 "addProcess": 0}
        for paid in (300, 500, 500):
            result = (await self.call(37, match, user))["data"]
            self.assertEqual((result["coin"], result["dayNum"]), (paid, paid))
            day = (await self.call(61, {"userId": user}, user))["data"]
            self.assertEqual(day, {"coinLimit": 500, "coinDayNum": paid, "upperLimit": paid == 500})

    async def test_the_next_upload_replaces_what_a_lost_answer_has_paid(self):
        user = await self.register()
        match = quote(json.dumps({"userId": user, "roomId": -1, "online": 2, "coinNum": 10, "log": "", "score": 0,
                                  "pairType": 1, "addProcess": 0}), safe="")
        await self.control("fault", {"key": 37, "kind": "half"})
        await self.post(f"/vantra/operation?content={match}{tail(37, user)}")
        order = {"userId": user, "deviceId": "d1", "oldHardid": "", "idType": 0, "operateType": 1001,
                 "type": 1, "num": 0, "business": ""}
        self.assertEqual((await self.call(23, order, user))["data"]["coin"], 10, "for those who ask")
        synced = await self.call(40, upload(user, coin=7), user)
        self.assertEqual(synced["data"]["gamedata"]["coin"], 7)

    async def test_heroes_come_from_pieces_and_purchases(self):
        user = await self.register()
        await self.control("account", {"hardid": "d1", "set": {"profile": {"propAllStr": "500:0,1201:31"}}})
        built = [(await self.call(213, {"pieceId": 1201}, user))["data"] for _ in range(2)]
        self.assertEqual(built[0], {"code": 1, "changeValue": "401:50,1201:-31", "finalValue": "401:50,1201:0",
                                    "skinId": 201}, "a piece too many becomes coins")
        self.assertEqual(built[1]["code"], 0)

        sold = await self.control("purchase", {"hardid": "d1", "product": "summer_hero_2"})
        self.assertEqual((sold["status"], sold["productId"]), (100, "summer_hero_2"))
        held = (await self.call(40, upload(user, diamond=sold["count"]), user))["data"]
        self.assertEqual((held["gamedata"]["skinList"], held["firstCharge"]), ("1,7,137,154,201", 1))
        self.assertIn("500:5", held["propAllStr"])

    async def test_points_buy_goods_while_they_last(self):
        user = await self.register()

        async def swap(number):
            reply = await self.call(211, {"user": user, "exchangeId": number, "activityId": 2}, user)
            return reply["code"], reply.get("data") or {}

        self.assertEqual((await swap(201))[0], -1005)
        await self.control("account", {"hardid": "d1", "set": {"festival": {"christmas": "rich"}}})
        _, santa = await swap(201)
        self.assertEqual((santa["changeValue"], santa["finalValue"]), ("203:1", "203:1,602:520"))
        self.assertEqual((santa["code"], santa["curScore"], santa["totalNum"], santa["exchangeStatus"]), (1, 520, 1, 0))
        self.assertEqual((await swap(201))[1]["code"], 3)
        codes = [(await swap(203))[1]["code"] for _ in range(3)]
        self.assertEqual(codes, [1, 1, 3], "two a day")
        await self.control("account", {"hardid": "d1", "set": {"profile": {"activityList": {"1": {"score": 19}}}}})
        self.assertEqual((await swap(205))[1]["code"], 2)
        held = (await self.call(40, upload(user), user))["data"]
        self.assertIn("602:19", held["propAllStr"])
        self.assertIn("500:6", held["propAllStr"])
        self.assertIn("203", held["gamedata"]["skinList"])

    async def test_eggs_cost_what_the_player_has(self):
        user = await self.register()

        async def draw(way, count=1):
            reply = await self.call(214, {"eggId": 500, "boxId": 1, "num": count, "openType": way}, user)
            return reply.get("data") or reply["code"]

        self.assertEqual(await draw(1), -1)
        await self.control("account", {"hardid": "d1", "set": {
            "eggs": {"weekend": "rich"}, "profile": {"gamedata": {"coin": 100, "diamond": 20}, "propAllStr": "500:10"}}})
        drawn = await draw(1, 10)
        self.assertEqual(len(drawn["rewardValue"].split(",")), 10)
        self.assertEqual([(await draw(2))["lastNum"] for _ in range(3)], [2, 1, 0])
        self.assertEqual(await draw(2), -1)
        await self.control("account", {"hardid": "d1", "set": {"profile": {"gamedata": {"coin": 100}, "propAllStr": ""}}})
        self.assertEqual((await draw(3))["lastNum"], 2)
        await self.control("account", {"hardid": "d1", "set": {"profile": {"gamedata": {"diamond": 20}, "propAllStr": ""}}})
        bought = [(await self.call(217, {"shopId": 1, "num": 1}, user))["data"] for _ in range(2)]
        self.assertEqual((bought[0]["finalValue"], bought[1]["code"]), ("402:0,500:1", 2))

    async def test_malformed_requests(self):
        card = quote('{"userId":1}', safe="")
        twice = quote(quote('{"userId":1}', safe=""), safe="")
        name_twice = quote(json.dumps({"userId": -1, "hardid": "d", "oldHardid": "", "nickName": "%41"}), safe="")
        half = quote(r'{"userId":-1,"hardid":"d","oldHardid":"","nickName":"\ud83d"}', safe="")
        cases = {
            "half a letter": f"/vantra/operation?content={half}{tail(10, -1)}",
            "raw JSON": '/vantra/operation?content={"userId":1}' + tail(203, 1),
            "encoded twice": f"/vantra/operation?content={twice}{tail(203, 1)}",
            "a text encoded twice": f"/vantra/operation?content={name_twice}{tail(10, -1)}",
            "a second user": f"/vantra/operation?content={card}&user=2{tail(203, 1)}",
            "another user inside": f"/vantra/operation?content={card}{tail(203, 2)}",
            "no checkout": f"/vantra/operation?content={card}&key=203&protocolVer=27&user=1",
            "a leading zero": f"/vantra/operation?content={card}{tail('0203', 1)}",
            "wrong path": f"/gamep?content={card}{tail(203, 1)}",
            "a field too few": f"/vantra/operation?content=%7B%7D{tail(203, 1)}"}
        for name, url in cases.items():
            with self.subTest(name):
                self.assertEqual((await self.post(url))[0], 400)
                self.assertTrue((await self.seen())[-1]["wrong"])

    async def test_reports(self):
        def url(sign, about=1000):
            return f"/vantraAgent/report?appId=vantra&protocolVer={about}&hardid=d1&version=1&sign={sign}"
        sample = {"net": "WIFT", "time": 1, "delay": 0.123, "fps": 60, "state": 200}
        body = "content=" + quote(json.dumps({"model": "PIXEL3XL", "list": [sample] * 353}), safe="") + tail(10003, 1)
        self.assertEqual((await self.post(url(signature(KEY)), body))[0], 200)
        self.assertEqual(len((await self.seen(key="10003"))[0]["content"]["list"]), 353)
        self.assertEqual((await self.post(url(signature("other")), body))[0], 400)
        self.assertEqual((await self.post(url(signature(KEY), 1001), body))[0], 400)

    async def test_faults(self):
        user = await self.register()

        async def broken(kind, **more):
            await self.control("fault", {"key": 203, "kind": kind, **more})
            return await self.post(f"/vantra/operation?content=%7B%22userId%22%3A{user}%7D{tail(203, user)}")

        for kind, status, check in (
                ("half", 200, lambda text: text[-1] != "}"), ("not json", 200, lambda text: text[0] == "<"),
                ("500", 500, len), ("empty", 200, lambda text: not text), ("late", 200, json.loads),
                ("huge", 200, lambda text: len(text) > 1 << 24), ("deep", 200, lambda text: text.count("{") > 99_999),
                ("doubled", 200, json.loads)):
            with self.subTest(kind):
                got, text = await broken(kind, ms=1)
                self.assertEqual(got, status)
                self.assertTrue(check(text))
        with self.assertRaises(aiohttp.ClientPayloadError):
            await broken("cut")
        await self.control("fault", {"key": 203, "kind": "missing"})
        with self.assertRaises(asyncio.TimeoutError):
            await asyncio.wait_for(self.call(203, {"userId": user}, user), 0.2)
        await self.control("fault", {"key": 203, "kind": "missing", "times": 0})  # it may not have been used yet
        self.assertEqual((await self.call(203, {"userId": user}, user))["code"], 0)

    async def test_files(self):
        async def get(path):
            async with self.client.get(path if path.startswith("http") else self.http + path) as answer:
                return await answer.text() if answer.status == 200 else answer.status
        base = (await get("/CSV/client_channel_cdn_config")).split("\n")[1].split("\t")
        self.assertIn("protocol_63_read_type", json.loads(await get(base[4] + "?time=1")))
        self.assertIn("<COIN_REVIVE>100<", await get("/Qv/Vantras/Game_Config.xml"))
        await self.post("/test/file?path=/switches/android.json", "{}")
        self.assertEqual(await get(base[4]), "{}")
        self.assertEqual(await get("/other"), 404)

    async def test_battle_socket(self):
        async with self.client.ws_connect(self.ws + "/12/345") as socket:
            await socket.send_str('{"roomId":12}')
            await socket.send_str("hello")
        await self.control("fault", {"key": "socket", "kind": "close"})
        async with self.client.ws_connect(self.ws + "/12/345") as socket:
            self.assertEqual((await socket.receive(PATIENCE)).type, aiohttp.WSMsgType.CLOSE)
        await self.control("fault", {"key": "socket", "kind": "refuse"})
        with self.assertRaises(aiohttp.WSServerHandshakeError):
            await self.client.ws_connect(self.ws + "/12/345")
        messages = await self.seen(what="message", room="12", entity="345")
        self.assertEqual([(note["content"], note["wrong"]) for note in messages],
                         [({"roomId": 12}, "the content lacks 'entityId'"), ("hello", "not JSON")])

    async def pair(self, user, mode=8):
        url = (f"/vantra/operation?content=%7BuserId:{user},w:1280,h:720,roomType:1,skinId:1,pairType:{mode}%7d&key=12"
               f"&protocolVer=27&user={user}&checkout=1&lang=1&cv=1.0.56&os=android")
        return json.loads((await self.post(url))[1])["data"]

    async def test_the_last_one_standing_is_told_so(self):
        users = [await self.register(device) for device in ("d1", "d2")]
        # These rivals never attack.
        await self.control("rooms", {"company": [{"name": name, "skin": 7} for name in ("Al", *"bcdefghijk")]})

        async def ask(user):
            return (await self.call(80, {"userId": user, "pairType": 9, "skinId": 1, "nickName": str(user)}, user))["data"]

        first = await ask(users[0])
        self.assertEqual((first["state"], [one["userId"] for one in first["team"]]), (0, users[:1]))
        await ask(users[1])
        await self.call(81, {"userId": users[1]}, users[1])
        while (found := await ask(users[0]))["state"] != 3:
            self.assertNotIn(users[1], [one["userId"] for one in found["team"]])
        room = json.loads(found["room"])
        self.assertIn(room["roomMap"], (27, 28))
        heroes = {hero["hattr"]["name"]: hero["eid"] for name, hero in found["entities"].items() if name[0] == "0"}
        self.assertEqual((len(heroes), found["toxicSmog"][0]["wt"]), (12, 45))
        self.assertEqual((await ask(users[0]))["room"], found["room"])  # the answer may have been lost

        me = heroes.pop(str(users[0]))
        async with self.client.ws_connect(f"{self.ws}/{room['roomId']}/{me}") as socket:
            self.assertEqual((await socket.receive(PATIENCE)).data[-4:], b"s`\x0c\x0c")
            for entity in heroes.values():
                await self.control("room", {"room": room["roomId"], "hero": entity, "set": {"health": 0}})
            frames = [(await socket.receive(PATIENCE)).data]
            while frames[-1][-4:] != b"s`\1\1":
                frames.append((await socket.receive(PATIENCE)).data)
        self.assertEqual(sum(frame.count(b"Al\0\5") for frame in frames), 1)  # the gas has beaten it

        for code in (0, -1):
            reply = await self.call(84, {"userId": users[0], "teamId": 0, "roomId": room["roomId"], "rank": 1,
                                         "pairType": 9, "score": 11}, users[0])
            self.assertEqual(reply["code"], code)
        self.assertEqual((await self.call(61, {"userId": users[0]}, users[0]))["data"]["coinDayNum"], 60)

    async def test_two_teams_play_against_each_other(self):
        await self.control("rooms", {"finds_mates": 1, "counts_down": 1, "open_time": 1})
        captain, friend, rival = [await self.register(device) for device in ("d1", "d2", "d3")]

        async def ask(key, user, **content):
            return await self.call(key, {"userId": user, **content}, user)

        team, other = [(await ask(30, user, roomType=2, skinId=1))["data"]["teamId"] for user in (captain, rival)]
        join = {"opType": 1, "inviteUid": str(captain), "kickUid": 0, "skinId": 7, "nickname": "Bea"}
        joined = (await ask(32, friend, teamId=team, **join))["data"]
        self.assertEqual([(one["userId"], one["leader"]) for one in json.loads(joined["members"])],
                         [(captain, 2), (friend, 1)])
        self.assertFalse((await ask(36, friend, teamId=team))["data"])  # only the captain may
        for user, id in ((captain, team), (rival, other)):
            self.assertTrue((await ask(36, user, teamId=id))["data"])
        self.assertEqual((await ask(32, friend, teamId=team, opType=2, inviteUid=0, kickUid=0))["code"], -11)

        async def pair(user, id):
            told = await ask(33, user, teamId=id, pairType=5, tid=0, ttid=0, skinId=1)
            return told.get("data") or told["code"]
        self.assertEqual((await pair(rival, team)), -21)
        seen = set()
        while (found := await pair(friend, team))["state"] != 5:
            await pair(rival, other)
            seen.add((found["state"], sum(len(one["teamMembers"]) for one in found["dataList"])))
        self.assertLessEqual({(1, 2), (3, 5)}, seen)
        heroes = {hero["hattr"]["uid"]: hero["eid"] for name, hero in found["entities"].items() if name[0] == "0"}
        sides = [(heroes[user] - 1) // 5 for user in (captain, friend, rival)]
        self.assertEqual((sides[0], sides[0] + sides[2], len([name for name in found["entities"] if name[0] == "0"])),
                         (sides[1], 1, 10))
        self.assertEqual((await pair(rival, other))["room"]["roomId"], found["room"]["roomId"])

        address = f"{self.ws}/{found['room']['roomId']}/{heroes[captain]}"
        async with self.client.ws_connect(address) as socket:  # the captain is told that the time is over
            while (last := (await socket.receive(PATIENCE)).data)[-3:] != b"\x84\x8d\1":
                pass
            result = last[last.index(b"\x83\x8c"):]
            number, foe = found["room"]["roomId"], heroes[rival]
            await self.control("room", {"room": number, "hero": foe, "set": {"entered": 0, "health": 1}})
            await socket.send_str(message(attEntityId=foe, skillErp=-500))
            for _ in range(20):  # those who are told later get the same result
                self.assertTrue((await socket.receive(PATIENCE)).data.endswith(result))
        mates = json.loads((await self.call(29, {"userid": friend, "idType": 0}, friend))["data"]["r_teams"])
        self.assertEqual([mate["uid"] for mate in mates], [captain])
        invitation = {"toUser": str(captain), "fromUser": friend, "fromUserName": "Bea", "fromTeamId": "9"}
        await self.call(21, invitation, friend, "/msg-up/operation")
        for expected in ([invitation], []):
            told = (await self.call(22, {}, captain, "/msg-down/operation"))["data"]
            self.assertEqual(json.loads(told["msessage"]), expected)

    async def test_a_party_follows_who_leads_it(self):
        captain, friend, other = [await self.register(device) for device in ("d1", "d2", "d3")]

        async def ask(key, user, id, **content):
            told = await self.call(key, {"userId": user, "roomType": 1, "skinId": 1, "groupId": id, **content}, user)
            return told.get("data", told["code"])
        party = (await ask(15, captain, ""))["groupId"]
        self.assertEqual(await ask(16, friend, "V0", opType=1), -21)
        for user in (friend, other):
            await ask(16, user, party, opType=1)
        self.assertEqual(await ask(16, friend, party, opType=2, kickUid=other), -1)
        self.assertEqual((await ask(16, captain, party, opType=2, kickUid=other))["number"], 2)
        start = {"type": 4, "pairType": "4", "isRestart": 0}
        self.assertEqual(await ask(17, friend, party, **start), -1)
        match = await ask(17, captain, party, **start)
        seen = await ask(15, friend, party)
        self.assertEqual((seen["state"], seen["room"]["roomId"]), (2, match["room"]["roomId"]))
        self.assertEqual({hero["hattr"]["uid"] for name, hero in seen["entities"].items() if name[0] == "0"},
                         {captain, friend})
        again = await ask(17, friend, party, **{**start, "isRestart": 1, "skinId": 4})
        self.assertEqual({hero["hattr"]["uid"]: hero["hattr"]["skinId"] for name, hero in again["entities"].items()
                          if name[0] == "0"}, {captain: 1, friend: 4})
        await self.control("room", {"room": match["room"]["roomId"], "open_time": 0})
        self.assertEqual((await ask(15, friend, party))["leaderUserId"], friend)  # the captain may have gone home
        self.assertIs(await ask(16, friend, party, opType=3), True)
        self.assertEqual((await ask(15, captain, party))["state"], 4)
        self.assertIn("room", await ask(17, captain, party, **{**start, "isRestart": 1}))  # who is at the result plays on

    async def test_strangers_grow_in_the_rooms_of_kept_players(self):
        await self.start_kept()
        user = await self.register()

        async def heroes(number):
            async with self.client.get(self.http + "/test/rooms") as answer:
                return {room["number"]: room["heroes"] for room in await answer.json()}.get(number, [])
        for mode in (3, 8):
            number = (await self.pair(user, mode))["room"]["roomId"]
            await self.control("room", {"room": number, "pause": 0.001})
            best = 1
            while best < 3:
                strangers = [hero for hero in await heroes(number) if not hero["user"]]
                best = max(hero["level"] for hero in strangers)
            self.assertFalse({hero["name"] for hero in strangers} & {row["name"] for row in rows("name")})
            player = next(hero["entity"] for hero in await heroes(number) if hero["user"])
            await self.control("room", {"room": number, "hero": player, "set": {"last_seen": -60}})
        while await heroes(number):
            pass
        self.assertIn(user, [hero["user"] for hero in await heroes(number - 1)], "a timed match keeps a lost player's hero")

    async def test_two_fight_and_one_comes_back(self):
        users = [await self.register(device) for device in ("d1", "d2")]
        rooms = [await self.pair(user) for user in users]
        number = rooms[0]["room"]["roomId"]
        self.assertEqual(rooms[1]["room"]["roomId"], number)
        self.assertEqual(len([name for name in rooms[1]["entities"] if name.startswith("0.")]), 2)
        self.assertEqual((await self.pair(users[0]))["entities"]["0.1"]["hattr"]["uid"], users[0])  # the same seat

        async def heroes():
            async with self.client.get(self.http + "/test/rooms") as answer:
                return {hero["entity"]: hero for hero in (await answer.json())[0]["heroes"]}

        async with self.client.ws_connect(f"{self.ws}/{number}/1") as first:
            frame = (await first.receive(PATIENCE)).data
            self.assertFalse(b"En\0\2" in frame, "the hero of a player who is still on the way")
        async with self.client.ws_connect(f"{self.ws}/{number}/1") as first, \
                self.client.ws_connect(f"{self.ws}/{number}/2") as second:
            await self.control("room", {"room": number, "hero": 2, "set": {"entered": 0}})  # no longer safe
            await first.send_str(message(skillId=33, skillType=1, attEntityId=2, skillErp=-500))
            while (await heroes())[2]["is_down"] is False:
                await first.receive(PATIENCE)
            winner = (await heroes())[1]
            self.assertEqual((winner["x"], winner["most"], winner["kills"], winner["skills"]["1"]), (1.5, 150, 1, [33]))
            self.assertIn("33", winner["buffs"])
            await second.send_str(message(isRestart=1))
            while (await heroes())[2]["is_down"]:
                await second.receive(PATIENCE)
            self.assertTrue((await heroes())[2]["revived"])

    async def test_who_reports_nonsense_leaves_the_others_in_peace(self):
        number = [await self.pair(await self.register(device)) for device in ("d1", "d2")][0]["room"]["roomId"]
        async with self.client.ws_connect(f"{self.ws}/{number}/1") as honest, \
                self.client.ws_connect(f"{self.ws}/{number}/2") as liar:
            while b"En\0\2" not in (await honest.receive(PATIENCE)).data:
                pass
            await liar.send_str(message(skillId=99_999, skillType=1))
            while b"En\0\2" in (await honest.receive(PATIENCE)).data:
                pass


class RoomCheck(unittest.TestCase):
    def test_traps_finish_off_whoever_is_not_proof_against_them(self):
        for skills in (), (TRAP_PROOF,):
            room = Room(number=1, mode=8, arena=1, spread=5)
            hero = room.join_by_script("Fox", 1, skills=skills)
            hero.entered = 0  # so it can be hurt at once
            for _ in range(600):
                hero.x, hero.y = next(iter(room.hazards.saws.values()))[:2]
                room.step()
            self.assertEqual(hero.health > 0, bool(skills))

    def test_skills_make_more_of_food_victories_and_levels(self):
        plain = 19  # a hero without skills of its own
        for skills, healthy, learnt, winner in (((), 21, 5, 1), ((APPETITE[0], LEARNER[0], SNACK), 31, 6, 41),
                                                ((FEAST,), 21, 5, USUAL_HEALTH)):
            room = Room(number=1, mode=8, arena=1, spread=5)
            hero, other = room.join_by_script("Fox", plain, skills=skills), room.join_by_script("Owl", plain)
            hero.health = 1
            for kind in HEALTH, MORE_EXPERIENCE:
                room.eat(hero, next(piece.id for piece in room.food.pieces if piece.kind == kind), kind)
            self.assertEqual((hero.health, hero.experience), (healthy, learnt))
            hero.health = 1
            hero.beat(other)
            self.assertEqual((hero.health, hero.level), (winner, 2))

    def test_whoever_steps_aside_or_behind_a_wall_is_not_hit(self):
        for place, is_hurt in ((-8.5, -3.5), True), ((-7.5, -3.5), False), ((-8.5, -5.5), False):
            room = Room(number=1, mode=7, arena=1, spread=5)
            rival = room.join_by_script("Fox", 1, place=(-8.5, -3.5))
            room.join_by_script("Owl", 1, "brawl", place=(-8.5, -1))
            rival.entered = 0  # so it can be hurt at once
            room.step()
            rival.x, rival.y = place
            for _ in range(10):
                room.step()
            self.assertEqual(rival.health < USUAL_HEALTH, is_hurt, place)

    def test_boxes_with_the_same_pet_bring_it_once(self):
        hero = Room(number=1, mode=8, arena=1, spread=5).join_by_script("Fox", 1, skills=(41, 41))
        self.assertEqual(len(hero.pets), 1)


if __name__ == "__main__":
    unittest.main()
