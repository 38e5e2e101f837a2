/*
 * Encrypts and decrypts whole strings by OpenSSL's AES. Encrypt adds a filling and Decrypt takes
 * it off again; between them Transform handles whole blocks only. The constructor checks the
 * lengths of key and vector, on which Transform relies without asking again.
 */
#include "engine/io/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

constexpr size_t blockSize = 16;

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// Whole blocks, in or out of the cipher.
std::string Transform(std::string_view blocks, const std::string& key, const std::string& vector, bool encrypt) {
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Only 16 bytes are left for the last case.
    const EVP_CIPHER* kind = key.size() == 32   ? EVP_aes_256_cbc()
                             : key.size() == 24 ? EVP_aes_192_cbc()
                                                : EVP_aes_128_cbc();
    std::string result(blocks.size(), '\0');
    int count = 0;
    // The library counts in ints. Its own padding is off, so the update alone gives out every
    // block and no final step is needed.
    if (blocks.size() > INT_MAX ||
        !EVP_CipherInit_ex(context.get(), kind, nullptr, Bytes(key), Bytes(vector), encrypt) ||
        !EVP_CIPHER_CTX_set_padding(context.get(), 0) ||
        !EVP_CipherUpdate(context.get(), reinterpret_cast<unsigned char*>(result.data()), &count, Bytes(blocks),
                          int(blocks.size())))
        throw std::runtime_error("the cipher failed");
    return result;
}

}  // namespace

Cipher::Cipher(std::string key, std::string vector) : key(std::move(key)), vector(std::move(vector)) {
    // Without "this" it would be the parameter, which was just moved from.
    size_t length = this->key.size();
    if ((length != 16 && length != 24 && length != 32) || this->vector.size() != blockSize)
        throw std::invalid_argument("a cipher's key has 16, 24 or 32 bytes and its vector 16");
}

std::string Cipher::Encrypt(std::string_view bytes) const {
    // Between 1 and 16, never 0: 5 bytes get 11 more, 16 get another 16. So there is always a last
    // byte to tell the number.
    size_t filling = blockSize - bytes.size() % blockSize;
    std::string blocks(bytes);
    blocks.resize(bytes.size() + filling);
    if (RAND_bytes(reinterpret_cast<unsigned char*>(blocks.data() + bytes.size()), int(filling)) != 1)
        throw std::runtime_error("no random bytes");
    blocks.back() = char(filling);
    return Transform(blocks, key, vector, true);
}

std::optional<std::string> Cipher::Decrypt(std::string_view bytes) const {
    // An empty text has no last byte to read below.
    if (bytes.empty() || bytes.size() % blockSize != 0) return std::nullopt;
    std::string blocks = Transform(bytes, key, vector, false);
    size_t filling = uint8_t(blocks.back());
    if (filling < 1 || filling > blockSize) return std::nullopt;
    blocks.resize(blocks.size() - filling);
    return blocks;
}
