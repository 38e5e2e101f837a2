/*
 * Checks a tree of values under text or number keys, how it is stored as JSON, and the list
 * helpers laid over it. Reading damaged text returns false and leaves the object empty, while a
 * value that can't be converted throws SyncConversionError. Several tests start from the small
 * nested object that Example builds. Much of the rest fixes the exact text written, because what
 * is stored has to read back unchanged.
 */
#include "game/save/storage/TvSyncObject.h"

#include <gtest/gtest.h>

#include "engine/host/Log.h"
#include "game/save/storage/TvSyncUtils.h"

namespace {

// Rain has a number of its own so that the list test can read it once by name and once as 7.
ENUMERATION(Weather, NONE, Rain = 7, Key_B)

TvSyncObject Example() {
    TvSyncObject nested, object;
    nested.SetValue(0, 345);
    nested.SetValue(1, 7.89f);
    nested.SetValue(2, true);
    object.SetValue(0, 3);
    object.SetValue(1, 3.14159f);
    object.SetValue(2, true);
    // Comes after nested is filled: SetValue copies the top level, so entries added to nested
    // later wouldn't appear here.
    object.SetValue(3, nested);
    return object;
}

TEST(TvSyncObject, WritesAndReadsTheStoredText) {
    const char* text = R"({"0":3,"1":3.14159,"2":true,"3":{"0":345,"1":7.89,"2":true}})";
    EXPECT_EQ(Example().WriteToJson(), text);
    TvSyncObject back(text);
    EXPECT_EQ(back.GetInt(0), 3);
    EXPECT_EQ(back.GetFloat(1), 3.14159f);
    EXPECT_TRUE(back.GetBool(2));
    EXPECT_EQ(back.WriteToJson(), text);
}

TEST(TvSyncObject, TextsKeepEveryLetter) {
    // A \x escape takes in every hex digit that follows, so the ~ also serves to end \x7f.
    std::string letters = "a\"\\/\b\f\n\r\t\x01\x7f~ä中🐉";
    TvSyncObject object;
    object.SetValue("k", letters);
    // The stored text is plain ASCII. The last sign, U+1F409, lies above U+FFFF and therefore
    // becomes the pair d83d dc09.
    EXPECT_EQ(object.WriteToJson(), R"({"k":"a\"\\/\b\f\n\r\t\u0001\u007f~\u00e4\u4e2d\ud83d\udc09"})");
    EXPECT_EQ(TvSyncObject(object.WriteToJson()).GetString("k"), letters);
    // Half a pair without its partner becomes the replacement character, and the text behind it is
    // kept.
    EXPECT_EQ(TvSyncObject(R"({"k":"\ud83d!"})").GetString("k"), "\uFFFD!");
}

TEST(TvSyncObject, FloatsReadBackAsTheyWere) {
    struct {
        float value;
        // Exponents appear from 1E+08 upwards and below 0.0001. The float nearest to 0.123456789
        // is 0.12345679104..., so its nine digits end in 791.
        const char* text;
    } cases[] = {{100, "100"},         {-2.56f, "-2.56"},
                 {0.1f, "0.1"},        {1e8f, "1E+08"},
                 {1e-5f, "1E-05"},     {0.0001f, "0.0001"},
                 {1234567, "1234567"}, {16777216, "16777216"},
                 {1.5e8f, "1.5E+08"},  {0.123456789f, "0.123456791"},
                 {1e30f, "1E+30"}};
    for (auto [value, text] : cases) {
        TvSyncObject object;
        object.SetValue(0, value);
        std::string json = object.WriteToJson();
        // Doubled braces stand for single ones in the format, so 100 gives {"0":100}.
        EXPECT_EQ(json, fmt::format("{{\"0\":{}}}", text));
        EXPECT_EQ(TvSyncObject(json).GetFloat(0), value) << json;
    }
    TvSyncObject endless;
    // JSON has no way to write infinity, so 0 is stored in its place.
    endless.SetValue(0, INFINITY);
    EXPECT_EQ(endless.WriteToJson(), R"({"0":0})");
}

TEST(TvSyncObject, OddNumbersReadAsZero) {
    // Bare words such as NaN or 1.2.3 don't make the text damaged: the entries behind them are
    // still read.
    TvSyncObject object(R"({"a":3000000000,"b":NaN,"c":1.2.3,"d":-5,"e":1e2,"a":1})");
    EXPECT_EQ(object.GetInt("b"), 0);
    EXPECT_EQ(object.GetFloat("c"), 0);
    EXPECT_EQ(object.GetInt("d"), -5);
    EXPECT_EQ(object.GetInt("e"), 100);
    EXPECT_EQ(object.GetKeys().front(), "a");  // repeated: its first place, its last value
    EXPECT_EQ(object.GetInt("a"), 1);
}

TEST(TvSyncObject, DamagedTextsAreTold) {
    for (const char* text : {"", "[1]", "{", R"({"a":1)", R"({"a" 1})", R"({"a":})", R"({"a":"x})", R"({"a":"\u12"})",
                             R"({"a":"\)", R"({a:1})", R"({"a":1}x)", R"({"a":1,})"}) {
        // Filled beforehand, so that the check for emptiness shows a failed read also wipes what
        // was there.
        TvSyncObject object = Example();
        EXPECT_FALSE(object.ReadFromJson(text)) << text;
        EXPECT_TRUE(object.IsEmpty());
    }
    // Spaces, lists and null are allowed inside; it is only as the outermost value that a list was
    // refused above.
    EXPECT_TRUE(TvSyncObject().ReadFromJson(" { \"a\" : [ 1 , { } ] , \"b\" : null } "));
    // A reader that calls itself for each level would run out of stack here; it has to give up
    // with false instead.
    std::string deep;
    for (int i = 0; i < 100000; ++i) deep += R"({"a":)";
    EXPECT_FALSE(TvSyncObject().ReadFromJson(deep));
}

TEST(TvSyncObject, ConvertsOrThrowsButNeverForAMissingKey) {
    TvSyncObject object(
        R"({"int":1,"half":2.5,"text":"abc","number":" 42 ","map":{},"null":null,"long":"-9000000000"})");
    EXPECT_EQ(object.GetInt("half"), 2);
    EXPECT_EQ(object.GetInt("number"), 42);
    EXPECT_EQ(object.GetLong("long"), -9000000000);
    EXPECT_EQ(object.GetULong("long"), 0u);
    // The getters differ: text that is no number gives 0 as a long but throws as an int.
    EXPECT_EQ(object.GetLong("text"), 0);
    EXPECT_EQ(object.GetInt("null"), 0);
    EXPECT_FALSE(object.GetBool("missing"));
    EXPECT_THROW(object.GetBool("int"), SyncConversionError);
    EXPECT_THROW(object.GetInt("text"), SyncConversionError);
    EXPECT_THROW(object.GetFloat("map"), SyncConversionError);
    // GetValue wants the stored type itself, so the 2.5 that GetInt turned into 2 throws here.
    EXPECT_THROW(object.GetValue<int>("half"), SyncConversionError);
}

TEST(TvSyncObject, CopiesAreOwnAndReferencesShared) {
    TvSyncObject object = Example(), copy = object;
    // The reference reaches into object itself. The copy was made in depth and still has 345.
    object.GetSyncObjectReference(3).SetValue(0, 1);
    EXPECT_EQ(copy.GetSyncObject(3).GetInt(0), 345);
    EXPECT_EQ(object.GetSyncObject(3).GetInt(0), 1);
    // GetSyncObject hands out a copy, so this 2 is lost and 1 remains.
    object.GetSyncObject(3).SetValue(0, 2);
    EXPECT_EQ(object.GetSyncObject(3).GetInt(0), 1);

    // Set as a value, the top level is copied and what is nested shared.
    TvSyncObject holder;
    holder.SetValue("held", object);
    object.SetValue(0, 99);
    // Shows through in holder as 98, whereas the 99 set on the top level doesn't: there holder
    // keeps its 3.
    object.GetSyncObjectReference(3).SetValue(0, 98);
    EXPECT_EQ(holder.GetSyncObject("held").GetInt(0), 3);
    EXPECT_EQ(holder.GetSyncObject("held").GetSyncObject(3).GetInt(0), 98);

    // Key 0 holds a number by now. Asking for an object there gives an empty one and logs one
    // error, counted from zero.
    Log::Clear();
    EXPECT_TRUE(object.GetSyncObject(0).IsEmpty());
    EXPECT_EQ(Log::ErrorCount(), 1);
}

TEST(TvSyncObject, PatchesMergeEntryByEntry) {
    struct {
        const char *object, *patch, *result;
    } cases[] = {{R"({"1":1,"2":2})", "{}", "{}"},
                 {R"({"1":1,"3":{"0":1}})", R"({"3":{}})", R"({"1":1,"3":{}})"},
                 {R"({"1":{"0":1}})", R"({"1":5})", R"({"1":5})"},
                 {R"({"1":7})", R"({"1":{"0":2}})", R"({"1":{"0":2}})"},
                 {R"({"1":{"0":1,"1":{"5":5}},"2":2})", R"({"1":{"1":{"6":6}},"4":{"a":1}})",
                  R"({"1":{"0":1,"1":{"5":5,"6":6}},"2":2,"4":{"a":1}})"}};
    for (auto [object, patch, result] : cases) {
        TvSyncObject patched(object);
        patched.ApplyPatch(TvSyncObject(patch));
        EXPECT_EQ(patched.WriteToJson(), result);
    }
    TvSyncObject object;
    // The maps on the way to 1, 2, 3 are created as needed, and the next insertion joins the same
    // map 1 without disturbing them.
    object.InsertValue(5, {1, 2, 3});
    object.InsertValue(Example(), {1, 4});
    EXPECT_EQ(object.GetSyncObject(1).GetSyncObject(4).GetInt(0), 3);
    EXPECT_EQ(object.GetSyncObject(1).GetSyncObject(2).GetInt(3), 5);
}

TEST(TvSyncObject, FindsAmongThousandsAndKeepsTheirOrder) {
    TvSyncObject object;
    // Keys are multiples of 37, so 1 must not be found, and the last one is 184963.
    for (int i = 0; i < 5000; ++i) object.SetValue(i * 37, i);
    for (int i = 0; i < 5000; ++i) ASSERT_EQ(object.GetInt(i * 37), i);
    EXPECT_FALSE(object.ContainsKey(1));
    EXPECT_EQ(object.GetKeys()[4999], std::to_string(4999 * 37));
    EXPECT_EQ(TvSyncObject(object).GetInt(37), 1);
}

TEST(TvSyncUtils, ListsReadByPosition) {
    TvSyncObject object;
    // A list is stored as a map from position to value, with enumerations under their names.
    object.SetValue(1, TvSyncUtils::SerializeList(std::vector{Weather::Rain, Weather::Key_B}));
    EXPECT_EQ(object.WriteToJson(), R"({"1":{"0":"Rain","1":"Key_B"}})");
    EXPECT_EQ(TvSyncUtils::TryDeserializeList<Weather>(object, 1), (std::vector{Weather::Rain, Weather::Key_B}));
    EXPECT_TRUE(TvSyncUtils::TryDeserializeList<int>(object, 2).empty());
    TvSyncObject gap(R"({"1":{"0":5,"2":6}})");
    // Two entries mean that positions 0 and 1 are read: 5, then 0 for the missing one. The 6 at
    // position 2 isn't reached.
    EXPECT_EQ(TvSyncUtils::TryDeserializeList<int>(gap, 1), (std::vector{5, 0}));
    EXPECT_EQ(TvSyncUtils::TryDeserializeList<Weather>(TvSyncObject(R"({"1":{"0":7}})"), 1).front(), Weather::Rain);
    EXPECT_THROW(TvSyncUtils::TryDeserializeList<Weather>(TvSyncObject(R"({"1":{"0":"Q9"}})"), 1), SyncConversionError);
}

}  // namespace
