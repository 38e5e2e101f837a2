// Enumerations that carry their names both ways: tables, templates and saves name their members.
//
//     ENUMERATION(CurrencyID, NONE = 0, Emblems = 1, Stone = 2)
//
// Inside a class, write NESTED_ENUMERATION.
#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class EnumerationNames {
public:
    // `members` is the text between the braces.
    explicit EnumerationNames(std::string_view members);

    struct Member {
        std::string name;
        int value;
    };
    const std::vector<Member>& Members() const { return members; }
    const Member* Find(int value) const;
    // The value of a member's name, or of a number as text.
    std::optional<int> Parse(std::string_view text, bool ignoreCase = false) const;

private:
    std::vector<Member> members;
};

#define ENUMERATION_(Specifier, Name, ...)                      \
    enum class Name : int { __VA_ARGS__ };                      \
    Specifier const EnumerationNames& NamesOf(Name) {           \
        static const EnumerationNames names(#__VA_ARGS__);      \
        return names;                                           \
    }
#define ENUMERATION(Name, ...) ENUMERATION_(inline, Name, __VA_ARGS__)
#define NESTED_ENUMERATION(Name, ...) ENUMERATION_(friend, Name, __VA_ARGS__)

template <class E>
concept Enumeration = std::is_enum_v<E> && requires(E value) {
    { NamesOf(value) } -> std::same_as<const EnumerationNames&>;
};

// The member's name; a value without a name gives its number.
template <Enumeration E> std::string ToText(E value) {
    const auto* member = NamesOf(value).Find(int(value));
    return member ? member->name : std::to_string(int(value));
}

// The member of that name, or the number itself; anything else gives `missing`.
template <Enumeration E> E FromText(std::string_view text, E missing = E{}, bool ignoreCase = false) {
    std::optional<int> value = NamesOf(E{}).Parse(text, ignoreCase);
    return value ? E(*value) : missing;
}
