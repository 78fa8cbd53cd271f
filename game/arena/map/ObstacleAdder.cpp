/*
 * Creates a shadow as a child of an obstacle and places it by the shape of the base: wider than
 * deep, or not.
 */
#include "game/arena/map/ObstacleAdder.h"

#include "engine/widget/Sprite.h"
#include "game/arena/ObjectPool.h"

static const Registered<ObstacleAdder> slim{"ObstacleAdder"};
static const Registered<ObstacleAdderWidth> broad{"ObstacleAdderWidth"};

static void addShadow(Object& obstacle, vec3 position, vec3 scale) {
    Object* shadow = ObjectPool::Instance()->GetObjectByName("prefab/Obstacle/yinying"_template, &obstacle);
    if (!shadow) return;
    shadow->transform().setPosition(position);
    shadow->transform().setAngles(vec3(0));
    shadow->transform().setScale(scale);
}

void ObstacleAdder::onCreate() {
    const vec3 size = transform().scale();
    // Dividing by the depth cancels the obstacle's own scale: at depth 4 the factor is 0.5, which
    // gives 2 again.
    addShadow(object(), size.x > size.y ? vec3(0, -0.7f, -0.1f) : vec3(0, -0.52f, -0.05f), {5, 2 / size.y, 1});
    // Comes after the shadow, so that any sprites in it get the obstacle's tag too.
    for (Sprite* sprite : object().allInChildren<Sprite>()) sprite->object().setTag(object().tag());
}

void ObstacleAdderWidth::onCreate() {
    const vec3 size = transform().scale();
    // For deep bases the offset shrinks as the depth grows, -0.07 at 3 and -0.035 at 6, so it
    // stays 0.21 in the world.
    addShadow(object(), {0, size.x > size.y ? -0.7f : -0.07f / (size.y / 3), 0}, {5, 5, 1});
}
