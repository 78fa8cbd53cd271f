/*
 * Lines up heroes made by makeHero and brings each into a different state through its own parts:
 * legs, look, health, fall, skills. What lasts is set at once; what passes quickly is put off with
 * `after`, timed for a picture taken after about one second.
 */
#include "game/arena/map/MapRandomer.h"
#include "game/hero/Attack.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/Invincibility.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "game/hero/look/PlayerEffect.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "tests/scenes/HeroScene.h"

// Shortens the calls below, which give a hero several skills one after the other.
static void learn(PlayerEvent& hero, int skill) { hero.skills().switchSkillType(skill, ELearnSkillType::eLevel); }

/// Heroes of several skins in everyday situations: one stands, one runs, one aims, one is hit, one falls.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        putHeroScene(game, "heroes.xml");
        MapRandomer::Instance()->mapSize = 40;
        // Returns the hero itself, so that a state can be chained to the call or the hero kept for
        // later. The y of a place becomes the world's z.
        const auto put = [](int skin, const char* name, vec2 place, EPlayerType type = eAI) -> PlayerEvent& {
            return makeHero(
                {.playerType = type, .skinId = skin, .name = name, .place = {place.x, PlayerEvent::playerY, place.y}});
        };
        put(1, "Fox", {0, -0.2f}, ePlayer).setPlayerScale(1.15f);
        put(11, "Mika", {-4, -1.6f}).legs().run({1, 0.4f});
        put(6, "Ortega", {3, 3}).look().body().transform().setAngles({0, -20, 0});
        put(201, "Sunny", {4.4f, 0.6f}).legs().run({-0.6f, -0.5f});
        put(117, "Shadow", {-2.2f, 3}).health().reduceHP(70);
        put(200, "Ember", {-5.6f, 0.8f}).health().SetBlueHP(50);
        PlayerEvent& hit = put(10, "Bao", {2.4f, -2.6f});
        // With the usual wait of 1 second, a hit at 0.95 leaves 0.05 seconds until the picture, so
        // the hero is caught in the middle of it. The lambda captures a reference, which reaches
        // the hero and not the local name, so it still holds after this function has returned.
        hit.after(0.95f, [&hit] {
            PlayerEffect::Instance()->Hitted(hit);
            hit.fall().Hitted(70, 1);
            hit.health().reduceHP(45);
        });
        PlayerEvent& beaten = put(24, "Tora", {-1.9f, -2.9f});
        // Earlier than the hit above: 0.3 seconds remain for the fall to be seen. The angle is set
        // before the health is taken.
        beaten.after(0.7f, [&beaten] {
            beaten.fall().setLastHitAngle(-90);
            beaten.health().reduceHP(1000);
        });
        PlayerEvent& grown = put(16, "Luna", {0.8f, 5.2f});
        grown.after(0.8f, [&grown] { grown.look().wear("Effect/shengji"_template); });

        PlayerEvent& guarded = put(14, "Berta", {6, -2.4f});
        PlayerEvent& bladed = put(118, "Bolt", {-6.2f, -2.6f});
        PlayerEvent& safe = put(115, "Flo", {5.6f, 3.2f});
        PlayerEvent& spiky = put(21, "Iggy", {-6, 3.4f});
        safe.gear<Invincibility>().createWudi(false, 3);
        spiky.legs().run({1, -0.3f});
        // Learned in the order of the list, one call for each skill.
        for (const int skill : {Get_Shield, Get_Shield1, Special_StaticDefenceUp}) learn(guarded, skill);
        for (const int skill : {Get_Bodyguard, Get_Bodyguard1, Get_Bodyguard33}) learn(bladed, skill);
        learn(spiky, Special_Nail);
    });
}
