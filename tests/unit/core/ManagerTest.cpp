/*
 * Checks how long managers, pooled objects and hosted routines live, above all across the load of
 * another scene. Managers made on first use survive it, while those placed in a scene end with it,
 * and so do the hosts of running routines.
 */
#include <fstream>

#include "engine/base/Assets.h"
#include "game/arena/ObjectPool.h"
#include "game/core/CoroutineManager.h"
#include "game/core/GameValues.h"
#include "game/core/sound/SoundManager.h"
#include "game/ui/tips/TipsManager.h"
#include "tests/unit/platform/Phone.h"

struct ManagerTest : Phone {
    /// Loads another scene, which destroys everything that does not survive a load.
    void loadAnotherScene() {
        std::filesystem::create_directory(folder / "scenes");
        std::ofstream(folder / "scenes/Elsewhere.xml") << "<scene><object name='other'/></scene>";
        game.part<Assets>().alsoLookIn(folder.path());
        game.world().loadScene("Elsewhere");
        game.step();
        // A failed ASSERT leaves only this method; the calling test goes on.
        ASSERT_TRUE(game.world().find("other"));
    }
};

TEST_F(ManagerTest, IsTheOneInTheSceneOrMadeOnFirstUse) {
    SoundManager& placed = game.world().add<SoundManager>("speaker");
    EXPECT_EQ(SoundManager::Instance(), &placed);
    ObjectPool* made = ObjectPool::Instance();
    EXPECT_EQ(made->object().name(), "(singleton) ObjectPool");

    loadAnotherScene();
    EXPECT_EQ(ObjectPool::Instance(), made);
    EXPECT_EQ(SoundManager::Instance(), nullptr) << "it ended with its scene, for good";
    TipsManager::Instance()->object().destroy();
    // Unlike the sound manager above, this one is made anew after its end.
    EXPECT_NE(TipsManager::Instance(), nullptr) << "toasts are always wanted";
}

TEST_F(ManagerTest, ObjectsAreCopiesOfTemplatesThatAreReadOnce) {
    const FaultCatcher faults;
    ObjectPool& pool = *ObjectPool::Instance();
    const Object* first = pool.GetObjectByName("prefab/Foods/Exp"_template);
    ASSERT_TRUE(first && first->isShown());
    EXPECT_NE(pool.GetObjectByName("prefab/Foods/Exp"_template), first);
    EXPECT_EQ(faults.all(), "");

    EXPECT_EQ(pool.GetObjectByName("prefab/nothing"_template), nullptr);
    const std::string told = faults.all();
    EXPECT_NE(told, "");
    // The failure is remembered: the second request returns null again but reports no second
    // fault.
    EXPECT_EQ(pool.GetObjectByName("prefab/nothing"_template), nullptr);
    EXPECT_EQ(faults.all(), told) << "it was looked for again";

    // Requests by type take their template from `GameValues`, so it has to be set first.
    GameValues::Instance()->ExpObj = "prefab/Foods/Exp"_template;
    EXPECT_NE(pool.GetObjectByType(Exp), nullptr);
    EXPECT_EQ(pool.GetObjectByType(Arrow_Down), nullptr) << "no such object lies in the arena";
}

// Waits before it counts, so `frames` is the number of frames after which it was resumed. The
// counter is held by reference and must outlive the routine.
static Routine count(int& frames) {
    for (;; ++frames) co_await nextFrame();
}

TEST_F(ManagerTest, RoutinesOfOneKeyEndTogether) {
    CoroutineManager& hosts = CoroutineManager::shared();
    int first = 0, second = 0, other = 0;
    hosts.CreateCoroutine(CoroutineManagerType::AUDIO, count(first));
    hosts.CreateCoroutine(CoroutineManagerType::AUDIO, count(second));
    hosts.CreateCoroutine(CoroutineManagerType::FEEDBACK, count(other));
    // Three routines but two keys: those of one key share a host object.
    EXPECT_EQ(game.world().find("Time Parent")->children().size(), 2u);
    wait(0.1);
    hosts.DestroyCoroutine(CoroutineManagerType::AUDIO);
    wait(0.1);
    // 0.1 s are 6 frames at 60 a second. The audio routines stopped there, while the other ran for
    // 0.2 s and reached 12.
    EXPECT_EQ(first, 6);
    EXPECT_EQ(second, 6);
    EXPECT_EQ(other, 12);

    loadAnotherScene();
    EXPECT_EQ(game.world().find("Time Parent"), nullptr);
    hosts.CreateCoroutine(CoroutineManagerType::FEEDBACK, count(first));
    wait(0.1);
    // Went on from 6 by another 6 frames, so a new host was made and the old routines no longer
    // count.
    EXPECT_EQ(first, 12);
}
