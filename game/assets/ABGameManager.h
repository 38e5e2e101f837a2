// The groups of resources that the publisher offers for download, and what each brings.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "engine/scene/Event.h"
#include "game/assets/ABGroup.h"

class ABGameManager {
public:
    // All that are open, in the publisher's order: "A012".
    static const std::vector<std::string>& GroupNames();
    // That of an island; none when it isn't open.
    static IABGroup* GetGroupByGameLevelName(const std::string& levelID);
    // By a group's letter, and a name that ends in "_" and its number.
    static IABGroup* GetGroup(char letter, const std::string& name);
    static bool IsABLevel(const std::string& levelID) { return false; }
    static bool IsChainLevel(const std::string& levelID) { return false; }
    static bool IsMagicLevel(const std::string& levelID) { return false; }
    static void LoadLevelData() {}  // the levels that the groups bring

    // The bytes that must be downloaded for a player whose home has this level.
    static float InitServerConfig(int homeLevel) {
        UNBUILT("downloaded resource groups");
        return 0;
    }
    // Downloads them all. Tells on the main thread how many bytes of all are here, and at the end whether all went
    // well.
    static void DownLoadAllNeedResources(Callback<float, float> progress, Callback<bool> ended) { ended(true); }
    // Each reads the groups' copies of one table, after the built-in ones.
    static void LoadCombData() { UNBUILT("tables of downloaded groups"); }
    static void LoadObjectDefinitionData() {}
    static void LoadUIAtlasNameDefinitionData() {}
    static void LoadAudioData() {}
    static void LoadLevelExpData() {}
    static void LoadObjectExpData() {}
    static void LoadWaterDropMission() {}
    static void LoadMissionRewardConfig() {}

    // The load of all data begins, has read the player, and has ended.
    static void PrepareGroups();
    static void CollectStaticGroups() {}
    static void EnterStaticGroups() {}
};
