/*
 * Keeps the table through which component classes are found by name, and flattens nested lists of
 * fields into one. Registrations fill the table through `registerType`, `named` and `all` read it,
 * and the children of a `Fields` stay in a list of their own.
 */
#include "engine/object/Type.h"

#include <algorithm>
#include <cstdlib>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// Filled by the registrations of the program's own classes before it begins, and never changed after.
static std::unordered_map<std::string_view, const ComponentType*>& names() {
    // Made on the first call, so a registration that runs before the program begins finds it
    // ready, whatever the order of the sources. The keys are views: the text of a name must
    // outlive the table.
    static std::unordered_map<std::string_view, const ComponentType*> all;
    return all;
}

void registerType(ComponentType& type, std::string_view name) {
    type.name = name;
    if (names().emplace(name, &type).second) return;
    fault("two classes of components are called <" + std::string(name) + ">");
    std::abort();
}

const ComponentType* ComponentType::named(std::string_view name) {
    const auto found = names().find(name);
    return found == names().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> ComponentType::all() {
    std::vector<const ComponentType*> types;
    for (const auto& [name, type] : names()) types.push_back(type);
    // A hash map has no dependable order, so the list is sorted by name.
    std::ranges::sort(types, {}, &ComponentType::name);
    return types;
}

std::string Field::place() const { return std::string(declared.file_name()) + ":" + std::to_string(declared.line()); }

Fields::Part::Part(const Field& one) : own(1, one) {}
Fields::Part::Part(const Child& one) : children(1, one.field) {}
Fields::Part::Part(const Fields& more) : own(more), children(more.children) {}

Fields::Fields(std::initializer_list<Part> parts) {
    for (const Part& part : parts) {
        insert(end(), part.own.begin(), part.own.end());
        children.insert(children.end(), part.children.begin(), part.children.end());
    }
}

fields::Give fields::giver(Member member, void (*give)(const Member&, Component&, const void*)) {
    return [member, give](Component& to, const void* value) { give(member, to, value); };
}
