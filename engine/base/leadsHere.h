#pragma once
#include <algorithm>
#include <string_view>

/// Whether a web address leads to this machine itself.
inline bool leadsHere(std::string_view address) {
    const std::string_view host = address.substr(std::min(address.find("//"), address.size()));
    return host.starts_with("//localhost") || host.starts_with("//127.") || host.starts_with("//[::1]");
}
