// Finds the words of "TempRes/IllegalWords" in what a player has typed, in any case and with any marks between the
// letters, and masks them.
//
//     IllegalWordsDetection::Filter("You F.o.o!", '*')    // "You *.*.*!" where "foo" is listed
//
// Places and lengths count UTF-16 units. A start finds the shortest word there.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace IllegalWordsDetection {

// In place of the list.
void Init(const std::vector<std::string>& illegalWords);

// Never in the edition for players abroad.
bool IsExistIllegalWords(std::string_view text);
std::string Filter(std::string_view text, char mask);

// Without what may stand between the letters; `removed` is told each of these with its place, the last one first.
std::u16string RemoveSymbolsToSkip(std::u16string_view text,
                                   std::vector<std::pair<size_t, char16_t>>* removed = nullptr);
// Start and length of each, in such a text. They may overlap.
std::vector<std::pair<size_t, size_t>> DetectIllegalWords(std::u16string_view text);

}  // namespace IllegalWordsDetection
