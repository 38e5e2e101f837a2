/*
 * Pins down the stored form of records: the JSON that the field tables write and read, and the
 * bytes of the binary streams. Part and Whole use the forms a field can take, so an export shows
 * how each is written and an import how it is read back. The literals matter more than the round
 * trips: code that still reads its own output but no longer matches a literal has changed the form
 * in which data is saved.
 */
#include <gtest/gtest.h>

#include "engine/io/Base64.h"
#include "game/save/records/SaveFields.h"
#include "game/save/records/SmallRecords.h"
#include "game/save/records/TvBinaryStreams.h"

namespace {

// Fish is 4 and so Bird is 5, which tells the stored number apart from the position in the list.
ENUMERATION(Kind, NONE, Fish = 4, Bird)

struct Part {
    std::string id;
    int count = 0;
    static const SaveFields<Part> fields;
};
SAVE_FIELDS(Part, Key(0, &R::id), Key(1, &R::count))

// One of each form.
struct Whole {
    bool flag = false;
    int64_t time = 0;
    Kind kind = Kind::NONE, named = Kind::NONE;
    Vec3 place;
    Part own;
    std::optional<Part> maybe{}, kept{};
    bool hasTaps = false;
    int taps = 0, firstTaps = 0;
    std::vector<Kind> kinds;
    std::vector<Part> parts, byId;
    std::vector<std::shared_ptr<Part>> shared;
    std::vector<int> marks{-1, -1};
    int asText = 0;
    int seen = 0;
    static const SaveFields<Whole> fields;
};
// The keys appear in the JSON in the order of this list. On import, key 8 settles hasTaps: true
// when it is present, false when it is missing. Key 9 merely follows that flag. Custom has no
// export half and so adds nothing to the JSON.
SAVE_FIELDS(Whole, Constant(-1, 2), Key(0, &R::flag), Key(1, &R::time), Key(2, &R::kind), Key(3, &R::named).ByName(),
            Key(4, &R::place), Key(5, &R::own), Key(6, &R::maybe), Key(7, &R::kept).Always(),
            Key(8, &R::taps).When(&R::hasTaps), Key(9, &R::firstTaps).While(&R::hasTaps), Key(10, &R::kinds),
            Key(11, &R::parts), Key(12, &R::byId).KeyedBy(&Part::id).IfAny(),
            Key(13, &R::shared).KeyedBy([](const Part& part) { return part.count; }),
            Key(14, &R::marks).Missing({-1, -1}), Key(15, &R::asText).AsText(),
            Custom<R>{nullptr, [](R& record, const TvSyncObject& data) { record.seen = data.GetCount(); }})

TEST(SaveFields, ServeBothWays) {
    Whole whole;
    // Keys 6 and 12 are left out because they are empty, 8 and 9 because hasTaps is false. Key 7
    // is written as {} because of Always. The 64-bit time is stored as text.
    EXPECT_EQ(Whole::fields.Export(whole).WriteToJson(),
              R"({"-1":2,"0":false,"1":"0","2":0,"3":"NONE","4":{"x":0,"y":0,"z":0},"5":{"0":"","1":0},"7":{},"10":{},)"
              R"("11":{},"13":{},"14":{"0":-1,"1":-1},"15":"0"})");

    // The values follow the order in which Whole declares its members. The 77 is asText, and seen
    // keeps its 0.
    whole = {true,
             int64_t(1) << 40,
             Kind::Bird,
             Kind::Fish,
             {1, 2.5f, 3},
             {"own", 1},
             Part{"maybe", 2},
             Part{"kept", 3},
             true,
             4,
             5,
             {Kind::Fish, Kind::Bird},
             {{"a", 1}, {"b", 2}},
             {{"x", 7}, {"", 8}, {"x", 9}, {"y", 10}},
             {std::make_shared<Part>(Part{"s", -6})},
             {1},
             77};
    std::string text = Whole::fields.Export(whole).WriteToJson();
    // Two of the four parts in byId remain: the one without an id is left out, and the second "x"
    // replaces the first, so that x holds 9.
    EXPECT_EQ(
        text,
        R"({"-1":2,"0":true,"1":"1099511627776","2":5,"3":"Fish","4":{"x":1,"y":2.5,"z":3},)"
        R"("5":{"0":"own","1":1},"6":{"0":"maybe","1":2},"7":{"0":"kept","1":3},"8":4,"9":5,)"
        R"("10":{"0":"Fish","1":"Bird"},"11":{"0":{"0":"a","1":1},"1":{"0":"b","1":2}},)"
        R"("12":{"x":{"0":"x","1":9},"y":{"0":"y","1":10}},"13":{"-6":{"0":"s","1":-6}},"14":{"0":1},"15":"77"})");
    Whole back;
    Whole::fields.Import(back, TvSyncObject(text));
    // The keys 0 to 15 and the constant's -1.
    EXPECT_EQ(back.seen, 17);
    EXPECT_EQ(Whole::fields.Export(back).WriteToJson(), text);
}

TEST(SaveFields, MissingKeysReadAsDefaults) {
    // The record is filled beforehand, so a field that import merely skipped would show its old
    // value.
    Whole whole;
    whole.taps = 3;
    whole.hasTaps = true;
    whole.parts.resize(2);
    whole.own.count = 5;
    whole.kept = Part{"kept", 1};
    whole.marks.clear();
    Whole::fields.Import(whole, TvSyncObject(R"({"6":{},"9":8,"11":{"0":{"1":5},"2":{"1":6}}})"));
    EXPECT_FALSE(whole.maybe);  // empty counts as absent
    // Key 7 is missing too, yet a field with Always still holds a part.
    EXPECT_TRUE(whole.kept);
    EXPECT_FALSE(whole.hasTaps);
    EXPECT_EQ(whole.firstTaps, 0);  // read only with its flag
    EXPECT_EQ(whole.own.count, 0);
    EXPECT_EQ(whole.marks, (std::vector{-1, -1}));
    ASSERT_EQ(whole.parts.size(), 2u);  // by position: the third is none of them
    EXPECT_EQ(whole.parts[0].count, 5);
    // Two keys make two places. There is no key 1, so the second place gets a default part.
    EXPECT_EQ(whole.parts[1].count, 0);
}

TEST(SaveFields, AWrongKindTellsWhereItStands) {
    Whole whole;
    try {
        Whole::fields.Import(whole, TvSyncObject(R"({"11":{"0":{"1":"many"}}})"));
        FAIL();
    } catch (const SyncConversionError& error) {
        // The path names the key of the field, then of the element, then of the count within it.
        EXPECT_TRUE(std::string(error.what()).starts_with("11/0/1: ")) << error.what();
    }
}

TEST(SmallRecords, StoredForms) {
    EXPECT_EQ(SaveData_TimeStamp::fields.Export({258}).WriteToJson(), R"({"0":"258"})");
    // The empty third member leaves no key.
    EXPECT_EQ(SaveData_Timer::fields.Export({1.5f, 3, {}}).WriteToJson(), R"({"0":1.5,"1":3})");
    SaveData_PermaCostIncs costs;
    costs.PermaIncrements.Add("egg", 3);
    TvSyncObject stored = SaveData_PermaCostIncs::fields.Export(costs);
    EXPECT_EQ(stored.WriteToJson(), R"({"0":{"egg":3}})");
    SaveData_PermaCostIncs back;
    SaveData_PermaCostIncs::fields.Import(back, stored);
    EXPECT_EQ(back.PermaIncrements["egg"], 3);
}

TEST(BinaryStreams, ByteForByte) {
    TvBinaryWriter w;
    w.Write(18);
    w.Write(true);
    w.Write(1.0f);
    w.Write("");
    w.Write(std::vector<std::string>{"a"});
    w.Write(int64_t(-2));
    w.Write(Vec3{1, 2, 3});
    w.Write(std::string(200, 'x'));
    // In order: 18 in four bytes, lowest first; true in one; the float in four; the empty text as
    // a length of 0; four zero bytes and a count of 1 for the list; then the length 1 and the
    // letter. The 20 is given because the literal would otherwise end at its first zero byte.
    EXPECT_EQ(w.Bytes().substr(0, 20), std::string("\x12\0\0\0\1\0\0\x80\x3F\0\0\0\0\0\1\0\0\0\1a", 20));
    // The int64_t fills bytes 20 to 27 and the Vec3 28 to 39, so the long text begins at 40. Its
    // length takes seven bits a byte, lowest first: 0xC8 is 72 with the bit for "more follows",
    // and 0x01 adds 128, which makes 200.
    EXPECT_EQ(w.Bytes().substr(40, 2), "\xC8\x01");

    TvBinaryReader r(w.Bytes());
    EXPECT_EQ(r.Read<int>(), 18);
    EXPECT_EQ(r.Read<bool>(), true);
    EXPECT_EQ(r.Read<float>(), 1.0f);
    EXPECT_EQ(r.Read<std::string>(), "");
    EXPECT_EQ(r.ReadList<std::string>(), std::vector<std::string>{"a"});
    EXPECT_EQ(r.Read<int64_t>(), -2);
    EXPECT_EQ(r.Read<Vec3>(), (Vec3{1, 2, 3}));
    EXPECT_EQ(r.Read<std::string>().size(), 200u);
    EXPECT_THROW(r.Read<bool>(), std::runtime_error);
}

TEST(BinaryStreams, LengthsAreCheckedAgainstWhatIsLeft) {
    // A count of 2147483647 with nothing behind it.
    EXPECT_THROW(TvBinaryReader(std::string("\0\0\0\0\xFF\xFF\xFF\x7F", 8)).ReadList<int>(), std::runtime_error);
    // The length is again 2147483647, but only three letters follow.
    EXPECT_THROW(TvBinaryReader("\xFF\xFF\xFF\xFF\x07xyz").Read<std::string>(), std::runtime_error);
    // Each byte says that another follows, so the length never ends.
    EXPECT_THROW(TvBinaryReader("\xFF\xFF\xFF\xFF\xFF\xFF").Read<std::string>(), std::runtime_error);
    // A count of -1 reads as an empty list and isn't an error.
    EXPECT_TRUE(TvBinaryReader(std::string("\0\0\0\0\xFF\xFF\xFF\xFF", 8)).ReadList<int>().empty());
    EXPECT_TRUE(TvBinaryReader("\x02").Read<bool>());
}

}  // namespace
