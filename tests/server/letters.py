"""Letters like those of a live game, in several languages, which have the numbers that devices use."""

EN, JA, RU, ES, CN = 10, 22, 30, 34, 40

WEEKEND = {
    EN: ("Weekend is here!", "Every match until Sunday brings weekend points as well as coins. "
                             "Here is something to start with!"),
    RU: ("Выходные начались!", "До воскресенья каждый матч приносит не только монеты, но и очки выходных. "
                               "Вот кое-что для начала!"),
    JA: ("週末がやってきた！", "日曜日まで、バトルのたびにコインと週末ポイントがもらえます。まずはこれをどうぞ！"),
    ES: ("¡Ya es fin de semana!", "Hasta el domingo, cada partida da monedas y también puntos de fin de semana. "
                                  "¡Aquí tienes algo para empezar!"),
    CN: ("周末到啦！", "星期天之前，每场比赛除了金币还能得到周末积分。先送你一份小礼物！")}
TIGER = {
    EN: ("New hero: Tiger", "Quiet paws, a quick bow: the tiger has come to the meadow, and wants to play for you."),
    RU: ("Новый герой: тигр", "Тихие лапы и быстрый лук: тигр пришёл на луг и хочет играть за тебя."),
    JA: ("新ヒーロー：トラ", "しずかな足、すばやい弓。トラが草原にやってきて、あなたと遊びたがっています。"),
    ES: ("Nuevo héroe: Tigre", "Patas silenciosas y un arco rápido: el tigre ha llegado al prado y quiere jugar contigo."),
    CN: ("新英雄：老虎", "脚步轻，出箭快：老虎来到草地，想和你一起玩。")}
THANKS = {
    EN: ("Thank you for playing", "Our servers slept for an hour last night. They are sorry, and so are we."),
    RU: ("Спасибо, что играешь", "Прошлой ночью наши серверы на час уснули. Им стыдно, и нам тоже."),
    JA: ("遊んでくれてありがとう", "昨夜、サーバーが1時間ほど眠ってしまいました。ごめんなさい。おわびの品をどうぞ。"),
    ES: ("Gracias por jugar", "Anoche nuestros servidores se durmieron una hora. Lo sienten, y nosotros también."),
    CN: ("谢谢你来玩", "昨晚服务器睡着了一个小时。它们很抱歉，我们也是。")}
SEASON = {
    EN: ("Season 4 has begun", "Your rank of last season gave you a good place to start from. See you at the top!"),
    RU: ("Начался сезон 4", "Твоё место в прошлом сезоне дало тебе хороший старт. Увидимся на вершине!"),
    JA: ("シーズン4が始まりました", "前のシーズンの順位に応じて、スタート地点が決まりました。頂上で会いましょう！"),
    ES: ("Ha empezado la temporada 4", "Tu puesto de la temporada pasada te da un buen comienzo. ¡Nos vemos en la cima!"),
    CN: ("第四赛季开始了", "上赛季的名次给了你一个好起点。山顶见！")}
NEW_YEAR = {EN: ("Happy New Year!", "May your arrows bounce twice, and your rivals only once.")}
TOMORROW = {EN: ("A gift from tomorrow", "Only the next version of the game knows what this is.")}

NEWS = {
    RU: ("Камни больше не катятся в гору.", "Стрелы, которые отскакивают, помнят, от кого они отскочили.",
         "Боты перестали стрелять в стены: они наконец заметили, что стены стоят.",
         "На вулкане стало светлее, и лава теперь видна даже в самый солнечный день.",
         "Питомцы ждут хозяина у выхода из темноты, а не посреди неё.",
         "Команды из пяти героев собираются быстрее: если друга нет рядом, мы найдём нового.",
         "Сердца лечат сразу, а не тогда, когда уже поздно.",
         "Ёж больше не застревает в изгороди, хотя очень старается."),
    JA: ("岩はもう坂を登りません。", "はね返る矢は、だれからはね返ったかを覚えています。",
         "ボットは壁を撃つのをやめました。壁が動かないことに、やっと気づいたのです。",
         "火山が明るくなり、晴れた日でも溶岩がはっきり見えます。", "ペットは暗闇の中ではなく、出口で待つようになりました。",
         "5人チームが早くそろいます。友だちがいなければ、新しい仲間を探します。", "ハートはすぐに回復します。手おくれになる前に。",
         "ハリネズミはもう生け垣にはさまりません。本人は残念そうです。"),
    EN: ("Rocks no longer roll uphill.", "Arrows that bounce remember whom they have bounced off.",
         "Bots have stopped shooting at walls: they have noticed at last that walls stand still.",
         "The volcano is brighter, so that lava can be seen on the sunniest day.",
         "Pets wait for their hero where the dark ends, not in the middle of it.",
         "Teams of five gather sooner: where a friend is missing, we find a new one.",
         "Hearts heal at once, not when it is too late.", "The hedgehog is no longer caught in hedges, though it tries.")}
LONG_TITLE = {
    RU: "Большое обновление: всё, что изменилось на лугу, в горах, на вулкане и в темноте, от первой стрелы до последней",
    JA: "大型アップデート：草原、高原、火山、そして暗闇で変わったことのすべて。最初の矢から最後の矢まで、くわしくお知らせします",
    EN: "The great update: everything that has changed on the meadow, in the highlands, in the volcano and in the dark"}


def long_letter(language, letters=3000):
    """A text of so many characters, like the notes of a large update."""
    text, number = "", 0
    while len(text) < letters:
        sentences = NEWS[language]
        number += 1
        text += f"{number}. {sentences[number % len(sentences)]} {sentences[number * 3 % len(sentences)]}\n\n"
    return text[:letters - 1].rstrip() + "!"


LONG = {language: (LONG_TITLE[language], long_letter(language)) for language in NEWS}
