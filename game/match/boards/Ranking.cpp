/*
 * Fills a board of ranked lines, the last of which belongs to the player. Online the standings
 * come from NetDataCache, at home they are worked out here from the hero and the bots; both go
 * through onRankingUpdate. That method decides who stands in which line, shortens the board to the
 * number of players and passes the result on to the RoomManager, if there is one. Each line
 * remembers what it shows, so that unchanged texts are not set again.
 */
#include "game/match/boards/Ranking.h"

#include <algorithm>

#include "engine/widget/Sprite.h"
#include "game/combat/AIManager.h"
#include "game/core/Utils.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/GameLogic.h"
#include "game/match/online/RoomManager.h"
#include "game/net/online/OneMatch.h"

static const Registered<Ranking> registered{"Ranking"};

void Ranking::onCreate() {
    for (Object* row : rows_->children()) {
        Row line{row->get<Label>(), &row->at<Label>("Label1")};
        // The first label after "Label1", which is the name, is "Label2", hence i + 2. The
        // template needs one for each entry of numbers_.
        for (std::size_t i = 0; i < numbers_.size(); ++i)
            line.numbers.emplace_back(row->at<Label>("Label" + std::to_string(i + 2)));
        lines_.push_back(std::move(line));
    }
    // Measures the untouched template, before fold() moves the player's line. It needs at least
    // two rows: the gap is taken between the last two.
    const float own = heightOf(lines_.size() - 1);
    apart_ = heightOf(lines_.size() - 2) - own;
    below_ = own + object().get<Sprite>()->size().y;
}

float Ranking::heightOf(std::size_t line) const { return lines_[line].rank->transform().position().y; }

/// Makes the board shorter when there are few players.
void Ranking::fold(std::size_t used) {
    // Puts the player's line the usual gap below the last used one. With lines at -20, -40 and
    // -60, the player's at -85 and a plate 100 high, the gap is 25 and below_ is 15. Two used
    // lines then move the player's to -65 and make the plate 80 high.
    const float end = heightOf(used - 1) - apart_;
    Transform& own = lines_.back().rank->transform();
    own.setPosition({own.position().x, end, 0});
    Sprite& plate = *object().get<Sprite>();
    plate.setSize({plate.size().x, below_ - end});
}

int Ranking::number(const ScoreData& standing, std::string_view kind) {
    return kind == "killed" ? standing.killed : kind == "monsters" ? standing.killMonsterNum : standing.score;
}

/// At home the game itself ranks the player's hero and the bots.
static std::vector<ScoreData> ranksAtHome() {
    // The bots share one id, which keeps them apart from the player but not from each other.
    constexpr std::int64_t bots = -1;
    std::vector<ScoreData> ranks;
    const auto add = [&ranks](const Object& hero, std::int64_t id) {
        if (const SkillController* skills = hero.get<SkillController>())
            ranks.push_back({.eid = id, .name = hero.name(), .score = skills->totalCount});
    };
    for (const Ref<Object>& bot : AIManager::Instance()->m_AIList)
        if (bot) add(*bot, bots);
    if (const PlayerEvent* own = PlayerEvent::own()) add(own->object(), OneMatch::now().entityId);
    // A stable sort keeps the order of adding on equal scores. The player is added last and so
    // comes after bots with the same score.
    std::ranges::stable_sort(ranks, std::greater(), &ScoreData::score);
    for (std::size_t i = 0; i < ranks.size(); ++i) ranks[i].rank = static_cast<int>(i) + 1;
    return ranks;
}

/// It stands still while the player has no hero; that of a room also while the hero lies there.
void Ranking::update() {
    constexpr int restsEvery = 11;  // steps
    const PlayerEvent* hero = PlayerEvent::own();
    if (!hero) return;
    if (MatchPlan::now().isOnline) {
        if (!hero->getIsDead()) onRankingUpdate(NetDataCache::Instance()->getRankList());
    } else if (game().steps() % restsEvery != 0) {
        onRankingUpdate(ranksAtHome());
    }
}

void Ranking::onRankingUpdate(const std::vector<ScoreData>& ranks) {
    if (ranks.empty()) return;
    const std::int64_t id = OneMatch::now().entityId;
    const auto own = std::ranges::find(ranks, id, &ScoreData::eid);

    // Where the best wears a crown, a player level with them is shown in their place.
    const auto isLevel = [&](std::string_view kind) { return number(ranks.front(), kind) == number(*own, kind); };
    // The test for the end of the list has to come first, as isLevel reads the player's entry.
    // Level means equal in every number that the board shows.
    const bool leads = mvp_ && own != ranks.end() && std::ranges::all_of(numbers_, isLevel);
    // Where only kills count, nobody has a place before the first hero has fallen.
    const bool hasPlaces = numbers_.front() != "killed" || ranks.front().killed > 0;
    const std::size_t shown = lines_.size() - 1;
    for (std::size_t i = 0; i < shown; ++i) {
        const bool isUsed = i < ranks.size();
        lines_[i].rank->object().setActive(isUsed);
        if (!isUsed) continue;
        const bool isOwn = leads ? i == 0 : ranks[i].eid == id;
        ScoreData standing = ranks[i];
        if (!hasPlaces) standing.rank = 0;
        if (leads && i == 0) standing.name = own->name;
        if (leads && i > 0 && ranks[i].eid == id) standing.name = ranks.front().name;
        show(lines_[i], standing, isOwn);
    }
    fold(std::min(shown, ranks.size()));
    if (mvp_) mvp_->setActive(hasPlaces);
    // A player who is not listed leaves the last line and the room's result as they were.
    if (own == ranks.end()) return;
    ScoreData standing = *own;
    if (!hasPlaces) standing.rank = 0;
    show(lines_.back(), standing, true);
    if (RoomManager* room = GameLogic::shared().RoomManager()) {
        // Takes the entries as they came, without the swapped names and the blanked ranks above.
        room->MVPName = ranks.front().name;
        room->MVPScore = ranks.front().score;
        room->myRank = own->rank;
        room->myScore = own->score;
    }
}

void Ranking::show(Row& row, const ScoreData& standing, bool isOwn) {
    constexpr Colour ofOwn = Colour::hex(0xf8f021), ofOthers;
    const ScoreData before = std::exchange(row.shown, standing);
    // A line that was never shown has to be written in full, because its first standing may equal
    // the default one and would look unchanged.
    const bool isFresh = std::exchange(row.isFresh, false);
    // Rank 0 stands for no place and leaves the label empty.
    if (isFresh || before.rank != standing.rank)
        row.rank->setText(standing.rank > 0 ? sign_ + std::to_string(standing.rank) : "");
    // Tints are set at every call, since a line can pass to or from the player while its texts
    // stay the same.
    for (const Ref<Label>& label : {row.rank, row.name}) label->setTint(isOwn ? ofOwn : ofOthers);
    for (std::size_t i = 0; i < numbers_.size(); ++i) {
        row.numbers[i]->setTint(isOwn ? ofOwn : ofOthers);
        if (isFresh || number(before, numbers_[i]) != number(standing, numbers_[i]))
            row.numbers[i]->setNumber(number(standing, numbers_[i]));
    }
    if (!isFresh && before.name == standing.name) return;
    row.name->setText(standing.name);
    Utils::resetLabelText(row.name.get());
}
