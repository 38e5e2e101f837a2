// The groups of resources that the publisher offers for download: which there are, which are here, and what lies in
// them, by path: "Assets/AB/", the group, the digit of its part, "/" and the rest.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/assets/ABGroup.h"

class ABMgr {
public:
    static ABMgr* Inst();
    static void Reset();  // as before the first use

    static bool IsABPath(std::string_view path) { return path.starts_with("Assets") && path.size() >= 15; }
    // The text at a path; none when the group, its part or the text isn't here.
    std::optional<std::string> LoadText(std::string_view path) const;

    // Opens the groups that were chosen at the start, and names them in the publisher's order. One that can't be opened
    // is left out, and fetched anew next time.
    std::vector<std::string> GetABList();
    IABGroup* GetABGroup(std::string_view groupName) const;  // none when it isn't open
    std::string ChainIslandAGroupName;  // that of the chain island that is open; empty while none is

private:
    ABMgr();

    std::vector<std::unique_ptr<ConfigItem>> groups, chosen;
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
