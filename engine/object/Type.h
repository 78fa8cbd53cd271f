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

/// One field that a template may set: how to read its text, which is done once, and how to give the value to a
/// component before its onCreate.
struct Field {
    using Value = std::shared_ptr<const void>;

    std::string_view name;
    Names names = Names::nothing;
    Value (*read)(std::string_view) = nullptr;  ///< none when the text is invalid
    std::function<void(Component&, const void*)> give;

    /// For fields whose text is the path of another object: finds the value, which is that object or a component on it.
    const void* (*targetAt)(const Object&) = nullptr;
    const std::type_info* target = nullptr;

    std::source_location declared{};
    /// The file and line of the declaration.
    std::string place() const;
};

/// A field that has the same value in every template; made by `child`.
struct Child {
    Field field;
};

/// The fields of a class, and those of its base if it lists them: `Fields{Widget::fields(), field(...)}`.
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

// Nearly every source compiles the fields of many classes, so the code generated for each field is kept small.
namespace fields {
template <class T>
const void* targetAt(const Object& object);  // the object itself, or its component; may be none

/// The bytes of a pointer to a member, whatever its class.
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

/// What kind of name a type is, if any.
template <class Value>
constexpr Names namesOf = Names::nothing;
template <Names kind>
constexpr Names namesOf<Name<kind>> = kind;
template <Names kind>
constexpr Names namesOf<std::vector<Name<kind>>> = kind;
}  // namespace fields

/// A field that is a member: `field("pause", &Signpost::pause_)`. Its type can be any that `parse(text, value)` reads:
/// those in engine/base/Parse.h, or an enum with a `parse` beside it. A `Ref` is written as the path of its object:
/// "a/b" starts at the component's own object, "../a" at the one above, "/a/b" at the top of the copied template.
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

/// A part of the template that code needs: `child("gift/count", &MailRow::count_)`. The member is a `Ref`. Before any
/// hook is called, it is set to the object at that path, or to a component on it; "." is the component's own object.
/// Every template with this component must have that part: `./test` reports the file and line of one that does not.
template <class T, class Target>
Child child(std::string_view path, Ref<Target> T::*member,
            std::source_location declared = std::source_location::current()) {
    return {field(path, member, declared)};
}

/// Something that a button in a template can make a component above it do: `<button action="close"/>`.
struct Action {
    std::string_view name;
    std::function<void(Component&, Object& sender)> run;
};
using Actions = std::vector<Action>;

/// A method that takes the button's object, or nothing:
/// `static auto actions() { return Actions{action("close", &MailPanel::close)}; }`
template <class T, class... Sender>
Action action(std::string_view name, void (T::*method)(Sender...)) {
    return {name, [method](Component& asked, Object& sender) {
                if constexpr (sizeof...(Sender) == 0)
                    (static_cast<T&>(asked).*method)();
                else
                    (static_cast<T&>(asked).*method)(sender);
            }};
}

/// The running components of one type. While their hooks are called, components that stop running become null here, and
/// new ones wait until the calls are over.
using Roster = std::span<Component* const>;

/// What the engine knows about a component class: its name in templates, its fields, and the hooks that it overrides.
/// Other hooks cost nothing, and each hook is called for all components of a type in one tight loop.
struct ComponentType {
    using Hook = void (*)(Roster);

    std::string_view name;  ///< empty when no template can name it
    const std::type_info* info = nullptr;
    std::string className;
    Fields fields;
    Actions actions;
    std::unique_ptr<Component> (*make)() = nullptr;
    /// Types with a lower order are called earlier in fixed steps, frames and late frames. Types with the same order
    /// are called alphabetically, so that a replay runs like its match, whatever was played before.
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
