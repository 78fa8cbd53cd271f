/*
 * Creates and removes what a battle royale adds to a match, and hands on each frame of the room.
 * The start time and the gas schedule go into shared state through expect; begin copies the
 * manager, whose onCreate registers it with GameLogic and creates the circle. From then on hear
 * feeds the circle and the kill board.
 */
#include "game/match/royale/Escape.h"

#include "engine/object/Template.h"
#include "game/core/GameValues.h"
#include "game/core/text/Figure.h"
#include "game/match/GameLogic.h"
#include "game/match/royale/CircleController.h"
#include "game/match/royale/KillBoardControl.h"
#include "game/net/battle/EscapeConfig.h"
#include "game/net/battle/FrameBytes.h"
#include "game/net/battle/NetClassData.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Royale.h"

static const Registered<Escape> registered{"Escape"};

Fields Escape::fields() { return Fields{child("killBoard/lines", &Escape::killBoradController_)}; }

void Escape::expect(const Json& room) {
    struct Start {
        // The time when the room was created stands in unless the reply brings a start time of its
        // own.
        record::Figure<std::int64_t> gameStartTime{OneMatch::now().roomCreateTime};
        WIRE(gameStartTime)
    } start;
    record::readWhatFits(room, start);
    Royale::now().setBattleRoyaleStartTime(FrameBytes::moment(start.gameStartTime));
    EscapeConfig::shared().toxicSmogInfos = NetClassData::getToxicSmogInfos(room);
}

void Escape::begin() {
    // Beginning twice without an end in between would otherwise leave the former manager and its
    // circle behind.
    end();
    Game::current().part<Templates>().copy("prefab/Escape/EscapeManager"_template,
                                           GameValues::Instance()->UIRoot.get());
}

void Escape::end() {
    if (const Escape* last = GameLogic::shared().Escape()) last->object().destroy();
}

void Escape::onCreate() {
    GameLogic::shared().SetEscape(this);
    constexpr vec3 above{0, 4, 0}, lying{-90, 180, 0};
    Object* circle =
        game().part<Templates>().copy("Effect/danger"_template, GameValues::Instance()->GameUI.get(), above);
    // Without a circle the match goes on: hear and onDestroy both test for it, and the kill board
    // still gets its news.
    if (!circle) return;
    circle->transform().setAngles(lying);
    circleController_ = circle->get<CircleController>();
}

void Escape::onDestroy() {
    // The circle hangs under GameUI, not under this object, so it would stay in the arena if it
    // were not destroyed here.
    if (circleController_) circleController_->object().destroy();
}

void Escape::hear(const HerosList& frame) {
    // If a frame brings several circles, the last one counts; if it brings none, the circle keeps
    // its place and size.
    if (circleController_)
        for (const ToxicSmog& smog : frame.toxicSmogs)
            circleController_->refreshSmogByData({smog.x, smog.y}, smog.radius);
    killBoradController_->addKillData(frame.killBroadCasts);
}
