// Gzip streams in memory.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Gzip {

std::string Compress(std::string_view bytes);
// None when it isn't a whole, undamaged stream, or when it holds more than `limit` bytes: a small text from outside can
// unfold into a huge one.
std::optional<std::string> Decompress(std::string_view gzip, size_t limit);
bool IsGzip(std::string_view bytes);  // by its first two bytes

}  // namespace Gzip
