#pragma once
#include "engine/object/Component.h"
#include "engine/space/contacts/Contacts.h"

class Body;
class Space;

/// Lets its object touch others: a box or a sphere that moves, turns and grows with it. Two solid ones keep apart if
/// one of them has a `Body`; a trigger only notices. The object's tag, as it is when the collider is enabled, decides
/// what it meets: see `assets/CSV/contacts.tsv`. Both objects are notified by `onEnter`, `onStay` and `onLeave`.
///
///     <object name="Bomb" tag="Arrow">
///         <sphere radius="0.4" trigger="yes"/>
///         <Bomb/>                        void Bomb::onEnter(Collider& other) { if (other.tag() == "Wall") explode(); }
///     </object>
class Collider : public Component, private PoseWatcher {
public:
    static auto fields() {
        return Fields{field("centre", &Collider::setCentre), field("trigger", &Collider::setTrigger),
                      field("enabled", &Collider::setEnabled)};
    }

    const std::string& tag() const { return object().tag(); }
    vec3 centre() const { return centre_; }
    void setCentre(vec3 centre);
    bool isTrigger() const { return trigger_; }
    void setTrigger(bool trigger);
    /// From now on it touches nothing that belongs to that body, as long as the body is shown: a shot spares its
    /// shooter.
    void ignore(Body& body);

    /// Its shape in the world now.
    virtual Shape shape() const = 0;

    void onEnable() override;
    void onBegin() override { renew(); }
    void onDisable() override;
    void onReparent() override { renew(); }

protected:
    void onMove() override;  // the object moved, or the collider's own measures changed

private:
    friend class Body;
    friend class Space;
    static constexpr Contacts::Id none = ~0u;

    void renew();  // when more than its shape has changed

    Space* space_ = nullptr;  // while it runs
    Contacts::Id id_ = none;
    int change_ = -1;  // its index among the colliders that the space has to look at again
    bool renewed_ = false;
    bool trigger_ = false;
    vec3 centre_{0};
    Ref<Body> ignored_;
};

/// A box, reduced to its outline from above and its range of heights. A tilted box counts as the upright one around it.
class BoxCollider final : public Collider {
public:
    static auto fields() { return Fields{Collider::fields(), field("size", &BoxCollider::setSize)}; }
    vec3 size() const { return size_; }
    void setSize(vec3 size);
    Shape shape() const override;

private:
    vec3 size_{1};
};

class SphereCollider final : public Collider {
public:
    static auto fields() { return Fields{Collider::fields(), field("radius", &SphereCollider::setRadius)}; }
    float radius() const { return radius_; }
    void setRadius(float radius);
    Shape shape() const override;

private:
    float radius_ = 0.5f;
};
