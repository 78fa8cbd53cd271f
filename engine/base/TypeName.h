#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

/// The name of a type as it is written in code.
std::string typeName(const std::type_info& type);

/// The name of an enumerator as it is written in code: `enumeratorName<Align::left>()` is "left".
template <auto value>
consteval std::string_view enumeratorName() {
    std::string_view written = __PRETTY_FUNCTION__;  // "… enumeratorName() [value = Align::left]"
    written.remove_suffix(1);
    return written.substr(written.find_last_of(": ") + 1);
}
