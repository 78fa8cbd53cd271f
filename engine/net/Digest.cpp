/*
 * Has OpenSSL hash the whole text in one call, into 16 raw bytes.
 */
#include "engine/net/Digest.h"

#include <openssl/evp.h>

std::array<std::uint8_t, 16> md5(std::string_view text) {
    std::array<std::uint8_t, 16> digest{};
    EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    return digest;
}
