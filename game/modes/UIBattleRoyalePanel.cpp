/*
 * Keeps the player in the battle royale queue and shows who else is waiting. A timer repeats the
 * request every two seconds; each answer either updates gathered_, from which updateUI fills the
 * places, or reports a room. The first such answer sets isFound_, which stops further requests,
 * and passes the reply on to enter the match. Closing the panel cancels the queue and any entry in
 * progress.
 */
#include "game/modes/UIBattleRoyalePanel.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/base/Letters.h"
#include "engine/motion/Tween.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/match/online/BattleStartNet.h"
#include "game/ui/UIManager.h"

static const Registered<UIBattleRoyalePanel> registered{"UIBattleRoyalePanel"};

Fields UIBattleRoyalePanel::fields() {
    return Fields{child("card/players", &UIBattleRoyalePanel::players_),
                  child("card/waiting/count", &UIBattleRoyalePanel::count_)};
}

void UIBattleRoyalePanel::onCreate() {
    constexpr float often = 2;
    for (Object* place : players_->children())
        places_.push_back(
            {&place->at<Sprite>("avator"), &place->at<Label>("Label_Name"), place->at("Search"), place->at("me")});
    // Shows the player at once, without waiting for the first answer.
    gathered_.push_back({profile().UserId(), profile().NickName(), profile().getSkinId()});
    updateUI();
    every(often, often, &UIBattleRoyalePanel::ask);
}

/// Each request keeps the player in the queue, whether or not the previous one was answered.
void UIBattleRoyalePanel::ask() {
    if (!isFound_) run(updateState());
}

Routine UIBattleRoyalePanel::updateState() {
    const auto queue = co_await askForRoyale();
    // Checked again after the wait, as requests can overlap: another answer may have found the
    // room meanwhile, and it must not be entered twice.
    if (isFound_ || !queue) co_return;
    if (queue->isWaiting() && queue->team) updateList(*queue->team);
    if (queue->state != BattleRoyaleData::isReady) co_return;
    isFound_ = true;
    BattleStartNet::Instance()->enterFound(queue.text, {.mode = eBattleRoyale, .arena = eHeigh});
}

/// Players who were already there keep their order, those who left are removed, and new ones are added at the end.
void UIBattleRoyalePanel::updateList(std::vector<BattleRoyaleMemberData> team) {
    std::erase_if(team, [](const auto& place) { return place.userId == 0; });  // still free
    // Players found in the reply are refreshed and taken out of team, so what remains there is
    // new. If the panel shows me, A, B and the reply has B, C, me, then A is removed, C is left
    // over, and the result is me, B, C.
    std::erase_if(gathered_, [&](BattleRoyaleMemberData& known) {
        const auto told = std::ranges::find(team, known.userId, &BattleRoyaleMemberData::userId);
        if (told == team.end()) return true;
        // Has to come before the erase, which invalidates told.
        known = std::move(*told);
        team.erase(told);
        return false;
    });
    std::ranges::move(team, std::back_inserter(gathered_));
    // Brings the player back to the front if an earlier reply left them out and this one added
    // them at the end.
    std::ranges::stable_partition(gathered_, [](const auto& one) { return one.userId == profile().UserId(); });
    updateUI();
}

void UIBattleRoyalePanel::updateUI() {
    for (std::size_t i = 0; i < places_.size(); ++i) show(places_[i], i < gathered_.size() ? &gathered_[i] : nullptr);
    // Limited to the number of places, so the count can't read 5 / 4.
    count_->setText(fmt::format("{} / {}", std::min(gathered_.size(), places_.size()), places_.size()));
}

void UIBattleRoyalePanel::show(PlayerUI& place, const BattleRoyaleMemberData* player) {
    const int userId = player ? player->userId : 0;
    // Compares with the id shown there before, 0 for an empty place. The picture pops when a place
    // gets another player, not on every update.
    const bool isNew = std::exchange(place.userId, userId) != userId;
    place.Search->setActive(!player);
    place.avator->object().setActive(player);
    place.Label_Name->object().setActive(player);
    place.me->setActive(player && userId == profile().UserId());
    if (!player) return;
    const SkinItemConfig* skin = ConditionManager::Instance()->getSkinItemConfig(player->skinId);
    // A hero missing from the configuration gets the first portrait instead of an empty picture.
    place.avator->setPicture(skin ? "portrait_{skin.skinId}"_pictures(skin->skinId) : "portrait_1"_picture);
    place.Label_Name->setText(readableName(player->nickName));
    if (!isNew) return;
    constexpr float landing = 0.3f;
    place.avator->transform().setScale(0.4f);
    scaleTo(place.avator->object(), vec3(1), landing).ease = Ease::back;
}

// The leading :: in the request is needed: inside the class a plain ask would find the member
// function, which asks for a place in the queue.
void UIBattleRoyalePanel::onClose() {
    ::ask(NetConfig::HttpTaskType_CancelBattleRoyale, OfPlayer());
    if (isFound_) BattleStartNet::Instance()->cancelAll();  // the room was being entered
    UIManager::close(*this);
}
