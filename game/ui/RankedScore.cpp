/*
 * Draws a score as tier, stars, bar and number. `show` sets all of it at once with the help of
 * `showTier`, `goTo` animates from the score remembered in `shown_`, and `enter` lets emblem and
 * stars drop in. Call `show` before `enter`, which takes only the stars that are active by then.
 */
#include "game/ui/RankedScore.h"

#include "engine/widget/Tweens.h"
#include "engine/widget/layout/Grid.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<RankedScore> registered{"RankedScore"};

Fields RankedScore::fields() {
    using Me = RankedScore;
    return Fields{child("emblem", &Me::segmentIcon_), child("segment", &Me::segment_), child("score", &Me::score_),
                  child("bar", &Me::progressBar_), field("stars", &Me::stars_)};
}

void RankedScore::show(int score) {
    if (score < 1) return;
    score_->setNumber(score);
    showTier(score);
}

// Leaves the number alone, so that `goTo` can call it while the number is still counting.
void RankedScore::showTier(int score) {
    const QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    const QualifyingRankData rank = ranked.GetSegment(score);
    shown_ = score;
    const std::string index = rank.segment == Segment::NONE ? "" : " " + std::to_string(rank.index);
    segmentIcon_->setPicture(QualifyingConfig::GetSegmentIconName(rank.segment));
    segment_->setText(text(QualifyingConfig::GetSegmentTid(rank.segment)) + index);
    progressBar_->setValue(ranked.GetScoreRate(rank));
    progressBar_->object().at<Sprite>("fill").setTint(QualifyingConfig::GetSorceProgressBarColor(rank.segment));
    if (stars_) showStars(rank.section, ranked.sectionsOf(rank.segment));
}

void RankedScore::showStars(int section, int sections) {
    int number = 0;
    for (Object* star : stars_->children()) {
        // With section 2 of 3, stars 1 and 2 are golden, 3 is grey, and further ones are hidden.
        star->setActive(++number <= sections);
        star->get<Sprite>()->setGrey(number > section);
        star->get<Sprite>()->setTint(number > section ? Colour::hex(0x808080) : Colour());
    }
    stars_->get<Grid>()->layOut();
}

/// The emblem or star falls into its place from the front.
Routine RankedScore::land(Sprite& sign) {
    constexpr float fall = 0.28f;
    sign.transform().setScale(2.6f);
    sign.transform().setAlpha(0);
    fadeTo(sign.object(), 1, fall / 2);
    scaleTo(sign.object(), vec3(1), fall).ease = Ease::in;
    co_await seconds(fall);
}

Routine RankedScore::enter() {
    std::vector<Ref<Sprite>> stars;
    // All active stars turn invisible first, so that none shows before its turn to fall.
    if (stars_)
        for (Object* star : stars_->children())
            if (star->isActive()) stars.emplace_back(star->get<Sprite>())->transform().setAlpha(0);
    co_await land(*segmentIcon_);
    for (const Ref<Sprite>& star : stars) co_await land(*star);
}

Routine RankedScore::goTo(int score) {
    constexpr float slow = 0.8f, quick = 0.4f;
    const QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    const QualifyingRankData from = ranked.GetSegment(shown_), to = ranked.GetSegment(score);
    const bool isSameStep = from.segment == to.segment && from.section == to.section, isUp = score > shown_;
    if (score < 1 || score == shown_) co_return;
    countTo(*score_, score, isSameStep ? slow : slow + quick);
    if (!isSameStep) {
        // The bar runs to its edge once, however many steps lie between the scores.
        co_await tweenEnd(slideTo(*progressBar_, isUp ? 1.0f : 0.0f, quick));
        showTier(score);  // the number still counts
        // Has to follow `showTier`, which has just set the bar to its final value. Going up, it
        // starts empty; going down, full.
        progressBar_->setValue(isUp ? 0.0f : 1.0f);
        if (from.segment != to.segment) run(land(*segmentIcon_));
    }
    co_await tweenEnd(slideTo(*progressBar_, ranked.GetScoreRate(to), isSameStep ? slow : quick));
    // Within one step, this is what updates `shown_`, the start of the next move.
    showTier(score);
}
