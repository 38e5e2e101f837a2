// Services of the toolkit that the game doesn't use yet.
#include <gtest/gtest.h>

#include "engine/bridge/Java.h"
#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Date.h"
#include "engine/text/Text.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/services/RemotePush.h"
#include "game/sdk/toolkit/ULanguage.h"
#include "game/sdk/toolkit/UPanelManager.h"
#include "game/sdk/toolkit/UPathConfig.h"
#include "game/sdk/toolkit/URank.h"
#include "game/sdk/toolkit/USDKManager.h"
#include "tests/game/DataFolder.h"

namespace {

class ToolkitTest : public testing::Test {
protected:
    ~ToolkitTest() override {
        // Tests here move the clock and the date, which are shared by the whole program.
        Clock::Reset();
        Scene::Reset();
    }
    DataFolder folder;
};

// The id may be a number or digits in quotes, but without it there is no entry. A screen that
// can't be read as a number costs the whole entry and not just that field.
TEST_F(ToolkitTest, EntriesForOtherGamesNeedTheirNumber) {
    const struct {
        const char* text;
        std::optional<int> id;
        bool isHorizontal = false;
    } cases[]{{R"({"id": 7, "screen": "1", "title": "Mill"})", 7, true},
              {R"({"id": "7"})", 7},
              {R"({"title": "Mill"})", {}},
              {R"({"id": 7, "screen": "wide"})", {}},
              {"[7]", {}},
              {"", {}}};
    for (const auto& [text, id, isHorizontal] : cases) {
        auto entry = GameShowData::Parse(std::string(text));
        EXPECT_EQ(entry ? std::optional(entry->id) : std::nullopt, id) << text;
        EXPECT_EQ(entry && entry->isHorizontal, isHorizontal) << text;
    }
    bool answered = false;
    // The answer is an empty list and comes within the call, so there is nothing to deliver.
    Promotion::GetGamePromotionData(true, 1, [&](const auto& entries) { answered = entries.empty(); });
    EXPECT_TRUE(answered);
}

TEST_F(ToolkitTest, ADayHasItsOwnBest) {
    Date::SetNow(Date(2024, 5, 5));
    URank::Read();
    // Only a score above the day's best counts: 10 is a record once, but not the second time. On
    // the 6th a mere 3 is a new best for that day, while the best ever remains 12.
    const struct {
        int day, score;
        bool isBest;
        int ofToday;
        float ever;
    } cases[]{{5, 10, true, 10, 10},
              {5, 10, false, 10, 10},
              {5, 12, true, 12, 12},
              {6, 3, true, 3, 12},
              {6, 0, false, 3, 12}};
    for (const auto& [day, score, isBest, ofToday, ever] : cases) {
        Date::SetNow(Date(2024, 5, day));
        // Reading follows the change of date, since the best of the day depends on it. The second
        // reading after saving shows that the score was stored and not just held in memory.
        URank::Read();
        EXPECT_EQ(URank::SaveScore(score), isBest) << score;
        URank::Read();
        EXPECT_EQ(URank::highestScore, ofToday) << score;
        EXPECT_EQ(URank::MaxScore(), ever) << score;
    }
    // Less than a minute gives no text. 90061 seconds are 86400 + 3600 + 60 + 1, so one day, one
    // hour and one minute, and the last second is dropped.
    const std::pair<int, const char*> times[]{{59, ""}, {60, "0天0时1分"}, {90061, "1天1时1分"}};
    for (const auto& [seconds, text] : times) EXPECT_EQ(URank::GetTimeFormatStr(seconds), text);
}

TEST_F(ToolkitTest, ARankingIsReadWhenThereIsOne) {
    std::string answer, shown;
    JavaMethods service(
        "com.vantic.sdks.account.GPSDK",
        {{"getRanksDataT", [&](std::string method) { Java::SendMessage("SDKLinkUI", method, answer); }}});
    // A status of 1 with empty data still calls back, with no time left and rank 0. A status of 0
    // or no text at all never does, and the shown text stays empty.
    const std::pair<const char*, const char*> cases[]{
        {R"({"status": 1, "data": {"time": "60", "myrank": {"rank": 4, "score": 9},
                                   "rank": [{"nickname": "Fern", "score": 20, "rank": 1}]}})",
         "0天0时1分 4 Fern20"},
        {R"({"status": 1, "data": {}})", " 0"},
        {R"({"status": 0, "data": {}})", ""},
        {"", ""}};
    for (const auto& [text, expected] : cases) {
        answer = text;
        // Emptied in each round, as otherwise a callback that doesn't come would leave the
        // previous ranking to be compared.
        shown.clear();
        URank::GetGameRank([&](const URankData& data) {
            shown = fmt::format("{} {}", data.overTime, data.mSelf.rank);
            for (const URankUser& each : data.rankUsers) shown += " " + each.nickName + each.score;
        });
        MainThread::Deliver();
        EXPECT_EQ(shown, expected) << text;
    }
    int answers = 0;
    auto count = [&](const std::string& text) { answers += JsonHelper::ParseToJson(text)["status"] == 1; };
    ArenaAPI::getArenaList(count);
    ArenaAPI::getArenarRival(count);
    ArenaAPI::submitArenaResult("7", "1", "20", "10", count);
    // Unlike the ranking above, these three are answered from a worker, so it has to finish before
    // the main thread delivers.
    Worker::EndAll();
    MainThread::Deliver();
    EXPECT_EQ(answers, 3);
}

TEST_F(ToolkitTest, TextsStandInLinesWithTheirKeys) {
    // One line for each rule: "/n" inside a text becomes a line break, and spaces around the first
    // "=" and a carriage return are cut off. Later "=" belong to the text, lines without one are
    // skipped, and of two lines with the same key the first wins. That leaves a and b.
    Resources::AddText("Language/en", "a = one/ntwo\r\nb=c=d\n\nno text\na=again\n");
    ULanguageManager::SetLanguage("en");
    EXPECT_EQ(ULanguageManager::GetString("a"), "one\ntwo");
    EXPECT_EQ(ULanguageManager::GetString("b"), "c=d");
    EXPECT_EQ(ULanguageManager::GetString("no text"), "");
    EXPECT_EQ(ULanguageManager::GetAll().size(), 2u);
    ULanguageManager::SetLanguage("xx");
    // A language without a file empties the table, so no texts of the language before shine
    // through.
    EXPECT_TRUE(ULanguageManager::GetAll().empty());
    // An unknown language falls back on simplified Chinese.
    const std::pair<const char*, const char*> codes[]{
        {"Finnish", "fu"}, {"ChineseTraditional", "zh_Hant"}, {"Klingon", "zh_Hans"}};
    for (const auto& [language, code] : codes) EXPECT_EQ(ULanguageManager::SystemLanguageToCode(language), code);
    Resources::Clear();
}

TEST_F(ToolkitTest, ABuildIsMadeForOneChannel) {
    // Upper and lower case don't matter in the symbol. The unknown "store" comes after a known
    // one, which shows that each start forgets the channel set before.
    const std::pair<const char*, const char*> cases[]{{"qihoo", "Qihoo"}, {"LETV", "LeTV"}, {"store", ""}, {"", ""}};
    for (const auto& [symbol, channel] : cases) {
        USDKManager::Initialize(symbol);
        EXPECT_EQ(USDKManager::GetChannelSymbol(USDKManager::curChannel), channel) << symbol;
    }
    EXPECT_EQ(UPathConfig::getDirPath(UConfigType::IMAGE), UPathConfig::PATH_DIR_EXTERN() + "/IMG/");
    // A kind that has no folder of its own gets the base folder, still with a slash at its end.
    EXPECT_EQ(UPathConfig::getDirPath(UConfigType(9)), UPathConfig::PATH_DIR_EXTERN() + "/");
}

TEST_F(ToolkitTest, PushedMessagesAreNoted) {
    SceneObject::Create("Push").Add<CrossPlatformPushNotificationController>();
    Scene::RunStarted();
    // Emptied after the controller has started, so that only what the pushed message writes is
    // counted.
    Log::Clear();
    RemotePush::received("Come back", {}, false);
    EXPECT_EQ(Log::Lines().size(), 1u);
}

// Returning goes back along the path of opened panels. Hiding Shop leaves it on that path, so the
// next return is spent on it and Map stays. Once can't be returned to and Ask is a popup; after
// hiding either, a return closes Map. Shop opened twice counts once, so two returns empty the
// path. Going back to a panel that isn't open leads to the first one, and names without a panel or
// a template open nothing.
TEST_F(ToolkitTest, ThePanelsLeadBackToTheOneBefore) {
    Templates::AddText(R"(<templates><node name="UIPrefabs/Map"><UVisualPanel/></node>
        <node name="UIPrefabs/Shop"><UVisualPanel destoryOnLoad="true"/></node>
        <node name="UIPrefabs/Once"><UVisualPanel canReturn="false"/></node>
        <node name="UIPrefabs/Ask"><UVisualPanel isPopup="true"/></node><node name="UIPrefabs/None"/>
        <node name="Panels"><UPanelManager normalParent="Normal" popupParent="Popup"/><node name="Normal"/><node name="Popup"/></node>
        </templates>)",
                       "the test");
    const struct {
        const char *steps, *open;  // back is "<", to hide a panel "-Map", back to one "!Map"
    } cases[]{{"Map Shop", "Map Shop"},  {"Map Shop <", "Map"},        {"Map <", ""},
              {"Map Ask <", "Map"},      {"Map Ask -Ask <", ""},       {"Map Shop -Shop <", "Map"},
              {"Map Once -Once <", ""},  {"Map Shop Ask !Map", "Map"}, {"Map Shop Ask !None", "Map"},
              {"Shop Map Shop < <", ""}, {"None Missing", ""},         {"<", ""}};
    for (const auto& [steps, open] : cases) {
        // Each round gets its own copy of the manager, so no path is left over from the steps
        // before.
        auto& manager = *SceneObject::Copy(*Templates::Find("Panels")).Get<UPanelManager>();
        // The cast gives every branch of the chain the same type, void, although opening a panel
        // hands back a value.
        for (const std::string& step : Text::Split(steps, " "))
            step == "<"      ? manager.PanelReturn()
            : step[0] == '-' ? manager.HidePanel(step.substr(1))
            : step[0] == '!' ? manager.CleanUIPanel(step.substr(1))
                             : void(manager.OpenPanel(step));
        std::vector<std::string> shown;
        for (const char* name : {"Map", "Shop", "Once", "Ask"})
            if (SceneObject* panel = manager.GetShownPanel(name); panel && panel->IsActive()) shown.push_back(name);
        EXPECT_EQ(Text::Join(shown, " "), open) << steps;
        // This clears the panels that the round left open. The manager has to be alive for it, so
        // its object goes only afterwards.
        manager.DestroyAllPanel();
        EXPECT_FALSE(manager.GetShownPanel("Shop"));
        manager.Object().Destroy();
    }
    Templates::Clear();
}

// Every callback must come even though nothing can be done here, or the game would wait for it.
// Mails come back empty, the request gets a negative code, and deleting and sharing report
// failure. A "?" in the answers would mean that one of them claimed success.
TEST_F(ToolkitTest, WhatOnlyPhonesHaveIsTakenAndAnswered) {
    std::string answers;
    KetraSDK::getMailList([&](const std::string& mails) { answers += mails.empty() ? "mails " : "?"; });
    KetraSDK::delMails("1", [&](bool well, const std::string&) { answers += well ? "?" : "deleted "; });
    KetraSDK::sendGameRequest("Come", [&](int code) { answers += code < 0 ? "request " : "?"; });
    KetraSDK::ShareFacebook([&](bool well) { answers += well ? "?" : "shared "; });
    KetraSDK::updateUserInfo("Fern", "", [&](bool, const std::string&) { answers += "name "; });
    KetraSDK::uploadRankScore(7, [&](const std::string&) { answers += "score"; });
    // These calls have no callback. All that is asked of them is that they write no error to the
    // log.
    KetraSDK::SetParamJson(1, 2, 3, 4, "5");
    KetraSDK::sendFBEvent("level", 2.5);
    KetraSDK::showToast("Hello");
    EXPECT_FALSE(KetraSDK::isInstallFB());
    MainThread::Deliver();
    EXPECT_EQ(answers, "mails deleted request shared name score");
    EXPECT_EQ(Log::ErrorCount(), 0);
}

}  // namespace
