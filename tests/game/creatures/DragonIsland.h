// The empty island with dragons of the test's own kind, which merges and harvests.
#pragma once

#include "features/creatures/Monster.h"
#include "features/creatures/MonsterDefinition.h"
#include "tests/game/objects/IslandTest.h"

// Gives tests an island with a dragon kind, a flower to harvest and the honey it yields.
// DragonKind puts a kind together from tables, a template and an optional recipe, and loads the
// definitions last, because they are read from what was added before. Hatch then makes a dragon of
// such a kind.
class DragonIsland : public IslandTest {
protected:
    DragonIsland() {
        DragonKind("Test_Dragon");
        Kind("Test_Honey");
        Kind("Test_Flower", {{"Harvest Loot", "Test_Honey"}, {"Harvest Seconds", "1"}, {"Harvest Charges", ""}});
    }

    static const MonsterDefinition& DragonKind(const std::string& name, Cells row = {}, Cells recipe = {}) {
        // Recipes of an earlier kind are dropped here, so a kind with a recipe has to be made
        // last.
        MatchRecipe::CleanUp();
        if (!recipe.empty()) {
            recipe.emplace_back("Match Input Item", name);
            AddTable("_Data_Test", {recipe});
            MatchRecipe::LoadComboData({"_Data_Test"});
        }
        Cells own{{"Prefab", name},   {"iLvl", "1"},       {"Harvests", "x"},    {"Harvest Multiplier", "1"},
                  {"Type", "Normal"}, {"Walk Speed", "9"}, {"Carry Speed", "9"}, {"Work Capacity", "60"},
                  {"Can Drag", "x"},  {"Can Select", "x"}, {"Saves", "x"},       {"Dragon Power", "1"}};
        row.insert(row.end(), own.begin(), own.end());
        AddTable("_Data_Monster Definitions", {row});
        Templates::AddText(fmt::format(R"(<node name="{}"><Monster/><SpriteRenderer picture="board|Grass1"/>
            <BoxCollider size="1,1"/></node>)",
                                       name),
                           "test");
        MonsterDefinition::LoadMonsterDefs();
        return *MonsterDefinition::Of(MatchObjectDefinition::Find(name));
    }
    Monster& Hatch(int dx, int dy, const std::string& kind = "Test_Dragon") {
        DrawnObject* made = DrawnObject::Create(kind);
        made->SetRootPosition(Place(dx, dy).Center);
        // Two frames let the new object start before its Monster is used.
        Frames(2);
        return *made->Get<Monster>();
    }
    // Takes seconds, at 60 frames each, where GameTest::Until takes frames.
    static bool Until(const std::function<bool()>& test, int seconds = 20) {
        return GameTest::Until(test, seconds * 60);
    }
};
