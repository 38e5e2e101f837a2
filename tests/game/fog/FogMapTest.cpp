// The fog of a saved board, fitted to a map that may have changed.
#include "game/board/FogMap.h"

#include <gtest/gtest.h>

#include "engine/resources/Resources.h"
#include "game/board/MapData.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/tables/XmlData.h"
#include "game/save/records/BoardRecords.h"

TEST(FogMapTest, WhatWasClearedStaysSoAndNewSquaresTakeTheMapsFog) {
    auto names = std::exchange(TilesetManager::tilesetNames, {"Tiles"});
    Resources::AddText("Levels/Tiles", R"(<tileset start="1" end="9"><tile id="0" name="prefab" value="Grass"/>
        <tile id="1" name="Fog" value="A"/><tile id="2" name="Fog" value="B"/></tileset>)");
    TilesetManager::Instance()->LoadTileFile();

    // Rows of four squares: "g" is ground; a letter is a group of fog; "x" was there when the board was saved.
    struct {
        const char *ground, *mapped, *known, *saved, *expected;
    } cases[] = {
        {"gggg", "AABB", "xxxx", "A.B.", "A.B."},   // cleared
        {"gggg", "A..B", "xxxx", "AABB", "A..B"},   // the map has less
        {"gggg", "BBBB", "xxxx", "AAAA", "AAAA"},   // the map has another
        {"gggg", "AABB", "xx..", "A.", "A.BB"},     // the map has grown
        {"g.g.", "AABB", "x.x.", "A...", "AA.."},   // over the sea with the rest of its group
        {"gggg", "AABB", "xx..", nullptr, "..BB"},  // saved before there was fog
    };
    for (const auto& each : cases) {
        std::string text = "<map width=\"4\" height=\"1\">";
        auto layer = [&](const char* name, const char* row, auto number) {
            text += fmt::format("<layer name=\"{}\"><data>", name);
            for (int x = 0; x < 4; ++x) text += fmt::format("<tile gid=\"{}\"/>", row[x] == '.' ? 0 : number(row[x]));
            text += "</data></layer>";
        };
        layer("Ground", each.ground, [](char) { return 1; });
        layer("Fog", each.mapped, [](char group) { return group - 'A' + 2; });
        Resources::AddText("Levels/Test", text + "</map>");
        MapData map{LoadedXmlData("Levels/Test")};

        SaveData_Board saved;
        if (each.saved) {
            saved.m_fogMapData.emplace();
            for (const char* at = each.saved; *at; ++at)
                saved.m_fogMapData->m_fogGroupIDMap.push_back(
                    {*at == '.' ? FogGroupID::NONE : FogGroupID(*at - 'A' + 1)});
        }
        TvGrid<uint8_t> known(4, 1);
        for (int x = 0; x < 4; ++x) known.Set(x, 0, each.known[x] == 'x');
        FogMap fog(map, saved, known);
        std::string found;
        for (int x = 0; x < 4; ++x) found += fog.FoggedAt(x, 0) ? ToText(fog.GetFogGroupId(x, 0)) : ".";
        EXPECT_EQ(found, each.expected) << each.mapped;
    }

    TilesetManager::tilesetNames = names;
    Managers::Forget();
    Component_FilledWithDeath::Clear();
    Resources::Clear();
}
