// What the program tells about itself. The last lines are kept for the developer console and the tests.
#pragma once

#include <fmt/format.h>

#include <exception>
#include <string>
#include <vector>

namespace Log {

enum class Level { Info, Warning, Error };

struct Line {
    Level level;
    std::string text;
    int count;  // how often the same line came in a row
};

void Write(Level level, std::string text);
std::vector<Line> Lines();
// Those written since the last time; `next` counts them.
std::vector<Line> LinesSince(size_t& next);
int ErrorCount();
int CaughtCount();  // of those, what was thrown in a hook, a routine or a call-back
void Clear();

template <class... Args> void Info(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args> void Warning(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args> void Error(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Error, fmt::format(text, std::forward<Args>(args)...));
}

// An error caught at `place`: written the first time, then each time the count doubles.
void Caught(std::string_view place, std::string_view what);

}  // namespace Log

// Runs one feature's share of a hook that serves several, so that a broken feature never stops its neighbours.
// Answers whether the function came to its end.
template <class Function> bool Guard(std::string_view place, Function&& function) {
    try {
        function();
        return true;
    } catch (const std::exception& error) {
        Log::Caught(place, error.what());
    }
    return false;
}
