/*
 * Shows reports of kills one after another. addKillData only queues them in killList_; onFrame
 * moves at most one per frame into shown_, whose order is also the order on the screen, oldest on
 * top. While the lines slide, nothing is added or removed and no time is counted, so every change
 * starts from lines at rest.
 */
#include "game/match/royale/KillBoardControl.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "engine/widget/Label.h"
#include "game/net/online/OneMatch.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<KillBoardControl> registered{"KillBoardControl"};

static constexpr std::size_t infoMaxCount = 3;
/// The place of a line. A new one comes up from the place below the last.
static vec3 placeOf(std::size_t line) { return {0, -40 * static_cast<float>(line), 0}; }

void KillBoardControl::addKillData(const std::vector<KillBroadCast>& kills) {
    killList_.insert(killList_.end(), kills.begin(), kills.end());
}

// Looking at the last line is enough, because checkInfoPos starts all moves together and with the
// same duration. An empty board, or a line that has never moved, counts as still.
bool KillBoardControl::isMoving() const {
    const MoveTween* last = shown_.empty() ? nullptr : shown_.back().object->get<MoveTween>();
    return last && last->isPlaying();
}

void KillBoardControl::onFrame() {
    constexpr float showMaxTime = 5, canRemoveTime = 1;
    if (isMoving()) return;
    // An expired line is removed on its own, and the others close the gap. Returning here keeps a
    // new report from being added in the same frame.
    if (!shown_.empty() && shown_.front().time > showMaxTime) {
        removeKillInfo();
        return checkInfoPos();
    }
    const bool isFull = shown_.size() == infoMaxCount;
    // With room left, a report appears at once. On a full board the oldest line must have been
    // shown for more than 1 second before it is pushed out, so that a burst of kills stays
    // readable.
    if (!killList_.empty() && (!isFull || shown_.front().time > canRemoveTime)) {
        if (isFull) removeKillInfo();
        addKillInfo(isFull);
        if (isFull) checkInfoPos();
    }
    for (Line& line : shown_) line.time += Game::stepTime;
}

void KillBoardControl::removeKillInfo() {
    shown_.front().object->destroy();
    shown_.pop_front();
}

/// What killed a hero that no other hero has beaten.
static TextId causeOf(int type) {
    // Counts on from 1, which stands for a kill by a hero: 2 is the dragon, 3 the spikes, 4 the
    // saw. Any other number is reported as poison.
    enum { dragon = 2, spikes, saw };
    return type == dragon   ? "broadcast_kill_dragon"_tid
           : type == spikes ? "skill_content_title_7"_tid
           : type == saw    ? "broadcast_kill_saw"_tid
                            : "broadcast_kill_poison"_tid;
}

void KillBoardControl::addKillInfo(bool isBelow) {
    constexpr int byHero = 1;
    constexpr Colour ofOwn = Colour::hex(0xffe66b);
    const KillBroadCast kill = std::move(killList_.front());
    killList_.pop_front();
    // When the board was full, the oldest line is already gone and two are left, so the new one
    // starts at place 3, height -120. checkInfoPos then slides it to place 2, height -80, along
    // with the others.
    Object* line = game().part<Templates>().copy("prefab/Escape/killBoardInfo"_template, &object(),
                                                 placeOf(shown_.size() + (isBelow ? 1 : 0)));
    // The report has already left the queue, so it is dropped if no line can be created, not tried
    // again.
    if (!line) return;
    const std::int64_t own = OneMatch::now().entityId;
    const bool isByHero = kill.type == byHero;
    Label &winner = line->at<Label>("Label1"), &beaten = line->at<Label>("Label2");
    winner.setText(isByHero ? kill.nameAtt : text(causeOf(kill.type)));
    beaten.setText(kill.nameDeath);
    // The attacker's id is compared only for kills by a hero, because otherwise this label names a
    // cause and not a player.
    if (isByHero && kill.eidAtt == own) winner.setTint(ofOwn);
    if (kill.eidDeath == own) beaten.setTint(ofOwn);
    line->at("jian").setActive(isByHero);
    line->at("kulou").setActive(!isByHero);
    shown_.push_back({*line});
}

void KillBoardControl::checkInfoPos() {
    constexpr float seconds = 1;
    for (std::size_t line = 0; line < shown_.size(); ++line) moveTo(*shown_[line].object, placeOf(line), seconds);
}
