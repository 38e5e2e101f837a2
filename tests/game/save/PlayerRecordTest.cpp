// The player's record, from the game to the database and back.
#include "game/save/records/PlayerRecord.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/SettingsRecords.h"
#include "tests/game/save/Saving.h"

namespace {

class PlayerRecordTest : public Saving {
protected:
    // EXPECT and not ASSERT, since gtest's ASSERT macros return from the function and don't
    // compile in a constructor.
    PlayerRecordTest() { EXPECT_TRUE(Start()); }
};

TEST_F(PlayerRecordTest, EveryFieldComesBack) {
    SaveData_PlayerData data;
    // Needs more than 32 bits: cut to an int on the way, it would come back as 0.
    data.m_guidCounter = 1ull << 40;
    data.m_emblems = 5;
    data.m_vipWorkerEffectTimestamp = SaveData_TimeStamp{1'700'000'000};
    data.m_savedInLevelID = "Level_Home";
    data.startedEvents = {"a", "b"};
    data.timeOfLastFreeGacha = 133'000'000'000'000'000;
    // A key without a field of its own has to come through the save and the load unchanged.
    data.others.SetValue(120, "of a later version");
    TvSaveLoad::SavePlayerData(data);
    ASSERT_TRUE(Start());
    // Comparing the exported text covers the unknown key along with the fields.
    EXPECT_EQ(TvSaveLoad::LoadPlayerData()->Export().WriteToJson(), data.Export().WriteToJson());

    SaveData_PlayerData empty;
    empty.Import({});
    EXPECT_FALSE(empty.m_campAllowChainReactions);  // unlike a new record's
    EXPECT_EQ(empty.m_totalDragonActions, 0);
}

TEST_F(PlayerRecordTest, AWrongKindOfValueNeitherBeginsANewGameNorIsSavedOver) {
    // The JSON is well formed and just a value in it has the wrong kind, so storing it succeeds
    // and the failure comes when the record is read.
    SaveAll({{TvSaveLoad::PLAYER, TvSyncObject(R"({"8":5,"14":"Level_Home","16":"yes"})")},
             {TvSaveLoad::SETTINGS, TvSyncObject(R"({"0":1})")},
             {"Level_Home", Dictionary(1)}});
    std::string stored = Rows()[TvSaveLoad::PLAYER];
    EXPECT_THROW(TvSaveLoad::LoadPlayerData(), SyncConversionError);
    EXPECT_TRUE(TvSaveLoad::IsDamaged(TvSaveLoad::PLAYER));
    // The stored row has to stay the same, letter for letter, while the file counts as damaged.
    TvSaveLoad::SaveEssentials();
    EXPECT_EQ(Rows()[TvSaveLoad::PLAYER], stored);
}

TEST_F(PlayerRecordTest, KnownObjectsOutliveAMissingTable) {
    auto add = [](const char* name) -> MatchObjectDefinition& {
        auto definition = std::make_unique<MatchObjectDefinition>(MatchObjectDefinitionType::Object);
        definition->PrefabName = name;
        MatchObjectDefinition::AddDefinitionToDictionary(std::move(definition));
        // The local pointer is empty after the move, so the object is fetched from Definitions by
        // its name.
        return *MatchObjectDefinition::Definitions[name];
    };
    add("Flower").m_discoveryState = DiscoveryItemStateID::Discovered;
    add("Stone").m_discoveryState = DiscoveryItemStateID::JustDiscoveredAndUnlockable;
    MatchObjectDefinition::TapArrow_EverTappedList = {"Flower"};
    TvSaveLoad::SaveObjectStates(*SaveData_ObjectDefState::GetSaveDataObject());

    MatchObjectDefinition::Clear();  // the flower's table is gone for this run
    add("Stone");
    TvSaveLoad::LoadObjectStates()->InitObjectDefStateFromSaveData();
    // Flower has no definition during this save, so its state can only survive by being carried
    // over from what was loaded. A save made from the definitions alone would drop it, and the
    // checks below would fail.
    TvSaveLoad::SaveObjectStates(*SaveData_ObjectDefState::GetSaveDataObject());
    MatchObjectDefinition::Clear();
    add("Flower");
    add("Stone");
    TvSaveLoad::LoadObjectStates()->InitObjectDefStateFromSaveData();
    EXPECT_EQ(MatchObjectDefinition::Definitions["Flower"]->m_discoveryState, DiscoveryItemStateID::Discovered);
    EXPECT_TRUE(MatchObjectDefinition::Definitions["Flower"]->EverTapped);
    EXPECT_EQ(MatchObjectDefinition::Definitions["Stone"]->m_discoveryState,
              DiscoveryItemStateID::JustDiscoveredAndUnlockable);
    // Definitions is static and outlives the test, so it is emptied for those that follow.
    MatchObjectDefinition::Clear();
}

}  // namespace
