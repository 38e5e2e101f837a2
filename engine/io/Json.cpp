/*
 * Parses and writes JSON without throwing on malformed text, and reads members with a fallback.
 * Every opt function finds its member through optObject. Those for numbers turn it into plain text
 * and parse that, so that numbers and quoted numbers take the same path, with the default for what
 * doesn't parse.
 */
#include "engine/io/Json.h"

#include "engine/text/Numbers.h"

namespace JsonHelper {

Json Parse(std::string_view text) {
    // With exceptions off, bad text yields a discarded value, which is turned into null so that
    // callers need to test for one thing only.
    Json value = Json::parse(text, nullptr, false);
    return value.is_discarded() ? Json() : value;
}

Json ParseToJson(std::string_view text) {
    Json value = Parse(text);
    return value.is_object() ? value : Json();
}

// Bytes that aren't valid UTF-8 are replaced; by default dump would throw on them.
std::string ToText(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

std::string PlainText(const Json& value) {
    if (value.is_string()) return value.get<std::string>();
    if (value.is_number_float()) return Numbers::ToText(value.get<double>());
    return ToText(value);
}

// Goes through the text: the float 7.89 reads "7.89" and is parsed as the double nearest to that.
// A whole value such as 3 becomes an integer and is written without a fraction; the bound of 1e15
// keeps the conversion to int64_t in range.
Json Number(float value) {
    double shortest = Numbers::ParseDouble(Numbers::ToText(value)).value_or(0);
    if (shortest == std::trunc(shortest) && std::abs(shortest) < 1e15) return int64_t(shortest);
    return shortest;
}

}  // namespace JsonHelper

namespace JsonExtension {

// The pointer leads into `map` and is good only while that lives unchanged. A member that is null
// counts as found here.
const Json* optObject(const Json& map, std::string_view key) {
    if (!map.is_object()) return nullptr;
    auto found = map.find(key);
    return found == map.end() ? nullptr : &*found;
}

int optInt(const Json& map, std::string_view key, int missing) {
    const Json* value = optObject(map, key);
    return value ? Numbers::ParseInt(JsonHelper::PlainText(*value)).value_or(missing) : missing;
}

int64_t optLong(const Json& map, std::string_view key, int64_t missing) {
    const Json* value = optObject(map, key);
    return value ? Numbers::ParseLong(JsonHelper::PlainText(*value)).value_or(missing) : missing;
}

float optFloat(const Json& map, std::string_view key, float missing) {
    const Json* value = optObject(map, key);
    return value ? Numbers::ParseFloat(JsonHelper::PlainText(*value)).value_or(missing) : missing;
}

std::string optString(const Json& map, std::string_view key, std::string_view missing) {
    const Json* value = optObject(map, key);
    // A null reads as missing, not as the text "null".
    if (!value || value->is_null()) return std::string(missing);
    return value->is_string() ? value->get<std::string>() : JsonHelper::ToText(*value);
}

const Json* optJson(const Json& map, std::string_view key) {
    const Json* value = optObject(map, key);
    return value && value->is_object() ? value : nullptr;
}

const Json* optArray(const Json& map, std::string_view key) {
    const Json* value = optObject(map, key);
    return value && value->is_array() ? value : nullptr;
}

}  // namespace JsonExtension
