/*
 * Writes a save value as JSON text and reads such text back, each by a small class that recurses
 * through maps and lists. The writer picks an overload by the kind a value holds and appends to
 * one string. The reader moves a single position forward through the text, and its methods agree
 * on where that position stands when they are called. Both count their depth against the same
 * limit, so that recursion can't exhaust the stack.
 */
#include "game/save/storage/SyncJson.h"

#include <charconv>

#include "engine/host/Log.h"
#include "engine/text/Unicode.h"

namespace {

class Writer {
public:
    std::string text;

    void Add(const SyncValue& value) {
        std::visit([this](const auto& held) { AddKind(held); }, value);
    }

private:
    void AddKind(std::nullptr_t) { text += "null"; }
    void AddKind(bool value) { text += value ? "true" : "false"; }
    void AddKind(int value) {
        // Enough for the longest int: -2147483648 has 11 characters.
        char digits[12];
        text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
    }
    void AddKind(float value) {
        if (!std::isfinite(value)) {
            Log::Error("a saved number was {} and became 0", value);
            value = 0;
        }
        // Whole floats below a million are written like ints: 5.0 becomes 5, and so reads back as
        // an int. The size is tested first, because converting a float too large for int is
        // undefined.
        if (std::abs(value) < 1e6f && value == float(int(value))) return AddKind(int(value));
        // Seven digits keep the text short, as with 0.1. If they don't give the same float back,
        // nine do, which is enough for any float: 16777216 would become 1.677722E+07, which reads
        // as 16777220, so it is written out as 16777216.
        char digits[32], *end = fmt::format_to(digits, "{:.7G}", value);
        float back = 0;
        std::from_chars(digits, end, back);
        if (back != value) end = fmt::format_to(digits, "{:.9G}", value);
        text.append(digits, end);
    }
    void AddKind(const std::string& value) {
        text += '"';
        for (size_t at = 0; at < value.size();) {
            // Plain letters are copied as a whole run; then one letter is decoded and escaped, and
            // the loop goes on behind it.
            size_t plain = at;
            while (plain < value.size() && IsPlain(value[plain])) ++plain;
            text.append(value, at, plain - at);
            if ((at = plain) < value.size()) AddEscaped(Unicode::Next(value, at));
        }
        text += '"';
    }
    void AddKind(const std::shared_ptr<SyncMap>& map) {
        Enter();
        text += '{';
        for (const auto& [key, value] : map->Entries()) {
            // The bracket is last only before the first entry, since no finished value ends in an
            // opening one. So no separate flag is needed for the comma.
            if (text.back() != '{') text += ',';
            AddKind(key);
            text += ':';
            Add(value);
        }
        text += '}';
        --depth;
    }
    void AddKind(const std::shared_ptr<SyncList>& list) {
        Enter();
        text += '[';
        for (const SyncValue& value : *list) {
            if (text.back() != '[') text += ',';
            Add(value);
        }
        text += ']';
        --depth;
    }

    static bool IsPlain(char letter) { return letter >= ' ' && letter <= '~' && letter != '"' && letter != '\\'; }
    void AddEscaped(char32_t letter) {
        // The two run in parallel: a letter's place in the first gives its escape in the second,
        // so a change to one needs the same change in the other.
        constexpr std::string_view letters = "\"\\\b\f\n\r\t", escapes = "\"\\bfnrt";
        size_t found = letter < 128 ? letters.find(char(letter)) : letters.npos;
        if (found != letters.npos) {
            text += '\\';
            text += escapes[found];
        } else if (letter > 0xFFFF) {
            // Letters beyond 16 bits take two units of ten bits each. U+1F600 leaves 0xF600, whose
            // upper part 0x3D gives d83d and whose lower part 0x200 gives de00.
            letter -= 0x10000;
            fmt::format_to(std::back_inserter(text), "\\u{:04x}\\u{:04x}", 0xD800 + (letter >> 10),
                           0xDC00 + (letter & 0x3FF));
        } else
            fmt::format_to(std::back_inserter(text), "\\u{:04x}", uint32_t(letter));
    }
    void Enter() {
        if (++depth > SyncJson::deepest) throw std::length_error("a save dictionary is nested too deeply");
    }

    int depth = 0;
};

// Thrown from any depth of the reader and caught in SyncJson::Read, which turns it into none.
struct Malformed {};

class Reader {
public:
    explicit Reader(std::string_view text) : text(text) {}

    std::shared_ptr<SyncMap> ReadAll() {
        // Only an object may stand at the top, and a second one after it makes the whole text
        // malformed.
        if (Peek() != '{') throw Malformed();
        auto map = ReadMap();
        if (Peek()) throw Malformed();
        return map;
    }

private:
    // The next letter that isn't white space; 0 at the end.
    char Peek() {
        while (at < text.size() && std::string_view(" \t\r\n").find(text[at]) != std::string_view::npos) ++at;
        return at < text.size() ? text[at] : '\0';
    }
    void Expect(char letter) {
        if (Peek() != letter) throw Malformed();
        ++at;
    }
    // Whether another element follows, from the opening bracket on.
    bool Next(char end, bool first) {
        // An end is accepted before the first element or after a complete one, but not after a
        // comma: in [1,] the comma promises a value, and ReadValue then finds an empty word and
        // throws.
        if (Peek() == end) {
            ++at;
            return false;
        }
        if (!first) Expect(',');
        return true;
    }

    SyncValue ReadValue() {
        switch (Peek()) {
            case '{':
                return ReadMap();
            case '[':
                return ReadList();
            case '"':
                return ReadText();
        }
        // What is left is a bare word, up to the next bracket, separator, quote or white space.
        size_t start = at;
        while (at < text.size() && std::string_view("{}[],:\" \t\r\n").find(text[at]) == std::string_view::npos) ++at;
        std::string_view word = text.substr(start, at - start);
        if (word.empty()) throw Malformed();
        if (word == "true" || word == "false") return word == "true";
        if (word == "null") return nullptr;
        const char* end = word.data() + word.size();
        // A point or an exponent decides the type: 3.0 and 3e2 become floats, 3 an int.
        if (word.find_first_of(".eE") != word.npos) return ReadNumber<float>(word.data(), end);
        return ReadNumber<int>(word.data(), end);
    }
    // What is no number, or too large, reads as 0.
    template <class T>
    static T ReadNumber(const char* begin, const char* end) {
        T number = 0;
        // from_chars takes no leading plus, so it is skipped. The whole word must be used up:
        // 12abc gives 0, and so does 3000000000 as an int.
        auto [last, error] = std::from_chars(begin + (*begin == '+'), end, number);
        return error == std::errc() && last == end && std::isfinite(double(number)) ? number : T(0);
    }

    std::shared_ptr<SyncMap> ReadMap() {
        Enter();
        auto map = std::make_shared<SyncMap>();
        for (bool first = true; Next('}', first); first = false) {
            if (Peek() != '"') throw Malformed();
            std::string key = ReadText();
            Expect(':');
            map->Set(key, ReadValue());
        }
        --depth;
        return map;
    }
    std::shared_ptr<SyncList> ReadList() {
        Enter();
        auto list = std::make_shared<SyncList>();
        for (bool first = true; Next(']', first); first = false) list->push_back(ReadValue());
        --depth;
        return list;
    }

    std::string ReadText() {
        // Starts on the opening quote that the caller has seen with Peek, and steps over it.
        ++at;
        std::string result;
        while (true) {
            size_t end = text.find_first_of("\"\\", at);
            if (end == text.npos) throw Malformed();
            // Everything up to the next quote or backslash is taken over unchanged, so letters
            // beyond ASCII that weren't escaped get through too.
            result += text.substr(at, end - at);
            at = end + 1;
            if (text[end] == '"') return result;
            if (at == text.size()) throw Malformed();
            constexpr std::string_view escapes = "\"\\/bfnrt", letters = "\"\\/\b\f\n\r\t";
            char escape = text[at++];
            size_t found = escapes.find(escape);
            if (found != escapes.npos)
                result += letters[found];
            else if (escape == 'u')
                Unicode::Append(result, ReadUnits());
            else
                throw Malformed();
        }
    }
    char32_t ReadUnit() {
        uint32_t unit = 0;
        const char* begin = text.data() + at;
        // Exactly four hex digits are needed; with fewer, from_chars stops early and the pointers
        // differ.
        if (at + 4 > text.size() || std::from_chars(begin, begin + 4, unit, 16).ptr != begin + 4) throw Malformed();
        at += 4;
        return unit;
    }
    // One letter from one or two units; half a letter reads as U+FFFD.
    char32_t ReadUnits() {
        char32_t unit = ReadUnit();
        if (unit < 0xD800 || unit > 0xDFFF) return unit;
        if (unit > 0xDBFF || text.substr(at, 2) != "\\u") return 0xFFFD;
        size_t before = at;
        at += 2;
        char32_t second = ReadUnit();
        // Undoes the writer's split: d83d and de00 give 0x10000 + 0xF400 + 0x200, which is
        // U+1F600.
        if (second >= 0xDC00 && second <= 0xDFFF) return 0x10000 + ((unit - 0xD800) << 10) + (second - 0xDC00);
        at = before;
        return 0xFFFD;
    }
    void Enter() {
        ++at;  // the bracket
        // Counted down again when the map or list is complete, so only nesting adds up, not the
        // number of elements.
        if (++depth > SyncJson::deepest) throw Malformed();
    }

    std::string_view text;
    size_t at = 0;
    int depth = 0;
};

}  // namespace

std::string SyncJson::Write(const SyncValue& value) {
    Writer writer;
    writer.Add(value);
    return std::move(writer.text);
}

std::shared_ptr<SyncMap> SyncJson::Read(std::string_view text) {
    try {
        return Reader(text).ReadAll();
    } catch (const Malformed&) {
        return nullptr;
    }
}
