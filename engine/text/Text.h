// Small operations on texts that many features share. Letters change case in one fixed way, and only the Latin ones of
// ASCII do.
#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Numbers.h"

namespace Text {

std::string_view Trim(std::string_view text);  // white space at both ends
std::string_view TrimStart(std::string_view text);
std::string_view TrimEnd(std::string_view text);

// Empty parts are kept; a text without the separator is its only part.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
// Each occurrence, from left to right.
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// Something to be put into a text.
class Value {
public:
    template <class T>
    requires std::integral<T> &&(!std::same_as<T, bool>)Value(T number) : kind(Whole), whole(int64_t(number)) {}
    Value(bool value) : text(value ? "True" : "False") {}
    Value(float number) : kind(Single), number(number) {}
    Value(double number) : kind(Double), number(number) {}
    template <class T>
    requires std::convertible_to<const T&, std::string_view> Value(const T& text) : text(text) {}

    // With a pattern: "n0" groups the digits, "0.0" or "F1" gives one decimal, "00" or "D2" at least two digits.
    std::string As(std::string_view pattern) const;

private:
    enum { Plain, Whole, Single, Double } kind = Plain;
    std::string text;
    int64_t whole = 0;
    double number = 0;
};

// Fills the places "{0}", "{1:n0}" and so on of a text that may come from a table, in any order and as often as they
// stand there. A place without a value stays as it is; "{{" and "}}" are single braces.
std::string Format(std::string_view text, const std::vector<Value>& values);
template <class... Values>
requires(sizeof...(Values) > 0 && (std::constructible_from<Value, const Values&> && ...)) std::string
    Format(std::string_view text, const Values&... values) {
    return Format(text, std::vector<Value>{Value(values)...});
}

}  // namespace Text
