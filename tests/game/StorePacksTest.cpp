// Islands that come in packs of a store, which this build hasn't: the tests are the store.
#include <gtest/gtest.h>

#include "engine/bridge/Java.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/resources/Bundle.h"
#include "engine/scene/Scene.h"
#include "game/assets/GPABMgr.h"
#include "tests/game/DataFolder.h"

namespace {

using Status = AppBundleDownloadStatus;

class StorePacksTest : public testing::Test {
protected:
    // The listener that Tell looks for lives in the scene and mustn't be found by the next test.
    ~StorePacksTest() override {
        Scene::Reset();
    }

    // The pack lies somewhere in a file of the store's.
    void Install(const std::string& pack, const std::map<std::string, std::string>& files) {
        // The text in front is 11 characters long, which is the offset that getAssetsPath reports.
        // The size leaves out the tail, so a reader that ignores either number meets foreign
        // bytes.
        std::string bytes = Bundle::Pack(files);
        Files::Write(folder / pack.c_str(), "other packs" + bytes + "more");
        installed[pack] = int64_t(bytes.size());
    }
    // Takes the way of a message from Java, through the listener in the scene, which has to exist
    // by then.
    static void Tell(const Json& message) {
        Scene::FindFirst<AppBundleUtilsListener>()->OnMessage(JsonHelper::ToText(message));
    }

    DataFolder folder;
    std::map<std::string, int64_t> installed;
    std::string asked;
    // Declared last, so it is destroyed first: its functions use the members above through this.
    // They look at the installed packs at the moment of the call, so a pack can arrive in the
    // middle of a test.
    JavaMethods store{
        "com.vantic.sdks.aab.AabResControler",
        {{"downloadAssets", [this](std::string pack) { asked = pack; }},
         {"getAssetsPath", [this](std::string pack, std::string) {
              // An empty text is the store's way to say that the pack isn't there.
              if (!installed.contains(pack)) return std::string();
              return JsonHelper::ToText(
                  {{"path", (folder / pack.c_str()).string()}, {"offset", 11}, {"size", installed[pack]}});
          }}}};
};

TEST_F(StorePacksTest, AnIslandsTemplatesAreFetchedWhenThePlayerGetsThere) {
    // The pack's name holds the level's number in three digits and then the part: level 7 has
    // a0070 for part A0 and a0071 for part A1. Just the first is installed here.
    Install("a0070", {{"Assets/AB/A0070/Config/_Data_Goals.txt", "goals"}});
    GPABMgr packs({.LevelID_Start = 6, .LevelID_End = 8, .ignoreLevels = {8}});
    EXPECT_TRUE(packs.ISGPServerLevel("Level_Activity_7"));
    EXPECT_FALSE(packs.ISGPServerLevel("Level_Activity_8"));
    EXPECT_FALSE(packs.ISGPServerLevel("Level_Home"));
    EXPECT_TRUE(packs.IsLevelABLoaded_A0("Level_Activity_7"));
    EXPECT_FALSE(packs.IsLevelABLoaded_A0("Level_Activity_6"));
    EXPECT_FALSE(packs.IsLevelABLoaded_A("Level_Activity_7"));

    std::map<std::string, std::optional<std::string>> read;
    // A table is named for level 6 too, although its pack isn't installed; reading it gives
    // nothing. Level 8 is ignored and isn't named.
    packs.EachTable("_Data_Goals", [&](const std::string& path) { read[path] = packs.LoadText(path); });
    using Read = decltype(read);
    EXPECT_EQ(read, (Read{{"GP/Assets/AB/A0060/Config/_Data_Goals.txt", std::nullopt},
                          {"GP/Assets/AB/A0070/Config/_Data_Goals.txt", "goals"}}));

    std::vector<std::string> told;
    packs.LoadLevelAB_A1("Level_Activity_7",
                         [&](const std::string& text, Status, const std::string&) { told.push_back(text); });
    EXPECT_EQ(asked, "a0071");
    // The share of 0.37 is turned into 37 percent, for the value as well as for the text told.
    Tell({{"packName", "a0071"}, {"code", Status::DOWNLOADING}, {"msg", "0.37"}});
    EXPECT_EQ(packs.downloadValue, 37);
    EXPECT_TRUE(packs.isABLoading);
    // The pack has to be in place before the store reports it complete, as it is expected to be
    // usable from then on. It is empty, and still HaveBundle says yes for a file of its folder: it
    // answers for the pack, not for the single file.
    Install("a0071", {});
    Tell({{"packName", "a0071"}, {"code", Status::COMPLETED}});
    EXPECT_EQ(told, (std::vector<std::string>{"37", "安装完成"}));
    EXPECT_FALSE(packs.isABLoading);
    EXPECT_TRUE(packs.IsLevelABLoaded_A("Level_Activity_7"));
    EXPECT_TRUE(packs.HaveBundle("Assets/AB/A0071/templates/Nest.xml"));
}

TEST_F(StorePacksTest, OnlyReadableMessagesReachAListener) {
    AppBundleUtils::initEngine();
    std::string told;
    auto tell = [&](Status status, int value) { told = fmt::format("{} {}", int(status), value); };
    AppBundleUtils::downloadAssets("a", tell);
    // An empty text means that the listener wasn't called. Progress is cut, not rounded, so 0.999
    // gives 99, and it may come as a number or as text. Code 4 gives -1 whatever the message says,
    // code 7 hands the number on unchanged, and both 2 and 7 are dropped without a readable one.
    // Messages that lack the pack or the code, or name another pack, are dropped too.
    const struct {
        Json message;
        const char* told;
    } cases[]{
        {{{"packName", "a"}, {"code", 2}, {"msg", "0.999"}}, "2 99"},
        {{{"packName", "a"}, {"code", 2}, {"msg", 1}}, "2 100"},
        {{{"packName", "a"}, {"code", 2}, {"msg", "soon"}}, ""},
        {{{"packName", "a"}, {"code", 4}, {"msg", "7"}}, "4 -1"},
        {{{"packName", "a"}, {"code", 7}, {"msg", "5"}}, "7 5"},
        {{{"packName", "a"}, {"code", 7}}, ""},
        {{{"packName", "a"}}, ""},
        {{{"code", 4}}, ""},
        {{{"packName", "b"}, {"code", 4}}, ""},
    };
    for (const auto& each : cases) {
        told.clear();
        Tell(each.message);
        EXPECT_EQ(told, each.told) << each.message;
    }
    // Now pack "b" is heard as well, which had no listener in the rows above.
    AppBundleUtils::ListenToAll(tell);
    Tell({{"packName", "b"}, {"code", 5}});
    EXPECT_EQ(told, "5 -1");
    // Both listeners hold a reference to the local text, so they are taken out before it goes.
    AppBundleUtils::ListenToAll({});
    AppBundleUtils::downloadAssets("a", {});
}

}  // namespace
