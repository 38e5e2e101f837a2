// A test's own data folder, empty at first and gone afterwards; then the one before holds again.
#pragma once

#include "engine/io/Files.h"
#include "engine/io/Preferences.h"

class DataFolder {
public:
    DataFolder() { Use(path); }
    ~DataFolder() {
        Use(before);
        std::filesystem::remove_all(path);
    }
    DataFolder(const DataFolder&) = delete;
    operator const Files::Path&() const { return path; }
    Files::Path operator/(const char* name) const { return path / name; }

private:
    static void Use(const Files::Path& folder) {
        Files::SetDataFolder(folder);
        Preferences::Reload();
    }

    Files::Path before = Files::DataFolder(), path = before / "Test";
};
