// What mails and exchange codes give by a number.
#include "features/account/settings/CDKeyPanel.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/SkinManager.h"
#include "features/rewards/ServerReward.h"
#include "game/economy/Currencies.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

// Checks which reward numbers can be given and what arrives when they are. The fixture fills the
// exchange table with good and bad rows, and forgets the frames that earlier tests gave. Rewards
// go either straight to ServerReward::Give or through the code panel, which gets its answers as
// text. Tests that count gems wait some frames first, since these may arrive late.
class ServerRewardTest : public IslandTest {
protected:
    ServerRewardTest() {
        ExchangeCodeData::datas = {{20001, "Tree_1", "Level_Home"},
                                   {20002, "No_Such_Thing", "Level_Home"},
                                   {20003, "Tree_1", ""},
                                   {20004, "12", "", RewardDataType::Skin},
                                   {20005, "3", "", RewardDataType::HeadFrame},
                                   {20006, "x", "", RewardDataType::HeadFrame},
                                   {20007, "5", "", RewardDataType::Groups}};
        HeadUtils::frames.owned = HeadUtils::frames.red = {};
    }
    bool Give(std::vector<ServerReward> rewards) { return ServerReward::Give(rewards, SceneObject::Create("Letter")); }
};

TEST_F(ServerRewardTest, OnlyWhatIsThereCanBeGiven) {
    for (int id : {1, 3, 4, 304, 305, 306, 20001, 20004, 20005}) EXPECT_TRUE((ServerReward{id, 1}.CanGive())) << id;
    // Among the rows above, 20002 names no known object, 20003 no land, 20006 has a frame that
    // isn't a number, and 20007 is of a kind that can't be given this way.
    for (int id : {0, 199, 200, 300, 301, 307, 10000, 20000, 20002, 20003, 20006, 20007})
        EXPECT_FALSE((ServerReward{id, 1}.CanGive())) << id;
    EXPECT_FALSE((ServerReward{3, 0}.CanGive()));
}

TEST_F(ServerRewardTest, GivesAllOrNothing) {
    int gems = Currencies::Premium();
    // The second reward is impossible, so the 250 gems before it must not come either.
    EXPECT_FALSE(Give({{3, 250}, {20002, 1}}));
    Frames(120);
    EXPECT_EQ(Currencies::Premium(), gems);
    EXPECT_TRUE(Give({{3, 250}, {20005, 1}, {20004, 1}}));
    Frames(120);
    EXPECT_EQ(Currencies::Premium(), gems + 250);
    EXPECT_EQ(HeadUtils::frames.red, std::vector{3});
    EXPECT_TRUE(SkinManager::Instance()->HasDrawnSkin(12));
}

// Else it would have no drawings once the group's time is over.
TEST_F(ServerRewardTest, TheGroupOfALookIsRemembered) {
    int& group = SkinManager::Instance()->GetSkinDefinition(12)->ResourcesFileID;
    group = 19;
    EXPECT_TRUE(Give({{20004, 1}}));
    // Changed before the save is read, so the name has to stem from the moment of giving. Group 19
    // is kept as "B019", with three digits.
    group = 0;
    std::vector<std::string> saved;
    SaveForm::Take(SaveData_PlayerData::GetSaveDataObject()->others, 94, saved);
    EXPECT_EQ(saved, std::vector<std::string>{"B019"});
    MainlandActivityManager::m_RecordActivityName.reset();
}

TEST_F(ServerRewardTest, CodesGiveWhatTheyCan) {
    CDKeyPanel& panel = *UIUtil::GetNormalUIPanel("SettingUI")->Object().Find("CodePop")->Get<CDKeyPanel>();
    panel.Object().SetActive(true);
    int gems = Currencies::Premium();
    for (const char* refused : {"", R"({"status": 0, "data": ["1_3_50"]})", R"({"status": 1, "data": []})"})
        panel.OnReply("SPRING", true, refused);
    // The text is good, but the request is reported as failed, and that alone refuses it.
    panel.OnReply("SPRING", false, R"({"status": 1, "data": ["1_3_50"]})");
    // One that can give nothing stays good.
    panel.OnReply("SPRING", true, R"({"status": 1, "data": ["1_304_1", "1_20002_1"]})");
    EXPECT_TRUE(panel.Object().IsActive());
    // An entry holds a type, a number and a count: "1_3_50" gives 50 of reward 3. The other four
    // are passed over without spoiling it.
    const char* gift = R"({"status": 1, "data": ["1_3_50", "1_304_1", "1_20002_1", "3_7", "1_x_2"]})";
    panel.OnReply("SPRING", true, gift);
    EXPECT_FALSE(panel.Object().IsActive());
    // The same answer a second time adds nothing: 50 gems, not 100.
    panel.OnReply("SPRING", true, gift);
    Frames(120);
    EXPECT_EQ(Currencies::Premium(), gems + 50);
}
