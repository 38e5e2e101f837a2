/*
 * Puts a message together in a fixed order: the error's text, the words given with it, then the
 * stack.
 */
#include "game/devtools/DevMessage.h"

#include <execinfo.h>

// Where the program is, by the names that the linker knows.
static std::string GetStackTrace() {
    void* calls[64];
    const int count = backtrace(calls, int(std::size(calls)));
    char** names = backtrace_symbols(calls, count);
    std::string trace;
    // Call 0 is this function itself and is left out.
    for (int i = 1; names && i < count; ++i) trace += std::string("\n") + names[i];
    // The array and its strings are one block, so a single free ends both.
    std::free(names);
    return trace;
}

DevMessage::DevMessage(const std::exception* error, const std::string& message, bool showTrace) : m_message(message) {
    if (error) m_message = message.empty() ? error->what() : fmt::format("Exception: {}\n\n{}", error->what(), message);
    if (showTrace) m_message += GetStackTrace();
}
