// Kinds of things, their records, and what the game's own tables say of them.
#include "game/assets/ABMgr.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootTable.h"
#include "game/save/records/ObjectRecord.h"
#include "game/text/LanguageManager.h"
#include "game/text/Localization.h"
#include "game/text/ScriptLocalization.h"
#include "tests/game/objects/IslandTest.h"

// Checks the game's own tables for names that lead nowhere, then the records of objects and the
// chances of loot with kinds made for the test. Records are compared as exported text, so that a
// difference in any exported field shows. The tests with their own kinds add them first, since
// objects, recipes and loot refer to kinds by name.
class KindsTest : public IslandTest {
protected:
    static std::string AsText(const SaveData_DrawnObject& record) {
        return SaveData_DrawnObject::fields.Export(record).WriteToJson();
    }
};

TEST_F(KindsTest, AllThatTheTablesNameIsThere) {
    LanguageManager::Initialize();
    auto expectKnown = [](const std::string& name, const std::string& by) {
        EXPECT_TRUE(MatchObjectDefinition::Find(name)) << by << " names " << name;
    };
    for (auto [name, kind] : MatchObjectDefinition::Definitions) {
        // Those of other islands come with their groups.
        EXPECT_TRUE(kind->Prefab() || ABMgr::IsABPath(kind->PrefabName))
            << name << " has neither a drawing nor a template";
        // A text that is missing comes back as its own key, so a name equal to its key has no
        // translation.
        EXPECT_NE(kind->Name(), kind->m_locKey_Name);
        if (kind->HasChain()) {
            EXPECT_NE(kind->ChainName(), kind->m_locKey_Chain);
        }
        if (!kind->m_locKey_Description.empty()) {
            EXPECT_NE(ScriptLocalization::Get(kind->m_locKey_Description), kind->m_locKey_Description);
        }
        // One call shows only one outcome of a recipe, so it is asked a hundred times. Kinds that
        // can't be matched leave the loop at once.
        for (int roll = 0; kind->Matchable() && roll < 100; ++roll)
            for (const std::string& output : kind->GetMatchOutputList()) expectKnown(output, "the recipe of " + name);
    }
    for (auto [name, table] : LootTable::LootTables)
        for (const std::string& loot : table->GetAllLoots()) expectKnown(loot, "loot table " + name);
    for (auto [name, list] : LootListDefinition::Definitions)
        for (const auto& item : list->Items) expectKnown(item.id, "loot list " + name);
    for (const ExcelRow& chest : ExcelTextDatabase({"_Data_Fish_Souvenir"}).Rows)
        for (const char* column : {"PrefabName", "SouvenirPrefabName", "NormalFishGiftPrefabName", "CurrencyPrefabName",
                                   "FourthOutPrefabName"})
            expectKnown(chest[column], "the table of sunken chests");
    for (auto [name, kind] : MatchObjectDefinition::Definitions)
        if (kind->HasCategory(CategoryID::Fish)) {
            // Fish need a second template under this path, besides the one for the board.
            EXPECT_TRUE(PrefabDB::PrefabExists("Decorate/Fish/" + name)) << name << " can't swim in the lagoon";
        }
    Localization::Reset();
}

TEST_F(KindsTest, AnObjectComesBackAsItWas) {
    Kind("Test_Seed");
    Kind("Test_Box", {{"W", "2"}, {"On Tap: Num Taps", "5"}, {"On Tap: Create", "Test_Seed"}, {"DAPL", "x"}});
    DrawnObject& box = Put("Test_Box", 1, 1);
    box.m_tapsLeft = 2;
    box.HP = 7;
    box.SetLabel("Obj/Name/Coin_1");
    box.CustomLootBundle().AddLoot("Test_Seed", 2);
    box.CustomLootBundle().AddLoot("Test_Box");  // kept as a whole object
    auto record = box.GetSaveDataObject();
    std::string saved = AsText(*record);
    EXPECT_NE(saved.find("Obj/Name/Coin_1"), saved.npos) << "the label";
    // What happens later doesn't reach the record.
    box.CustomLootBundle().Clear();
    box.m_tapsLeft = 1;
    // The record must be a copy: clearing the bundle and changing the taps afterwards may not show
    // in it.
    EXPECT_EQ(AsText(*record), saved);
    // Kept before the box is destroyed, as the reference is of no use after that.
    uint64_t guid = box.GUID();
    box.DestroyDrawnObject();

    DrawnObject& restored = *DrawnObject::LoadFromSave_Entity(record, false);
    EXPECT_EQ(restored.GUID(), guid);
    // Loading gives the object no cell. The place is two wide and one high, since the row sets
    // only "W".
    restored.OccupyMetaCell(Place(1, 1, 2, 1));
    Frames(2);
    EXPECT_EQ(AsText(*restored.GetSaveDataObject()), saved);
    // New objects must be numbered above the restored one, or two could share a GUID.
    EXPECT_GT(Put("Test_Seed", 0, 0).GUID(), guid);
}

TEST_F(KindsTest, ARecordIsMadeWithoutTouchingTheBoard) {
    const MatchObjectDefinition& seed = Kind("Test_Seed");
    // With no free cell, an object made by mistake would have to go into an orb, which the last
    // check would find.
    FillBoard(0);
    size_t before = DrawnObject::GetAllDrawnObjects().size();
    EXPECT_EQ(DrawnObject::Create_SaveData(seed)->m_prefabName, "Test_Seed");
    Frames(3);
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), before);
    EXPECT_EQ(Scene::Find("Loot_Orb_1_Root"), nullptr);
}

TEST_F(KindsTest, LootComesByItsChancesInTurn) {
    AddTable("_Data_Loot Tables", {{{"Loot Table Name", "Test_More"}, {"Default Item", "B"}},
                                   {{"Loot Table Name", "Test_Loot"},
                                    {"Default Item", "C"},
                                    {"Item 1", "A"},
                                    {"Chance 1", "0.5"},
                                    {"Item 2", "Test_More"},
                                    {"Chance 2", "0.5"}}});
    LootTable::LoadLootTables();
    std::map<std::string, int> drops;
    // Each item has its chance only if those before it failed. A takes 0.5 of 4000, which is 2000.
    // Half of the remaining 2000 go to Test_More, whose default is B, and the last 1000 fall to
    // the default C. If the chances were shares of a single draw, B would get 2000 and C none. The
    // margin of 120 is nearly four standard deviations for A, about 32 each.
    for (int i = 0; i < 4000; ++i) ++drops[LootTable::GetLoot_CreateIfNecessary("Test_Loot")->DropPrefab()];
    EXPECT_NEAR(drops["A"], 2000, 120);
    EXPECT_NEAR(drops["B"], 1000, 120);
    EXPECT_NEAR(drops["C"], 1000, 120);
}
