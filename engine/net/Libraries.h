#pragma once
#include <string>
#include <string_view>

/// Shared by the code that uses curl and libwebsockets: initialisation, trusted authorities, and texts in addresses.

/// Initialises both libraries for this process. May be called repeatedly, from any thread.
void readyNetworkLibraries();

/// The file with the certificate authorities that are trusted: the system's, or the one named by the environment
/// variable SSL_CERT_FILE.
std::string trustedAuthorities();

/// Encodes a text for use as a value in a web address or a form: everything but letters, digits and "-._~".
std::string percentEncoded(std::string_view text);
/// Decodes such a value. Invalid codes stay as they are, and a plus becomes a blank.
std::string percentDecoded(std::string text);
