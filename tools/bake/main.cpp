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
static void Copy(const fs::path& source, Results& results, const fs::path& into = "") {
    for (const fs::path& file : FilesBelow(source)) results.Write(into / fs::relative(file, source), ReadWhole(file));
}

int main(int count, char** arguments) {
    if (count != 3 && count != 4) {
        std::fprintf(stderr, "bake SOURCE TARGET [BASE]\n");
        return 2;
    }
    fs::path source = arguments[1], target = arguments[2], base = count == 4 ? arguments[3] : "";
    bool allWell = true;
    // Each kind of source has its folder. What is wrong with one doesn't keep the others from being made.
    auto bake = [&](const char* kind, auto&& make) {
        try {
            if (fs::exists(source / kind)) make(source / kind);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            allWell = false;
        }
    };
    auto copy = [&](const char* kind) {
        bake(kind, [&](const fs::path& from) {
            Results results(target / kind);
            Copy(from, results);
            results.RemoveOthers();
        });
    };

    Results texts(target / "texts");
    bake("tables", [&](const fs::path& from) { BakeTables(from, texts); });
    bake("levels", [&](const fs::path& from) { BakeLevels(from, base, texts); });
    bake("texts", [&](const fs::path& from) { BakeTexts(from, base, texts); });
    bake("files", [&](const fs::path& from) { Copy(from, texts); });
    bake("settings", [&](const fs::path& from) { Copy(from, texts, "settings"); });
    if (allWell) texts.RemoveOthers();
    copy("templates");
    copy("figures");
    bake("looks.xml", [&](const fs::path& from) { WriteChanged(target / "looks.xml", ReadWhole(from)); });
    bake("sounds", [&](const fs::path& from) { BakeSounds(from, target / "sounds"); });
    bake("drawings", [&](const fs::path& from) { allWell &= BakeDrawings(from, target / "drawings"); });
    return allWell ? 0 : 1;
}
