#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Ref.h"
#include "engine/space/contacts/Contacts.h"

class Body;
class Collider;
class Component;

/// Where things touch. After the fixed step hooks it moves the bodies, keeps solids apart and tells the components on
/// both sides of every contact. Nobody needs to start it; a game asks it what is where:
///
///     Space& space = game().part<Space>();
///     for (Collider* hit : space.touching(Shape::sphere(place, 2.5f), "Arrow")) …     all that a shot would meet there
///     if (auto wall = space.firstSolid(hand, hand + way * range, "Arrow")) aimLine(hand, wall->point);
///
/// Contacts that end because one of both was disabled or destroyed are told to the other at once, or after the present
/// ones if that happens in a contact hook; nothing else is told of it any more.
class Space {
public:
    /// Whose tags meet whose is in `assets/CSV/contacts.tsv`.
    Space();
    /// A table of one's own, before the first use: `game.provide<Space>(std::make_unique<Space>("tag\tmeets\n…"))`.
    explicit Space(std::string_view table);

    /// Every collider that touches a shape, or only what a thing with that tag would meet.
    std::vector<Collider*> touching(const Shape& shape, std::string_view as = {});
    /// Whether something solid is nearer than that.
    bool isBlocked(vec3 place, float room, std::string_view as = {});

    struct Hit {
        Collider* collider;
        vec3 point, normal;
        float distance;
    };
    /// The first solid on a line; one within which the line begins does not count.
    std::optional<Hit> firstSolid(vec3 from, vec3 to, std::string_view as = {});

private:
    friend class Body;
    friend class Collider;

    /// Something that a component is to hear. All that happened in a step is listed first and then told one by one, so
    /// that what ends meanwhile can be taken off the list.
    struct News {
        Ref<Component> listener;
        const Collider* own;
        Collider* other;
        Contacts::Change change;
    };

    void read(std::string_view table);
    int groupOf(std::string_view tag) const;  // −1: none
    Contacts::Groups metBy(std::string_view tag) const;

    void add(Body& body);
    void remove(Body& body);
    void noteChange(Collider& collider);
    void remove(Collider& collider);

    void step();
    void moveBodies();
    vec3 shortened(const Body& body, vec3 way) const;
    void refresh();
    void renew(Collider& collider);
    void write(const Collider& own, Collider& other, Contacts::Change change);
    void tell();
    Collider*& colliderOf(Contacts::Id id);

    Contacts contacts_;
    std::map<std::string, int, std::less<>> groups_;  // by tag; −1: no line is for it, which was told
    std::vector<std::vector<Collider*>> colliders_;   // by group and seat
    std::vector<Collider*> changed_;                  // since they were last looked at
    std::vector<Body*> bodies_{nullptr};              // by number; 0 is nobody's
    std::vector<News> news_;                          // of the last step
    std::size_t told_ = 0;                            // so many of them
    bool telling_ = false;
};
