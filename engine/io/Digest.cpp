/*
 * Computes MD5 and SHA-256 digests through OpenSSL. Each function feeds a Hash and ends it; how
 * the bytes are split doesn't matter, so a file read in pieces gives the same as its whole
 * content.
 */
#include "engine/io/Digest.h"

#include <openssl/evp.h>

#include <fstream>

namespace {

class Hash {
public:
    explicit Hash(const EVP_MD* kind) : context(EVP_MD_CTX_new(), EVP_MD_CTX_free) {
        if (!EVP_DigestInit_ex(context.get(), kind, nullptr)) throw std::runtime_error("no such digest");
    }
    void Add(std::string_view bytes) { EVP_DigestUpdate(context.get(), bytes.data(), bytes.size()); }
    // Ends the context too: nothing can be added afterwards.
    std::string End() {
        unsigned char digest[EVP_MAX_MD_SIZE];
        unsigned int length = 0;
        EVP_DigestFinal_ex(context.get(), digest, &length);
        std::string text;
        // Two digits for each byte, so 10 gives "0a" and the length is fixed.
        for (unsigned int i = 0; i < length; ++i) text += fmt::format("{:02x}", digest[i]);
        return text;
    }

private:
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context;
};

}  // namespace

std::string Digest::Md5(std::string_view bytes) {
    Hash hash(EVP_md5());
    hash.Add(bytes);
    return hash.End();
}

std::string Digest::Sha256(std::string_view bytes) { return Sha256({bytes}); }
std::string Digest::Sha256(std::initializer_list<std::string_view> blocks) {
    Hash hash(EVP_sha256());
    for (std::string_view each : blocks) hash.Add(each);
    return hash.End();
}

std::optional<std::string> Digest::Md5OfFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    Hash hash(EVP_md5());
    std::vector<char> part(1 << 16);
    // The last read comes up short and fails, yet its bytes count: 70000 are read as 65536 and
    // 4464.
    do {
        file.read(part.data(), std::streamsize(part.size()));
        hash.Add({part.data(), size_t(file.gcount())});
    } while (file);
    // The loop also ends on a read error, which must not pass for the end.
    if (!file.eof()) return std::nullopt;
    return hash.End();
}
