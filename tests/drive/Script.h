// What a script tells the player to do, a command a line. `drive --help` lists them.
#pragma once

#include <string>
#include <vector>

// A line in words; quotes hold words with spaces together.
class Words {
public:
    explicit Words(const std::string& line);
    bool AreOver() const { return next == words.size(); }
    std::string Next(const char* what);  // throws, telling what is missing
    double Number(const char* what);
    std::string Rest();
    bool Take(std::string_view word);  // if it comes next

private:
    std::vector<std::string> words;
    size_t next = 0;
};

namespace Script {

// Does what the line says, or throws what went wrong.
void Do(const std::string& line);
// The first error in the log that the script didn't provoke, or nothing.
std::string Mistake();
const char* Help();

// A clock reading or a way to go on, as "+3d", "+12h", "+30m", "+10s": seconds.
bool IsSpan(const std::string& text, double& seconds);

}  // namespace Script
