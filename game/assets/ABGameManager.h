// The groups of resources that the publisher offers for download, and what each brings.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/assets/ABGroup.h"
#include "game/assets/ResourcesVersionDealManager.h"

class ABGameManager {
public:
    // All that are open, in the publisher's order: "A012".
    static const std::vector<std::string>& GroupNames();
    // That of an island; none when it isn't open.
    static IABGroup* GetGroupByGameLevelName(const std::string& levelID);
    // By a group's letter, and a name that ends in "_" and its number.
    static IABGroup* GetGroup(char letter, const std::string& name);
    static bool IsABLevel(const std::string& levelID);  // it comes from a group
    static bool IsChainLevel(const std::string& levelID);
    static bool IsMagicLevel(const std::string& levelID);
    // In the group of an island: "Level/Level_Activity_12.xml" of its configuration, for one. Empty when no group can
    // have the island.
    static std::string PathOf(const std::string& levelID, std::string_view part, const std::string& path);
    // Hands over the path of a table in each group that may bring it, in the publisher's order. Features read the
    // built-in table first: its rows win.
    static void EachTable(const std::string& table, const std::function<void(const std::string& path)>& load);
    static bool CanLoadActivityRes() {
        return !GroupNames().empty() && !ResourcesVersionDealManager::IsNeedUpdateClient();
    }

    // The load of all data begins.
    static void PrepareGroups();
    static void AddActivityResourceName();
};
