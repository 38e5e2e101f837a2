/*
 * Logs a text that names no member of an enumeration, together with the enumeration's readable
 * name.
 */
#include "game/core/tables/EnumText.h"

#include <cxxabi.h>

#include "game/core/DebugTool.h"

void EnumText::Report(std::string_view text, const std::type_info& type, std::string_view more) {
    int status;
    // The demangled name is allocated with malloc, hence std::free; it is null on failure, and the
    // raw name is logged.
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    DebugTool::LogError("Error when trying to parse enum value from string [{0}] with enum type [{1}], {2}{3}", text,
                        name ? name.get() : type.name(), "there is no such member",
                        more.empty() ? "" : "," + std::string(more));
}
