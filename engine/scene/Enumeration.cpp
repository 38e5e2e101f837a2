/*
 * Turns the text of an enumeration's member list into pairs of name and value, then searches them
 * in either direction. Both searches walk the members in declared order, so where two share a
 * value, the first one gives the name.
 */
#include "engine/scene/Enumeration.h"

#include "engine/text/Text.h"

EnumerationNames::EnumerationNames(std::string_view text) {
    int next = 0;
    while (!text.empty()) {
        size_t comma = std::min(text.find(','), text.size());
        std::string_view part = Text::Trim(text.substr(0, comma));
        // The last part has no comma after it, and removing more than the text holds would be
        // undefined.
        text.remove_prefix(std::min(comma + 1, text.size()));
        if (part.empty()) continue;
        size_t equals = part.find('=');
        if (equals != part.npos) {
            // Only members already pushed can be named here: `A = 4, B, C = A` gives 4, 5 and 4.
            std::string_view value = Text::Trim(part.substr(equals + 1));
            // A value is a number or an earlier member.
            std::optional<int> known = Parse(value);
            if (!known) throw std::logic_error(fmt::format("enumeration value isn't a number: {}", part));
            next = *known;
            part = Text::Trim(part.substr(0, equals));
        }
        members.push_back({std::string(part), next++});
    }
}

std::optional<int> EnumerationNames::Parse(std::string_view text, bool ignoreCase) const {
    text = Text::Trim(text);
    for (const Member& member : members)
        if (member.name == text || (ignoreCase && Text::EqualIgnoringCase(member.name, text))) return member.value;
    return Numbers::ParseInt(text);
}

const EnumerationNames::Member* EnumerationNames::Find(int value) const {
    for (const Member& member : members)
        if (member.value == value) return &member;
    return nullptr;
}
