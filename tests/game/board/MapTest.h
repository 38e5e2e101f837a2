// A board that is built from a map in letters, of the level "Town".
#pragma once

#include "engine/resources/Resources.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/tables/XmlData.h"
#include "game/save/records/LevelRecords.h"
#include "tests/game/board/FieldTest.h"

class MapTest : public FieldTest {
protected:
    // The order counts: the names of the sets are replaced before the tiles are read, and the row
    // for "Town" is there before the level of that name is made. The log is emptied last, so that
    // tests count only their own errors.
    MapTest() {
        Resources::AddText("Levels/Tiles", R"(<tileset start="1" end="9"><tile id="0" name="prefab" value="Ground"/>
            <tile id="1" name="prefab" value="Ground" wall="Left"/><tile id="2" name="prefab" value="Ground" wall="Right"/>
            <tile id="3" name="prefab" value="Chair"/></tileset>)");
        Resources::AddText(
            "game_data/_Data_Tiles_Tiles",
            "Num Columns: 7\r\nTile ID\r\nDead Level\r\nDead Saturation\r\nDead Brightness\r\nDead HP\r\n"
            "Revival Score\r\nFog Death\r\nROW:\r\nd:6\r\nd:2\r\nd:0.2\r\nd:0.7\r\nd:5\r\nd:3\r\ne:1\r\n");
        TilesetManager::tilesetNames = {"Tiles"};
        TilesetManager::Instance()->LoadTileFile();
        Resources::AddText("game_data/Levels", "Num Columns: 1\r\nLevel ID\r\nROW:\r\nd:Town\r\n");
        LevelDataManager::LoadLevelDataConfig("Levels");
        level = std::make_unique<Level>("Town");
        Log::Clear();
    }
    // The level goes before the rows are cleared, and the shared names and resources are put back
    // for the tests that follow.
    ~MapTest() {
        SaveData_Level::CurrentLoadedData = nullptr;
        level.reset();
        LevelDataManager::LevelData.Clear();
        TilesetManager::tilesetNames = names;
        Resources::Clear();
    }

    // Handed out to be changed: a test sets what it needs in the row before it loads the board.
    static LevelData& Row() { return *LevelDataManager::LevelData["Town"]; }
    // Layers by name, each with its rows from above.
    Board& Load(int width, int height, const std::vector<std::pair<std::string, std::string>>& layers) {
        std::string text = fmt::format("<map width=\"{}\" height=\"{}\">", width, height);
        for (const auto& [name, tiles] : layers) {
            text += fmt::format("<layer name=\"{}\"><data>", name);
            // Each character is a tile number: '0' leaves a place empty, '1' is plain ground, '4'
            // a chair, and '7' is id 6, which the sheet gives dead level 2. The rows must follow
            // each other without breaks, as a space or a line end would become a number too.
            for (char tile : tiles) text += fmt::format("<tile gid=\"{}\"/>", tile - '0');
            text += "</data></layer>";
        }
        Resources::AddText("Levels/Town", text + "</map>");
        Board::Instance()->LoadNewBoard(*level, std::make_shared<const MapData>(LoadedXmlData("Levels/Town")));
        return *Board::Instance();
    }

    // Copied before the constructor's body runs and replaces the list; the destructor relies on
    // that.
    std::vector<std::string> names = TilesetManager::tilesetNames;
    std::unique_ptr<Level> level;
};
