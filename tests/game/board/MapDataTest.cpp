/*
 * Checks how a map's text becomes layers of tiles, from the tile sets and their sheets to further
 * maps and decorations. Before each test two small tile sets and a sheet are put among the
 * resources as text and read in, and the log is emptied, so that a test sees only errors of its
 * own. The tests then write a map as XML, build a MapData from it and ask its layers for single
 * places. Tile sets, dead levels and resources are shared by the whole program, so they are
 * cleared or put back after each test.
 */
#include "game/board/MapData.h"

#include <gtest/gtest.h>

#include "engine/host/Log.h"
#include "engine/resources/Resources.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/tables/XmlData.h"

using Enums::MapTileLayerID;

namespace {

class MapDataTest : public testing::Test {
protected:
    void SetUp() override {
        // A tile's number in a map is the start of its set plus its id: 10 is Grass and 14 is
        // Tree. The sets overlap on purpose from 15 to 19.
        TilesetManager::tilesetNames = {"One", "Two"};
        Resources::AddText("Levels/One", R"(<tileset start="10" end="19"><tile id="0" name="prefab" value="Grass"/>
            <tile id="1" name="IsFiller" value=""/><tile id="2" name="Fog" value="B2"/><tile id="3" name="Other" value="cameraStart"/>
            <tile id="4" name="prefab" value="Tree" wall="Right"/></tileset>)");
        Resources::AddText("Levels/Two", R"(<tileset start="15" end="30"><tile id="0" name="prefab" value="Hidden"/>
            <tile id="15" name="prefab" value="Last"/></tileset>)");
        // A sheet belongs to the set named at the end of its path. Its one row gives six cells,
        // and "e:2" stands for the two empty ones that fill up the eight columns. Tile 7 of a set
        // that starts at 15 has the number 22.
        Resources::AddText(
            "game_data/_Data_Tiles_Two",
            "Num Columns: 8\r\nTile ID\r\nDead Level\r\nDead Saturation\r\nDead Brightness\r\nDead HP\r\nRevival "
            "Score\r\n"
            "Fog Death\r\nEffect Death\r\nROW:\r\nd:7\r\nd:2\r\nd:0.2\r\nd:0.7\r\nd:5\r\nd:3\r\ne:2\r\n");
        TilesetManager::Instance()->LoadTileFile();
        Log::Clear();
    }
    void TearDown() override {
        TilesetManager::tilesetNames = names;
        Managers::Forget();
        Component_FilledWithDeath::Clear();
        Resources::Clear();
    }

    // The path is the same each time, so a later document takes the place of the one before.
    static LoadedXmlData Document(const std::string& text) {
        Resources::AddText("Levels/Test", text);
        return LoadedXmlData("Levels/Test");
    }
    static std::string Layer(const char* name, std::initializer_list<int> gids) {
        std::string text = fmt::format("<layer name=\"{}\"><data>", name);
        for (int gid : gids) text += fmt::format("<tile gid=\"{}\"/>", gid);
        return text + "</data></layer>";
    }
    // Filled when the fixture is made, before SetUp replaces the list, so that TearDown can put
    // the real names back.
    std::vector<std::string> names = TilesetManager::tilesetNames;
};

}  // namespace

TEST_F(MapDataTest, ReadsRowsFromAbove) {
    // The first three numbers are the upper row, y = 1, and the next three the lower, y = 0. The
    // seventh has no place in a map of 3 by 2 and is passed over without an error.
    MapData map(Document("<map width=\"3\" height=\"2\">" + Layer("Ground", {10, 0, 11, 12, 14, 30, 10}) + "</map>"));
    EXPECT_EQ(map.Ground().Get(0, 1)->PrefabName, "Grass");
    EXPECT_EQ(map.Ground().Get(1, 1), nullptr);
    EXPECT_EQ(map.Ground().Get(2, 1), nullptr) << "a filler stands for nothing";
    EXPECT_EQ(map.Ground().Get(0, 0)->FogGroup, FogGroupID::B2);
    EXPECT_TRUE(map.Ground().Get(1, 0)->IsRightWall);
    EXPECT_EQ(map.Ground().Get(2, 0)->PrefabName, "Last") << "both ends belong to a set";
    EXPECT_EQ(map.Death().Get(0, 0), nullptr);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(MapDataTest, TheFirstSetWithTheNumberDecides) {
    // In the first set 15 would be id 5, which it lacks. The search must not go on to "Hidden" in
    // the second set. A map with such a number still loads, with one error in the log.
    EXPECT_EQ(TilesetManager::Instance()->GetTile(15), nullptr)
        << "the second set has one, but the first claims the number";
    MapData map(Document("<map width=\"1\" height=\"1\">" + Layer("Ground", {15}) + "</map>"));
    EXPECT_EQ(Log::ErrorCount(), 1);
}

TEST_F(MapDataTest, SheetsBringDeadLevels) {
    EXPECT_EQ(TilesetManager::Instance()->GetTile(22)->DeadLevelValue, 2);
    ASSERT_TRUE(Component_FilledWithDeath::DeadLevels[2]);
    EXPECT_EQ(Component_FilledWithDeath::DeadLevels[2]->HP, 5);
    // The static list of dead levels outlives a reading, so a second one has to replace the entry
    // for level 2, not add to it.
    TilesetManager::Instance()->LoadTileFile();
    EXPECT_EQ(Component_FilledWithDeath::LowToHighDeadLevels.size(), 1u) << "reading again doubles nothing";
}

TEST_F(MapDataTest, FurtherMapsFillWhatIsEmpty) {
    Resources::AddText("Levels/More", "<map width=\"2\" height=\"1\">" + Layer("Ground", {14, 14}) + "</map>");
    MapData map(Document("<map width=\"2\" height=\"1\">" + Layer("Ground", {10, 0}) + "</map>"),
                {"Levels/More", "", "Levels/None"});
    EXPECT_EQ(map.Ground().Get(0, 0)->PrefabName, "Grass");
    EXPECT_EQ(map.Ground().Get(1, 0)->PrefabName, "Tree");
}

TEST_F(MapDataTest, ReadsDecorations) {
    Resources::AddText(
        "Levels/Test_Decorate",
        R"-(<Decorate><data PrefabName="Rock" Postion="(1.5, -2, 0)" Rotation="(0,0,90)" Scale="(2,2,1)"/></Decorate>)-");
    LoadedXmlData decorations("Levels/Test_Decorate");
    MapData map(Document("<map width=\"1\" height=\"1\"/>"), {}, &decorations);
    ASSERT_EQ(map.MapDerotateDataList.size(), 1u);
    EXPECT_EQ(map.MapDerotateDataList[0].Position, Vec3(1.5f, -2, 0));
}

TEST_F(MapDataTest, RefusesWhatIsNoMap) {
    // In turn: no width, no height given, far too many cells, a negative side, a different root,
    // and text that is no XML.
    for (const char* text :
         {"<map width=\"0\" height=\"5\"/>", "<map width=\"5\"/>", "<map width=\"100000\" height=\"100000\"/>",
          "<map width=\"-3\" height=\"4\"/>", "<other/>", "<map"})
        EXPECT_THROW(MapData(Document(text)), std::runtime_error) << text;
}
