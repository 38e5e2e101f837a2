// Makes what the game reads from what we write: bake SOURCE TARGET [BASE]. Only what changed is made anew. BASE is a
// baked folder over which this one will lie.
#include <cstdio>

#include "tools/bake/Content.h"
#include "tools/bake/Fonts.h"
#include "tools/bake/Groups.h"

int main(int count, char** arguments) {
    if (count != 3 && count != 4) {
        std::fprintf(stderr, "bake SOURCE TARGET [BASE]\n");
        return 2;
    }
    std::filesystem::path source = arguments[1], target = arguments[2], base = count == 4 ? arguments[3] : "";
    bool allWell = BakeContent(source, target, {.base = base});
    allWell &= BakeGroups(source / "groups", target, base);
    // What lies over the game shows in the game's fonts.
    if (base.empty()) BakeFonts(source, target / "fonts");
    return allWell ? 0 : 1;
}
