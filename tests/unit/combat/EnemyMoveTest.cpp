/*
 * Feeds EnemyMove, which moves another player's hero by the messages about it, and measures how
 * closely and how smoothly the copy follows. Each test plays the server: it fills a SocketHeroData
 * with a place and a growing timestamp, hands it to onNetUpdate() and steps the game in between.
 * Timestamps count milliseconds while the game counts steps, so the two have to advance at the
 * same pace for the results to mean anything.
 */
#include "game/combat/EnemyMove.h"

#include <gtest/gtest.h>

#include "game/combat/Strike.h"
#include "game/hero/legs/Legs.h"
#include "tests/unit/combat/Fights.h"

namespace {

using EnemyMoveTest = Fights;

/// Players run to the right and report their place in every third step; a frame delivers it a twentieth of a second
/// later.
TEST_F(EnemyMoveTest, CopiesStayCloseToTheirPlayersAndRunSmoothly) {
    constexpr float start = -15;
    // Smoothness is not judged in the first 30 steps, in which the copy still has to get into its
    // run.
    constexpr int frame = 3, steps = 240, settled = 30;
    for (const float speed : {2.5f, 5.0f, 7.5f}) {
        // The speed is also used as the z coordinate, which gives each of the three copies a lane
        // of its own.
        PlayerEvent& copy = fighter({}, {start, speed}, eEnemy);
        EnemyMove& driver = copy.object().add<EnemyMove>();
        SocketHeroData told;
        told.hp = told.hpMax = 100;
        told.moving = 1;
        told.point.y = speed;
        const float way = speed * Game::stepTime;
        float behind = 0, lastSeen = start;
        for (int step = 0; step < steps; ++step) {
            const float player = start + way * static_cast<float>(step);
            if (step % frame == 0) {
                // The message tells where the player was three steps ago, which is the delay of
                // the line.
                told.point.x = player - frame * way;
                // Multiplying before dividing keeps the integer division from losing the fraction:
                // three steps make 50 ms.
                told.timestamp = 1000 + step * 1000 / Game::stepsPerSecond;
                driver.onNetUpdate(told);
            }
            game.step();
            // The drawn body may be offset from the hero's object, so what is seen is the sum of
            // both. The offset is limited to 0.4 below, since hits go by the object and not by the
            // picture.
            const float place = copy.transform().position().x, beside = copy.look().body().transform().position().x;
            // std::exchange hands back the place seen in the last step and stores the new one, so
            // the difference is the way of this step alone.
            const float seenWay = place + beside - std::exchange(lastSeen, place + beside);
            // Adds up to the mean distance by which the copy trails its player over the whole run.
            behind += (player - place) / steps;
            ASSERT_LT(std::abs(beside), 0.401f) << speed;
            ASSERT_TRUE(step < settled || std::abs(seenWay / way - 1) < 0.1f) << speed << ": " << seenWay / way;
        }
        EXPECT_LT(behind, 0.8f) << speed;
        ASSERT_TRUE(copy.legs().isMoving());
        wait(1);
        EXPECT_FALSE(copy.legs().isMoving()) << "no frames come, and it has nowhere to run";
        told.timestamp += 1000;
        driver.onNetUpdate(told);
        game.step();
        EXPECT_FALSE(copy.legs().isMoving()) << "its player has lost the line: they repeat the last message";
    }
}

/// The line brings the last three frames at once.
TEST_F(EnemyMoveTest, ACopyGetsToWhereItsPlayerHasStopped) {
    constexpr float way = 0.25f;
    constexpr int pause = 50;  // milliseconds
    PlayerEvent& copy = fighter({}, {}, eEnemy);
    EnemyMove& driver = copy.object().add<EnemyMove>();
    SocketHeroData told;
    told.hp = told.hpMax = 100;
    for (int frame = 0; frame < 30; ++frame) {
        told.point.x = way * static_cast<float>(std::min(frame, 3));
        told.timestamp = 1000 + frame * pause;
        driver.onNetUpdate(told);
        // Frames 0 to 3 arrive before the first step, and the player has already stopped at 0.75
        // by then. From there on each frame takes its 50 ms, and the copy must end exactly there.
        if (frame >= 3) wait(0.05f);
    }
    EXPECT_NEAR(copy.transform().position().x, 3 * way, 0.001f);
}

/// The copy is pushed at once. The frames tell of the push a moment later, as its player's device sees the hit late.
TEST_F(EnemyMoveTest, AHitCopyDoesNotGoBackToMeetItsPlayer) {
    constexpr float right = 90, reach = 0.84f;
    constexpr int frame = 3, late = 18, pushed = 7;
    PlayerEvent& copy = fighter({}, {}, eEnemy);
    EnemyMove& driver = copy.object().add<EnemyMove>();
    SocketHeroData told;
    told.hp = told.hpMax = 100;
    float last = 0;
    for (int step = 0; step < 60; ++step) {
        if (step == frame) Strike::land(copy, nullptr, right, 1);
        if (step % frame == 0) {
            // The reported place stays 0 until step 18 and reaches 0.84 at step 25; at step 21 it
            // is 3/7 of the way, 0.36. The copy was pushed at step 3 and so is ahead of its player
            // all that time.
            told.point.x = reach * std::clamp(static_cast<float>(step - late) / pushed, 0.0f, 1.0f);
            told.timestamp = 1000 + step * 1000 / Game::stepsPerSecond;
            driver.onNetUpdate(told);
        }
        game.step();
        const float place = copy.transform().position().x;
        // The tolerance only covers rounding: any real step back towards the reported place fails.
        ASSERT_GT(place, last - 0.001f) << step;
        last = place;
    }
    EXPECT_NEAR(last, reach, 0.05f);
}

/// On a bad line its player's device sees only every second hit, and on a dead one none.
TEST_F(EnemyMoveTest, ACopyUnderFireStaysNearItsPlayer) {
    constexpr float right = 90, reach = 0.84f, near = 3;
    constexpr int frame = 3, pause = 18;
    for (const float seen : {0.5f, 0.0f}) {
        PlayerEvent& copy = fighter({}, {}, eEnemy);
        EnemyMove& driver = copy.object().add<EnemyMove>();
        SocketHeroData told;
        told.hp = told.hpMax = 100;
        for (int step = 0; step < 300; ++step) {
            if (step % pause == 0) Strike::land(copy, nullptr, right, 1);
            if (step % frame == 0) {
                // step / pause is an integer, the number of pauses completed so far. At step 90 it
                // is 5, and with every second hit seen floor(2.5) gives 2 pushes, so 1.68.
                told.point.x = reach * std::floor(seen * static_cast<float>(step / pause));
                told.timestamp = 1000 + step * 1000 / Game::stepsPerSecond;
                driver.onNetUpdate(told);
            }
            game.step();
            // Seventeen hits of 0.84 would carry the copy more than 14 away if nothing drew it
            // back.
            ASSERT_LT(copy.transform().position().x - told.point.x, near) << seen << ", " << step;
        }
    }
}

}  // namespace
