#pragma once
#include <unordered_map>

#include "engine/object/Component.h"

/// Whether a component is a `T`, as `dynamic_cast` would say, but looked up only once for each class: hundreds of
/// widgets appear at the moment a panel opens.
template <class T>
bool isA(const Component& one) {
    thread_local std::unordered_map<const ComponentType*, bool> known;
    const auto [answer, isNew] = known.try_emplace(&one.type());
    if (isNew) answer->second = dynamic_cast<const T*>(&one) != nullptr;
    return answer->second;
}
