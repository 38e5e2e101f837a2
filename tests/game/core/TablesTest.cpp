// Table texts, their cells and what is wrong with them.
#include <gtest/gtest.h>

#include "engine/resources/Resources.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/tables/WeightedPicks.h"
#include "game/economy/CurrencyID.h"

// Builds table texts line by line and checks how they become rows, cells and typed values. The
// tests go from a whole text, through named resources and ReadTables, down to single cells. What
// can't be read gives a fallback value or is left out, and the error count of the log shows how
// much of it was reported.
static std::string Lines(std::initializer_list<const char*> lines) {
    std::string text;
    for (const char* line : lines) text.append(line).append("\r\n");
    return text;
}

class TablesTest : public testing::Test {
protected:
    void TearDown() override {
        Resources::Clear();
    }
};

TEST_F(TablesTest, ReadsCellsOfEachKind) {
    // Here d: holds a cell, e:1 stands for one empty cell and m:2 for a cell made of the next two
    // lines. Row 1 thus has Speed, 5 and an empty Note.
    ExcelTextDatabase table(Lines({"Num Columns: 3", "Variable", "Value", "Note", "ROW:1", "d:Speed", "d:5", "e:1",
                                   "ROW:2", "d:Intro", "m:2", "Hello", "World", "e:0", "d:", ""}),
                            "test");
    ASSERT_EQ(table.Rows.size(), 2u);
    EXPECT_EQ(int(table.Rows[0]["Value"]), 5);
    EXPECT_EQ(table.Rows[0]["Note"].ColumnHeader(), "(unknown)");
    EXPECT_EQ(table.Rows[1]["Value"].String(), "Hello\r\nWorld");
    EXPECT_FALSE(table.Rows[1].HasColumn("value"));
    EXPECT_EQ(table.Rows[0].Optional("Value").IntOr(7), 5);
    for (const char* empty : {"Note", "No such column"}) EXPECT_EQ(table.Rows[0].Optional(empty).IntOr(7), 7) << empty;
    EXPECT_EQ(table.GetTwoColumnDictionary("Variable", "Value")["Speed"].Int32(), 5);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(TablesTest, ABadTableEndsOnlyItself) {
    Resources::AddText("game_data/_Data_A",
                       Lines({"Num Columns: 1", "Name", "ROW:1", "d:a", "ROW:2", "e:2", "ROW:3", "d:lost"}));
    Resources::AddText("game_data/_Data_B", Lines({"Num Columns: 1", "Title", "ROW:1", "d:b"}));
    ExcelTextDatabase table({"_Data_A", "_Data_Missing", "_Data_B"});
    // The e:2 claims two cells in a table of one column, which ends _Data_A after its first row;
    // the other row comes from _Data_B.
    ASSERT_EQ(table.Rows.size(), 2u);
    EXPECT_EQ(table.Rows[1]["Name"].String(), "b");
    EXPECT_EQ(table.Rows[1].ResourceName(), "_Data_B");
    EXPECT_EQ(Log::ErrorCount(), 1);
}

TEST_F(TablesTest, ABadRowIsLeftOutAndTheFirstOfItsKeyStays) {
    Resources::AddText("game_data/_Data_A",
                       Lines({"Num Columns: 2", "Name", "Weights", "ROW:1", "d:a", "d:1_1", "ROW:2", "e:1", "d:2_1",
                              "ROW:3", "d:b", "d:odd", "ROW:4", "d:a", "d:3_1", "ROW:5", "d:c", "d:4_1"}));
    UberDictionary<std::string, std::unique_ptr<WeightI>> read;
    ReadTables({"_Data_A"}, "Name",
               [&](const ExcelRow& row) { read.Add(row["Name"], std::make_unique<WeightI>(row["Weights"])); });
    // Row 2 has no name, row 3 no readable weights, and row 4 repeats a; its weights 3_1 don't
    // replace 1_1.
    EXPECT_EQ(read.Keys(), (std::vector<std::string>{"a", "c"}));
    EXPECT_TRUE(read["a"]->Contains(1));
    EXPECT_EQ(Log::ErrorCount(), 2);
}

TEST_F(TablesTest, CellsConvertOrGiveTheirFailureValue) {
    auto cell = [](const char* text) { return ExcelCell(text, "Column"); };
    EXPECT_EQ(int(cell(" 12 ")), 12);
    // As whole numbers, fractions and thousands commas give 0; a float takes the comma.
    EXPECT_EQ(int(cell("12.5")), 0);
    EXPECT_EQ(int(cell("1,000")), 0);
    EXPECT_EQ(float(cell("1,000.5")), 1000.5f);
    for (const char* yes : {"x", "X", "TRUE", "t", "1"}) EXPECT_TRUE(bool(cell(yes))) << yes;
    for (const char* no : {"yes", " 1", "", "0"}) EXPECT_FALSE(bool(cell(no))) << no;

    ExcelCell numbers("1;2, 3");
    EXPECT_EQ(std::vector<int>(numbers), (std::vector{1, 2, 3}));
    EXPECT_EQ(numbers.String(), "1,2, 3");
    // An empty part spoils a list of numbers, while a list of texts keeps it.
    EXPECT_TRUE(cell("1,,2").IntArray().empty());
    EXPECT_EQ(cell(" a ,,b").StringArray(), (std::vector<std::string>{"a", "", "b"}));

    std::optional<RangeI> range = cell("3, 7");
    ASSERT_TRUE(range);
    EXPECT_EQ(range->ToReadableString(), "3-7");
    EXPECT_EQ(cell("5").ReadRangeF()->Max, 5);
    // A range is one number, or two with a comma between them.
    EXPECT_FALSE(cell("1,2,3").ReadRangeI() || cell("3;7").ReadRangeI() || cell("").ReadRangeI());

    // A pair without its second number gets 0; a third number, as below, empties the whole result.
    EXPECT_EQ(cell("1,2|3").Matrix(), (std::vector<std::array<int, 2>>{{1, 2}, {3, 0}}));
    EXPECT_TRUE(cell("1,2,3").Matrix().empty());
    EXPECT_EQ(cell("1,2|3,4;5,6").MatrixList().size(), 2u);
    // Here extra numbers are dropped instead: 3,4,5,9 gives (3, 4, 5).
    EXPECT_EQ(cell("0,1.5,2|3,4,5,9").PosMatrix(), (std::vector<Vec3>{{0, 1.5f, 2}, {3, 4, 5}}));
    EXPECT_EQ(cell("1;2").Vec3Value(), Vec3(1, 2, 0));
    EXPECT_EQ(cell("1.5").Vec3Value(), Vec3());
    EXPECT_EQ(cell("Stone").Enum<CurrencyID>("test"), CurrencyID::Stone);
    EXPECT_EQ(cell("stone").Enum<CurrencyID>("test"), CurrencyID::NONE);
    EXPECT_EQ(cell("Stone, Energy").EnumList<CurrencyID>(), (std::vector{CurrencyID::Stone, CurrencyID::Energy}));
    // One unknown name empties the whole list, though Stone is known.
    EXPECT_TRUE(cell("Stone,Nope").EnumList<CurrencyID>().empty());
}
