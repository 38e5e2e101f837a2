/*
 * Loads the loot tables and loot lists from their sheets, rolls names from the tables and turns
 * those names into board objects. Every drop goes through DropPrefab, which tries the entries in
 * order and falls back to the default; an entry may lead on to another table, which then rolls in
 * turn. Tables live in LootTables and are shared by name, and those for plain objects or
 * level-relative names are added when first asked for. A level-relative table holds copied values,
 * so the methods that read its entries call TryCacheLevelLoot first.
 */
#include "game/objects/loot/LootTable.h"

#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// The pointer is kept after the first lookup. With a name there is always a result, because a
// missing table is created; null comes only from an empty name.
LootTable* LootTableRef::Get() const {
    if (!table && !name.empty()) table = LootTable::GetLoot_CreateIfNecessary(name);
    return table;
}

// ---- entries ----

LootItemChancePair LootItemChancePair::Create(const std::string& name, float chance) {
    // The prefix has to be tested as well, because level-relative tables aren't rows of that name
    // and may not exist yet. "#LevelLoot_Coins" becomes a table reference even while LootTables is
    // empty.
    bool isTable = LootTable::LootTables.ContainsKey(name) || name.starts_with(LootTable::k_LEVEL_LOOT_PREFIX);
    return isTable ? LootItemChancePair{"", LootTableRef(name), chance} : LootItemChancePair{name, {}, chance};
}

bool LootItemChancePair::TryDrop() const { return Globals::Chance(m_dropChance); }

std::string LootItemChancePair::GetPrefabName() const {
    if (!LootItemPrefabName.empty()) return LootItemPrefabName;
    // This rolls the other table, so two calls on the same entry can give different names.
    if (LootTable* other = m_subLootTable.Get()) return other->DropPrefab();
    DebugTool::LogError("LootItemChancePair had no prefab or sub loot table set. Both were null. In: {}", ToString());
    return {};
}

std::string LootItemChancePair::GetDefaultPrefab() const {
    if (!LootItemPrefabName.empty()) return LootItemPrefabName;
    LootTable* other = m_subLootTable.Get();
    return other ? other->GetDefaultLootPrefab() : "";
}

std::string LootItemChancePair::ToString() const {
    // Prints the name of the other table without resolving it, so that writing a log neither
    // creates tables nor runs through nested ones.
    return fmt::format("({0} @ {1})", LootItemPrefabName.empty() ? m_subLootTable.Name() : LootItemPrefabName,
                       m_dropChance);
}

// ---- tables ----

void LootTable::LoadLootTables() {
    // Destroys the tables, and with them whatever pointers a LootTableRef has already kept.
    // Loading therefore has to come before the first roll.
    LootTables.Clear();
    for (const ExcelRow& row :
         ExcelTextDatabase(std::vector<std::string>{"_Data_Loot Tables", "_Data_Loot Tables - Event"}).Rows) {
        std::string name = row["Loot Table Name"];
        if (name.empty()) continue;
        auto table = std::make_unique<LootTable>();
        table->m_name = name;
        table->m_defaultDrop = LootItemChancePair::Create(row["Default Item"].String(), 1);
        for (int i = 1; i <= 5; ++i) {
            std::string item = row[fmt::format("Item {}", i)];
            // The first empty column ends the row: with Item 1 and Item 3 filled, only Item 1 is
            // read.
            if (item.empty()) break;
            table->m_lootTable.push_back(LootItemChancePair::Create(item, row[fmt::format("Chance {}", i)].Float()));
        }
        if (DEBUG::PrintLootTables) DebugTool::Log("Created Loot: {}", table->ToString());
        // The first row of a name wins. A table is added only after its entries are made, so an
        // entry naming its own, not yet known table is taken for a plain object.
        if (LootTables.ContainsKey(name))
            DebugTool::LogError("ERROR: Found two Loot Tables with the same Name! --> [{}]", name);
        else
            LootTables.Add(name, std::move(table));
    }
}

// A level-relative name gets a table with nothing but its suffix, to be filled by
// TryCacheLevelLoot. Any other unknown name is taken for an object and gets a table without
// entries whose default is that object, so callers can roll both alike.
LootTable* LootTable::GetLoot_CreateIfNecessary(const std::string& name) {
    if (LootTable* known = LootTables[name]) return known;
    auto table = std::make_unique<LootTable>();
    if (name.starts_with(k_LEVEL_LOOT_PREFIX))
        table->m_levelLootSuffix = name.substr(std::string_view(k_LEVEL_LOOT_PREFIX).size());
    else {
        table->m_name = name;
        table->m_defaultDrop = {name, {}, 1};
    }
    if (DEBUG::PrintLootTables) DebugTool::Log("Created Loot: {}", table->ToString());
    LootTables.Add(name, std::move(table));
    return LootTables[name];
}

// Copies the present level's table into this one, once per level. Ordinary tables have no suffix
// and return at once, as does a call while no level is there.
void LootTable::TryCacheLevelLoot() {
    if (m_levelLootSuffix.empty() || !DrawnObject::CurrentLevel()) return;
    const LevelData& level = DrawnObject::CurrentLevel()->Data();
    if (m_valuesCachedForLevelID == level.LevelID) return;
    // With the level prefix "Lake_" and the suffix "Coins", the table looked up is "Lake_Coins".
    std::string name = level.LevelLootPrefix + m_levelLootSuffix;
    const LootTable* own = LootTables[name];
    if (!own) {
        // What another level gave doesn't hold here.
        DebugTool::LogError("Could not find level loot table with ID: {}", name);
        m_lootTable.clear();
        m_defaultDrop = {};
        return;
    }
    m_valuesCachedForLevelID = level.LevelID;
    m_name = own->m_name;
    m_defaultDrop = own->m_defaultDrop;
    m_lootTable = own->m_lootTable;
}

std::string LootTable::DropPrefab() {
    TryCacheLevelLoot();
    // The first success ends the roll, so earlier entries take chances from later ones. Two
    // entries that each succeed half the time come up in 50% and 25% of rolls, which leaves 25%
    // for the default.
    for (const LootItemChancePair& entry : m_lootTable)
        if (entry.TryDrop()) return entry.GetPrefabName();
    return m_defaultDrop.GetPrefabName();
}

std::vector<LootItemChancePair> LootTable::GetAllLootPairs() {
    TryCacheLevelLoot();
    std::vector<LootItemChancePair> all = m_lootTable;
    all.push_back(m_defaultDrop);
    return all;
}

std::vector<std::string> LootTable::GetAllLoots() {
    TryCacheLevelLoot();
    std::vector<std::string> all;
    if (std::string first = m_defaultDrop.GetDefaultPrefab(); !first.empty()) all.push_back(first);
    // An entry that names a table adds one rolled name here, not all that the table could give.
    for (const LootItemChancePair& entry : m_lootTable) all.push_back(entry.GetPrefabName());
    return all;
}

std::string LootTable::ToString() {
    TryCacheLevelLoot();
    std::string text = fmt::format("[{}: {}] Default: {}", m_levelLootSuffix.empty() ? "Loot" : "LEVEL Loot", m_name,
                                   m_defaultDrop.ToString());
    for (const LootItemChancePair& entry : m_lootTable) text += " " + entry.ToString();
    return text;
}

// ---- drops ----

DrawnObject* LootTable::Drop(const char* suffix) { return DrawnObject::Create(DropPrefab() + suffix); }

DrawnObject* LootTable::TryDrop_CheckFreeCells(DrawnObject& from) {
    std::string name = DropPrefab();
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    // Null stands for an unknown kind as well as for a full board. The rolled name is lost either
    // way, and another call rolls anew.
    if (!kind || Board::Instance()->BoardTooFullFor(*kind, false, true)) return nullptr;
    return DrawnObject::CreateAtPointBySameName(name, from.Position2D(),
                                                {.isShowFlyEffect = false, .allowFlyPlane = false});
}

DrawnObject* LootTable::TryDropWithinRadius(DrawnObject& originator, int cellRadius, bool swoops) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(DropPrefab());
    if (!kind) return nullptr;
    Board& board = *Board::Instance();
    Vec2 from = originator.Position2D();
    // Kinds that need no cell skip the search below, so cellRadius has no effect on them. A
    // swooping one is put at the originator first and sent off from there.
    if (!kind->RequiresCellPlacement) {
        DrawnObject* made = DrawnObject::Create(kind->PrefabName);
        if (!made) return nullptr;
        made->SetRootPosition(swoops ? from : board.GetEmptyWorldPointNear(from));
        if (swoops) Globals::SwoopDropToFreeMetaCell(*made);
        return made;
    }
    if (board.BoardTooFullFor(*kind)) return nullptr;
    // The sizes of both objects go into the search. Only a radius below 1 lets the place overlap
    // the originator's own.
    MetaCell place = board.GetEmptyMetaCellNearWithVec2(from, originator.WidthInTiles(), originator.HeightInTiles(),
                                                        {.allowOverlapOfCenter = cellRadius < 1,
                                                         .searchCellRadius = cellRadius,
                                                         .width = kind->WidthInTiles(),
                                                         .height = kind->HeightInTiles()});
    if (!place) return nullptr;
    return swoops ? kind->CreateInMetaCell_SwoopFrom(place, from) : kind->CreateInMetaCell(place);
}

// ---- lists ----

void LootListDefinition::LoadPredefinedBundles() {
    Definitions.Clear();
    for (const ExcelRow& row :
         ExcelTextDatabase(std::vector<std::string>{"_Data_Loot Lists", "_Data_Loot Lists - Event"}).Rows) {
        std::string id = row["List ID"];
        if (id.empty()) continue;
        auto list = std::make_unique<LootListDefinition>();
        for (int i = 1; i <= 5; ++i) {
            std::string item = row[fmt::format("Item {}", i)];
            if (item.empty()) break;
            // A count that can't be read falls back to 1: counts of 2, none and 3 make
            // AllItemCount 6.
            list->Items.push_back({item, row[fmt::format("Count {}", i)].IntOr(1)});
            list->AllItemCount += list->Items.back().count;
        }
        if (Definitions.ContainsKey(id))
            Log::Error("there are two loot lists named {}; the first one counts", id);
        else
            Definitions.Add(id, std::move(list));
    }
}

// Both constants exist so that the loaders are registered during static initialization. Lists
// store plain names and never look at the tables, so neither loader depends on the other having
// run.
static const bool loadsTables = LoadSequence::Join("loot tables", LootTable::LoadLootTables);
static const bool loadsLists = LoadSequence::Join("loot lists", LootListDefinition::LoadPredefinedBundles);
