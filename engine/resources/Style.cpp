/*
 * Keeps values by name, a later definition replacing an earlier one, and reads them for code by
 * the same rules as templates.
 */
#include "engine/resources/Style.h"

#include "engine/host/Log.h"
#include "engine/resources/TemplateValue.h"

static std::map<std::string, std::string, std::less<>> values;

void Style::Define(std::string name, std::string value) { values[std::move(name)] = std::move(value); }

std::string_view Style::ValueOf(std::string_view text) {
    // Numbers and plain colours need no look.
    if (text.empty() || text[0] < 'A' || text[0] > 'Z') return text;
    auto found = values.find(text);
    // An unknown name comes back unchanged and fails where it is read as a value. The view points
    // into the map or the caller's text, so it mustn't outlive them.
    return found == values.end() ? text : found->second;
}

template <class Value>
static Value Read(std::string_view name) {
    Value value{};
    if (auto found = values.find(name); found == values.end() || !ReadValue(TemplateValue(found->second), value))
        Log::Error("there is no style {}", name);
    return value;
}
Color Style::ColorOf(std::string_view name) { return Read<Color>(name); }
float Style::SizeOf(std::string_view name) { return Read<float>(name); }
