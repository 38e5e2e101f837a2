// Digests of bytes and files, as lower-case hexadecimal digits.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Digest {

std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
// Reads the file piece by piece; none when it can't be read.
std::optional<std::string> Md5OfFile(const std::filesystem::path& file);

}  // namespace Digest
