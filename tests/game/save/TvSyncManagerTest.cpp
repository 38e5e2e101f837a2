// The manager over a store that does what the test wants.
#include "game/save/storage/TvSyncManager.h"

#include "game/save/storage/PersistencyService.h"
#include "tests/game/save/Saving.h"

namespace {

// Commands reach it through ExecuteSyncCommand, which swallows them, refuses them or records them
// as text. The other overrides do no more than the base class demands, so what the tests observe
// is the manager's own queueing, retrying and reporting.
class Store : public TvSyncManager {
public:
    // Goes down by one with every refused command, so a test can also read from it how many tries
    // were made.
    int failures = 0;     // still to come
    bool silent = false;  // keeps its answers
    int reconnections = 0;
    std::vector<std::string> commands;

    void LoadGameState(std::function<void(bool)> callback) override { callback(true); }
    void SetAside(const std::string&) override {}
    void QueryAllData(std::function<void(const std::string&, const std::string&)>) override {}
    void SetLocalSave(bool) override {}
    bool OwnsCopy(int64_t) const override { return true; }
    int64_t LastCopyTime() const override { return 0; }
    void CheckCloudData(StoredFiles, std::function<void(const StoredFiles*)>) override {}
    void UpdateLocalTime(int64_t, int64_t, std::function<void()>) override {}
    void Connect() { Reconnected(); }

protected:
    void DoStart() override {}
    void DoReconnect() override { ++reconnections; }
    void ExecuteSyncCommand(ISyncCommand command, std::function<void(ErrorStatus)> callback) override {
        // Looked at before failures, so a silent store uses none of them up and the callback is
        // never called.
        if (silent) return;
        if (failures > 0) {
            --failures;
            return callback({"SAVE_FAILED", "no room"});
        }
        // Recorded only on success: the list holds what was written, not what was tried.
        commands.push_back(Text(command));
        callback({});
    }
    // Files come first, each name directly followed by its JSON, then the nested commands in
    // brackets by recursion. A save of one file reads like save A{"8":1}, and a sequence puts such
    // texts side by side.
    static std::string Text(const ISyncCommand& command) {
        std::string text = ToText(command.ActionID);
        for (auto& [file, data] : command.Data) text += " " + file + data->WriteToJson();
        for (auto& item : command.Items) text += " [" + Text(item) + "]";
        return text;
    }
};

class TvSyncManagerTest : public Saving {
protected:
    TvSyncManagerTest() {
        auto created = std::make_unique<Store>();
        // Taken before the move, after which created no longer leads to the store. The manager
        // owns it; this pointer only looks on.
        store = created.get();
        TvSyncManager::CreateInstance(std::move(created), SceneObject::Create("Game"));
        // All four events end in one list, so the tests check the order between different kinds of
        // report as well as their number.
        store->OnUnwritableEvent.Add(nullptr, [this] { errors.push_back("is there room?"); });
        store->OnSyncErrorEvent.Add(nullptr, [this](std::string code, std::string) { errors.push_back(code); });
        store->OnConnectionErrorEvent.Add(nullptr, [this](std::string reason) { errors.push_back(reason); });
        store->OnConnectionWarningEvent.Add(nullptr, [this](bool show) { errors.push_back(show ? "slow" : "over"); });
    }
    // The value shows up under key 8 in the recorded commands: Replace("A", 1) is written as
    // A{"8":1}.
    static void Replace(const std::string& file, int value, SyncType syncType = SyncType::Asynchronous) {
        Manager().ApplyActionToGameState(syncType, SyncAction_ReplaceFile(file, Dictionary(value)));
    }

    Store* store;
    std::vector<std::string> errors;
};

// A and B go into one save, where A keeps its first place but has its later content. Clearing C
// ends that save, so D needs another one behind it; merging the two saves would lose the order
// around the deletion.
TEST_F(TvSyncManagerTest, PacksWhatWaitsInItsOrder) {
    Replace("A", 1);
    Replace("B", 2);
    Manager().ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile("A", TvSyncObject(R"({"9":9})")));
    Manager().ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ClearFile("C"));
    Replace("D", 4);
    // An offline change is readable from the game state at once but is not among the commands
    // flushed below.
    Replace("E", 5, SyncType::Offline);
    EXPECT_EQ(Manager().GetGameState("E").GetInt(8), 5);
    bool written = false;
    // Without a sync type the answer comes before Flush returns, which is why written can be
    // checked on the next line.
    Manager().Flush([&](bool well) { written = well; });
    EXPECT_TRUE(written);
    // Of two saves of a file the later one counts whole: nothing that was deleted comes back.
    EXPECT_EQ(store->commands,
              std::vector<std::string>{R"(sequence [save A{"9":9} B{"8":2}] [clear_file C{}] [save D{"8":4}])"});
}

TEST_F(TvSyncManagerTest, WritesInTheBackground) {
    Replace("A", 1);
    EXPECT_TRUE(store->commands.empty());
    int told = 0;
    // Adds up answers of true only, so the 1 expected below stands for a single successful one.
    Manager().Flush(SyncType::Asynchronous, [&](bool written) { told += written; });
    Frames(0.3);
    EXPECT_EQ(store->commands.size(), 1u);
    EXPECT_EQ(told, 1);
}

TEST_F(TvSyncManagerTest, AFailedWriteIsTriedAgainAndAfterTheThirdThePlayerIsAsked) {
    // Two refusals, then success. What changes between the tries joins the waiting write, so a
    // single command carries the newer A and also B, and the player hears nothing.
    store->failures = 2;
    Replace("A", 1);
    Frames(0.2);
    Replace("A", 2);
    Replace("B", 3);
    Frames(3);
    EXPECT_EQ(store->commands, std::vector<std::string>{R"(save A{"8":2} B{"8":3})"});
    EXPECT_TRUE(Manager().IsConnected());
    EXPECT_TRUE(errors.empty());

    store->failures = 3;
    Replace("A", 4);
    bool written = true;
    // The caller learns of the failure at once, but the change isn't dropped: the last command of
    // this test still carries A with 4.
    Manager().Flush([&](bool well) { written = well; });
    EXPECT_FALSE(written);
    Frames(5);
    EXPECT_TRUE(Manager().IsConnected());
    EXPECT_EQ(errors, std::vector<std::string>{"is there room?"});
    // A single refusal is enough this time. Once the player has been asked, a round he starts
    // himself doesn't go through three tries before asking again.
    store->failures = 1;
    Manager().TryAgain();
    Frames(5);
    EXPECT_EQ(errors.size(), 2u) << "he hears at once that there is none";
    Manager().TryAgain();
    Frames(1);
    EXPECT_EQ(store->commands.back(), R"(save A{"8":4})");
    EXPECT_EQ(errors.size(), 2u);
}

TEST_F(TvSyncManagerTest, WhatWasDeletedIsntWrittenOnceTheDiskHasRoom) {
    store->failures = 2;
    Replace("A", 1);
    Manager().Flush(nullptr);
    // Must also drop the save of A that failed just before and still waits; otherwise it would be
    // written together with B.
    Manager().ClearAllData();
    store->failures = 0;
    Replace("B", 2);
    Frames(3);
    EXPECT_EQ(store->commands, std::vector<std::string>{R"(save B{"8":2})"});
}

TEST_F(TvSyncManagerTest, NothingIsTriedByItselfWhileThePlayerIsAsked) {
    store->failures = 5;
    Replace("A", 1);
    // From here on only the calls of Flush below may reach the store.
    Manager().WaitForPlayer();
    bool written = true;
    for (int i = 0; i < 4; ++i) {
        Manager().Flush([&](bool well) { written = well; });
        EXPECT_FALSE(written);
        Frames(3);
    }
    // Five refusals less one for each of the four flushes. A retry of its own during the three
    // seconds after a flush would have used up more.
    EXPECT_EQ(store->failures, 1);
    EXPECT_TRUE(errors.empty()) << "he may still choose";
    store->failures = 0;
    // Waiting for the player doesn't block a flush that is asked for: with room again it succeeds
    // straight away.
    Manager().Flush([&](bool well) { written = well; });
    EXPECT_TRUE(written);
}

TEST_F(TvSyncManagerTest, AStoreThatKeepsSilentIsReconnected) {
    store->silent = true;
    Replace("A", 1);
    // The warning comes within 8.5 seconds. In the next three it is taken back and DoReconnect is
    // called; as that only counts, the connection stays down and nine seconds later the two errors
    // are reported.
    Frames(8.5);
    EXPECT_EQ(errors, std::vector<std::string>{"slow"});
    Frames(3);
    EXPECT_EQ(errors, (std::vector<std::string>{"slow", "over"}));
    EXPECT_EQ(store->reconnections, 1);
    EXPECT_FALSE(Manager().IsConnected());
    Frames(9);
    EXPECT_EQ(errors, (std::vector<std::string>{"slow", "over", "CNX_TIMEOUT", "CNX_WAITING"}));
    store->silent = false;
    // The save that never got an answer is still kept, and is sent again once the connection is
    // back.
    store->Connect();
    Frames(0.5);
    EXPECT_EQ(store->commands, std::vector<std::string>{R"(save A{"8":1})"});
    EXPECT_TRUE(Manager().IsConnected());
}

TEST_F(TvSyncManagerTest, ProtectedFilesArentReplacedByNothingWhereTheSettingsSaySo) {
    TvSyncObject home(R"({"2":{"5":{"0":"5"}}})");
    Manager().ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile("Level_Home", home));
    auto db = std::make_shared<PersistencyService>(std::vector<std::shared_ptr<IDataStoreAdapter>>{});
    ServiceLocator::Instance()->LoadServices({ServiceEntry::Of<IPersistencyService>(db)});
    db->SetBool("ploss_detection_enabled", true, false);
    // Both are accepted with the detection switched on, even the second, which has nothing left
    // under 0 but says it was emptied.
    for (const char* dragons : {R"({"0":{"5":{"0":"5"}}})", R"({"0":{},"emptied":true})"})  // the last one went in play
        EXPECT_TRUE(Manager().ApplyActionToGameState(SyncType::Asynchronous,
                                                     SyncAction_ReplaceFile("_ownedMonsters", TvSyncObject(dragons))));
    // The same call with an empty object is refused while the setting is on, and the old content
    // stays. With the setting off it goes through, and the file then counts as having no data.
    EXPECT_FALSE(Manager().ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile("Level_Home", {})));
    EXPECT_EQ(Manager().ErrorCode(), "ACTION_FAILED");
    EXPECT_TRUE(Manager().GameStateHasData("Level_Home"));
    db->SetBool("ploss_detection_enabled", false, false);
    EXPECT_TRUE(Manager().ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile("Level_Home", {})));
    EXPECT_FALSE(Manager().GameStateHasData("Level_Home"));
    // Takes back the service registered above, so that later tests in the same process don't meet
    // it.
    ServiceLocator::Instance()->Clear();
}

}  // namespace
