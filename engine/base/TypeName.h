#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

/// The name of a type as it is written in code.
std::string typeName(const std::type_info& type);

/// The name of an enumerator as it is written in code: `enumeratorName<Align::left>()` is "left".
template <auto value>
consteval std::string_view enumeratorName() {
    // The compiler spells out the whole function: "… [with auto value = Align::left; …]".
    const std::string_view written = __PRETTY_FUNCTION__;
    const std::size_t from = written.find("value = ") + 8;
    const std::string_view full = written.substr(from, written.find_first_of(";]", from) - from);
    return full.substr(full.rfind(':') + 1);
}
