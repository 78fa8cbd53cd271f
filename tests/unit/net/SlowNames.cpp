#include "tests/unit/net/SlowNames.h"

#include <dlfcn.h>
#include <netdb.h>

#include <string_view>
#include <thread>

// Replaces the system's function in the whole program, including the network libraries.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    if (name && name == std::string_view(slowName)) {
        std::this_thread::sleep_for(slowLookup);
        return EAI_AGAIN;
    }
    static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return real(name, service, hints, found);
}
