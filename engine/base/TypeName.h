#pragma once
#include <string>
#include <typeinfo>

/// The name of a type as code writes it.
std::string typeName(const std::type_info& type);
