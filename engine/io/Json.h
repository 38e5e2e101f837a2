// JSON that keeps the order of members, and the tolerant way in which the game reads answers from outside: the number 5
// and the text "5" are the same to it, and whatever is missing or of the wrong kind reads as a default.
#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

using Json = nlohmann::ordered_json;

namespace JsonHelper {

// Any JSON; a null value when the text is none. Of members written twice the last counts.
Json Parse(std::string_view text);
// The text as an object; a null value for anything else.
Json ParseToJson(std::string_view text);
// Without blanks.
std::string ToText(const Json& value);
// A text as it is, a number in its shortest form, true and false as words, anything else as JSON.
std::string PlainText(const Json& value);
// A float that is written as short as it reads: 7.89, not 7.8899998664855957.
Json Number(float value);

}  // namespace JsonHelper

// Members of an object by key. `map` may be anything; what isn't an object has no members.
namespace JsonExtension {

const Json* optObject(const Json& map, std::string_view key);  // none when missing
int optInt(const Json& map, std::string_view key, int missing = 0);
int64_t optLong(const Json& map, std::string_view key, int64_t missing = 0);
float optFloat(const Json& map, std::string_view key, float missing = 0);
std::string optString(const Json& map, std::string_view key, std::string_view missing = "");
// The member if it is an object, or a list; else none.
const Json* optJson(const Json& map, std::string_view key);
const Json* optArray(const Json& map, std::string_view key);

}  // namespace JsonExtension
