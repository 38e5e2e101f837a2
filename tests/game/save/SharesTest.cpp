// Features that keep something in a record that they share.
#include "game/save/records/Shares.h"

#include <gtest/gtest.h>


namespace {

// The record that is shared. Its own table knows key 0 only; 5 and 7 belong to the shares
// registered below.
struct SaveData_Shelf : SharedFile<SaveData_Shelf> {
    int books = 0;
    static const SaveFields<SaveData_Shelf> fields;
};
SAVE_FIELDS(SaveData_Shelf, Key(0, &R::books))

struct SaveData_Vase {
    int flowers = 0;
    static const SaveFields<SaveData_Vase> fields;
};
SAVE_FIELDS(SaveData_Vase, Key(0, &R::flowers))

using ShelfShares = RecordShares<SaveData_Shelf>;

int shells = 0, books = 0, flowers = 0;
bool isBroken = false;
void Break() {
    if (isBroken) throw std::runtime_error("broken");
}

// The shares are registered while static objects are set up, before a test runs. Because of the
// &&, each call is reached only if the one before it returned true.
const bool kept = ShelfShares::Keep(5, "shells", &shells) &&
                  ShelfShares::Keep<SaveData_Vase>(
                      7, "vase",
                      [] {
                          Break();
                          // Without flowers there is nothing to keep, and key 7 is left out of the
                          // record.
                          return flowers ? std::optional(SaveData_Vase{flowers}) : std::nullopt;
                      },
                      [](const SaveData_Vase& saved) {
                          // An empty vase gets through even while isBroken is set, so beginning
                          // anew doesn't throw as well.
                          if (saved.flowers) Break();
                          flowers = saved.flowers;
                      }) &&
                  ShelfShares::Join(
                      "books", [](SaveData_Shelf& shelf) { shelf.books = books; },
                      [](const SaveData_Shelf& shelf) { books = shelf.books; });

// The last save is imported first, so keys that no share claims are carried along, and then the
// shares write theirs.
std::string Saved(const std::string& last) {
    SaveData_Shelf shelf;
    shelf.Import(TvSyncObject(last));
    ShelfShares::Save(shelf);
    return shelf.Export().WriteToJson();
}
void Load(const std::string& saved) {
    SaveData_Shelf shelf;
    shelf.Import(TvSyncObject(saved));
    ShelfShares::Load(&shelf);
}

class SharesTest : public testing::Test {
protected:
    SharesTest() {
        shells = books = flowers = 0;
        isBroken = false;
    }
};

TEST_F(SharesTest, EachHasItsKeyAndTheRestComesBackAsItWas) {
    Load(R"({"0":2,"5":3,"7":{"0":4,"9":"of a later vase"},"8":{"x":1}})");
    EXPECT_EQ(std::tuple(books, shells, flowers), std::tuple(2, 3, 4));
    ++shells;
    // Key 9 survives within the vase although the lambda returns a new vase that knows only its
    // flowers.
    EXPECT_EQ(Saved(R"({"0":2,"5":3,"7":{"0":4,"9":"of a later vase"},"8":{"x":1}})"),
              R"({"0":2,"8":{"x":1},"5":4,"7":{"0":4,"9":"of a later vase"}})");
    flowers = 0;
    EXPECT_EQ(Saved(R"({"7":{"0":4}})"), R"({"0":2,"5":4})");

    ShelfShares::Load(nullptr);
    EXPECT_EQ(std::tuple(books, shells, flowers), std::tuple(2, 0, 0)) << "a new player's shares are new";
}

TEST_F(SharesTest, ABrokenOneLosesNothing) {
    isBroken = true;
    // The vase throws while saving, and flowers is 0 by now, so the 4 can only come from the last
    // save.
    EXPECT_EQ(Saved(R"({"7":{"0":4}})"), R"({"0":0,"5":0,"7":{"0":4}})") << "what was saved last";

    Load(R"({"5":1,"7":{"0":4}})");
    EXPECT_EQ(std::tuple(shells, flowers), std::tuple(1, 0)) << "it begins anew, and its neighbour doesn't notice";
    isBroken = false;
    flowers = 1;
    // The vase couldn't be loaded, so its old value moves to "7 damaged" before the new one takes
    // key 7. Saving once more leaves that copy as it is.
    std::string next = Saved(R"({"5":1,"7":{"0":4}})");
    EXPECT_EQ(next, R"({"0":0,"5":1,"7 damaged":{"0":4},"7":{"0":1}})");
    EXPECT_EQ(Saved(next), R"({"0":0,"7 damaged":{"0":4},"5":1,"7":{"0":1}})");

    Load(R"({"5":"three","7":{"0":4}})");
    EXPECT_EQ(std::tuple(shells, flowers), std::tuple(0, 4)) << "a value of a wrong kind";
}

}  // namespace
