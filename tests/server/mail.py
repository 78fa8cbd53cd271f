"""Mails: each account keeps its own until they expire or are deleted, and notes which gifts were claimed."""
from letters import EN, LONG, NEW_YEAR, SEASON, THANKS, TIGER, TOMORROW, WEEKEND
from replies import Refused, answers
from today import DAY, now

IS_DONE = 2  # a mail's status: it was read, and its gift claimed
NO_MAIL, OLD_VERSION, NO_GIFT = -1008, -1009, -1010

# What arrives together: the words, the gift, the days until it expires, and the version that the gift needs.
BAGS = {
    "live": [(NEW_YEAR, {}, .4, ""), (SEASON, {}, .97, ""), (TIGER, {24: 1}, 3, ""),
             (THANKS, {401: 300, 402: 20}, 5, "1.0"), (WEEKEND, {401: 500, 402: 30, 1205: 10}, 6, "")],
    "long": [(LONG, {}, 9, ""), (LONG, {401: 1000, 402: 50, 1201: 5, 500: 3}, 9, "")],
    "odd": [(TOMORROW, {401: 100, 9999: 1}, 9, ""), (TOMORROW, {401: 100}, 9, "9.0.0"), (WEEKEND, {601: 15}, 9, "")],
    "many": [(words, gift, 9, "") for words, gift in ((THANKS, {401: 10}), (SEASON, {}), (TIGER, {}), (WEEKEND, {}))] * 50}


def box(account):
    """The mails of an account. A test names a bag in `account.mail`, whose mails arrive with the next request."""
    for words, gift, days, version in BAGS.get(account.mail, []):
        account.mail_time = max(now(), account.mail_time + 1)
        account.mails.append({"id": len(account.mails) + 1, "words": {str(one): text for one, text in words.items()},
                              "gift": {str(prop): count for prop, count in gift.items()}, "version": version,
                              "status": 1, "created": account.mail_time, "expires": int(now() + days * DAY)})
    account.mail = ""
    return [mail for mail in account.mails if mail["expires"] > now() and mail["status"]]


def written(mail, language):
    """A mail as replies carry it, in that language if it exists."""
    words = mail["words"]
    spoken = language if str(language) in words else EN
    title, content = words[str(spoken)]
    return {"mailID": mail["id"], "title": title, "content": content, "status": mail["status"], "langID": spoken,
            "rewardStr": ",".join(f"{prop}:{count}" for prop, count in mail["gift"].items()),
            "createTime": mail["created"], "destoryTime": mail["expires"], "version": mail["version"],
            "langIDs": ",".join(words)}


def numbers(text):
    return {int(number) for number in text.split(",") if number}


@answers(250, channelID=int)
def new_mail(account, content):
    mails = box(account)
    return {"recivetime": account.mail_time, "num": len(mails)}


@answers(251, langID=int, recivetime=int, mailIDs=str, channelID=int)
def mail_list(account, content):
    mails, wanted = box(account), numbers(content["mailIDs"])
    return {"recivetime": account.mail_time, "mailIDs": ",".join(str(mail["id"]) for mail in mails),
            "mailById": [written(mail, content["langID"]) for mail in mails if mail["id"] in wanted],
            "mailContent": [written(mail, content["langID"]) for mail in mails
                            if mail["created"] > content["recivetime"]]}


def older(version, needed):
    """Whether a version is older, compared part by part."""
    return [int(part) for part in version.split(".")] < [int(part) for part in needed.split(".") if part]


@answers(252, version=str, mailID=int, channelID=int)
def mail_gift(account, content):
    """Pays a gift once. Another request only gets the current totals."""
    mail = next((mail for mail in box(account) if mail["id"] == content["mailID"]), None)
    if mail is None:
        raise Refused(NO_MAIL, "no such mail")
    if not mail["gift"]:
        raise Refused(NO_GIFT, "that mail has no gift")
    if older(content["version"], mail["version"]):
        raise Refused(OLD_VERSION, "a gift for later versions")
    is_paid, mail["status"] = mail["status"] == IS_DONE, IS_DONE
    changes, totals = account.award({int(prop): 0 if is_paid else count for prop, count in mail["gift"].items()})
    return {"changeValue": "" if is_paid else changes, "finalValue": totals, "mailID": mail["id"],
            "version": mail["version"]}


@answers(253, mailIDs=str, channelID=int)
def delete_mails(account, content):
    gone = numbers(content["mailIDs"])
    for mail in account.mails:
        if mail["id"] in gone:
            mail["status"] = 0
    return {"mailIDs": content["mailIDs"]}
