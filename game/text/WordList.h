// Lists of words that come as texts, one a line.
#pragma once

#include <set>
#include <string>
#include <string_view>

namespace WordList {

using Words = std::set<std::string, std::less<>>;
// Empty when there is no such text.
Words Read(std::string_view text);

}  // namespace WordList
