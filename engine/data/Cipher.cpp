/*
 * Encrypts and decrypts whole buffers with AES through OpenSSL. Both public functions go through
 * one routine and differ only in its direction flag. The length of the key picks the cipher, and
 * wrong sizes are refused before the library gets them. A failing step gives none, without partial
 * output.
 */
#include "engine/data/Cipher.h"

#include <memory>

#include <openssl/evp.h>

namespace engine {

namespace {

constexpr size_t blockSize = 16;
constexpr size_t largest = size_t{1} << 30; // the library counts in int

const EVP_CIPHER* CipherFor(size_t keySize) {
    switch (keySize) {
    case 16:
        return EVP_aes_128_cbc();
    case 24:
        return EVP_aes_192_cbc();
    case 32:
        return EVP_aes_256_cbc();
    default:
        return nullptr;
    }
}

std::optional<std::vector<uint8_t>> Run(bool encrypt, std::span<const uint8_t> data, std::string_view key,
                                        std::string_view vector) {
    const EVP_CIPHER* cipher = CipherFor(key.size());
    if (!cipher || vector.size() != blockSize || data.size() > largest)
        return std::nullopt;
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so 16 bytes of data become 32; one block more than the data is
    // enough in both directions.
    std::vector<uint8_t> result(data.size() + blockSize);
    int size = 0, rest = 0;
    // Update reports how much it wrote, and Final appends behind that. When decrypting, Final also
    // checks the padding, which is where a wrong key usually shows.
    bool done =
        EVP_CipherInit_ex(context.get(), cipher, nullptr, reinterpret_cast<const uint8_t*>(key.data()),
                          reinterpret_cast<const uint8_t*>(vector.data()), encrypt) == 1 &&
        EVP_CipherUpdate(context.get(), result.data(), &size, data.data(), static_cast<int>(data.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), result.data() + size, &rest) == 1;
    if (!done)
        return std::nullopt;
    result.resize(static_cast<size_t>(size + rest));
    return result;
}

} // namespace

std::optional<std::vector<uint8_t>> EncryptAes(std::span<const uint8_t> data, std::string_view key,
                                               std::string_view vector) {
    return Run(true, data, key, vector);
}

std::optional<std::vector<uint8_t>> DecryptAes(std::span<const uint8_t> data, std::string_view key,
                                               std::string_view vector) {
    return Run(false, data, key, vector);
}

} // namespace engine
