// Who wakes, what they may wear, and how a look comes and goes.
#include "engine/animation/Figure.h"
#include "engine/resources/Templates.h"
#include "engine/ui/Button.h"
#include "features/collection/Chooser.h"
#include "features/collection/RoleDataManager.h"
#include "features/collection/SkinManager.h"
#include "features/collection/SkinMono.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

// Drives SkinManager and RoleDataManager through the life of a look: rows are loaded into
// definitions, a look is listed, lent or given to its owner's record, unlocked, worn, and taken
// back when a loan ends. Other cases follow the result onto the board, where figures and
// decorations change their skin some frames later, and into the preview and the chooser. Both
// managers keep their state between cases, so the fixture clears the records and the count of
// woken characters first.
class SkinTest : public IslandTest {
protected:
    SkinTest() {
        RoleDataManager::curUnlockRoleID = 0;
        skins.m_UseSkinData.clear();
        skins.m_SingleSkinList.clear();
    }
    ~SkinTest() override { RoleDataManager::curUnlockRoleID = 0; }

    // Builds one row with the columns given here. An empty text is still a filled cell for
    // AddTable, while a column that is left out, such as ResourcesType, is absent from the table.
    static Cells Look(int id, const std::string& owner, int index) {
        return {{"ID", std::to_string(id)},
                {"DrawnPrefabName", owner},
                {"SkinIndex", std::to_string(index)},
                {"SkinName", ""},
                {"SkinDes", ""},
                {"ActivityLevelName", ""},
                {"IsDecorate", ""},
                {"PreviewCameraZoom", ""}};
    }
    // "1 2* >2": listed, * the player's, > what is worn.
    std::string Wardrobe(const std::string& owner) {
        // An owner without a record gives an empty text, which differs from a record with an empty
        // list, since that would still print the worn look.
        const SkinData* record = skins.GetDrawnSkinData(owner);
        if (!record) return "";
        std::string text;
        // The two lists run in parallel: entry i of one tells whether look i of the other is
        // unlocked. Only the last digit is printed, so 991 unlocked and worn beside a locked 992
        // reads "1* 2 >1".
        for (size_t i = 0; i < record->AllSkinIDList.size(); ++i)
            text += fmt::format("{}{} ", record->AllSkinIDList[i] % 10, record->AllSkinUnlockList[i] ? "*" : "");
        return text + fmt::format(">{}", record->CurUseSkinID % 10);
    }
    SkinManager& skins = *SkinManager::Instance();
};

TEST_F(SkinTest, ALookComesAndGoesInAnyOrder) {
    AddTable("_Data_Test", {Look(991, "Elf", 1), Look(992, "Elf", 2), Look(993, "Elf", 3)});
    skins.LoadSkinConfig("_Data_Test", false);
    struct Case {
        const char *steps, *wardrobe;
        bool isLent;  // the second look
    };
    // l list, f lend, g give, u unlock, w wear, o another one is listed, e what was lent ends
    for (const Case& each : {Case{"l", "1* 2 >1", false},
                             {"lluw", "1* 2* >2", false},
                             {"fuw", "1* 2* >2", true},
                             {"fuwe", "", true},
                             {"fuwoe", "1* 3 >1", true},
                             {"gfuwe", "1* 2* >2", false},
                             {"fguwe", "", true}}) {
        // The cases share one manager, so each starts without records. The definitions loaded
        // above stay.
        skins.m_UseSkinData.clear();
        skins.m_SingleSkinList.clear();
        for (char step : std::string(each.steps)) {
            if (step == 'l') skins.AddDrawnSkin("Elf", 992);
            if (step == 'f') skins.AddDrawnSkin(992, 100.5f);
            if (step == 'g') skins.AddDrawnSkin(992, 0);
            if (step == 'u') skins.UnlockDrawnSkin(992);
            if (step == 'w') skins.SetDrawnSkin(992);
            if (step == 'o') skins.AddDrawnSkin("Elf", 993);
            // Only the step e gets past here. Without its time stamp a loan counts as over, so
            // CheckRemoveSkin can take it back without any waiting.
            if (step != 'e') continue;
            skins.GetSkinDefinition(992)->SkinTimeStamp.reset();
            skins.CheckRemoveSkin("Elf");
        }
        EXPECT_EQ(Wardrobe("Elf"), each.wardrobe) << each.steps;
        EXPECT_EQ(skins.IsTimeSkin(992), each.isLent) << each.steps;
    }
    // Without a record the worn look has ID 0, but its index is 1, the index of the first look.
    EXPECT_EQ(skins.GetCurDrwanSkinID("Nobody"), 0);
    EXPECT_EQ(skins.GetCurDrawnSkinIndex("Nobody"), 1);
    // 993 is a defined look of Elf, but the last case left Elf no record, so it isn't owned.
    EXPECT_FALSE(skins.HasDrawnSkin(993)) << "of an owner without a record";
}

TEST_F(SkinTest, ColumnsThatMayBeMissing) {
    Cells group = Look(912, "Imp", 2);
    // Only this row names a resource group. The second table has neither column, and loading it
    // must leave the definition from the first in place, as both are looked up below.
    group.insert(group.end(), {{"ResourcesType", "C"}, {"ResourcesFileID", "7"}});
    AddTable("_Data_Test", {group});
    skins.LoadSkinConfig("_Data_Test", true);
    AddTable("_Data_Test", {Look(911, "Imp", 1)});
    skins.LoadSkinConfig("_Data_Test", false);
    const SkinDefinitionData &plain = *skins.GetSkinDefinition("Imp", 1), &far = *skins.GetSkinDefinition("Imp", 2);
    // Missing columns fall back to type B and weather 0, which joined as text gives "B0".
    EXPECT_EQ(plain.ResourcesType + std::to_string(plain.WeatherID), "B0");
    EXPECT_EQ(plain.Type, SkinType::Null);
    EXPECT_EQ(plain.BoardTemplate(), "Skin/Imp/1");
    // A look of a group gets a full asset path instead of the short name. The 7 is padded to three
    // digits, so C and 7 make C007, and the path has a 1 behind it.
    EXPECT_EQ(far.BoardTemplate(), "Assets/AB/C0071/Skin/Imp/2.prefab");
    skins.AddDrawnSkin("Imp", 912);
    // The group is listed once a look from it is in a record. Look 1, which has no group, adds
    // none.
    EXPECT_EQ(skins.GroupsOfSkins(), std::vector<std::string>{"C007"});
}

TEST_F(SkinTest, CharactersWakeOneAfterAnother) {
    DrawnObject& spare = Put("Hr_1_1", 3, 0);
    const int all = RoleDataManager::MaxRoleCount();
    // The steps below expect a next role of 3 that isn't cut off by the maximum, so there must be
    // enough roles.
    ASSERT_GE(all, 4);
    Put("Hr_1_2", 0, 0);
    EXPECT_EQ(RoleDataManager::curUnlockRoleID, 1);
    // Waking her removes the lower piece of her chain from the board, and one magic coin lies
    // there instead.
    EXPECT_EQ(Count("Hr_1_1"), 0) << "nobody needs more of her hats";
    EXPECT_EQ(Count("Magic_Coin_1_Root"), 1);
    EXPECT_TRUE(skins.GetDrawnSkinData("Hr_1_2")) << "her wardrobe opens";
    EXPECT_GT(skins.GetLevelWeather()->AllSkinIDList.size(), 1u);

    Put("Hr_1_2", 1, 0);
    EXPECT_EQ(Count("Hr_1_2"), 1) << "there is only one of her";
    Put("Hr_4_5", 2, 0);
    // The count rises from 1 to 2 although the piece belongs to the fourth character: it counts
    // awakenings and doesn't store who woke.
    EXPECT_EQ(RoleDataManager::curUnlockRoleID, 2) << "by one, whoever it was";
    EXPECT_EQ(RoleDataManager::NextUnlockRoleID(), 3);
    RoleDataManager::AddUnlockRole(1);
    // Unlocking a role that the count has already passed doesn't lower it.
    EXPECT_EQ(RoleDataManager::curUnlockRoleID, 2);
    RoleDataManager::curUnlockRoleID = all;
    // The next role is the count plus one, but never beyond the last role.
    EXPECT_EQ(RoleDataManager::NextUnlockRoleID(), all);
    (void)spare;
}

TEST_F(SkinTest, SheWearsWhatIsChosenAndGivesBackWhatWasLent) {
    DrawnObject& gardener = Put("Hr_1_2", 0, 0);
    // Reads the skin from the figure itself at each call, so it shows what is drawn and not what
    // the record says.
    auto worn = [&] { return gardener.Object().GetInChildren<Figure>()->skin; };
    EXPECT_EQ(worn(), "hr_1");
    int coat = skins.GetSkinDefinition("Hr_1_2", 2)->ID;
    skins.AddDrawnSkin(coat, 3600);
    skins.UnlockDrawnSkin(coat);
    skins.WearSkin(coat);
    // The figure takes its new skin over the following frames, so each change is given two of them
    // before it is read.
    Frames(2);
    EXPECT_EQ(worn(), "hr_1_2");
    skins.GetSkinDefinition(coat)->SkinTimeStamp.reset();
    // The loan has just lost its time stamp. Setting the current skin again finds it over and
    // falls back to the first look.
    gardener.Get<DrawnSkin>()->SetCurSkin();
    Frames(2);
    EXPECT_EQ(worn(), "hr_1");

    // The third look was never given to her, yet she shows it during the preview. Hiding the panel
    // ends the preview and brings back the worn look.
    SkinManager::StartPreview(skins.GetSkinDefinition("Hr_1_2", 3)->ID);
    Frames(2);
    EXPECT_EQ(worn(), "hr_1_3");
    EXPECT_TRUE(SkinManager::m_IsPreviewing);
    UIUtil::GetNormalUIPanel("PreviewSkinPanel")->OnHide(true);
    Frames(2);
    EXPECT_EQ(worn(), "hr_1");
    EXPECT_FALSE(SkinManager::m_IsPreviewing);
    SkinManager::StartPreview(skins.GetSkinDefinition("Hr_4_5", 1)->ID);
    EXPECT_FALSE(SkinManager::m_IsPreviewing) << "the painter isn't here";
}

TEST_F(SkinTest, ALookIsTriedOnAtHomeFromElsewhere) {
    // The flag and the ID are set by hand, as they would stand when a preview was asked for in
    // another level. Loading the home island picks them up and opens the panel.
    SkinManager::m_IsPreviewing = true;
    skins.previewSkinID = skins.GetSkinDefinition("Decorate/Boat", 3)->ID;
    Game::Instance()->LoadLevel("Level_Home");
    ASSERT_TRUE(Until([] { return !Game::IsChangingScenes && UIUtil::IsOnShow("PreviewSkinPanel"); }));
    Frames(5);
    EXPECT_EQ(DrawnDecorate::All("Decorate/Boat").at(0)->Object().GetInChildren<SkinMono>()->Object().Child(0)->Name(),
              "Skin/Decorate/Boat/3");
    EXPECT_TRUE(Hud::Instance()->IsAway());
    // Hiding the panel ends the preview, so the next case doesn't start inside it.
    UIUtil::GetNormalUIPanel("PreviewSkinPanel")->OnHide(true);
}

TEST_F(SkinTest, TheWeatherStaysAsItWasChosen) {
    EXPECT_EQ(skins.GetLevelWeatherID("Level_Home", 7), 7) << "as the island has it";
    skins.AwardSkins("Hr_1_2");
    const SkinDefinitionData &own = *skins.GetSkinDefinition("Level_Home_Weather", 1),
                             &rain = *skins.GetSkinDefinition("Level_Home_Weather", 2);
    // Once her looks are awarded, the island's own weather is worn first and replaces the fallback
    // 7. Rain is owned but shows only after it is chosen.
    EXPECT_EQ(skins.GetLevelWeatherID("Level_Home", 7), own.WeatherID);
    EXPECT_TRUE(skins.HasDrawnSkin(rain.ID));
    skins.WearSkin(rain.ID);
    EXPECT_EQ(skins.GetLevelWeatherID("Level_Home", 7), rain.WeatherID);
    // A level without weather looks keeps returning the number it was asked with.
    EXPECT_EQ(skins.GetLevelWeatherID("Level_Elsewhere", 7), 7);
}

TEST_F(SkinTest, ChoosesOnlyWhatIsFree) {
    Chooser& chooser = *Templates::Make("Chooser", UIUtil::UIParent())->Get<Chooser>();
    std::string told;
    auto show = [&] {
        chooser.Show(
            {{1, "ui|Star", "one"}, {2, "ui|Star", "two", true, true}, {3, "ui|Star", "three", false}, {4, ""}}, 1,
            [&](const Choice& each) { told += "wears " + each.name + " "; },
            [&](const Choice& each) { told += "lacks " + each.name + " "; });
    };
    auto tap = [&](int row) { chooser.Object().GetInChildren<::Rows>()->operator[](row)->Get<Button>()->Click(); };
    show();
    EXPECT_EQ(chooser.Object().GetInChildren<::Rows>()->Count(), 3) << "what has no picture stays away";
    // Row 0 is worn already, so the tap says nothing. The first tap on row 1 puts on "two", the
    // second finds it worn, and row 2 isn't free and is reported as lacking.
    for (int row : {0, 1, 1, 2}) tap(row);
    EXPECT_EQ(told, "wears two lacks three ");
    EXPECT_EQ(chooser.Worn(), 2);
    // Showing the list again makes look 1 the worn one, so a tap on row 1 would normally speak.
    // With onlyShows set it stays silent, and the text is unchanged.
    chooser.onlyShows = true;
    show();
    tap(1);
    EXPECT_EQ(told, "wears two lacks three ");
    chooser.Object().Destroy();
}
