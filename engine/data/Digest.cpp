/*
 * Computes MD5 digests with OpenSSL as hexadecimal text; the one-shot functions use the same class
 * that serves data arriving in pieces.
 */
#include "engine/data/Digest.h"

#include <stdexcept>

#include <fmt/format.h>
#include <openssl/evp.h>

namespace engine {

Md5Sum::Md5Sum() : m_context(EVP_MD_CTX_new()) {
    if (!m_context || EVP_DigestInit_ex(m_context, EVP_md5(), nullptr) != 1)
        throw std::runtime_error("this system's OpenSSL refuses MD5");
}

Md5Sum::~Md5Sum() {
    EVP_MD_CTX_free(m_context);
}

void Md5Sum::Add(std::span<const uint8_t> bytes) {
    EVP_DigestUpdate(m_context, bytes.data(), bytes.size());
}

std::string Md5Sum::Take() {
    uint8_t digest[16];
    EVP_DigestFinal_ex(m_context, digest, nullptr);
    // A finished context takes no more data until it is set up again, so this lets the next Add
    // start a new sum.
    EVP_DigestInit_ex(m_context, EVP_md5(), nullptr);
    std::string text;
    // Two digits for each byte keep leading zeros: 10 becomes "0a".
    for (uint8_t byte : digest)
        fmt::format_to(std::back_inserter(text), "{:02x}", byte);
    return text;
}

std::string Md5(std::span<const uint8_t> bytes) {
    Md5Sum sum;
    sum.Add(bytes);
    return sum.Take();
}

std::string Md5(std::string_view text) {
    return Md5(std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

} // namespace engine
