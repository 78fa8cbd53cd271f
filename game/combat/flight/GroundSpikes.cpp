/*
 * Builds a whole row of spikes at once when the shot is created. One box collider is stretched
 * over the full row, hidden spikes are copied in as children, timers show them one by one, and
 * AutoDestroy gets the time after which the row goes.
 */
#include "engine/object/Template.h"
#include "engine/space/Collider.h"
#include "game/combat/Flight.h"
#include "game/core/AutoDestroy.h"
#include "game/data/skills/SkillTables.h"

namespace {

/// A row of spikes that shoots out of the ground, one for each unit of the range, and stays for a while.
class GroundSpikes final : public Flight {
public:
    void onCreate() override {
        constexpr float ahead = 0.6f, first = 0.2f, usualTime = 3.5f, pause = 0.03f;
        Flight::onCreate();
        const int count = std::max(static_cast<int>(shot().range), 1);
        // A range of 5 gives a box 5 - 0.6 = 4.4 long with its centre at 2.2, so it starts at the
        // shot's own place. The spikes stand at 0.2, 1.2 and so on up to 4.2. A range below 1
        // still gives one spike.
        const float length = static_cast<float>(count) - first * 3;
        if (BoxCollider* box = object().get<BoxCollider>()) {
            box->setSize({box->size().x, length, box->size().z});
            box->setCentre({0, length / 2, 0});
        }
        goAhead(ahead);
        for (int i = 0; i < count; ++i) {
            Object* spike = game().part<Templates>().copy("prefab/arrowImage/arrow_dici_one"_template, &object(),
                                                          {0, static_cast<float>(i) + first, 0});
            if (!spike) break;
            spike->transform().setWorldRotation({1, 0, 0, 0});
            spike->hide();
            // Spike 4 shows after 0.12 seconds. The timer holds a Ref, as the spike may be gone by
            // then.
            after(pause * static_cast<float>(i), [spike = Ref(*spike)] {
                if (spike) spike->show();
            });
        }
        const SkillData* skill = SkillTables::shared().find(Change_Radial);
        object().add<AutoDestroy>().destroyTime = skill && skill->value1 > 0 ? skill->value1 : usualTime;
    }

private:
    void onWall() override {}
};

const Registered<GroundSpikes> registered{"GroundSpikes"};

}  // namespace
