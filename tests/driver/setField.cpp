/*
 * Turns a text such as "Component.field" and a value into a change on a live object. Names and
 * value are checked before a missing component is added.
 */
#include "tests/driver/setField.h"

#include <algorithm>

#include "engine/object/World.h"

std::string setField(Object& object, std::string_view field, std::string_view value) {
    const auto point = field.find('.');
    const std::string name(field.substr(0, point));
    const ComponentType* type = ComponentType::named(name);
    // Without a dot, `name` is the whole text and may well be a component, so the dot is checked
    // separately.
    if (!type || point == field.npos) return "it is written Component.field, and there is no component " + name;
    const auto known = std::ranges::find(type->fields, field.substr(point + 1), &Field::name);
    if (known == type->fields.end()) return "there is no field " + std::string(field);
    const Field::Value read = known->read(value);
    if (!read) return std::string(field) + " cannot be " + std::string(value);

    const auto isIt = [type](const auto& component) { return &component->type() == type; };
    const auto there = std::ranges::find_if(object.components(), isIt);
    Component& component = there == object.components().end() ? object.add(*type) : **there;
    // A field without `targetAt` takes the value as read; for others the value names an object, in
    // which `targetAt` looks for what the field refers to.
    if (!known->targetAt) {
        known->give(component, read.get());
        return "";
    }
    // "." means the object itself; other names are sought in the world first, then below the
    // object.
    const Object* target = value == "." ? &object : object.world().find(value);
    if (!target) target = object.child(value);
    const void* found = target ? known->targetAt(*target) : nullptr;
    if (!found) return "there is nothing for " + std::string(field) + " at " + std::string(value);
    known->give(component, found);
    return "";
}
