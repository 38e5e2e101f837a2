// The groups of resources that the publisher offers for download, and what each brings.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/scene/Event.h"
#include "engine/text/Date.h"

class IABGroup {
public:
    virtual ~IABGroup() = default;
    virtual void Enter() = 0;  // from now on the game finds what it holds
    Date LimitEndTime;
};

class ABGameManager {
public:
    static IABGroup* GetGroupByGameLevelName(const std::string& levelID) { return nullptr; }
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
    static void PrepareGroups() {}
    static void CollectStaticGroups() {}
    static void EnterStaticGroups() {}
};
