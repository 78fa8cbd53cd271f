#pragma once
#include <string>
#include <string_view>

/// What curl and libwebsockets share: their start, the authorities they trust, and how text enters an address.

/// Readies both libraries for this process. Harmless when called again, and from any thread.
void readyNetworkLibraries();

/// The file with the authorities whose certificates are accepted: the system's, or the one that the environment
/// names in SSL_CERT_FILE, as is usual.
std::string trustedAuthorities();

/// Text as it may stand in a value of a web address or a form: everything but letters, digits and "-._~" is encoded.
std::string percentEncoded(std::string_view text);
/// The text of such a value. What is no code in it stays as it is, and a plus is a blank.
std::string percentDecoded(std::string text);
