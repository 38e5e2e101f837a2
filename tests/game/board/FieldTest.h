// A small board without a level, drawn in letters from above: "." is a living cell, a digit a dead one, a space none.
#pragma once

#include <gtest/gtest.h>

#include "engine/host/Frame.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "game/board/Board.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// Builds a board straight from drawn rows, without loading a map, and gives tests short ways to
// define kinds, place objects and name cells. The constructor registers what Make needs: the
// template for ground cells and the dead levels 1 to 3. A test calls Make first, then Put, which
// looks its kind up through Kind and creates it when it is new. Board, definitions and templates
// are shared state, so the destructor clears them after each test.
class FieldTest : public testing::Test {
protected:
    FieldTest() {
        Templates::AddText(R"(<node name="Ground"><SpriteRenderer/><Cell groundPicture="."/></node>)", "test");
        for (int level = 1; level <= 3; ++level)
            Component_FilledWithDeath::AddDeadLevel(level, 10 * level, 0.5f, 0.5f, level, false, false);
    }
    ~FieldTest() override {
        // The scene goes first, because its objects point to definitions that are cleared further
        // down.
        Scene::Reset();
        DrawnObject::SceneChangeCleanup();
        MatchObjectDefinition::Clear();
        Component_FilledWithDeath::Clear();
        Templates::Clear();
        Managers::Forget();
    }

    // The first row gives the width, so there must be at least one row and none may be shorter
    // than the first.
    static Board& Make(const std::vector<std::string>& rows) {
        Board& board = *Board::Instance();
        int height = int(rows.size());
        board.InitCell(int(rows[0].size()), height);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < int(rows[0].size()); ++x) {
                // The drawing's last row is y = 0: with three rows, y = 0 reads rows[2] and y = 2
                // reads rows[0].
                char letter = rows[size_t(height - 1 - y)][size_t(x)];
                if (letter == ' ') continue;
                Cell* cell = board.CreateCell("Ground", x, y);
                if (letter != '.')
                    board.AddDeathComponentToCell(*cell).InitDeadLevel(letter - '0', cell->Object(), true);
            }
        // Comes after the loops, since a cell can be linked to its neighbours just when they
        // exist.
        board.SetAllCellDirectionalLinks();
        return board;
    }
    static Board& MakeSquare(int size) {
        return Make(std::vector<std::string>(size_t(size), std::string(size_t(size), '.')));
    }

    static MatchObjectDefinition& Kind(const std::string& name, int width = 1, int height = 1) {
        // A known name returns the existing kind and ignores the size given. A kind larger than
        // one cell must therefore be defined before the first Put of that name.
        if (MatchObjectDefinition::Definitions.ContainsKey(name)) return *MatchObjectDefinition::Find(name);
        auto kind = std::make_unique<DrawnObjectDefinition>();
        kind->PrefabName = name;
        kind->WidthInTitleDefinition = width;
        kind->HeightInTitlesDefinition = height;
        kind->Draggable = true;
        // Taken before the pointer is moved away; the object itself stays where it is, so the
        // reference holds until the definitions are cleared.
        MatchObjectDefinition& made = *kind;
        MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
        return made;
    }
    static DrawnObject& Put(const std::string& kind, int x, int y) {
        DrawnObject& object = SceneObject::Create(kind).Add<DrawnObject>();
        // Must come before the size is asked for in the next line, as the size comes from the
        // definition.
        object.SetDefinition(&Kind(kind));
        object.OccupyMetaCell(MetaCell(x, y, object.WidthInTiles(), object.HeightInTiles()));
        return object;
    }
    // A missing cell becomes (-1, -1), so a failed search shows up as a plain mismatch instead of
    // a crash.
    static TvIndex At(const Cell* cell) { return cell ? TvIndex{cell->m_xIndex, cell->m_yIndex} : TvIndex{-1, -1}; }
    static TvIndex At(const MetaCell& place) { return {place.m_xCellIndexLowerLeft, place.m_yCellIndexLowerLeft}; }
    // The middle of a cell's lower left corner's square.
    static Vec2 Middle(int x, int y) { return Board::Instance()->CenterOf(x, y, Enums::BoardPointType::Ground); }
};

// The test library finds this by its name and prints indices readably when a comparison fails.
inline void PrintTo(const TvIndex& index, std::ostream* out) { *out << "(" << index.x << ", " << index.y << ")"; }
