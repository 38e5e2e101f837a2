// The content of downloaded resource groups, by path: "Assets/AB/" and the group's folder.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class ABMgr {
public:
    static ABMgr* Inst();
    static bool IsABPath(std::string_view path) { return path.starts_with("Assets") && path.size() >= 15; }
    std::optional<std::string> LoadText(std::string_view path);
};

// The same for the packs of the store build, whose paths have "GP/" in front.
class GPABMgr {
public:
    static GPABMgr* Instance();
    static bool IsGPPath(std::string_view path) { return path.starts_with("GP/"); }
    static bool ISGPServerLevel(std::string_view levelID) { return false; }
    static void LoadLevelData() {}  // the levels that the packs bring
    std::optional<std::string> LoadText(std::string_view path);
};
