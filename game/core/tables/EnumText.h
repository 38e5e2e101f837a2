// Members of enumerations from the texts of tables, maps and saves. What is no member is reported.
#pragma once

#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/scene/Enumeration.h"

class EnumText {
public:
    // Member 0 for what is no member.
    template <Enumeration E>
    static E GetEnumValue(std::string_view text, std::string_view errorFileName) {
        std::optional<int> value = NamesOf(E{}).Parse(text);
        if (!value) Report(text, typeid(E), fmt::format(" errorFileName : {}", errorFileName));
        return E(value.value_or(0));
    }
    // Names between commas; one that is no member spoils the whole list.
    template <Enumeration E>
    static std::vector<E> GetEnumValueList(std::string_view text) {
        std::vector<E> values;
        for (size_t start = 0, comma; start <= text.size(); start = comma + 1) {
            comma = std::min(text.find(',', start), text.size());
            std::optional<int> value = NamesOf(E{}).Parse(text.substr(start, comma - start));
            if (!value) {
                Report(text, typeid(E), "");
                return {};
            }
            values.push_back(E(*value));
        }
        return values;
    }

private:
    static void Report(std::string_view text, const std::type_info& type, std::string_view more);
};
