/*
 * Write prints lines and keeps the latest under one mutex. A line's number for LinesSince is its
 * index plus `dropped`, so it stays the same when older lines go. Caught sits on top of Write and
 * thins out errors that repeat.
 */
#include "engine/host/Log.h"

#include <cstdio>
#include <mutex>

namespace Log {
namespace {

constexpr size_t kept = 2000;

// Downloads log from their own threads.
std::mutex mutex;
std::vector<Line> lines;
int errors = 0, allCaught = 0;
size_t dropped = 0;  // lines that aren't kept any more
std::unordered_map<std::string, int> caught;

}  // namespace

void Write(Level level, std::string text) {
    std::lock_guard lock(mutex);
    // Counted before the check for repeats, so a repeated error counts although it isn't printed
    // again.
    if (level == Level::Error) ++errors;
    if (!lines.empty() && lines.back().level == level && lines.back().text == text) {
        ++lines.back().count;
        return;
    }
    constexpr const char* marks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", marks[int(level)], text.c_str());
    // Half go at once, so the rest move up once in 1,000 new lines and not at each.
    if (lines.size() >= kept) {
        lines.erase(lines.begin(), lines.begin() + kept / 2);
        dropped += kept / 2;
    }
    lines.push_back({level, std::move(text), 1});
}

std::vector<Line> Lines() {
    std::lock_guard lock(mutex);
    return lines;
}
std::vector<Line> LinesSince(size_t& next) {
    std::lock_guard lock(mutex);
    // With 1,000 dropped and 500 kept, a `next` of 1,200 starts at index 200, and one of 300 at
    // index 0.
    const size_t first = std::clamp(next, dropped, dropped + lines.size()) - dropped;
    next = dropped + lines.size();
    return {lines.begin() + long(first), lines.end()};
}
int ErrorCount() {
    std::lock_guard lock(mutex);
    return errors;
}
int CaughtCount() {
    std::lock_guard lock(mutex);
    return allCaught;
}

void Clear() {
    std::lock_guard lock(mutex);
    dropped += lines.size();
    lines.clear();
    caught.clear();
    errors = allCaught = 0;
}

void Caught(std::string_view place, std::string_view what) {
    int count;
    {
        // The lock must end before Error, whose Write takes the same mutex.
        std::lock_guard lock(mutex);
        ++allCaught;
        count = ++caught[fmt::format("{}: {}", place, what)];
    }
    // Only powers of two pass: 4 & 3 is 0, but 6 & 5 is 4.
    if ((count & (count - 1)) != 0) return;
    if (count == 1)
        Error("{}: {}", place, what);
    else
        Error("{}: {} ({} times)", place, what, count);
}

}  // namespace Log
