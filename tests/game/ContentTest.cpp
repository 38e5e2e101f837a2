// The game's own content, as it was baked, and what the baker makes of each kind of source.
#include <gtest/gtest.h>

#include <sstream>

#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/render/Picture.h"
#include "engine/resources/Bundle.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Style.h"
#include "engine/resources/Templates.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "features/rewards/RewardDataItem.h"
#include "features/rewards/ServerReward.h"
#include "game/assets/ABKey.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/tables/XmlData.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "publisher/Service.h"

// Checks two things: the content that the game ships with, read from the built-in folder, and the
// baker, run as a program of its own on small sources. For the baker a test goes from Write to
// Bake and then reads the result, either through Resources, where Bake adds its output, or through
// Groups and Part, which open the packed bundles directly. Sources, output and the baker's
// messages share one temporary folder, so a later bake in a test sees the sources left by earlier
// ones. Resources is shared by the whole process and is cleared after each test.
class ContentTest : public testing::Test {
protected:
    ~ContentTest() override {
        // Cleared first, as Resources would otherwise still name a folder that is gone, and the
        // next test would look into it. Tests of the built-in content may never have made the
        // folder.
        Resources::Clear();
        if (Files::FolderExists(folder)) Files::DeleteFolder(folder, true);
    }
    void Write(const std::string& file, const std::string& text) { Files::Write(folder / "sources" / file, text); }
    // With `base`, over what was baked there before.
    bool Bake(const std::string& to = "baked", const std::string& base = "") {
        // The baker's errors go to `told`, written over with each run. Without `base` its last
        // argument is left out.
        std::string command = fmt::format("\"{0}/bake\" {1}/sources {1}/{2} {3} 2>{1}/told",
                                          Resources::BuiltInFolder().parent_path().string(), folder.string(), to,
                                          base.empty() ? "" : (folder / base).string());
        if (std::system(command.c_str()) != 0) return false;
        Resources::AddFolder(folder / to);
        return true;
    }
    Json Groups() { return JsonHelper::Parse(*Files::Read(folder / "baked/groups/list.json")); }
    // The first part of a group has its tables, texts and levels, the second its drawings and templates.
    std::shared_ptr<Bundle> Part(int group, int number) {
        // The url is a path below the groups folder. Needs a bake to `baked` before it, since the
        // list is read anew from there at each call.
        return Open(folder / "baked/groups" / Groups()[group]["resource"][number]["url"].get<std::string>());
    }
    static std::shared_ptr<Bundle> Open(const std::filesystem::path& file) {
        std::string bytes = *Files::Read(file);
        // The same call that scrambles also restores, so the stored bytes become a plain bundle
        // here.
        ABKey::Scramble(bytes.data(), int64_t(bytes.size()), 0);
        return std::make_shared<Bundle>(std::make_unique<std::istringstream>(bytes));
    }
    // A drawing of a bar that long.
    static std::string Bar(int width) {
        // The view stays 40 wide while the shape fills only `width` of it, so the width left after
        // trimming tells which drawing was used: 10 for Bar(10).
        return fmt::format(
            R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 9"><path d="M0 0H{}V9H0z"/></svg>)", width);
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("bake-test-{}", getpid());
};

TEST_F(ContentTest, AllTemplatesAreWhole) {
    Resources::AddFolder(Resources::BuiltInFolder());
    for (const std::string& name : Templates::Names()) EXPECT_TRUE(Templates::Find(name)) << name;
    for (const std::string& problem : Templates::Problems()) ADD_FAILURE() << problem;
}

// Screens of many hands stay alike, and readable on a phone; docs/ui.md tells what each size is for.
TEST_F(ContentTest, LettersHaveTheNamedSizes) {
    Resources::AddFolder(Resources::BuiltInFolder());
    std::set<float> sizes;
    for (const char* name : {"Small", "Plain", "Heading", "Title", "Giant"}) sizes.insert(Style::SizeOf(name));
    // WithInactive takes in labels that are hidden at first. A size must equal a named one
    // exactly, with no tolerance.
    for (const std::string& name : Templates::Names())
        for (const Label* label : Templates::Find(name)->GetAllInChildren<Label>(SceneObject::WithInactive))
            EXPECT_TRUE(sizes.contains(label->size)) << name << "/" << label->Object().Name() << " " << label->size;
}

// Whoever has sold the furniture that a mission asks for can buy it again.
TEST_F(ContentTest, MissionsAskForFurnitureThatIsSold) {
    Resources::AddFolder(Resources::BuiltInFolder());
    std::set<std::string> sold;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_NormalShop_Special"}).Rows)
        sold.insert(row["Loot or Prefab ID"].String());
    int asked = 0;
    for (const auto& file : std::filesystem::directory_iterator(Resources::BuiltInFolder() / "groups/f001")) {
        auto table = Open(file.path())->Read("Assets/AB/F0010/Config/_Data_Mission_Activity.txt");
        // A bundle of the group without the mission table is passed over.
        if (!table) continue;
        for (const ExcelRow& row : ExcelTextDatabase(*table, "missions").Rows) {
            const std::string kind = row["PrefabName"].String();
            if (!kind.ends_with(".prefab")) continue;
            EXPECT_TRUE(sold.contains(kind)) << kind;
            ++asked;
        }
    }
    // If no table were found, nothing would be checked and the test would pass all the same.
    EXPECT_GT(asked, 0);
}

TEST_F(ContentTest, WhatIsWorthSomethingIsSoldOnlyAfterAQuestion) {
    Resources::AddFolder(Resources::BuiltInFolder());
    int asked = 0;
    auto look = [&](const ExcelTextDatabase& kinds) {
        for (const ExcelRow& row : kinds.Rows) {
            // A value of 3 needs no question, 4 does. Tables without the column have nothing to
            // check.
            if (!row.HasColumn("Sell Value") || row["Sell Value"].Int32() < 4) continue;
            EXPECT_TRUE(row["Confirm Sell?"].Bool()) << row["Prefab"].String();
            ++asked;
        }
    };
    look(ExcelTextDatabase({"_Data_Object Definitions"}));
    const int atHome = asked;
    for (const auto& group : std::filesystem::directory_iterator(Resources::BuiltInFolder() / "groups")) {
        if (!group.is_directory()) continue;
        std::string name = group.path().filename().string();
        std::ranges::transform(name, name.begin(), [](char each) { return char(std::toupper(each)); });
        for (const auto& file : std::filesystem::directory_iterator(group))
            if (auto table =
                    Open(file.path())->Read(fmt::format("Assets/AB/{}0/Config/_Data_Object Definitions.txt", name)))
                look(ExcelTextDatabase(*table, name));
    }
    EXPECT_GT(atHome, 0);
    EXPECT_GT(asked, atHome);
}

// What the wardrobe shows locked can be won: it stands among the prizes of an event, a pass or an island, comes with a
// letter or a code, or a character brings it along.
TEST_F(ContentTest, EachLookAndFrameIsAPrize) {
    Resources::AddFolder(Resources::BuiltInFolder());
    // The game's own that matter here, and all of groups.
    std::vector<std::pair<std::string, ExcelTextDatabase>> tables;
    for (const char* name : {"_Data_Skin Definition", "_Data_HeadIcon", "_Data_HeadFrame", "_Data_BattlePass_Info",
                             "_Data_Race_Info", "A002/_Data_Level_Activity_Reward"})
        tables.emplace_back(name, ExcelTextDatabase({name}));
    for (const auto& file : std::filesystem::recursive_directory_iterator(Resources::BuiltInFolder() / "groups")) {
        if (file.is_directory() || file.path().extension() == ".json") continue;
        const std::shared_ptr<Bundle> part = Open(file.path());
        // The name loses its path and ending: one that ends in `/_Data_HeadIcon.txt` gives
        // `_Data_HeadIcon`, like the game's own table, so both are found alike. `_Data_Zl.txt`
        // holds texts and has no table's heading.
        for (const std::string& name : part->Names())
            if (size_t start = name.find("_Data_"); start != name.npos && !name.ends_with("_Data_Zl.txt"))
                tables.emplace_back(name.substr(start, name.rfind('.') - start),
                                    ExcelTextDatabase(*part->Read(name), name));
    }
    std::set<std::string> levels;  // tables of prizes that something uses
    // Matches by the end of the name: `_Info` reaches both `_Data_BattlePass_Info` and
    // `_Data_Race_Info`, and a group's table counts beside the game's own. An empty name would
    // match every table.
    auto each = [&](const std::string& table, const std::function<void(const ExcelRow&)>& act) {
        for (const auto& [name, rows] : tables)
            if (name.ends_with(table)) std::ranges::for_each(rows.Rows, act);
    };
    each("_Info", [&](const ExcelRow& row) { levels.insert(row.Optional("LoadDataName").String()); });
    levels.erase("");
    // Added in a loop over `levels` and not inside `each`, since growing `tables` while it is
    // walked could move its elements away.
    for (const std::string& name : levels)
        if (Resources::Text("game_data/" + name)) tables.emplace_back(name, ExcelTextDatabase({name}));

    std::set<int> looks, frames;
    // The two sets stay apart, so that winning frame 5 doesn't count as winning look 5.
    auto win = [&](const RewardDataItem& item) {
        (item.curRewardType == RewardDataType::HeadFrame ? frames : looks).insert(item.itemId);
    };
    for (const std::string& name : levels)
        each(name, [&](const ExcelRow& row) {
            // Each row is read four ways: the plain and the `Charge_` side, then a pass's prizes,
            // not bought and bought.
            for (const char* side : {"", "Charge_"}) std::ranges::for_each(RewardDataItem::Read(row, side), win);
            for (bool isBought : {false, true}) std::ranges::for_each(RewardDataItem::ReadPass(row, isBought), win);
        });
    each("_Data_Level_Activity_Reward", [&](const ExcelRow& row) {
        looks.insert({row["SkinID"].Int32(), row.Optional("BattlePassSkinId").Int32()});
    });
    ExchangeCodeData::Init();
    Service::Read();
    for (const char* kind : {"mails", "codes"})
        for (const Json& gift : Service::Get(kind))
            for (const Json& told : gift.contains("rewards") ? gift["rewards"] : gift["data"])
                if (auto item = ServerReward::Read(told.get<std::string>()).Item()) win(*item);

    int shown = 0;
    each("_Data_Skin Definition", [&](const ExcelRow& row) {
        // A look with SkinIndex 1 needs no prize, nor does one with something in `Awarded By`.
        if (row["SkinIndex"].Int32() == 1 || row.Optional("Awarded By").HasValue()) return;
        EXPECT_TRUE(looks.contains(row["ID"].Int32())) << "look " << row["ID"].String();
        ++shown;
    });
    each("_Data_HeadFrame", [&](const ExcelRow& row) {
        EXPECT_TRUE(frames.contains(row["HeadFrame ID"].Int32())) << "frame " << row["HeadFrame ID"].String();
    });
    each("_Data_HeadIcon", [&](const ExcelRow& row) {  // each comes with its look
        EXPECT_TRUE(looks.contains(row["SkinId"].Int32())) << "head " << row["Head ID"].String();
    });
    EXPECT_GT(shown, 20);
}

TEST_F(ContentTest, TablesComeBackAsTheyWereWritten) {
    // Both files of the folder make one table, 1 before 2. Columns stand in the order in which
    // they first appear, Name, Note, Count, Size, and comments and empty lines give no rows.
    Write("tables/_Data_A/1.tsv", "# comment\nName\tNote\tCount\nbig\ttwo\\nlines\n\nlast\t\t5\n");
    Write("tables/_Data_A/2.tsv", "Size\tName\n7\tmore\n");
    ASSERT_TRUE(Bake());
    std::vector<ExcelRow> rows = ExcelTextDatabase({"_Data_A"}).Rows;
    ASSERT_EQ(rows.size(), 3u);
    // The backslash and n of the source come back as a carriage return and a line feed. This row
    // fills Name and Note only, hence 2 of 4.
    EXPECT_EQ(rows[0].ToString(), "(2 of 4 filled)[NAME: big][NOTE: two\r\nlines][COUNT: ][SIZE: ]");
    EXPECT_EQ(rows[1].ToString(), "(2 of 4 filled)[NAME: last][NOTE: ][COUNT: 5][SIZE: ]");
    EXPECT_EQ(rows[2].ToString(), "(2 of 4 filled)[NAME: more][NOTE: ][COUNT: ][SIZE: 7]");
}

TEST_F(ContentTest, ATableBelowCanBeChangedInAFewCells) {
    Write("tables/_Data_A.tsv", "Name\tNote\tCount\na\t1\\n2\t3\nb\tgone\t4\ntwin\t\t5\ntwin\t\t6\n");
    ASSERT_TRUE(Bake());
    // With its source gone, the table can only come from the base, so the second bake has to read
    // what the first one wrote.
    Files::Delete(folder / "sources/tables/_Data_A.tsv");
    // A row is found by its Name. The columns named here are replaced, even by nothing: b has no
    // cell for Note, so `gone` vanishes and the row reads `b40` below. Rows that aren't named keep
    // all their cells.
    Write("tables/_Data_A.changes.tsv", "Name\tCount\tNote\nb\t40\n");
    ASSERT_TRUE(Bake("over", "baked"));
    std::string all;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_A"}).Rows)
        all += row["Name"].String() + row["Note"].String() + row["Count"].String() + " ";
    EXPECT_EQ(all, "a1\r\n23 b40 twin5 twin6 ");
    // Two rows are named twin, so it isn't clear which one to change, and the bake fails.
    Write("tables/_Data_A.changes.tsv", "Name\tCount\ntwin\t7\n");
    EXPECT_FALSE(Bake("over", "baked"));
}

TEST_F(ContentTest, WhatIsWrongIsToldWithItsLine) {
    Write("tables/_Data_A.tsv", "Name\nA\n\nB\ttoo many\n");
    EXPECT_FALSE(Bake());
    EXPECT_NE(Files::Read(folder / "told")->find("_Data_A.tsv:4: 2 cells for 1 columns"), std::string::npos);
}

// The names of what a layer of a level holds, from its top row down.
static std::string Layer(const char* level, std::string_view layer) {
    // A tile's number is its set's start plus its own id: a start of 100 and an id of 3 make 103.
    // A number in none of the sets, such as the 0 of an empty cell, stays a number.
    auto nameOf = [](int tile) -> std::string {
        for (const char* set : {"Land", "Nature", "Dead Stuff"}) {
            LoadedXmlData loaded("Levels/" + std::string(set));
            XmlDataItem tiles = loaded.Data().GetFirstElementWithName("tileset");
            for (XmlDataItem each : tiles.DataItems("tile"))
                if (tiles.AttributeInt32("start") + each.AttributeInt32("id") == tile)
                    return std::string(each.Attribute("value"));
        }
        return std::to_string(tile);
    };
    std::string names;
    LoadedXmlData loaded("Levels/" + std::string(level));
    for (XmlDataItem each : loaded.Data().GetFirstElementWithName("map").DataItems("layer"))
        if (each.Attribute("name") == layer)
            for (XmlDataItem cell : each.GetFirstElementWithName("data").DataItems("tile"))
                names += nameOf(cell.AttributeInt32("gid")) + " ";
    return names;
}

TEST_F(ContentTest, LevelsKeepWhatTheirLettersSay) {
    // Both maps cover the same 2 by 2 cells. F lays grass and puts a flower on it, a dot adds
    // nothing, and the 2 marks the camera's place besides its dead tile. Heights count from the
    // bottom, so the tree at 1 0 stands in the lower right cell, the last one of its layer.
    Write("levels/L.txt",
          "g ground Grass\nF ground Grass, object Flower\n2 dead 2, camera\nA fog A\n\nmap\nF.\ngg\n\nmap\n.A\n.2\n\n"
          "objects\nTall Tree 1 0\n\ndecorations\nCloud 1.5,-2,0 0,0,30\n");
    ASSERT_TRUE(Bake());
    EXPECT_EQ(Layer("L", "Ground"), "Grass 0 Grass Grass ");
    EXPECT_EQ(Layer("L", "Entities"), "Flower 0 0 Tall Tree ");
    EXPECT_EQ(Layer("L", "Death"), "0 0 0 2 ");
    EXPECT_EQ(Layer("L", "Fog"), "0 A 0 0 ");
    LoadedXmlData level("Levels/L");
    // The 2 stands in column 1 of the bottom row.
    EXPECT_EQ(level.Data().GetFirstElementWithName("map").AttributeVector3("camera"), Vec3(1, 0, 0));
    LoadedXmlData decorations("Levels/L_Decorate");
    XmlDataItem cloud = decorations.Data().GetFirstElementWithName("Decorate").GetFirstElementWithName("data");
    EXPECT_EQ(cloud.AttributeVector3("Postion"), Vec3(1.5f, -2, 0));
    EXPECT_EQ(cloud.AttributeVector3("Rotation"), Vec3(0, 0, 30));
    EXPECT_EQ(cloud.AttributeVector3("Scale"), Vec3(1, 1, 1));
}

// The game's groups keep their land in files of these names.
TEST_F(ContentTest, LevelsLaidOverTheGamesLeaveTheLandOfItsIslands) {
    Write("levels/L.txt", "g ground Grass\n\nmap\ng\n");
    ASSERT_TRUE(Bake());
    // The same sources again, this time over the first result. Land.xml is written once more, but
    // NormalActivity_2.xml is left as the base has it.
    ASSERT_TRUE(Bake("over", "baked"));
    EXPECT_TRUE(Files::Read(folder / "baked/texts/Levels/NormalActivity_2.xml"));
    EXPECT_TRUE(Files::Read(folder / "over/texts/Levels/Land.xml"));
    EXPECT_FALSE(Files::Read(folder / "over/texts/Levels/NormalActivity_2.xml"));
}

TEST_F(ContentTest, GroupsArePackedInTwoParts) {
    Write("groups/A012/group.txt", "resource_id 10\nstart_time 2024-01-01 00:00:00\n");
    Write("tables/_Data_Goals.tsv", "Count\tName\n1\thome\n");
    Write("groups/A012/tables/_Data_Goals.tsv", "Name\nfirst\n");
    // The @ stands for the group's own prefabs: @Sand becomes Assets/AB/A0121/Prefab/Sand.prefab,
    // in the level as in the template's name.
    Write("groups/A012/levels/Level_Activity_12.txt", "g ground @Sand\nmap\ng\n");
    Write("groups/A012/templates/Land.xml", "<node name='@Sand'/>");
    ASSERT_TRUE(Bake());
    const Json list = Groups();
    ASSERT_EQ(list.size(), 1u);
    EXPECT_EQ(list[0]["config_type"], "A012");
    EXPECT_EQ(list[0]["start_time"], "2024-01-01 00:00:00");

    for (const Json& told : list[0]["resource"]) {
        const std::filesystem::path file = folder / "baked/groups" / told["url"].get<std::string>();
        // The digest and the size are those of the file as stored, still scrambled. A single
        // missing byte must make Open throw.
        const std::string bytes = *Files::Read(file);
        EXPECT_EQ(Digest::Md5(bytes), told["md5_file"].get<std::string>());
        EXPECT_EQ(bytes.size(), told["file_size"].get<size_t>());
        Files::Write(folder / "cut short", bytes.substr(0, bytes.size() - 1));
        EXPECT_THROW(Open(folder / "cut short"), std::exception);
    }
    auto configuration = Part(0, 0), templates = Part(0, 1);
    EXPECT_EQ(configuration->Names().front().substr(ABKey::AB_NAME_INDEX, ABKey::AB_NAME_COUNT), "A012");
    // With the columns that the game's own table has.
    EXPECT_EQ(configuration->Read("assets/ab/A0120\\config/_data_goals.TXT"),
              "Num Columns: 2\r\nName\r\nCount\r\nROW:1\r\nd:first\r\ne:1\r\n");
    EXPECT_TRUE(configuration->Read("Assets/AB/A0120/Level/Level_Activity_12.xml"));
    EXPECT_NE(
        configuration->Read("Assets/AB/A0120/Level/NormalActivity_12.xml")->find("Assets/AB/A0121/Prefab/Sand.prefab"),
        std::string::npos);
    // Not known before its bundle is added, so the next find proves that the second part brought
    // it.
    EXPECT_FALSE(Templates::Find("Assets/AB/A0121/Prefab/Sand.prefab"));
    Resources::AddBundle(templates);
    EXPECT_TRUE(Templates::Find("Assets/AB/A0121/Prefab/Sand.prefab"));
}

TEST_F(ContentTest, EventsCantHangOrOutgrowTheirMarks) {
    auto bakes = [&](const char* table, int rows, const char* caption, const char* need) {
        // Each row asks for 5 except the last, which takes `need`: 3 rows with a need of 0 give 5,
        // 5, 0.
        std::string text = std::string("Level\t") + caption + "\n";
        for (int i = 1; i <= rows; ++i) text += fmt::format("{}\t{}\n", i, i == rows ? need : "5");
        Write("groups/C012/group.txt", "days 7\n");
        Write(fmt::format("groups/C012/tables/{}.tsv", table), text);
        bool well = Bake();
        // Removed after a failed bake too, or the next call would bake this table along with its
        // own.
        Files::DeleteFolder(folder / "sources/groups/C012", true);
        return well;
    };
    // 32 levels pass and 33 don't, and a level that asks for 0 is refused. The jigsaw passes with
    // 11 rows and fails with 10.
    EXPECT_TRUE(bakes("_Data_Levels_1", 32, "Level Exp", "5"));
    EXPECT_FALSE(bakes("_Data_Levels_1", 33, "Level Exp", "5"));
    EXPECT_FALSE(bakes("_Data_Levels_1", 3, "Level Exp", "0"));
    EXPECT_TRUE(bakes("_Data_MainActivity_Jigsaw", 11, "NeedEnergy", "5"));
    EXPECT_FALSE(bakes("_Data_MainActivity_Jigsaw", 10, "NeedEnergy", "5"));
}

TEST_F(ContentTest, GroupsUseTheGamesPaletteAndNamesOfTheirOwn) {
    auto drawing = [](const char* fill) {
        return fmt::format(
            R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="{}" d="M0 0H9V9z"/></svg>)", fill);
    };
    auto told = [&](const char* what) { return Files::Read(folder / "told")->find(what) != std::string::npos; };
    Write("drawings/common.svg", R"(<svg xmlns="http://www.w3.org/2000/svg"><defs><linearGradient id="gold">
        <stop stop-color="#ffcd45"/></linearGradient></defs></svg>)");
    Write("drawings/flowers/Tulip.svg", drawing("red"));
    Write("groups/b012/group.txt", "days 4\n");
    Write("groups/b012/drawings/flowers/Lily.svg", drawing("url(#gold)"));
    Write("groups/b012/drawings/boats/Boat.svg", drawing("red"));
    // An @ counts only at the start of a name: `@nest/Egg` becomes a path of the group, `a@b`
    // stays.
    Write("groups/b012/tables/_Data_HeadIcon.tsv", "Who\tMail\n@Lily\ta@b, @nest/Egg\n");
    ASSERT_TRUE(Bake()) << *Files::Read(folder / "told");
    EXPECT_EQ(Groups()[0]["config_type"], "b012");
    EXPECT_NE(Part(0, 0)
                  ->Read("Assets/AB/B0120/Config/_Data_HeadIcon.txt")
                  ->find("d:Assets/AB/B0121/Prefab/Lily.prefab\r\nd:a@b, Assets/AB/B0121/Prefab/nest/Egg.prefab"),
              std::string::npos);
    EXPECT_TRUE(Part(0, 1)->Read("drawings/boats.pixels"));

    // A folder of drawings makes one `.pixels` entry. With boats gone, neither that nor a bundle
    // of the earlier bake may stay behind: the group has two files, one for each part.
    Files::DeleteFolder(folder / "sources/groups/b012/drawings/boats", true);
    ASSERT_TRUE(Bake());
    EXPECT_FALSE(Part(0, 1)->Read("drawings/boats.pixels"));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder / "baked/groups/b012"), {}), 2);

    Write("groups/b012/drawings/flowers/Tulip.svg", drawing("red"));
    // Names of drawings are unique across groups: Tulip clashes with the game's, and later the
    // Lily of B013 with that of b012, though it lies in another folder.
    EXPECT_FALSE(Bake());
    EXPECT_TRUE(told("the game has a drawing Tulip already"));
    Files::Delete(folder / "sources/groups/b012/drawings/flowers/Tulip.svg");
    Write("groups/B013/group.txt", "");
    Write("groups/B013/drawings/more/Lily.svg", drawing("red"));
    EXPECT_FALSE(Bake());
    EXPECT_TRUE(told("a drawing Lily already"));
}

// Two islands with the same names, of which the second holds only what differs, and one that is part of the game.
TEST_F(ContentTest, ACopiedIslandIsAnother) {
    Write("tables/_Data_Object Definitions.tsv", "Prefab\tKey - Name\tLevelName\tExcavate ID\n");
    Write("groups/A101/group.txt", "days 7\n");
    Write("groups/A101/drawings/things/Shell_1.svg", Bar(10));
    Write("groups/A101/drawings/things/Shell_2.svg", Bar(20));
    Write("groups/A101/levels/Island.txt", "g ground Sand\nS object Shell_*\n\nmap\ng\n\nsteps\nS2\n");
    // The @7 becomes three digits with the group's number in front: 101007 for A101, 103007 for
    // A103.
    Write("groups/A101/tables/_Data_Object Definitions.tsv",
          "Prefab\tKey - Name\tExcavate ID\nShell_1\tName/Shell_1\t@7\n");
    Write("groups/A101/tables/_Data_AcivityLVDrawn Definition.tsv", "ID\nLVDrawn_0\n");
    Write("groups/A101/texts/Island.tsv", "Name/Shell_1\tShell_1\t贝壳\n");
    Write("groups/A002/group.txt", "base A101\n");
    // An empty table takes away the one of the base, which the last check confirms.
    Write("groups/A002/tables/_Data_AcivityLVDrawn Definition.tsv", "");
    Write("groups/A103/group.txt", "base A101\n");
    Write("groups/A103/drawings/things/Shell_2.svg", Bar(30));
    ASSERT_TRUE(Bake()) << *Files::Read(folder / "told");

    // A002 is baked into the game itself, so only A101 and A103 are listed.
    ASSERT_EQ(Groups().size(), 2u);
    for (int group : {0, 1}) {
        EXPECT_FALSE(Groups()[group].contains("base"));
        int number = 101 + 2 * group;
        auto configuration = Part(group, 0);
        // Within the loop this hides the fixture's `folder` and means a path inside the bundle.
        std::string folder = fmt::format("Assets/AB/A{}0/", number),
                    shell = ChainNameManager::GetActivityMaterialName(true, number, 1, 1);
        shell.replace(shell.find("Material_1_1"), 12, "Shell_1");
        // The key gets the group in front, so two islands can both have a Shell_1. LevelName comes
        // from the game's columns and is filled in with the group's own level.
        EXPECT_EQ(configuration->Read(folder + "Config/_Data_Object Definitions.txt"),
                  fmt::format("Num Columns: 4\r\nPrefab\r\nKey - Name\r\nExcavate ID\r\nLevelName\r\nROW:1\r\n"
                              "d:{0}\r\nd:A{1}/Name/Shell_1\r\nd:{1}007\r\nd:Level_Activity_{1}\r\n",
                              shell, number));
        EXPECT_TRUE(configuration->Read(folder + "Config/_Data_Zl.txt")
                        ->starts_with(fmt::format("A{}/Name/Shell_1\tShell_1\t", number)));
        EXPECT_TRUE(configuration->Read(fmt::format("{}Level/Level_Activity_{}.xml", folder, number)));
        EXPECT_NE(configuration->Read(folder + "Config/_Data_AcivityLVDrawn Definition.txt")
                      ->find(fmt::format("d:Activity_{}_LVDrawn_0", number)),
                  std::string::npos);
        Resources::AddBundle(Part(group, 1));
        shell.replace(shell.find("Shell_1"), 7, "Shell_2");
        const Picture* picture = Pictures::Find(shell);
        ASSERT_TRUE(picture) << shell;
        // A101 shows its own bar of 20, A103 the one of 30 that it puts in its place.
        EXPECT_EQ(picture->trimMax.x, group ? 30 : 20);
    }
    Resources::AddFolder(folder / "baked");
    EXPECT_TRUE(Pictures::Find("AC2\\ActivityIsland_2_Shell_2"));
    EXPECT_TRUE(Resources::Text("Levels/Level_Activity_2"));
    EXPECT_EQ(ExcelTextDatabase({"A002/_Data_Object Definitions"}).Rows.size(), 1u);
    EXPECT_FALSE(Resources::Text("game_data/A002/_Data_AcivityLVDrawn Definition"));
}

TEST_F(ContentTest, ASkinMadeFromAnotherPutsItsOwnPartsIntoTheOthersDrawings) {
    Write("drawings/people/atlas.xml", R"(<atlas detail="1"><skin name="Red"/><skin name="Blue" from="Red"/></atlas>)");
    Write("drawings/people/Red/Hat.svg", Bar(10));
    Write("drawings/people/Blue/Hat.svg", Bar(30));
    // Names the hat by its file alone, so for Blue, which has no Whole of its own, it is drawn
    // again with Blue's hat, 30 wide.
    Write("drawings/people/Red/Whole.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 9"><use href="Hat.svg"/></svg>)");
    ASSERT_TRUE(Bake()) << *Files::Read(folder / "told");
    // Cell 0 of a line is the drawing's name and cell 14 its trimmed width; shorter lines are
    // passed over.
    std::map<std::string, std::string> widths;  // without empty margins
    for (const std::string& line : Text::Split(*Files::Read(folder / "baked/drawings/people.atlas"), "\n"))
        if (auto cells = Text::Split(line, "\t"); cells.size() > 14) widths[cells[0]] = cells[14];
    EXPECT_EQ(widths["Red/Whole"], "10");
    EXPECT_EQ(widths["Blue/Whole"], "30");
}
