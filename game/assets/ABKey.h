// How downloaded groups are laid out. The baker makes them by the same rules.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

struct ABKey {
    static constexpr int AB_PART_AMOUNT = 2;  // a group has a part with its configuration and one with its templates
    // Where the name of the group and the digit of the part stand in a path: "Assets/AB/A0120/Config/…".
    static constexpr int AB_NAME_INDEX = 10, AB_NAME_COUNT = 4, PATH_PART_TAG_INDEX = 14;
    static constexpr std::string_view PART_TAG_0 = "0", PART_TAG_1 = "1";
    static std::string PathIn(std::string_view group, std::string_view part, std::string_view path) {
        return std::string("Assets/AB/").append(group).append(part).append("/").append(path);
    }
    static std::string GroupOf(std::string_view path) { return std::string(path.substr(AB_NAME_INDEX, AB_NAME_COUNT)); }
    static constexpr std::string_view AB_GROUP_TYPE_START = "A";
    static constexpr std::string_view ASSETS = "Assets";
    static constexpr uint8_t CRC_BYTES[] = {0x5b, 0x1e, 0xc3, 0x76, 0x29, 0xe4, 0x8f,
                                            0x32, 0xad, 0x60, 0x17, 0xda, 0x95, 0x48};

    // Files are stored with a few of their first bytes scrambled; doing it again puts them right. `position` is where
    // the bytes lie in the file.
    static void Scramble(char* bytes, int64_t count, int64_t position) {
        constexpr int64_t first = 52, last = 254;
        for (int64_t at = std::max(position, first); at < std::min(position + count, last + 1); ++at)
            bytes[at - position] ^= char(CRC_BYTES[at % std::size(CRC_BYTES)]);
    }
};
