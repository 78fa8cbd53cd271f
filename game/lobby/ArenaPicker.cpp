/*
 * Steps through the arenas and shows the state of each, both in the picker and on the lobby's
 * card. `arenaIndex` is the arena on show, and the profile holds the chosen one; they differ while
 * the player looks at a locked arena. `onUpdateUI` takes the index from the profile, `step` moves
 * it and writes open arenas back, and both end in `refresh`, which redraws everything from the
 * index. `onBegin` must note the icon's resting place before the first redraw, as that may move
 * it.
 */
#include "game/lobby/ArenaPicker.h"

#include "game/arena/AgeManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/Fill.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<ArenaPicker> registered{"ArenaPicker"};

namespace {

std::string nameOf(int arena) {
    return text(AgeManager::Instance()->getArenaTidByType(static_cast<EArenaType>(arena)));
}

bool isLocked(int arena) {
    // The lowest arena is open whatever the profile says, so there is always one to play in. The
    // debug switch opens the others without changing the profile.
    return arena != eLow && !profile().getArenaUnlock(static_cast<EArenaType>(arena)) &&
           !KqDebug::shared().OPEN_ALL_FIGHT_AREA;
}

/// The texts about what opens an arena.
struct Lock {
    TextId what, how;
};
const Lock& lockOf(int arena) {
    static constexpr std::array<Lock, 3> locks{{
        {"login_unlockHeighArenaDes"_tid, "login_unlockHeighArenaCondition"_tid},
        {"login_unlockHotArenaDes"_tid, "login_unlockHotArenaCondition"_tid},
        {"login_unlockDarkArenaDes"_tid, "login_unlockHotArenaCondition"_tid},
    }};
    // The table starts at `eHeigh`, which has index 0, so `eDark` has 2. `eLow` has no row and
    // would make `at` throw; callers ask only about arenas from `eHeigh` up.
    return locks.at(static_cast<std::size_t>(arena - eHeigh));
}

/// Shows the player's progress towards an arena on a bar, and returns it.
ConditionManager::Way showWay(int arena, Slider& bar) {
    const auto way = ConditionManager::wayTo(static_cast<EArenaType>(arena));
    // Both numbers are converted before the division: 3 of 10 gives 0.3, where whole numbers would
    // give 0.
    bar.setValue(static_cast<float>(way.reached) / static_cast<float>(way.needed));
    return way;
}

/// True for an arena that has opened, and where the player has neither looked around nor scored. Timed matches keep no
/// score, and take place there even before it opens.
bool isNew(int arena) {
    const UserArenaOne& record = profile().arenaData().arenaList.at(static_cast<std::size_t>(arena));
    return record.unlock && std::max(record.maxofflineScore, record.maxonlineScore) == 0 &&
           !saved().getArenaUnlockRight(arena);
}

}  // namespace

Fields ArenaPicker::fields() {
    return Fields{child("titleBG", &ArenaPicker::titleBG),
                  child("menuBg", &ArenaPicker::menuBg),
                  child("unlockobj", &ArenaPicker::unlockobj),
                  child("unlockobj/above/arena/card/text", &ArenaPicker::cardName_),
                  child("unlockobj/above/arena/card/icon", &ArenaPicker::cardIcon_),
                  child("unlockobj/above/arena/card/next", &ArenaPicker::cardNext_),
                  child("unlockobj/above/arena/card/next/way/unit", &ArenaPicker::cardUnit_),
                  child("unlockobj/above/arena/card/next/way/reached", &ArenaPicker::cardReached_),
                  child("unlockobj/above/arena/card/next/progress", &ArenaPicker::cardProgress_),
                  child("unlockobj/above/arena/card/elsewhere", &ArenaPicker::cardElsewhere_),
                  child("unlockobj/above/arena/card/prize", &ArenaPicker::cardPrize_),
                  child("unlockobj/above/arena/card/new", &ArenaPicker::cardNew_),
                  child("unlockobj/above/arena/card/new/text", &ArenaPicker::cardNewName_),
                  child("Container/arenaContainer", &ArenaPicker::areaContainer),
                  child("Container/arenaContainer/arena", &ArenaPicker::icons_),
                  child("Container/arenaContainer/name/text", &ArenaPicker::label_arenaname),
                  child("Container/arenaContainer/back", &ArenaPicker::backButton),
                  child("Container/arenaContainer/left", &ArenaPicker::left_),
                  child("Container/arenaContainer/right", &ArenaPicker::right_),
                  child("Container/arenaContainer/right/hint", &ArenaPicker::rightAction),
                  child("Container/arenaContainer/lock", &ArenaPicker::lockobj),
                  child("Container/arenaContainer/lock/arenaStands", &ArenaPicker::raised_),
                  child("Container/arenaContainer/lock/lock_con", &ArenaPicker::lock_con),
                  child("Container/arenaContainer/lock/what", &ArenaPicker::nextArenaUnlockSkillLabel),
                  child("Container/arenaContainer/lock/progress", &ArenaPicker::progress_)};
}

void ArenaPicker::onBegin() {
    EventDispatcher::shared().AddEventListener(eEventUpdateIdUI, *this, &ArenaPicker::onUpdateUI);
    EventDispatcher::shared().AddEventListener(eEventRefreshLanguage, *this, &ArenaPicker::refresh);
    // Read before the first redraw, which lifts the icons if the arena is locked. Read later, the
    // raised place could be taken for the normal one.
    stands_ = icons_->transform().position();
    onUpdateUI();
}

void ArenaPicker::onUpdateUI() {
    // The profile's type can lie outside the picker's range; `eNormal`, for example, becomes
    // `eLow`.
    arenaIndex = std::clamp<int>(profile().getArenaType(), minArenaIndex, arenaMaxIndex);
    refresh();
}

// Leaves `arenaIndex` alone, so a change of language does not take the player away from a locked
// arena.
void ArenaPicker::refresh() {
    updateChangeAreanLeftRightButton();
    updateUILockState();
}

/// Shows the next or the previous arena. If it is open, it also becomes the player's choice.
void ArenaPicker::step(int way) {
    const int next = arenaIndex + way;
    if (next < minArenaIndex || next > arenaMaxIndex) return;
    arenaIndex = next;
    if (!isLocked(next)) {
        const auto arena = static_cast<EArenaType>(next);
        // Visiting an open arena counts as having looked around there. It is noted before
        // `refresh`, so that `showNew` no longer announces this arena.
        saved().setNewArenaUnlock(next);
        profile().setArenaType(arena);
    }
    // Also reached by a step onto a locked arena, but not by one past the last, which has returned
    // above.
    if (way > 0 && profile().getArenaHeighFirstUnlock()) profile().setArenaHeighFirstUnlock();
    refresh();
}

void ArenaPicker::HideLevelArea() {
    // A player who chose `eHeigh` and then looked at a locked `eHot` gets `eHeigh` back, because
    // `step` did not write `eHot` to the profile.
    onUpdateUI();
    open(false);
}

void ArenaPicker::open(bool opens) {
    areaContainer->setActive(opens);
    unlockobj->setActive(!opens);
    menuBg->setActive(!opens);
}

void ArenaPicker::updateChangeAreanLeftRightButton() {
    for (const Ref<Label>& label : {label_arenaname, cardName_}) label->setText(nameOf(arenaIndex));
}

void ArenaPicker::updateUILockState() {
    showBgByIndex(arenaIndex);
    const bool locked = isLocked(arenaIndex);
    lockobj->setActive(locked);
    // `raised_` is a child of the lock, so its position is relative to it. Adding the lock's own
    // gives the place in the container that also holds the icons: a lock at height -40 and a mark
    // at 100 put them at 60.
    icons_->transform().setPosition(locked ? raised_->transform().position() + lockobj->transform().position()
                                           : stands_);
    backButton->setActive(!locked);
    if (locked) showLock();
    left_->setActive(arenaIndex > minArenaIndex);
    right_->setActive(arenaIndex < arenaMaxIndex);
    showNew();
    showNext();
}

/// Announces a new arena on the card, and in the picker on the arrow that leads there.
void ArenaPicker::showNew() {
    // Searches from the top, so the highest new arena is announced if there are several. Ending at
    // `eLow` means that there is none.
    int arena = arenaMaxIndex;
    while (arena > eLow && !isNew(arena)) --arena;
    rightAction->setActive(arena > arenaIndex);
    cardNew_->setActive(arena > eLow);
    if (arena > eLow) cardNewName_->setText(filled(text("arena_new"_tid), nameOf(arena)));
}

/// Shows on the card how far the player is from the next locked arena or, if nothing that happens in the chosen one
/// counts, what opens it.
void ArenaPicker::showNext() {
    int next = eHeigh;
    while (next <= arenaMaxIndex && !isLocked(next)) ++next;
    // With `eHot` as the first locked arena, the card shows progress while `eHeigh` is selected,
    // and the text about what opens it while `eLow` is.
    const bool isAny = next <= arenaMaxIndex, isHere = next == arenaIndex + 1;
    cardNext_->setActive(isAny && isHere);
    cardElsewhere_->object().setActive(isAny && !isHere);
    cardPrize_->setActive(!isAny);
    // With all arenas open, `next` is past `eDark`, and `lockOf` has no row for it.
    if (!isAny) return;
    const auto [reached, needed] = showWay(next, *cardProgress_);
    cardUnit_->setPicture(next == eHeigh ? "glowing_star"_picture : "swords"_picture);  // points, or beaten heroes
    cardReached_->setText(filled("{0} / {1}", reached, needed));
    cardElsewhere_->setText(text(lockOf(next).what));
}

/// The pictures of the arenas are in the same order as the arenas.
void ArenaPicker::showBgByIndex(int index) {
    const auto show = [index](const Object& parent, Ref<Object>& shown) {
        const auto i = static_cast<std::size_t>(index - 1);
        // The first arena uses child 0. Without a child for the index, the picture shown before
        // stays; an index of 0 wraps round to a huge number and ends here too.
        if (i >= parent.children().size()) return;
        // Hiding comes before showing, so redrawing the same arena leaves its picture visible.
        if (shown) shown->hide();
        shown = parent.children()[i];
        shown->show();
    };
    show(*titleBG, curBg);
    show(*icons_, curArena);
    cardIcon_->setPicture("arena_icon{1-4}"_pictures(index));
}

void ArenaPicker::showLock() {
    const Lock& lock = lockOf(arenaIndex);
    const auto [reached, needed] = showWay(arenaIndex, *progress_);
    std::string how = text(lock.how);
    // From `eHot` on, the condition is about the arena below, whose name goes in front: the text
    // for `eDark` begins with the name of `eHot`.
    if (arenaIndex > eHeigh) how = nameOf(arenaIndex - 1) + " " + how;
    nextArenaUnlockSkillLabel->setText(text(lock.what));
    lock_con->setText(filled("[575454]{0}   [-][35BF15]{1}[-][575454]/{2}[-]", how, reached, needed));
}

void ArenaPicker::DebugArenaData() {
    // Indexed by the arena's number, so the order must follow `EArenaType`. `eALL` has no record
    // and only labels the closing line.
    constexpr std::array names{"eNormal", "eLow", "eHeigh", "eHot", "eDark", "eALL"};
    constexpr std::pair<std::string_view, int UserArenaOne::*> numbers[]{
        {"gameNumber", &UserArenaOne::gameNumber},         {"killoffline", &UserArenaOne::killoffline},
        {"killonline", &UserArenaOne::killonline},         {"killofflineover", &UserArenaOne::killofflineover},
        {"killonlineover", &UserArenaOne::killonlineover}, {"maxHPoffline", &UserArenaOne::maxHPoffline},
        {"maxHPonline", &UserArenaOne::maxHPonline},       {"maxofflineScore", &UserArenaOne::maxofflineScore},
        {"maxonlineScore", &UserArenaOne::maxonlineScore}};
    const auto part = [&](std::size_t arena) {
        Debugger::Log(fmt::format("===================={}====================", names.at(arena)));
    };
    for (std::size_t arena = eLow; arena <= eDark; ++arena) {
        const UserArenaOne& record = profile().arenaData().arenaList.at(arena);
        part(arena);
        Debugger::Log(fmt::format("{} unlock {}", names.at(arena), record.unlock ? "True" : "False"));
        for (const auto& [label, number] : numbers)
            Debugger::Log(fmt::format("{} {} {}", names.at(arena), label, record.*number));
    }
    part(eALL);
}
