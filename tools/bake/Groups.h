// Groups, which the game downloads when it needs them. Each is a folder of content with a group.txt, which tells when
// it is open, a line for each setting:
//
//     start_time 2024-01-01 00:00:00
//     days 4
//     every 28
//
// With "base A101" it holds only what differs from that group. OwnNames.h tells how it names its things. The islands
// A001 and A002 are part of the game itself.
#pragma once

#include <filesystem>

// Makes the two files of each group, and list.json, which tells of all of them as the publisher's service does, in the
// baked folder of the game that they belong to. `base` is a baked folder over which that one lies, if any.
bool BakeGroups(const std::filesystem::path& source, const std::filesystem::path& game,
                const std::filesystem::path& base);
