// What groups bring along for the features, and where it lies in them.
#include "engine/resources/Resources.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABKey.h"
#include "game/assets/ABMgr.h"
#include "game/assets/GPABMgr.h"
#include "game/assets/QGameResItem.h"
#include "game/board/LevelData.h"
#include "game/board/MapData.h"
#include "game/core/ExtensionUtils.h"
#include "game/text/Localization.h"

// Which letters bring a table.
static const std::map<std::string_view, std::string_view> letters{
    {"_Data_AcivityLVDrawn Definition", "A"},
    {"_Data_AudioClip_Menu", "A"},
    {"_Data_BattlePass_Info", "A"},
    {"_Data_Catalog - Build", "AC"},
    {"_Data_Combos", "AC"},
    {"_Data_Drawn Object Exp", "AC"},
    {"_Data_ExcavateData", "AC"},
    {"_Data_Exchange code", "B"},
    {"_Data_FloatingSeeds", "A"},
    {"_Data_Gift_Activity", "AC"},
    {"_Data_Gift_Menu", "AC"},
    {"_Data_Gift_Type", "AC"},
    {"_Data_Goals", "AF"},
    {"_Data_Guide", "ACF"},
    {"_Data_Guide_Dialogue", "ACF"},
    {"_Data_Guide_DragUI", "ACF"},
    {"_Data_Guide_LV", "AC"},
    {"_Data_Guide_Tips", "ACF"},
    {"_Data_Guide_UI", "ACF"},
    {"_Data_Guide_UnLockFog", "ACF"},
    {"_Data_HaskObject Definition", "F"},
    {"_Data_HeadFrame", "BE"},
    {"_Data_HeadIcon", "BE"},
    {"_Data_Level_Activity_Reward", "A"},
    {"_Data_LevelExp", "ACF"},
    {"_Data_Levels", "AF"},
    {"_Data_LimitedBuild_Info", "C"},
    {"_Data_LimitedEvent_Info", "C"},
    {"_Data_LotteryInfo", "F"},
    {"_Data_LotteryPointsItem", "F"},
    {"_Data_LotterySuitData", "F"},
    {"_Data_LotterySuitItemData", "F"},
    {"_Data_LotterySuitItemGuide", "F"},
    {"_Data_MainActivity_HarvesSeason", "C"},
    {"_Data_MainActivity_Jigsaw", "C"},
    {"_Data_MainActivity_Menu", "C"},
    {"_Data_MainActivity_SeaFood", "C"},
    {"_Data_MainActivity_ShipTycoon", "C"},
    {"_Data_MergeItemPrice", "A"},
    {"_Data_Mission", "C"},
    {"_Data_Mission_Activity", "AF"},
    {"_Data_Mission_Activity_Reward", "A"},
    {"_Data_NormalIsland Acivity Data", "A"},
    {"_Data_NormalShop_Special", "AC"},
    {"_Data_Object Definitions", "ACF"},
    {"_Data_Object UIAtlasName Definition", "ABCEF"},
    {"_Data_ProgressIsland Activity Data", "A"},
    {"_Data_Race_Info", "A"},
    {"_Data_ServerInitInfo", "B"},
    {"_Data_Skin Definition", "BE"},
    {"_Data_TimeSkin Definition", "D"},
    {"_Data_VipBattlePass_Info", "B"},
    {"_Data_WaterDrop_Info", "C"},
    {"_Data_Weather Defition", "B"},
};

// These are read even when the groups are for a newer version of the game: what runs already goes on.
static bool IsReadAnyway(std::string_view table) {
    // Tables that aren't brought by C alone but are read all the same.
    static const std::set<std::string_view> tables{"_Data_ServerInitInfo", "_Data_VipBattlePass_Info",
                                                   "_Data_HaskObject Definition"};
    // Only tables whose sole letter is C pass here: "_Data_Mission" does, "_Data_Combos" with "AC"
    // doesn't. The table must be among the letters, since `at` throws otherwise; EachTable makes
    // sure of that before it asks.
    return letters.at(table) == "C" || tables.contains(table);
}

// Islands that are made like the groups, and part of the game: nobody downloads them.
static constexpr const char* ownIslands[]{"A001", "A002"};
// The name has no ".txt" here, unlike the path of a table in a downloaded group.
static std::string InOwn(const std::string& island, const std::string& table) { return island + "/" + table; }

// Goes through the sources in a fixed order: the game's own islands, the downloaded groups, then
// the groups of GPABMgr. Since the callback runs once for each path, this order is also the order
// in which a feature sees the rows. A table without an entry in the letters is not handed over at
// all.
void ABGameManager::EachTable(const std::string& table, const std::function<void(const std::string&)>& load) {
    auto row = letters.find(table);
    if (row == letters.end()) return;
    // The own islands count as A groups, and they needn't bring every table, so the text is looked
    // up before its path is handed over. The callback gets the path without "game_data/".
    for (const char* island : ownIslands)
        if (std::string path = InOwn(island, table);
            row->second.find('A') != row->second.npos && Resources::Text("game_data/" + path))
            Guard(path, [&] { load(path); });
    // Either condition opens the loop, but a table that is read anyway still needs names: with an
    // empty list nothing happens.
    if (CanLoadActivityRes() || IsReadAnyway(table))
        for (const std::string& group : GroupNames()) {
            if (row->second.find(group[0]) == row->second.npos) continue;
            // For group "A012" and "_Data_Goals" this is "Assets/AB/A0120/Config/_Data_Goals.txt";
            // the 0 after the name marks the part with the configuration.
            std::string path = ABKey::PathIn(group, ABKey::PART_TAG_0, "Config/" + table + ".txt");
            Guard(path, [&] { load(path); });
        }
    if (row->second.find('A') != row->second.npos) GPABMgr::Instance()->EachTable(table, load);
}

// ---- islands ----

static bool IsSmallTown(const std::string& levelID) {
    const LevelData* row = LevelDataManager::LevelData[levelID];
    return row && row->IsSmallTown();
}

bool ABGameManager::IsABLevel(const std::string& levelID) {
    // Without any groups even a small town isn't taken for a level from a group.
    if (GroupNames().empty()) return false;
    // "MainActivity_3" stands for an event of the home island, not for the island of that number.
    bool isActivity = levelID.find("Activity") != levelID.npos && !levelID.starts_with("MainActivity");
    // The word in the name isn't enough: the group with its number must be there too.
    if (isActivity && GetGroup('A', levelID)) return true;
    return IsSmallTown(levelID);
}

// Only builds the path and doesn't ask whether the group is open. With group "A012" and part "0",
// "Level/x.xml" becomes "Assets/AB/A0120/Level/x.xml".
std::string ABGameManager::PathOf(const std::string& levelID, std::string_view part, const std::string& path) {
    std::string group =
        IsSmallTown(levelID) ? "F001" : QGameResItem::FixResourcesName("A" + levelID.substr(levelID.rfind('_') + 1));
    return group.empty() ? "" : ABKey::PathIn(group, part, path);
}

// ---- before anything is read ----

// The numbers in their maps, and their texts.
void ABGameManager::AddActivityResourceName() {
    auto& sets = TilesetManager::tilesetNames;
    // Only paths of groups go; the maps of the game itself stay. Without this a second load would
    // list each group's map twice.
    std::erase_if(sets, [](const std::string& name) { return ABMgr::IsABPath(name) || GPABMgr::IsGPPath(name); });
    auto addTexts = [](const std::string& texts) {
        if (!std::ranges::count(Localization::tables, texts)) Localization::tables.push_back(texts);
    };
    for (const char* island : ownIslands) addTexts("game_data/" + InOwn(island, "_Data_Lumo"));
    auto add = [&](const std::string& group, bool isPack) {
        auto path = [&](const std::string& part) {
            std::string whole = ABKey::PathIn(group, ABKey::PART_TAG_0, part);
            // Packs use the same layout, so the path is built alike and then converted for them.
            return isPack ? ExtensionUtils::ToGPPath(whole) : whole;
        };
        // "A012" gives "NormalActivity_12", as atoi drops the leading zeros.
        std::string set =
            group[0] == 'F' ? "HaskIslandEditorMap" : fmt::format("NormalActivity_{}", std::atoi(group.c_str() + 1));
        // Other letters add no map, only their texts.
        if (group[0] == 'A' || group[0] == 'F') sets.push_back(path("Level/" + set + ".xml"));
        addTexts(path("Config/_Data_Zl.txt"));
    };
    if (CanLoadActivityRes())
        for (const std::string& group : GroupNames()) add(group, false);
    // Packs don't depend on CanLoadActivityRes, so they are added even when the downloaded groups
    // are held back.
    for (char letter : {'A', 'B'})
        for (const std::string& group : GPABMgr::Instance()->Groups(letter)) add(group, true);
    // Comes last, when the list of text tables is complete.
    Localization::UpdateSources();
}
