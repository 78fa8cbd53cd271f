#pragma once
#include <box2d/box2d.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <utility>
#include <vector>

#include "engine/space/contacts/Contacts.h"

/// The same shapes in a Box2D world, set up as its manual advises: resting shapes are static, triggers are sensors,
/// moving shapes are dynamic without damping or rotation, and a listener records which pairs begin and cease to touch.
class Box2dPeer : b2ContactListener {
public:
    struct Pair {
        std::uint32_t first, second;
        auto operator<=>(const Pair&) const = default;
    };

    Box2dPeer() {
        world_.SetContactListener(this);
        world_.SetContinuousPhysics(false);  // nothing here is fast enough to need it
        world_.SetAllowSleeping(false);      // a sleeping body does not notice what is put on it
    }

    /// Shapes are numbered from 0 in the order in which they are added.
    b2Body& add(const Shape& shape, int group, std::uint16_t meets, bool solid, bool moves) {
        b2BodyDef body;
        body.type = moves ? b2_dynamicBody : b2_staticBody;
        body.position.Set(shape.centre.x, shape.centre.y);
        body.angle = std::atan2(shape.axis.y, shape.axis.x);
        body.fixedRotation = true;
        b2FixtureDef fixture;
        fixture.density = 1;
        fixture.friction = 0;
        fixture.isSensor = !solid;
        fixture.filter.categoryBits = static_cast<std::uint16_t>(1u << group);
        fixture.filter.maskBits = meets;
        fixture.userData.pointer = bodies_.size();
        b2CircleShape circle;
        b2PolygonShape polygon;
        if (shape.isSphere()) {
            circle.m_radius = shape.radius;
            fixture.shape = &circle;
        } else {
            polygon.SetAsBox(shape.half.x, shape.half.y);
            polygon.m_radius = 0;  // its default skin of 0.01 would report touches too early
            fixture.shape = &polygon;
        }
        bodies_.push_back(world_.CreateBody(&body));
        bodies_.back()->CreateFixture(&fixture);
        return *bodies_.back();
    }

    /// Finds the pairs that touch now, then moves everything by its velocity.
    void step(float seconds) {
        begun.clear();
        ended.clear();
        world_.Step(seconds, 8, 3);
    }

    b2Body& body(std::size_t shape) { return *bodies_[shape]; }
    void remove(std::size_t shape) { world_.DestroyBody(std::exchange(bodies_[shape], nullptr)); }

    std::vector<Pair> begun, ended;  ///< in the last step, as Box2D reports them

private:
    static Pair pairOf(b2Contact& contact) {
        const auto one = static_cast<std::uint32_t>(contact.GetFixtureA()->GetUserData().pointer);
        const auto other = static_cast<std::uint32_t>(contact.GetFixtureB()->GetUserData().pointer);
        return {std::min(one, other), std::max(one, other)};
    }
    void BeginContact(b2Contact* contact) override { begun.push_back(pairOf(*contact)); }
    void EndContact(b2Contact* contact) override { ended.push_back(pairOf(*contact)); }

    b2World world_{{0, 0}};
    std::vector<b2Body*> bodies_;
};
