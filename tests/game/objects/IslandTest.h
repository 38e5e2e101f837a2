// The home island without a thing on it, kinds of the test's own, and a finger to play with them.
//
// Places are cells, counted from the one in the middle of the view.
#pragma once

#include "engine/input/Input.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/core/Globals.h"
#include "game/objects/ObjectSaving.h"
#include "game/objects/merge/MatchRecipe.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/core/GameTest.h"

class IslandTest : public GameTest {
protected:
    IslandTest() {
        Globals::SeedRandom(1);
        EXPECT_TRUE(UntilInLevel());
        Game::CampMergeRequiresOverlapToInitiate = true;  // whatever an earlier test has loaded
        for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) each->DestroyDrawnObject();
        center = Board::Instance()->GetCell(CameraManager::Instance()->Position2D());
        Frames(2);
        Log::Clear();
    }
    ~IslandTest() override {
        Input::Reset();
        EXPECT_EQ(Log::ErrorCount(), errors);
    }
    int errors = 0;  // that the test provokes

    using Cells = std::vector<std::pair<std::string, std::string>>;
    // A kind with a square picture and one cell, which can be dragged and is saved, if its row doesn't tell otherwise.
    // With a recipe it merges; `parts` is what its template has besides.
    static MatchObjectDefinition& Kind(const std::string& name, Cells row = {}, Cells recipe = {},
                                       const std::string& parts = "") {
        MatchRecipe::CleanUp();
        if (!recipe.empty()) {
            recipe.emplace_back("Match Input Item", name);
            AddTable("_Data_Test", {recipe});
            MatchRecipe::LoadComboData({"_Data_Test"});
        }
        // The first cell of a caption counts.
        row.insert(row.end(), {{"Prefab", name}, {"Can Drag", "x"}, {"Can Select", "x"}, {"Saves", "x"}});
        AddTable("_Data_Test", {row});
        MatchObjectDefinition::LoadObjectDefinitionConfig({"_Data_Test"});
        Templates::AddText(fmt::format(R"(<node name="{}"><DrawnObject/><SpriteRenderer picture="board|Grass1"/>
            <BoxCollider size="1,1"/>{}</node>)",
                                       name, parts),
                           "test");
        return *MatchObjectDefinition::Find(name);
    }
    MetaCell Place(int dx, int dy, int width = 1, int height = 1) const {
        return MetaCell(center->m_xIndex + dx, center->m_yIndex + dy, width, height);
    }
    DrawnObject& Put(const std::string& kind, int dx, int dy) {
        const MatchObjectDefinition& definition = *MatchObjectDefinition::Find(kind);
        DrawnObject* made =
            definition.CreateInMetaCell(Place(dx, dy, definition.WidthInTiles(), definition.HeightInTiles()));
        Frames(2);
        return *made;
    }
    // As it is after a restart.
    static DrawnObject& Reload(DrawnObject& object, double secondsAway = 0) {
        auto record = object.GetSaveDataObject();
        MetaCell place = object.m_metaCell;
        // As when the scene goes: nobody is told.
        place.Vacate(object);
        object.m_root->DestroyNow();
        Clock::Drive(secondsAway);
        DrawnObject* again = DrawnObject::LoadFromSave_Entity(record, false);
        again->OccupyMetaCell(place);
        Frames(3);
        return *again;
    }
    // Something that can't be pushed on all living cells but so many.
    void FillBoard(int free) {
        if (!MatchObjectDefinition::Find("Test_Wall")) Kind("Test_Wall", {{"Can Drag", ""}});
        std::vector<Ref<Cell>> empty = Board::Instance()->EmptyLivingCells_Ground;
        for (size_t i = size_t(free); i < empty.size(); ++i)
            MatchObjectDefinition::Find("Test_Wall")->CreateInMetaCell(MetaCell(*empty[i]), true);
        Frames(2);
        EXPECT_EQ(Board::Instance()->BoardFreeCount(), free);
    }
    static int Count(const std::string& kind) {
        return int(DrawnObject::ObjectsOf(MatchObjectDefinition::Find(kind)).size());
    }
    static DrawnObject& First(const std::string& kind) {
        return *DrawnObject::ObjectsOf(MatchObjectDefinition::Find(kind)).at(0);
    }
    TvIndex CellOf(const DrawnObject& object) const {
        return {object.m_metaCell.m_xCellIndexLowerLeft - center->m_xIndex,
                object.m_metaCell.m_yCellIndexLowerLeft - center->m_yIndex};
    }

    static void Frames(int count) {
        Until([] { return false; }, count);
    }
    static bool UntilRest() {
        auto rests = [] {
            for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
                if (!each->Idle()) return false;
            return true;
        };
        Frames(2);
        return Until(rests);
    }

    // ---- the finger ----
    // The screen's place above the middle of a cell.
    Vec2 At(int dx, int dy) const { return OnScreen(Place(dx, dy).Center); }
    static Vec2 OnScreen(Vec2 place) { return CameraManager::Instance()->TheCamera().WorldToScreen(Vec3(place)); }
    static Vec2 MiddleOf(const DrawnObject& object) {
        return OnScreen(Globals::GetTotalColliderBounds(object.Object()).Center().Flat());
    }
    static void Press(Vec2 place) {
        Input::PutTouch(0, place, true);
        Frames(3);
    }
    static void Move(Vec2 from, Vec2 to) {
        for (int i = 1; i <= 10; ++i) {
            Input::PutTouch(0, Lerp(from, to, float(i) / 10), true);
            Frames(1);
        }
    }
    static void Lift(Vec2 place) {
        Input::PutTouch(0, place, false);
        Frames(1);
    }
    void Drag(const DrawnObject& object, int dx, int dy) {
        Vec2 from = MiddleOf(object), to = At(dx, dy);
        Press(from);
        Move(from, to);
        Frames(20);
        Lift(to);
    }
    static void Tap(const DrawnObject& object) {
        Vec2 place = MiddleOf(object);
        Press(place);
        Lift(place);
    }

    Ref<Cell> center;
};
