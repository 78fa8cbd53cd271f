#pragma once
#include <string_view>

/// Sets one of the developers' switches by the name that it has in code. False when there is none of that name.
bool setSwitch(std::string_view name, bool isOn);
