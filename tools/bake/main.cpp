// Makes what the game reads from what we write: bake SOURCE TARGET. Only what changed is made anew.
#include <cstdio>

#include "tools/bake/Drawings.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "bake SOURCE TARGET\n");
        return 2;
    }
    std::filesystem::path source = arguments[1], target = arguments[2];
    bool allWell = true;
    allWell &= BakeDrawings(source / "drawings", target / "drawings");
    return allWell ? 0 : 1;
}
