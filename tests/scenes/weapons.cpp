/*
 * Draws one page of heroes in a grid, each attacking a rival of its own, so that their shots and
 * blows can be compared in one picture. The table of moments says who stands there and what they
 * do. `main` picks the page's slice of it and, for each entry, builds a sign, a hero and a rival.
 * Two timers per hero do the rest: the first teaches the weapon and skills, the second calls
 * `begin` so long before second 2 that the attack has just reached the stage worth seeing.
 */
#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "game/arena/map/MapRandomer.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/look/Look.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "tests/scenes/HeroScene.h"

/// A weapon on the page: which hero shows it, what that hero does, and how many seconds before the picture it starts.
struct Moment {
    // `aims` presses and keeps holding, so the picture shows the charge; `letsGo` presses and
    // releases within one call.
    enum How { strikes, aims, letsGo, runs };
    ESkillType weapon;
    const char* name;
    int skin;
    float before;
    // Learned after the weapon, in the order given here.
    std::vector<int> skills{};  // besides the weapon
    How how = strikes;
    // Becomes the body of the hero; left empty by the entries that show a plain skin.
    TemplateName monster{};

    // The conditions are separate on purpose: `letsGo` has to pass both the second and the third,
    // as only a pressed attack can be released. The direction {1, 0} points along x, the side on
    // which `main` puts the rival.
    void begin(PlayerEvent& hero) const {
        if (how == strikes) hero.arrows().onNetAttack();
        if (how == aims || how == letsGo) hero.attack().press({1, 0});
        if (how == letsGo) hero.attack().release();
        if (how == runs) hero.legs().run({1, 0});
    }
};

// The place in this table decides the page: entries 0 to 11 make page 0, 12 to 23 page 1, and so
// on up to page 4 with the seven monsters. The blank lines fall on page ends, after 36 and 48
// entries, so one more entry in between shifts all that follow. `TYPE_END` stands for no change of
// weapon: the hero keeps the one it was made with.
static const std::vector<Moment> moments{
    {TYPE_END, "Bow", 1, 0.07f},
    {Change_BigArrow, "Giant Arrow", 130, 0.1f},
    {Change_Track, "Homing Arrow", 148, 0.11f},
    {Change_Boomerang, "Boomerang", 2, 0.16f},
    {Change_Sputter, "Splinters", 110, 0.06f, {1}},
    {Change_Wave, "Shout", 14, 0.1f},
    {Change_FireBall, "Fireball", 15, 0.19f},
    {Change_FireBall, "Dragon's Fire", 200, 0.32f},
    {Change_Sickle, "Sickle", 136, 0.08f},
    {Change_Shuriken, "Shuriken", 121, 0.07f, {1, 103}},
    {Change_Dumbbell, "Dumbbell", 9, 0.1f},
    {Change_Javelin, "Javelin", 10, 0.08f},
    {Change_BlowArrow, "Blow Dart", 103, 0.05f},
    {Change_ElectricBall, "Shock Ball", 151, 0.12f},
    {Change_SnowBall, "Snowball", 17, 0.08f},
    {Change_FireCracker, "Firecracker", 122, 0.2f},
    {Change_BombCircle, "Bomb", 3, 0.56f},
    {Change_BombCross, "Cross Bomb", 149, 0.72f},
    {ChangeTop_gift, "Gift Box", 207, 1.2f},
    {Change_Cross, "Whirler", 13, 0.5f},
    {Change_Cross, "Playing Cards", 141, 0.5f},
    {Change_Trap, "Snap Trap", 108, 0.6f},
    {Change_Radial, "Ground Spikes", 21, 0.4f},
    {Change_LaserCannon, "Laser", 118, 0.1f},
    {Change_BigLascon, "Sunbeam", 120, 0.1f},
    {Change_Electric, "Brimstone", 200, 0.07f},
    {Change_Crescent, "Crescent Blade", 11, 0.08f},
    {Melee_Fire, "Fire Blades", 140, 0.3f, {1}},
    {Melee_LightSaber, "Light Blade", 142, 0.14f},
    {Melee_Sickle, "Scythe", 144, 0.06f},
    {Melee_Sickle, "Scythe of Ice", 204, 0.1f},
    {Melee_GoldenCudgel, "Golden Staff", 146, 0.17f},
    {TYPE_END, "Fan of Three, Sides, Back", 1, 0.1f, {52, 6, 2}},
    {TYPE_END, "Orbit", 1, 0.15f, {62}},
    {TYPE_END, "Spiky Coat", 14, 0.1f, {123}},
    {Change_LaserCannon, "Wavy Laser", 202, 0.1f, {59}},

    {TYPE_END, "Guard Shields", 6, 0.07f, {33, 118}},
    {TYPE_END, "Guard Blades", 6, 0.07f, {34, 119, 132}},
    {TYPE_END, "Caltrops", 6, 0.8f, {71}, Moment::runs},
    {Change_BigLascon, "Sunbeam, charging", 120, 0.5f, {}, Moment::letsGo},
    {TYPE_END, "Charged Volley", 6, 0.59f, {136}, Moment::aims},
    {Change_Electric, "Brimstone, charging", 200, 0.45f, {}, Moment::aims},
    {TYPE_END, "Gatling", 6, 0.6f, {58}, Moment::aims},
    {Change_LaserCannon, "Zigzag Laser", 118, 0.15f, {61}},
    {Change_BigLascon, "Orbiting Sunbeam", 120, 0.08f, {62}},
    {Change_FireBall, "Heartbeat, Fan of Three", 6, 0.17f, {67, 52}},
    {Change_Shuriken, "Corner Shots", 121, 0.12f, {63, 52}},
    {Melee_GoldenCudgel, "Staff, all around", 146, 0.17f, {62, 6, 2}},

    {TYPE_END, "Imp", 1, 0.1f, {}, Moment::strikes, "monster/mm1"_template},
    {Change_MonsterFireBall, "Big Dragon", 2, 0.2f, {3}, Moment::strikes, "monster/mm2"_template},
    {TYPE_END, "Cactus", 3, 0.1f, {4}, Moment::strikes, "monster/mm3"_template},
    {TYPE_END, "Goblin", 4, 0.1f, {}, Moment::strikes, "monster/mm4"_template},
    {Change_MonsterFireBall, "Dragon, New Year", 5, 0.2f, {}, Moment::strikes, "monster/mm5"_template},
    {TYPE_END, "Boar", 6, 0.1f, {3}, Moment::strikes, "monster/mm6"_template},
    {Change_MonsterFireBall, "Stone Head", 7, 0.1f, {62}, Moment::strikes, "monster/mm7"_template},
};

/// Every weapon at its best moment, twelve on a page: `scene-weapons page.png 2 1280x900 1` shows the second page.
int main(int count, char** arguments) {
    // Distances are in units of the world. A rival stands 4.4 to the right of its hero, which
    // leaves 2.8 up to the next column at 7.2.
    constexpr int columns = 3;
    constexpr std::size_t onPage = 12;
    constexpr float wide = 7.2f, high = 3.9f, pictureTime = 2, reach = 3.6f;
    // The page counts from 0, so "1" starts at entry 12. Without the argument, or with one that is
    // no number, it is the first page.
    const std::size_t first = count > 4 ? onPage * std::strtoul(arguments[4], nullptr, 10) : 0;
    // The page number is for this program alone, so `showScene` gets to see the program's name and
    // three arguments at most.
    return showScene(std::min(count, 4), arguments, [&](Game& game) {
        putHeroScene(game, "weapons.xml");
        MapRandomer::Instance()->mapSize = 400;

        int number = 0;
        for (const Moment& moment : std::span(moments).subspan(first, std::min(onPage, moments.size() - first))) {
            // Fills the rows from left to right, and each new row lies further down the z axis:
            // number 7 gives column 1 and row 2, so x is 7.2 and z is -7.8.
            const auto column = static_cast<float>(number % columns), row = static_cast<float>(number / columns);
            const vec3 place{column * wide, PlayerEvent::playerY, -row * high};
            ++number;
            Object& sign = game.world().addObject("sign");
            // About halfway between the hero and its rival, and a little off their line.
            sign.transform().setPosition(place + vec3(2.3f, -0.4f, -1.3f));
            Label& label = sign.add<Label>();
            label.setText(moment.name);
            label.setFontSize(26);
            label.setStands(true);
            label.setLayer(3);

            // `number` has already been raised, so the first hero of a page is `ePlayer`, the
            // second `eAI`, and so on in turns.
            PlayerEvent& hero = makeHero({.playerType = number % 2 ? ePlayer : eAI,
                                          .skinId = moment.skin,
                                          .name = "",
                                          .place = place,
                                          .body = moment.monster});
            // Something to hit. Its 10000 HP let it outlast the strongest attack until the
            // picture; the maximum goes up first, so that the HP do not exceed it in between.
            PlayerEvent& rival = makeHero({.skinId = 6, .name = "", .place = place + vec3(4.4f, 0, 0)});
            for (const PlayerEvent* one : {&hero, &rival}) HpSliderManager::shared().setShown(one->object(), false);
            rival.health().setMaxHP(10000);
            rival.health().setHP(10000);
            hero.look().body().transform().setAngles({0, 0, 0});
            hero.base.distance = reach;
            // Teaching has to come before `begin`. The longest `before` is 1.2, which starts at
            // 0.8, well after 0.3; an entry of 1.7 or more would strike without its weapon.
            // `moment` is copied into the timer, while `hero` refers to the hero itself and not to
            // this turn of the loop.
            hero.after(0.3f, [&hero, moment] {
                if (moment.weapon != TYPE_END) hero.skills().switchSkillType(moment.weapon, ELearnSkillType::eLevel);
                for (const int skill : moment.skills) hero.skills().switchSkillType(skill, ELearnSkillType::eLevel);
            });
            // The Bow with 0.07 shoots at 1.93 and the Gift Box with 1.2 starts at 0.8, so both
            // are at their best at second 2.
            hero.after(pictureTime - moment.before, [&hero, moment] { moment.begin(hero); });
        }
    });
}
