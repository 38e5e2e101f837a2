/*
 * Packs three numbers from 0 to 255 into one integer, the first highest, so that 1.10.0 (68096)
 * compares above 1.9.0 (67840).
 */
#include "game/core/VersionCtrl.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

int VersionCtrl::ToVersion(const std::string& text) {
    int version = 0;
    const std::vector<std::string> parts = Text::Split(text, ".");
    for (const std::string& part : parts) {
        std::optional<int64_t> number = Numbers::ParseLong(part);
        if (parts.size() != 3 || !number || *number < 0 || *number > 255) return 0;
        version = version << 8 | int(*number);
    }
    return version;
}
