// Makes what the game reads from what we write: bake SOURCE TARGET [BASE]. Only what changed is made anew. BASE is a baked
// folder over which this one will lie.
#include <cstdio>

#include "tools/bake/Drawings.h"
#include "tools/bake/Files.h"
#include "tools/bake/Levels.h"
#include "tools/bake/Sounds.h"
#include "tools/bake/Tables.h"

namespace fs = std::filesystem;

// What needs no baking.
static void Copy(const fs::path& source, Results& results) {
    for (const fs::path& file : FilesBelow(source)) results.Write(fs::relative(file, source), ReadWhole(file));
}

int main(int count, char** arguments) {
    if (count != 3 && count != 4) {
        std::fprintf(stderr, "bake SOURCE TARGET [BASE]\n");
        return 2;
    }
    fs::path source = arguments[1], target = arguments[2], base = count == 4 ? arguments[3] : "";
    bool allWell = true;
    // What is wrong with one kind of source doesn't keep the others from being made.
    auto bake = [&](auto&& kind) {
        try {
            kind();
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            allWell = false;
        }
    };

    Results texts(target / "texts");
    bake([&] { BakeTables(source / "tables", texts); });
    bake([&] { BakeLevels(source / "levels", base, texts); });
    bake([&] { BakeTexts(source / "texts", texts); });
    bake([&] { Copy(source / "files", texts); });
    if (allWell) texts.RemoveOthers();

    bake([&] {
        if (fs::exists(source / "looks.xml")) WriteChanged(target / "looks.xml", ReadWhole(source / "looks.xml"));
        Results templates(target / "templates");
        Copy(source / "templates", templates);
        templates.RemoveOthers();
        Results figures(target / "figures");
        Copy(source / "figures", figures);
        figures.RemoveOthers();
    });
    bake([&] { BakeSounds(source / "sounds", target / "sounds"); });
    bake([&] { allWell &= BakeDrawings(source / "drawings", target / "drawings"); });
    return allWell ? 0 : 1;
}
