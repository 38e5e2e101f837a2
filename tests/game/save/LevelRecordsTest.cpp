// What a level's record keeps of its objects.
#include <gtest/gtest.h>

#include "game/save/records/LevelRecords.h"

namespace {

// Takes records of a level through Export and Import and checks what comes back, also when a value
// is damaged or unknown. Object makes the smallest drawn object, which a test then fills. Import
// reports damage to Log and goes on, so these tests expect a usable value together with one error.
class LevelRecordsTest : public testing::Test {
protected:
    static std::shared_ptr<SaveData_DrawnObject> Object(uint64_t guid, const std::string& name) {
        auto object = std::make_shared<SaveData_DrawnObject>();
        object->m_guid = guid;
        object->m_prefabName = name;
        return object;
    }
};

TEST_F(LevelRecordsTest, ObjectsComeBackWithAllTheyHold) {
    SaveData_Level level;
    auto chest = Object(5, "Chest");
    // A number that JSON can't express; it comes back as 0.
    chest->m_position = Vec3(1, std::numeric_limits<float>::quiet_NaN(), 3);
    chest->m_exists_tapsLeft = true;
    chest->m_tapsLeft = 2;
    chest->m_startingTaps = 3;
    // The guid needs more than 32 bits, and the same name twice has to stay twice.
    chest->m_customLootData = SaveData_LootBundle{{"Coin", "Coin"}, {Object(uint64_t(1) << 40, "Egg")}};
    chest->version = 9;
    // Field 77 is unknown here. It has to survive reading and writing, or a later version would
    // lose it.
    chest->others.SetValue(77, "of a later version");
    level.m_drawnObjectsData = {chest, Object(6, ""), Object(12, "Tree")};
    level.m_goals = {{"Fog_1", 3, true, false}};
    level.m_ChargeIslandFogIDList = {FogGroupID::B2};

    TvSyncObject stored = level.Export();
    // The guid is the key, in the order of the list and not of the texts. Object 6 has no name and
    // is left out.
    EXPECT_EQ(stored.GetSyncObjectReference(2).GetKeys(), (std::vector<std::string>{"5", "12"}));
    SaveData_Level back;
    back.Import(stored);
    ASSERT_EQ(back.m_drawnObjectsData.size(), 2u);
    const SaveData_DrawnObject& same = *back.m_drawnObjectsData[0];
    EXPECT_EQ(same.m_position, Vec3(1, 0, 3));
    EXPECT_EQ(same.m_startingTaps, 3);
    EXPECT_EQ(same.m_customLootData->m_lootPrefabNames.size(), 2u);
    EXPECT_EQ(same.m_customLootData->m_instanceLoot[0]->m_guid, uint64_t(1) << 40);
    EXPECT_EQ(same.version, 9);
    EXPECT_EQ(same.others.GetString(77), "of a later version");
    // What was never set comes back unset, not as 0.
    EXPECT_FALSE(same.m_spawnChargesLeft || same.m_exists_harvestCharges);
    EXPECT_EQ(back.m_goals[0].m_timesDoneSoFar, 3);
    EXPECT_EQ(back.m_ChargeIslandFogIDList, std::vector{FogGroupID::B2});
    EXPECT_FALSE(back.m_boardData || back.m_cameraData);
}

TEST_F(LevelRecordsTest, ADamagedObjectIsReportedAndKept) {
    TvSyncObject stored;
    // No number, so the guid becomes 0, but the fields behind it are still read.
    stored.SetValue(0, std::string("abc"));
    stored.SetValue(1, std::string("Tree"));
    SaveData_DrawnObject object;
    SaveData_DrawnObject::fields.Import(object, stored);
    EXPECT_EQ(object.m_guid, 0u);
    EXPECT_EQ(object.m_prefabName, "Tree");
    EXPECT_TRUE(object.m_isOriginalObjectInitialized) << "as in records from before that field";
    EXPECT_EQ(Log::ErrorCount(), 1);
}

}  // namespace

TEST_F(LevelRecordsTest, FogOfAnUnknownNameIsNone) {
    SaveData_FogMap fog;
    SaveData_FogMap::fields.Import(fog, TvSyncObject(R"({"0":{"0":{"0":"A","1":"Nowhere"},"1":{"0":"B"}}})"));
    using enum FogGroupID;
    // The unknown name keeps its place as NONE, so the cells behind it wouldn't move.
    EXPECT_EQ(fog.m_fogGroupIDMap, (std::vector<std::vector<FogGroupID>>{{A, NONE}, {B}}));
    EXPECT_EQ(Log::ErrorCount(), 1);
}
