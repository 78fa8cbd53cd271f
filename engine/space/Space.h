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

/// Where things touch. After the fixed step hooks it moves the bodies, keeps solids apart and notifies the components
/// on both sides of every contact. It starts by itself; a game can ask it what is where:
///
///     Space& space = game().part<Space>();
///     for (Collider* hit : space.touching(Shape::sphere(place, 2.5f), "Arrow")) …     all that a shot would meet there
///     if (auto wall = space.firstSolid(hand, hand + way * range, "Arrow")) aimLine(hand, wall->point);
///
/// When a contact ends because one side was disabled or destroyed, the other side is notified at once, or, if that
/// happens in a contact hook, after the current notifications. After that, nothing more is reported about it.
class Space {
public:
    /// Which tags meet is listed in `assets/CSV/contacts.tsv`.
    Space();
    /// Uses another table. To be made before the first use:
    /// `game.provide<Space>(std::make_unique<Space>("tag\tmeets\n…"))`.
    explicit Space(std::string_view table);

    /// Every collider that touches a shape; with `as`, only those that a thing with that tag would meet.
    std::vector<Collider*> touching(const Shape& shape, std::string_view as = {});
    /// Whether anything solid is closer to a place than `room`.
    bool isBlocked(vec3 place, float room, std::string_view as = {});

    struct Hit {
        Collider* collider;
        vec3 point, normal;
        float distance;
    };
    /// The first solid on a line. A solid that the line begins in does not count.
    std::optional<Hit> firstSolid(vec3 from, vec3 to, std::string_view as = {});

private:
    friend class Body;
    friend class Collider;

    /// A contact that a component is to be notified of. All contacts of a step are listed first and then reported one
    /// by one, so that those with something that ends meanwhile can be removed from the list.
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
    std::map<std::string, int, std::less<>> groups_;  // by tag; −1: the table has no line for it, which was reported
    std::vector<std::vector<Collider*>> colliders_;   // by group and seat
    std::vector<Collider*> changed_;                  // colliders to be looked at again
    std::vector<Body*> bodies_{nullptr};              // by number; 0 stands for no body
    std::vector<News> news_;                          // of the last step
    std::size_t told_ = 0;                            // how many of them were reported
    bool telling_ = false;
};
