#pragma once
#include <array>
#include <concepts>
#include <cstring>
#include <functional>
#include <initializer_list>
#include <memory>
#include <source_location>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Parse.h"
#include "engine/base/TypeName.h"
#include "engine/object/Name.h"
#include "engine/object/Ref.h"

class Component;
class Object;

/// One field that a template may set: how its text is read, once, and how a component is given the value, before its
/// onCreate.
struct Field {
    using Value = std::shared_ptr<const void>;

    std::string_view name;
    Names names = Names::nothing;
    Value (*read)(std::string_view) = nullptr;  ///< none when the text is not such a value
    std::function<void(Component&, const void*)> give;

    /// When the text is the path of another object: what is given instead, the object or its component of a type.
    const void* (*targetAt)(const Object&) = nullptr;
    const std::type_info* target = nullptr;

    std::source_location declared{};
    /// The file and line of that.
    std::string place() const;
};

/// A field that every template fills in the same way; `child` makes it.
struct Child {
    Field field;
};

/// The fields of a class: its own, and those of its base if it lists them: `Fields{Widget::fields(), field(...)}`.
class Fields : public std::vector<Field> {
public:
    struct Part;
    Fields() = default;
    Fields(std::initializer_list<Part> parts);

    std::vector<Field> children;  ///< named by their paths
};

struct Fields::Part {
    Part(const Field& one);
    Part(const Child& one);
    Part(const Fields& more);

    std::vector<Field> own, children;
};

// Nearly every source sees the fields of many classes. So what is made anew for each field is kept small.
namespace fields {
template <class T>
const void* targetAt(const Object& object);  // the object itself, or its component; may be none

/// A pointer to a member of any class, as its bytes.
using Member = std::array<std::uintptr_t, 2>;
template <class Pointer>
Member bytesOf(Pointer pointer) {
    static_assert(sizeof pointer <= sizeof(Member));
    Member bytes{};
    std::memcpy(bytes.data(), &pointer, sizeof pointer);
    return bytes;
}
template <class Pointer>
Pointer memberFrom(const Member& bytes) {
    Pointer pointer;
    std::memcpy(&pointer, bytes.data(), sizeof pointer);
    return pointer;
}

using Give = std::function<void(Component&, const void*)>;
Give giver(Member member, void (*give)(const Member&, Component&, const void*));

template <class T, class Value>
void giveMember(const Member& member, Component& to, const void* value) {
    static_cast<T&>(to).*memberFrom<Value T::*>(member) = *static_cast<const Value*>(value);
}
template <class T, class Target>
void giveTarget(const Member& member, Component& to, const void* target) {
    static_cast<T&>(to).*memberFrom<Ref<Target> T::*>(member) = static_cast<Target*>(const_cast<void*>(target));
}
template <class T, class Setter, class Value>
void giveSetter(const Member& setter, Component& to, const void* value) {
    (static_cast<T&>(to).*memberFrom<Setter>(setter))(*static_cast<const Value*>(value));
}

template <class Value>
Field::Value readAs(std::string_view text) {
    auto value = std::make_shared<Value>();
    return parse(text, *value) ? value : nullptr;
}

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};

/// What a value names.
template <class Value>
constexpr Names namesOf = Names::nothing;
template <Names kind>
constexpr Names namesOf<Name<kind>> = kind;
template <Names kind>
constexpr Names namesOf<std::vector<Name<kind>>> = kind;
}  // namespace fields

/// A field that is a member: `field("pause", &Signpost::pause_)`. It can be whatever a `parse(text, value)` reads:
/// those of engine/base/Parse.h, or an enum with a `parse` of its own beside it. A `Ref` is written as the path of its
/// object: "a/b" from the component's own object, "../a" from the one above, "/a/b" from the top of what is copied.
template <class T, class Value>
requires(!std::is_function_v<Value>) Field
    field(std::string_view name, Value T::*member, std::source_location declared = std::source_location::current()) {
    if constexpr (fields::IsRef<Value>::value) {
        using Target = typename fields::IsRef<Value>::Target;
        return {name,
                Names::path,
                fields::readAs<std::string>,
                fields::giver(fields::bytesOf(member), fields::giveTarget<T, Target>),
                fields::targetAt<Target>,
                &typeid(Target),
                declared};
    } else {
        return {name,
                fields::namesOf<Value>,
                fields::readAs<Value>,
                fields::giver(fields::bytesOf(member), fields::giveMember<T, Value>),
                nullptr,
                nullptr,
                declared};
    }
}

/// A field that is set through a method: `field("text", &Label::setText)`.
template <class T, class Result, class Argument>
Field field(std::string_view name, Result (T::*setter)(Argument),
            std::source_location declared = std::source_location::current()) {
    using Plain = std::remove_cvref_t<Argument>;
    using Value = std::conditional_t<std::same_as<Plain, std::string_view>, std::string, Plain>;
    return {name,
            fields::namesOf<Value>,
            fields::readAs<Value>,
            fields::giver(fields::bytesOf(setter), fields::giveSetter<T, decltype(setter), Value>),
            nullptr,
            nullptr,
            declared};
}

/// What code reaches for in its template: `child("gift/count", &MailRow::count_)`. The member is a `Ref`, and is the
/// object at that path below its own, or the component on it ("." is its own object), before the first hook is called.
/// Every template with this component must have it: `./test` tells the file and line of one that does not.
template <class T, class Target>
Child child(std::string_view path, Ref<Target> T::*member,
            std::source_location declared = std::source_location::current()) {
    return {field(path, member, declared)};
}

/// Something that a button in a template can ask of a component above it: `<button action="close"/>`.
struct Action {
    std::string_view name;
    std::function<void(Component&, Object& sender)> run;
};
using Actions = std::vector<Action>;

/// A method that takes the button's object, or nothing: `static auto actions() { return Actions{action("close",
/// &MailPanel::close)}; }`
template <class T, class... Sender>
Action action(std::string_view name, void (T::*method)(Sender...)) {
    return {name, [method](Component& asked, Object& sender) {
                if constexpr (sizeof...(Sender) == 0)
                    (static_cast<T&>(asked).*method)();
                else
                    (static_cast<T&>(asked).*method)(sender);
            }};
}

/// The running components of one type. While their hooks are called, those that cease to run become null here, and new
/// ones wait until all were called.
using Roster = std::span<Component* const>;

/// What the layer knows of a component class: its name in templates, its fields, and which hooks it overrides.
/// The others cost nothing, and those of one type are called in one tight loop.
struct ComponentType {
    using Hook = void (*)(Roster);

    std::string_view name;  ///< empty when no template can name it
    const std::type_info* info = nullptr;
    std::string className;
    Fields fields;
    Actions actions;
    std::unique_ptr<Component> (*make)() = nullptr;
    /// Types with a lower one are called earlier in fixed steps, frames and late frames. Those with the same one come
    /// by the alphabet, so that a match runs as its replay does, whatever was played before.
    int order = 0;
    Hook fixedStep = nullptr, frame = nullptr, lateFrame = nullptr;
    bool hearsContacts = false;

    /// The type registered under a template name, or none.
    static const ComponentType* named(std::string_view name);
    /// Every registered type, by name.
    static std::vector<const ComponentType*> all();
};

/// The description of a component class, made on first use.
template <class T>
ComponentType& typeOf();

/// Makes a class known to templates: `static const Registered<Signpost> registered{"Signpost"};`
/// A class that wants its hooks called before or after others has `static constexpr int order = -10;`.
template <class T>
struct Registered {
    explicit Registered(std::string_view name);
};
