"""News in the lobby: the notice board with its gifts, newer versions of the game, and thanks for having updated."""
from accounts import SCENES
from boards import BOARDS, COINS, GIFTS
from replies import VERSION, Refused, answers

CLAIMS, LOOKS = 1, 2
IS_TAKEN, IS_OVER, IS_THERE = 500, 501, 502
NEWEST = {"channelDownload": "https://vantra.example/get", "clientVersion": "1.0.56", "quantum": 0, "title": "",
          "content": ""}  # version of the game
SCENES["newest"] = lambda account, wanted: NEWEST.update(wanted)
THANKS = {"diamonds": 200, "heroes": (3, 7)}


@answers(82, userId=int, channelId=int, language=str, clientVersion=str, version=str)
def notices(account, content):
    """Notices that the player knows are not sent again, so that the board opens by itself only when it is new."""
    tabs = BOARDS[account.board](content["language"])
    version = f"{account.board} {content['language']}"
    return {"version": version} if tabs is None or version == content["version"] else {"version": version, "tabs": tabs}


@answers(83, actBussId=int, userId=int, labelType=str, bussId=int, clientVersion=str, deviceId=str, type=int, tabId=int)
def notice_gift(account, content):
    """Each gift is paid once. The refusals name it in their message."""
    gift = content["actBussId"]
    offers = {offer["id"]: offer for tab in BOARDS[account.board]("EN") or () if tab["tabType"] == GIFTS
              for offer in tab["announceActive"]["announceActiveTypes"]}
    if gift in account.taken:
        raise Refused(IS_TAKEN, str(gift))
    if gift not in offers:
        raise Refused(IS_OVER, str(gift))
    if content["type"] == LOOKS:
        raise Refused(IS_THERE, str(gift))
    account.taken.append(gift)
    paid = {"coin": 0, "diamond": 0}
    for kind, count in zip(offers[gift]["rewardTypes"], offers[gift]["rewardNums"]):
        paid["coin" if kind == COINS else "diamond"] += count
    account.give({401: paid["coin"], 402: paid["diamond"]})
    return {**paid, "actBussId": gift, "tabId": content["tabId"]}


@answers(VERSION, userId=int, channelId=int, language=str)
def newest_version(account, content):
    """Also answers players who have not registered yet."""
    return NEWEST


@answers(38, userId=int, idType=str)
def thanks(account, content):
    """Paid once to each player. Another request only gets the totals."""
    if not account.is_thanked:
        account.give({402: THANKS["diamonds"], **dict.fromkeys(THANKS["heroes"], 1)})
    account.is_thanked = True
    return {"diamond": account.profile["gamedata"]["diamond"], "skinList": ",".join(map(str, THANKS["heroes"]))}
