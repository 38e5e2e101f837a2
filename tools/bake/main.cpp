// Makes what the game reads from what we write: bake SOURCE TARGET. Only what changed is made anew.
#include <cstdio>

#include "tools/bake/Drawings.h"

namespace fs = std::filesystem;

// What needs no baking. What is no longer there goes.
static void CopyChanged(const fs::path& from, const fs::path& to) {
    if (fs::is_directory(to))
        for (const auto& entry : fs::directory_iterator(to))
            if (!fs::exists(from / entry.path().filename())) fs::remove_all(entry.path());
    if (fs::is_directory(from)) {
        fs::create_directories(to);
        for (const auto& entry : fs::directory_iterator(from)) CopyChanged(entry.path(), to / entry.path().filename());
    } else if (fs::exists(from))
        fs::copy_file(from, to, fs::copy_options::update_existing);
}

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "bake SOURCE TARGET\n");
        return 2;
    }
    fs::path source = arguments[1], target = arguments[2];
    bool allWell = true;
    CopyChanged(source / "looks.xml", target / "looks.xml");
    CopyChanged(source / "templates", target / "templates");
    allWell &= BakeDrawings(source / "drawings", target / "drawings");
    return allWell ? 0 : 1;
}
