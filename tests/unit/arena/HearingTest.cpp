/*
 * Sets off an explosion right where the hero stands, in the middle and at two opposite corners,
 * and checks that the mixed sound is loud each time.
 */
#include "engine/device/Mixer.h"
#include "engine/object/Template.h"
#include "game/combat/AIManager.h"
#include "game/core/GameValues.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/Match.h"
#include "tests/unit/visits/Visit.h"

/// The whole way of a sound, from the bomb to the ear.
TEST(HearingTest, AnExplosionBesideTheHeroIsHeardInTheCornersToo) {
    const LearntPlayer player;
    Visit visit{player};
    Match::Instance()->playOffline(eLow, "Fox");
    AIManager::Instance()->clear();
    auto& mixer = static_cast<Mixer&>(visit.game.provide<Sound>(std::make_unique<Mixer>()));
    // The maps of the low arena reach 20 units from the centre to each side, so 18 is close to
    // their corners.
    for (const float corner : {0.0f, 18.0f, -18.0f}) {
        const vec3 place{corner, PlayerEvent::playerY, corner};
        PlayerEvent::own()->transform().setPosition(place);
        visit.wait(1);
        std::vector<vec2> moments(Mixer::rate);
        mixer.mix(moments);  // the last one fades away
        const Ref<Object>& shots = GameValues::Instance()->ArrowObjects;
        visit.game.part<Templates>().copy("Effect/bombbom"_template, shots.get(), place);
        visit.game.step();
        // Mixed only after a step, so that the new copy has had a frame in which to start its
        // sound.
        mixer.mix(moments);
        EXPECT_GT(std::ranges::max(moments, {}, &vec2::x).x, 0.4f) << corner;
    }
}
