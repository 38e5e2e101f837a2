// What merging, collecting, building and digging are worth to an island. The gains fly from the object that earned
// them.
//
//     LevelExpManager::AddMergeExp("Tulip", object.m_root, 2);   // two tulips were made
#pragma once

#include <string>
#include <vector>

#include "features/activities/UIActivityEnum.h"
#include "game/core/tables/UberDictionary.h"
#include "game/economy/CurrencyID.h"

class ExcelRow;
class Goal;
class MatchObjectDefinition;
class SceneObject;

// What one kind of object is worth. Lists hold a number for each step.
struct DrawnObjectExpData {
    int ID = 0;
    std::string DrawnPrefabName;
    int MergeExp = 0, MergeCoin = 0, CollectExp = 0;
    std::vector<int> BuildExpList, BuildCoinList, ExcavateExpLitst;
    int MergeActivityExp = 0;
    std::vector<int> BuildActivityExp, ExcavateActivityExpList;
    int GiftActivityOpenExp = 0, GiftActivityMergeExp = 0;
    int MainActivityCollectExp = 0;
    int MainActivityMergeSunExp = 0, MainActivityBuildSunExp = 0, MainActivityExchangeSunExp = 0;
};

class LevelExpManager {
    using Row = DrawnObjectExpData;

public:
    static void LoadExpData();

    // The currency that stands for the experience of the island being played.
    static CurrencyID GetCurrencyID();

    // ---- gains; nothing for a kind that isn't in the table ----
    static void AddMergeExp(const std::string& outputName, SceneObject* start, int count);
    static void AddCollectExp(const std::string& name, SceneObject* start);
    static void AddBuildExp(const MatchObjectDefinition& definition, int step, SceneObject* start);
    static void AddExcavateExp(const std::string& name, int step, SceneObject* start);
    static void AddUnfogExp(const Goal& goal, SceneObject* start);
    static void AddGiftActivityOpenExp(const std::string& name, SceneObject* start);
    static void AddExcavateBattleExp(const std::string& name, int step, SceneObject* start);
    static void AddActivityRaceExp(UIActivityEnum activity, int amount, SceneObject* start);
    static void AddMainActivityCollectExp(const std::string& name);
    static void AddMainActivitySunValue(int amount);

    // ---- what a kind of object is worth; 0 when it isn't in the table ----
    // clang-format off
    static const DrawnObjectExpData* GetDrawnExpData(const std::string& name) { return m_DrawnObjectExpDataList.Find(name); }
    static int GetMergeExp(const std::string& name) { return Worth(name, &Row::MergeExp); }
    static int GetMergeCoin(const std::string& name) { return Worth(name, &Row::MergeCoin); }
    static int GetCollectExp(const std::string& name) { return Worth(name, &Row::CollectExp); }
    static int GetBuildExp(const std::string& name, int step) { return Worth(name, &Row::BuildExpList, step); }
    static int GetBuildCoin(const std::string& name, int step) { return Worth(name, &Row::BuildCoinList, step); }
    static int GetExcavateExp(const std::string& name, int step) { return Worth(name, &Row::ExcavateExpLitst, step); }
    static int GetMergeActivityExp(const std::string& name) { return Worth(name, &Row::MergeActivityExp); }
    static int GetBuildActivityExp(const std::string& name, int step) { return Worth(name, &Row::BuildActivityExp, step); }
    static int GetExcavateActivityExp(const std::string& name, int step) { return Worth(name, &Row::ExcavateActivityExpList, step); }
    static int GetGiftOpenActivityExp(const std::string& name) { return Worth(name, &Row::GiftActivityOpenExp); }
    static int GetGiftMergeActivityExp(const std::string& name) { return Worth(name, &Row::GiftActivityMergeExp); }
    static int GetMainActivityCollectExp(const std::string& name) { return Worth(name, &Row::MainActivityCollectExp); }
    static int GetMainActivitySunValueByExchange(const std::string& name) { return Worth(name, &Row::MainActivityExchangeSunExp); }
    static int GetMainActivitySunValue(UIActivityEnum activity, const std::string& name);  // while the sun activity runs
    // clang-format on

    static inline UberDictionary<std::string, DrawnObjectExpData> m_DrawnObjectExpDataList{"LevelExpManager",
                                                                                           "DrawObjectExpData"};

    static void LoadExpData(const std::string& table);

private:
    static int Worth(const std::string& name, int Row::*value);
    static int Worth(const std::string& name, std::vector<int> Row::*steps, int step);
};
