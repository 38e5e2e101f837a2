/*
 * Turns hand-made dialog rows into tips and checks how rows become pages, when a tip counts as
 * shown, and how teaser texts are chosen by language code. Page builds a row and AddTable supplies
 * the rows under the table's name. LoadTips must then run to its end before a tip can be fetched
 * and leafed through.
 */
#include "features/guides/TomeTip.h"

#include "game/text/HypeConstants.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/core/GameTest.h"

class TomeTipTest : public GameTest {
protected:
    static std::vector<std::pair<std::string, std::string>> Page(const char* id, const char* body,
                                                                 const char* arrow = "") {
        std::vector<std::pair<std::string, std::string>> row{
            {"Dialog ID", id}, {"Key - Body", body}, {"Arrow ID", arrow}};
        // The remaining columns are present but empty, so a test names only what matters to it.
        for (const char* column :
             {"Show In World Map After Level", "Speaker Prefab", "Focal Object Prefab", "Key - Header", "Cinematics ID",
              "Auto Win?", "Once Only?", "Lock Input?", "Delete on Done?", "Force?"})
            row.emplace_back(column, "");
        return row;
    }
};

TEST_F(TomeTipTest, RowsWithoutAnIdAreFurtherPages) {
    // "Lost" has no tip before it and is dropped. Tip_EvilFog has no body and makes no tip, so
    // "Two" becomes the second page of Tip_InfoBar. That leaves two tips.
    AddTable("_Data_Dialogs", {Page("", "Lost"), Page("Tip_InfoBar", "One", "ShopButton"), Page("Tip_EvilFog", ""),
                               Page("", "Two"), Page("Tip_EggBank", "CINEMATIC_ONLY")});
    // Loading goes in steps, and 1 means that it is done.
    while (TomeTip::LoadTips() < 1) {
    }
    TomeTip* tip = TomeTip::GetTip(Enums::GameTipTypeID::Tip_InfoBar);
    ASSERT_TRUE(tip);
    EXPECT_EQ(TomeTip::Tips().Count(), 2);
    ASSERT_EQ(tip->NumPages(), 2);
    EXPECT_EQ(tip->Steps[0].ArrowID, HelpArrowTypeID::ShopButton);
    EXPECT_EQ(tip->Steps[1].m_locKey_body, "Two");
    EXPECT_EQ(TomeTip::Tips()["Tip_EggBank"]->Steps[0].Text(), "");
    EXPECT_FALSE(TomeTip::ShowDialog("Tip_InfoBar"));

    tip->Advance();
    EXPECT_TRUE(tip->OnLastPage());
    EXPECT_FALSE(TomeTip::EverShown(Enums::GameTipTypeID::Tip_InfoBar));
    // Only leaving the last page marks the tip as shown; reaching it doesn't.
    tip->Advance();
    EXPECT_TRUE(TomeTip::EverShown(Enums::GameTipTypeID::Tip_InfoBar));
    TomeTip::ResetAllProgress();
    EXPECT_FALSE(tip->EverViewed);
}

TEST_F(TomeTipTest, TeasersAreAskedForByTheirOwnCodes) {
    // The no-break space takes two bytes in UTF-8 and the "!" one.
    EXPECT_EQ(HypeConstants::GetTitle("fr").substr(HypeConstants::GetTitle("fr").size() - 3), "\u00a0!");
    EXPECT_TRUE(HypeConstants::GetDesc("zh-CN").starts_with(HypeConstants::GetTitle("zh-CN")));
    EXPECT_EQ(HypeConstants::GetDesc("deu"), "");
}
