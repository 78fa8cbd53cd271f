#pragma once
#include <string>
#include <string_view>

class Object;

/// Sets a field of a component as a template would: "KqToolsManager.clearAll" to "yes". An object without such a
/// component gets one. Returns why it failed, or an empty text.
std::string setField(Object& object, std::string_view field, std::string_view value);
