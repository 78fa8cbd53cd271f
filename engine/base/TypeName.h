#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

/// The name of a type as code writes it.
std::string typeName(const std::type_info& type);

/// The name of an enumerator as code writes it: `enumeratorName<Align::left>()` is "left".
template <auto value>
consteval std::string_view enumeratorName() {
    // The compiler writes the whole function out: "… [with auto value = Align::left; …]".
    const std::string_view written = __PRETTY_FUNCTION__;
    const std::size_t from = written.find("value = ") + 8;
    const std::string_view full = written.substr(from, written.find_first_of(";]", from) - from);
    return full.substr(full.rfind(':') + 1);
}
