// Numbers as text and back, always in one form, whatever the machine's language.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Numbers {

// The whole text must be one number; white space around it is allowed. None when it is none or too large.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<uint64_t> ParseULong(std::string_view text);
// Commas among the digits are passed over: "1,000" is 1000.
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<int64_t> ParseGrouped(std::string_view text);

// The shortest text that reads back as the same number: "25", "4.99", "1E+20".
std::string ToText(float value);
std::string ToText(double value);
// "1,234,567"
std::string Grouped(int64_t value);
// As many decimals as told, halves away from zero: 6.25 with one is "6.3".
std::string Fixed(float value, int decimals);
std::string Fixed(double value, int decimals);

// The nearest whole number, halves to the even one.
int64_t Round(double value);

}  // namespace Numbers
