/*
 * Makes the folders that the game loads from one folder of sources, kind after kind, through a
 * shared guard that prints a failure and lets the next kind go on. Tables, purchases, levels,
 * texts, files and settings write into one Results over the same folder, so two of them can't make
 * a file of the same name, and leftovers can go only after the last of them. The other kinds have
 * their own folder or file.
 */
#include "tools/bake/Content.h"

#include "tools/bake/Drawings.h"
#include "tools/bake/Files.h"
#include "tools/bake/Levels.h"
#include "tools/bake/Purchases.h"
#include "tools/bake/Series.h"
#include "tools/bake/Sounds.h"
#include "tools/bake/Tables.h"

namespace fs = std::filesystem;

// What needs no baking.
static void Copy(const fs::path& source, Results& results, const fs::path& into = "") {
    for (const fs::path& file : FilesBelow(source)) results.Write(into / fs::relative(file, source), ReadWhole(file));
}

bool BakeContent(const fs::path& source, const fs::path& target, const BakeOptions& options) {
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
    // A failing copy throws before it comes to RemoveOthers, so the files of the last time stay.
    auto copy = [&](const char* kind) {
        bake(kind, [&](const fs::path& from) {
            Results results(target / kind);
            Copy(from, results);
            results.RemoveOthers();
        });
    };

    // What will lie over this folder has its palette, too.
    fs::path common = source / "drawings/common.svg";
    // The first that exists wins: the folder's own, then that of the game, then that of the base.
    for (const fs::path& other : {options.game / "drawings/common.svg", options.base / "drawings/common.svg"})
        if (!fs::exists(common)) common = other;
    if (fs::exists(common)) WriteChanged(target / "drawings/common.svg", ReadWhole(common));

    Results texts(target / "texts");
    bake("tables", [&](const fs::path& from) { BakeTables(from, options, texts); });
    bake("tables", [&](const fs::path& from) { BakePurchases(from, texts); });
    bake("levels", [&](const fs::path& from) { BakeLevels(from, options, texts); });
    bake("texts", [&](const fs::path& from) { BakeTexts(from, options.base, texts); });
    bake("files", [&](const fs::path& from) { Copy(from, texts); });
    bake("settings", [&](const fs::path& from) { Copy(from, texts, "settings"); });
    // A step that failed hasn't named all its files in `texts`. Removing the others then would
    // delete good results of an earlier time.
    if (allWell) texts.RemoveOthers();
    bake("templates", [&](const fs::path& from) {
        Results results(target / "templates");
        Copy(from, results);
        // A series that makes a file of the same name as a copied template throws in Write, and
        // nothing is removed.
        for (const SeriesFile& file : ReadSeries(source, "templates")) {
            std::string text;
            for (const SourceLine& line : file.lines) text += line.text + "\n";
            results.Write(file.name, text);
        }
        results.RemoveOthers();
    });
    copy("pages");
    copy("figures");
    bake("looks.xml", [&](const fs::path& from) { WriteChanged(target / "looks.xml", ReadWhole(from)); });
    bake("sounds", [&](const fs::path& from) { BakeSounds(from, target / "sounds"); });
    bake("drawings", [&](const fs::path& from) { allWell &= BakeDrawings(from, target / "drawings", common); });
    return allWell;
}
