// Groups, which the game downloads when it needs them. Each is a folder of content with a group.txt, which tells when
// it is open, a line for each setting:
//
//     resource_id 10
//     start_time 2024-01-01 00:00:00
//
// The sources name what lies in the group by its full path, such as "Assets/AB/A0121/Prefab/Wall.prefab".
#pragma once

#include <filesystem>

// Makes the two files of each group, and list.json, which tells of all of them as the publisher's service does.
bool BakeGroups(const std::filesystem::path& source, const std::filesystem::path& target);
