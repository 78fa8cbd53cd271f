"""Notice boards like those of a live game, in several languages, which are named as in the requests for a board."""
from letters import EN, JA, LONG, RU

TEXT, PICTURE, GIFTS = 1, 2, 3
PAGE, PANEL = 2, 3
COINS, DIAMONDS = 1, 2
SPOKEN = {"EN": 0, "RU": 1, "JP": 2}


def said(language, *words):
    """The words in that language, or else in English."""
    return words[SPOKEN.get(language, 0)]


def content(id, text="", picture="", button="", page="", panel=""):
    return {"id": id, "subjectDocName": text, "imgId": picture, "contentType": 1, "button": 2 if button else 1,
            "btnDocName": button, "btnType": PAGE if page else PANEL if panel else 0, "btnUrl": page,
            "btnPageId": panel, "btnReceive": 0, "btnReceiveType": 0}


def gift(id, **prizes):
    types = {"coins": COINS, "diamonds": DIAMONDS}
    return {"id": id, "rewardTypes": [types[name] for name in prizes], "rewardNums": list(prizes.values()),
            "btnDocName": "", "btnReceiveType": 1}


def tab(id, type, name, title, **what):
    return {"id": id, "sort": id, "tabDocName": name, "tabType": type, "subDocName": title, **what}


def live(language):
    def say(*words):
        return said(language, *words)
    news = say("Welcome back! These days brought a lot to the meadow:\n\nTeam 5v5: gather four friends, or let us find them "
               "for you.\n\nRanked seasons: seven tiers, and a chest when the season ends.\n\nThe egg machine: turn the crank "
               "and see what rolls out.\n\nBots no longer shoot into walls.",
               "С возвращением! Вот что появилось на лугу:\n\nКоманды 5 на 5: собери четырёх друзей, или мы найдём их сами."
               "\n\nРейтинговые сезоны: семь лиг и сундук в конце сезона.\n\nЯичный автомат: поверни ручку и смотри, что "
               "выкатится.\n\nБоты больше не стреляют в стены.",
               "おかえりなさい！草原には新しいことがたくさん。\n\n5対5チーム戦：友だちを4人集めよう。足りなければ、こちらで探します。"
               "\n\nランクシーズン：7つのリーグと、最後には宝箱。\n\nたまごマシン：ハンドルを回すと何が出るかな。\n\nボットは壁を撃たなくなりました。")
    return [
        tab(1, GIFTS, say("Weekend gifts", "Подарки на выходные", "週末ギフト"),
            say("Gifts for the weekend", "Подарки на выходные", "週末のプレゼント"), announceActive={
                "id": 11, "icon": 1, "announceActiveTypes": [gift(101, coins=100), gift(102, coins=300, diamonds=10),
                                                             gift(103, coins=800, diamonds=30)],
                "docNames": [say("Double points until Sunday evening.", "Двойные очки до вечера воскресенья.",
                                 "日曜の夜までポイント2倍。"),
                             say("And here is something to begin with:", "А вот кое-что для начала:",
                                 "まずはこちらをどうぞ：")]}),
        tab(2, PICTURE, say("New hero: Elf", "Новый герой: эльф", "新ヒーロー：エルフ"),
            say("Elf has arrived!", "Эльф уже здесь!", "エルフがやってきた！"),
            announceContent=content(2, picture="elf", button=say("Show me", "Показать", "見に行く"), panel="Hero")),
        tab(3, PICTURE, say("Season 4", "Сезон 4", "シーズン4"),
            say("Season 4 has begun", "Начался сезон 4", "シーズン4が始まりました"),
            announceContent=content(3, picture="season")),
        tab(4, TEXT, say("What is new", "Что нового", "新着情報"), say("What is new", "Что нового", "新着情報"),
            announceContent=content(4, text=news, button=say("To the teams", "К командам", "チームへ"), panel="5v5")),
        tab(5, TEXT, say("Fair play", "Честная игра", "フェアプレイ"),
            say("Fair play", "Честная игра", "フェアプレイ"), announceContent=content(
                5, text=say("Be kind to those you beat: tomorrow they may beat you.",
                            "Будь добр к побеждённым: завтра они могут победить тебя.",
                            "負かした相手にもやさしく。明日は負けるかもしれません。"),
                button=say("Our rules", "Наши правила", "ルール"), page="https://vantra.example/rules"))]


def long(language):
    title, text = LONG[{"RU": RU, "JP": JA}.get(language, EN)]
    return [tab(1, TEXT, title, title, announceContent=content(1, text=text, button=title, panel="Team")),
            tab(2, GIFTS, "+1", title, announceActive={
                "id": 1, "icon": 2, "docNames": [text[:300], text[300:420], text[420:800], text[800:1200]],
                "announceActiveTypes": [gift(number, coins=number * 12345, diamonds=number) for number in range(1, 9)]}),
            *(tab(number, PICTURE, f"{title[:9]} {number}", title, announceContent=content(number, picture="unheard of"))
              for number in range(3, 9))]


BOARDS = {"live": live, "long": long, "empty": lambda language: [], "none": lambda language: None}
