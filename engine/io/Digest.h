// Digests of bytes and files, as lower-case hexadecimal digits.
#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace Digest {

std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string Sha256(std::initializer_list<std::string_view> blocks);  // of all of them together
// Reads the file piece by piece; none when it can't be read.
std::optional<std::string> Md5OfFile(const std::filesystem::path& file);

}  // namespace Digest
