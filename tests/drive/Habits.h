// What the player does who lives on an island (LivingPlayer.h): again and again the first of the list that finds
// something to do. Who adds a feature that players live with adds what they do with it here, and what may wait for
// them.
#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct Habit {
    const char* name;
    double seconds;    // that it takes a person
    bool (*act)();     // false when there is nothing to do
    double pause = 0;  // seconds until he thinks of it again
};
extern const std::vector<Habit> habits;

// What he would do if he could: "12 energy for digs". Empty when there is none of it.
extern const std::vector<std::string (*)()> waits;

namespace Habits {
// The first of these that finds something to do, with the time that it takes.
bool Do(std::initializer_list<std::string_view> names);
// On an island that comes and goes: all that was found there, wished for and done by now, such as "found Material_1_4".
std::vector<std::string> Reached();
inline std::map<std::string, int> missing;  // what he went without, and how often
inline int dishes = 0;                      // that he has served
inline std::vector<std::string> panels;     // that opened by themselves, and he closed
inline int ships = 0;                       // that he has loaded and sent off
}  // namespace Habits
