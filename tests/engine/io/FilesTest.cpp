/*
 * Checks file operations and stored preferences on the real disk. The fixture points Files at a
 * temporary folder and makes Preferences forget what it held, since both are static and outlive a
 * single test. The preference tests call Reload between writing and reading, so that the values
 * have to come back from Preferences.json and not from memory.
 */
#include "engine/io/Files.h"

#include <gtest/gtest.h>

#include "engine/host/Log.h"
#include "engine/io/Preferences.h"

namespace {

// A data folder of its own.
class FilesTest : public testing::Test {
protected:
    FilesTest() {
        // The folder has to be set first, so that what is read after the Reload comes from the new
        // place.
        Files::SetDataFolder(folder);
        Preferences::Reload();
    }
    ~FilesTest() override { std::filesystem::remove_all(folder); }

    // The process id keeps test runs at the same time out of each other's folder.
    Files::Path folder = std::filesystem::temp_directory_path() / fmt::format("kessary_files_{}", getpid());
};

TEST_F(FilesTest, WritesMovesAndCopies) {
    Files::Path a = folder / "deep/er/a.txt", b = folder / "deep/er/b.txt";
    ASSERT_TRUE(Files::Write(a, "one"));
    // Four bytes with a zero at the end: the length counts, not the terminator, and a second Write
    // replaces the first.
    ASSERT_TRUE(Files::Write(a, std::string("two\0", 4)));
    EXPECT_EQ(Files::Read(a), std::string("two\0", 4));
    EXPECT_TRUE(Files::Copy(a, b));
    EXPECT_FALSE(Files::Move(a, b)) << "must not replace";
    EXPECT_EQ(Files::List(folder / "deep/er"), (std::vector<Files::Path>{a, b}));
    EXPECT_TRUE(Files::Delete(b));
    EXPECT_TRUE(Files::Delete(b)) << "what isn't there counts as deleted";
    EXPECT_TRUE(Files::Move(a, b));
    EXPECT_FALSE(Files::Read(a));
    EXPECT_THROW(Files::List(folder / "none"), std::filesystem::filesystem_error);
    // Without the flag a folder that still holds something stays.
    EXPECT_FALSE(Files::DeleteFolder(folder / "deep", false));
    EXPECT_TRUE(Files::DeleteFolder(folder / "deep", true));
}

TEST_F(FilesTest, PreferencesKeepValuesAndKinds) {
    Preferences::SetInt("int", 7);
    Preferences::SetFloat("float", 4.99f);
    // A whole number stored as a float has to come back as a float, though it could be written
    // like an int.
    Preferences::SetFloat("whole", 5);
    Preferences::SetText("text", "龙 \"7\"\n");
    Preferences::SetInt("zero", 0);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("int"), 7);
    EXPECT_EQ(Preferences::GetFloat("float"), 4.99f);
    EXPECT_EQ(Preferences::GetFloat("whole"), 5);
    EXPECT_EQ(Preferences::GetText("text"), "龙 \"7\"\n");
    // A stored zero is not the same as a missing value.
    EXPECT_TRUE(Preferences::Has("zero"));
    EXPECT_EQ(Preferences::GetText("int", "none"), "none") << "a value of another kind reads as missing";
    Preferences::Delete("int");
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("int"));
    Preferences::DeleteAll();
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("text"));
}

TEST_F(FilesTest, PreferencesChangedTogetherAreStoredInOneStep) {
    Preferences::Together([&] {
        Preferences::SetInt("value", 1);
        // Inside Together nothing reaches the disk yet, so a crash halfway could not leave the
        // value without its key.
        EXPECT_FALSE(Files::Exists(folder / "Preferences.json"));
        Preferences::SetText("its key", "value");
    });
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetText("its key"), "value");
}

TEST_F(FilesTest, BrokenPreferencesStartAnewAndStayBeside) {
    // Cut off before the closing brace. It is written after the fixture's Reload, so the test
    // relies on the file being read no sooner than the first access.
    Files::Write(folder / "Preferences.json", "{\"a\": 1");
    EXPECT_EQ(Preferences::GetInt("a", 3), 3);
    Preferences::SetInt("a", 2);
    EXPECT_EQ(Files::Read(folder / "Preferences.json.broken"), "{\"a\": 1");
}

}  // namespace
