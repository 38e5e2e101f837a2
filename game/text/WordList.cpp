/*
 * Splits a text resource into its lines and returns them as an ordered set, so duplicates collapse
 * and blank lines vanish. A missing text is treated like an empty one.
 */
#include "game/text/WordList.h"

#include "engine/resources/Resources.h"

WordList::Words WordList::Read(std::string_view text) {
    Words words;
    std::string all = Resources::Text(text).value_or("");
    for (size_t start = 0; start < all.size();) {
        // The last line may lack a newline: find then gives npos, which min cuts to the size. With
        // "a\r\nb" the ends are 2 and 4, and start becomes 3, then 5, which ends the loop.
        size_t end = std::min(all.find('\n', start), all.size());
        std::string word = all.substr(start, end - start);
        if (word.ends_with('\r')) word.pop_back();
        if (!word.empty()) words.insert(std::move(word));
        start = end + 1;
    }
    return words;
}
