// The way back that the back key follows: the levels and the world map that the player came from.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"

ENUMERATION(AndroidBackPathItemTypeID, LoadWorldMap, LoadLevel)

struct AndroidBackPathItem {
    AndroidBackPathItemTypeID Type;
    std::string TargetLevelID;
    bool operator==(const AndroidBackPathItem&) const = default;

    static std::vector<AndroidBackPathItem> BackButtonStack;  // the last step at the end

    // A step that is the last one already isn't added again.
    static void AddWorldMap() { Add({AndroidBackPathItemTypeID::LoadWorldMap, ""}); }
    static void AddLevel(const std::string& levelID) { Add({AndroidBackPathItemTypeID::LoadLevel, levelID}); }
    static bool IsLastItemWorldMap() { return IsLast({AndroidBackPathItemTypeID::LoadWorldMap, ""}); }
    static bool IsLastItemLevelId(const std::string& levelID) {
        return IsLast({AndroidBackPathItemTypeID::LoadLevel, levelID});
    }
    // No way leads back into a finished level.
    static void LevelJustWonOrLost(const std::string& levelID);
    static void ResetAndInitStack() { BackButtonStack.clear(); }
    // Whether there is a step back and the game allows it now.
    static bool CanGoBack();
    static void AndroidBackButtonPressed();
    // Leads into a level, as the world map does; false when it can't be entered now.
    static inline bool (*EnterLevel)(const std::string& levelID) = nullptr;
    static std::string GetAsString();

private:
    static void Add(AndroidBackPathItem item);
    static bool IsLast(const AndroidBackPathItem& item) {
        return !BackButtonStack.empty() && BackButtonStack.back() == item;
    }
};
