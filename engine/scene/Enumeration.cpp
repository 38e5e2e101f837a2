#include "engine/scene/Enumeration.h"

#include <charconv>

namespace {

std::string_view Trimmed(std::string_view text) {
    size_t first = text.find_first_not_of(" \t\r\n");
    return first == text.npos ? std::string_view{} : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

bool ReadNumber(std::string_view text, int& value) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc{} && end == text.data() + text.size();
}

char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; }

bool Same(std::string_view a, std::string_view b, bool ignoreCase) {
    if (!ignoreCase) return a == b;
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return Lower(x) == Lower(y); });
}

}  // namespace

EnumerationNames::EnumerationNames(std::string_view text) {
    int next = 0;
    while (!text.empty()) {
        size_t comma = std::min(text.find(','), text.size());
        std::string_view part = Trimmed(text.substr(0, comma));
        text.remove_prefix(std::min(comma + 1, text.size()));
        if (part.empty()) continue;
        size_t equals = part.find('=');
        if (equals != part.npos) {
            std::string_view value = Trimmed(part.substr(equals + 1));
            // A value is a number or an earlier member.
            if (!ReadNumber(value, next)) {
                std::optional<int> earlier = Parse(value);
                if (!earlier) throw std::logic_error(fmt::format("enumeration value isn't a number: {}", part));
                next = *earlier;
            }
            part = Trimmed(part.substr(0, equals));
        }
        members.push_back({std::string(part), next++});
    }
}

std::optional<int> EnumerationNames::Parse(std::string_view text, bool ignoreCase) const {
    text = Trimmed(text);
    for (const Member& member : members)
        if (Same(member.name, text, ignoreCase)) return member.value;
    int value;
    return ReadNumber(text, value) ? std::optional(value) : std::nullopt;
}

const EnumerationNames::Member* EnumerationNames::Find(int value) const {
    for (const Member& member : members)
        if (member.value == value) return &member;
    return nullptr;
}
