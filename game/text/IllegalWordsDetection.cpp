/*
 * Finds listed words in a text and masks them. MakeTables turns the list into a set of words and
 * some tables indexed by UTF-16 unit, which all functions share through The. A text goes through
 * RemoveSymbolsToSkip, then DetectIllegalWords, which lowers it and asks WordAt at each place;
 * Filter puts the removed marks back afterwards. DetectIllegalWords doesn't strip marks itself, so
 * its callers must do that first.
 */
#include "game/text/IllegalWordsDetection.h"

#include <algorithm>
#include <array>
#include <set>

#include "engine/text/Unicode.h"
#include "game/core/VersionCtrl.h"
#include "game/text/WordList.h"

namespace {

// What stands at each unit lets most places pass without a look into the words.
struct Tables {
    // Lowered and without skipped marks, so a text has to be brought to the same form before it is
    // looked up. std::less<> allows a lookup by string_view without building a string.
    std::set<std::u16string, std::less<>> words;
    std::array<uint8_t, 0x10000> places{};   // bit n: it is letter n of a word; bit 7: the eighth or a later one
    std::array<uint8_t, 0x10000> longest{};  // of the words that begin with it, up to 255
    // begins1: the unit is a whole word by itself. ends: some word has it as its last unit.
    // skipped: it may stand between letters and is ignored.
    std::array<bool, 0x10000> begins1{}, ends{}, skipped{};
};

// Both ends belong to the range.
struct Range {
    char16_t first, last;
};
// ASCII letters and digits aren't in here, so digits count as letters of a word.
constexpr Range k_skipped[]{
    {0x9, 0xA},       {0xD, 0xD},       {0x20, 0x2F},     {0x3A, 0x40},     {0x5B, 0x60},     {0x7B, 0x7E},
    {0xA4, 0xA4},     {0xA7, 0xA8},     {0xB0, 0xB1},     {0xB7, 0xB7},     {0xD7, 0xD7},     {0xF7, 0xF7},
    {0x2C9, 0x2C9},   {0x391, 0x3A1},   {0x3A3, 0x3A9},   {0x3B1, 0x3C1},   {0x3C3, 0x3C9},   {0x2014, 0x2016},
    {0x2018, 0x2019}, {0x201C, 0x201D}, {0x2026, 0x2026}, {0x2030, 0x2030}, {0x203B, 0x203B}, {0x20AC, 0x20AC},
    {0x2103, 0x2103}, {0x2116, 0x2116}, {0x2160, 0x216B}, {0x2190, 0x2193}, {0x2208, 0x2208}, {0x220F, 0x220F},
    {0x2211, 0x2211}, {0x221A, 0x221A}, {0x221D, 0x221E}, {0x2220, 0x2220}, {0x2225, 0x2225}, {0x2227, 0x222B},
    {0x222E, 0x222E}, {0x2234, 0x2237}, {0x223D, 0x223D}, {0x2248, 0x2248}, {0x224C, 0x224C}, {0x2260, 0x2261},
    {0x2264, 0x2265}, {0x226E, 0x226F}, {0x2299, 0x2299}, {0x22A5, 0x22A5}, {0x2312, 0x2312}, {0x2500, 0x250E},
    {0x2510, 0x254B}, {0x25A0, 0x25A1}, {0x25B2, 0x25B3}, {0x25C6, 0x25C7}, {0x25CB, 0x25CB}, {0x25CE, 0x25CF},
    {0x2605, 0x2606}, {0x2640, 0x2640}, {0x2642, 0x2642}, {0x3001, 0x3003}, {0x3005, 0x3005}, {0x3008, 0x3011},
    {0x3013, 0x3017}, {0xFE3F, 0xFE3F}, {0xFF01, 0xFF03}, {0xFF06, 0xFF09}, {0xFF0B, 0xFF0F}, {0xFF1A, 0xFF20},
    {0xFF3B, 0xFF3D}, {0xFF3F, 0xFF40}, {0xFF5B, 0xFF5E}, {0xFFE3, 0xFFE3}, {0xFFE5, 0xFFE5}};

// Latin, Greek and Cyrillic letters; the others have one case.
char16_t Lower(char16_t unit) {
    // 0xD7 is the multiplication sign, which lies among the capitals. 'A' 0x41 becomes 0x61 and
    // Cyrillic 0x410 becomes 0x430; the row from 0x400 lies further off, so 0x401 becomes 0x451.
    // One unit always gives one unit, so places and lengths stay valid in the text as typed.
    bool isLatin = (unit >= 'A' && unit <= 'Z') || (unit >= 0xC0 && unit <= 0xDE && unit != 0xD7);
    if (isLatin || (unit >= 0x410 && unit <= 0x42F)) return char16_t(unit + 0x20);
    return unit >= 0x400 && unit <= 0x40F ? char16_t(unit + 0x50) : unit;
}
std::u16string Lowered(std::u16string_view text) {
    std::u16string lowered(text);
    std::transform(lowered.begin(), lowered.end(), lowered.begin(), Lower);
    return lowered;
}

Tables MakeTables(const std::vector<std::string>& lines) {
    Tables made;
    // Without words even `skipped` stays empty: no mark is removed and nothing is found.
    if (lines.empty()) return made;
    // Has to come before the loop, which strips the words by this table.
    for (auto [first, last] : k_skipped) std::fill(&made.skipped[first], &made.skipped[last] + 1, true);
    for (const std::string& line : lines) {
        std::u16string word = Lowered(Unicode::ToUtf16(line));
        std::erase_if(word, [&](char16_t unit) { return made.skipped[unit]; });
        // A line of nothing but marks has no first letter to index by.
        if (word.empty()) continue;
        // For "foo", 'f' gets bit 0 and 'o' bits 1 and 2, which makes 6. Every unit from the
        // eighth on shares bit 7.
        for (size_t i = 0; i < word.size(); ++i) made.places[word[i]] |= uint8_t(1 << std::min<size_t>(i, 7));
        uint8_t& longest = made.longest[word[0]];
        // 255 therefore means "255 or more", and WordAt doesn't take it as a limit.
        longest = std::max(longest, uint8_t(std::min<size_t>(word.size(), 255)));
        made.begins1[word[0]] |= word.size() == 1;
        made.ends[word.back()] = true;
        // Last, since the move leaves nothing to rely on in `word`.
        made.words.insert(std::move(word));
    }
    return made;
}

Tables& The() {
    // The file is read on the first call of any function here, and only then.
    static Tables tables = [] {
        WordList::Words words = WordList::Read("TempRes/IllegalWords");
        return MakeTables({words.begin(), words.end()});
    }();
    return tables;
}

// The length of the shortest word that begins there, or 0.
size_t WordAt(const std::u16string& text, size_t start) {
    const Tables& tables = The();
    size_t longest = tables.longest[text[start]];
    if (longest == 0) return 0;
    if (tables.begins1[text[start]]) return 1;
    // n is the place of the unit within the word, so with a longest word of 3 the units at 1 and 2
    // are tried.
    for (size_t n = 1; start + n < text.size() && (longest == 255 || n < longest); ++n) {
        char16_t unit = text[start + n];
        // No word has this unit at place n, so neither this word nor a longer one can go on.
        // Beyond place 7 there is no bit left to ask.
        if (n < 8 && !(tables.places[unit] & (1 << n))) return 0;
        // The set is searched only where some word ends in this unit. With "foo" and "foobar"
        // listed, "foobar" gives 3.
        if (tables.ends[unit] && tables.words.contains(std::u16string_view(text).substr(start, n + 1))) return n + 1;
    }
    return 0;
}

}  // namespace

// This goes through The as well, so the file is read even if Init is the first call; its words are
// then replaced, not added to.
void IllegalWordsDetection::Init(const std::vector<std::string>& illegalWords) { The() = MakeTables(illegalWords); }

std::u16string IllegalWordsDetection::RemoveSymbolsToSkip(std::u16string_view text,
                                                          std::vector<std::pair<size_t, char16_t>>* removed) {
    std::u16string rest;
    // "F.o.o" gives "Foo", and `removed` gets (3, '.') before (1, '.'). The places are those in
    // the text with its marks.
    for (size_t i = 0; i < text.size(); ++i)
        if (!The().skipped[text[i]])
            rest += text[i];
        else if (removed)
            removed->emplace(removed->begin(), i, text[i]);
    return rest;
}

std::vector<std::pair<size_t, size_t>> IllegalWordsDetection::DetectIllegalWords(std::u16string_view text) {
    std::vector<std::pair<size_t, size_t>> found;
    std::u16string lowered = Lowered(text);
    // Goes on by one unit even after a find: with "ab" and "bc" listed, "abc" gives (0, 2) and (1,
    // 2).
    for (size_t start = 0; start < lowered.size(); ++start)
        if (size_t length = WordAt(lowered, start)) found.emplace_back(start, length);
    return found;
}

bool IllegalWordsDetection::IsExistIllegalWords(std::string_view text) {
    return !VersionCtrl::ForeignPack && !DetectIllegalWords(RemoveSymbolsToSkip(Unicode::ToUtf16(text))).empty();
}

std::string IllegalWordsDetection::Filter(std::string_view text, char mask) {
    std::vector<std::pair<size_t, char16_t>> removed;
    std::u16string rest = RemoveSymbolsToSkip(Unicode::ToUtf16(text), &removed);
    // `rest` still has the player's capitals, as only a copy was lowered. Where finds overlap, the
    // mask is just written twice.
    for (auto [start, length] : DetectIllegalWords(rest))
        std::fill_n(rest.begin() + ptrdiff_t(start), length, char16_t(mask));
    // Read backwards, so the first place comes first: each place is right only once all marks
    // before it are back. "***" becomes "*.**" with the mark at 1, then "*.*.*" with the one at 3.
    for (auto each = removed.rbegin(); each != removed.rend(); ++each) rest.insert(each->first, 1, each->second);
    return Unicode::ToUtf8(rest);
}
