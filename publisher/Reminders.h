// Shows a note on the desktop at a given time, whether the game runs or not: by timers of the player's session.
#pragma once

#include <cstdint>
#include <string>

namespace Reminders {

// They answer with the note's id, or with status 400 where the desktop has no such timers.
void SendAt(std::string unixSeconds, std::string title, std::string text, std::string object, std::string method);
void SendAfter(int seconds, std::string title, std::string text, std::string object, std::string method);
void Delete(std::string id, std::string object, std::string method);

}  // namespace Reminders
