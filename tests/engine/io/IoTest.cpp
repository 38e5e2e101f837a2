/*
 * Checks the encoders, the cipher, the digests and the SQLite wrapper at their edges. The first
 * four are tested by round trips, fixed results and damaged input; a refusal shows as nullopt,
 * which differs from an empty result. The database tests share a fixture that opens a fresh file
 * with one table, and there failures arrive as SqliteError.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/io/Base64.h"
#include "engine/io/Cipher.h"
#include "engine/io/Digest.h"
#include "engine/io/Gzip.h"
#include "engine/io/Sqlite.h"

namespace fs = std::filesystem;

namespace {

TEST(Base64, TakesOnlyExactTexts) {
    struct {
        std::string bytes;
        const char* text;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\0\xff\xfe", 3), "AP/+"}};
    // The last case holds a zero byte and reaches both special characters: 00 ff fe splits into
    // the six-bit values 0, 15, 63 and 62, which are A, P, / and +.
    for (auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64::Encode(bytes), text);
        EXPECT_EQ(Base64::Decode(text), bytes);
    }
    // Among these are missing padding, white space, data after padding, a character of the URL
    // alphabet and padding without data.
    for (const char* broken : {"Zg", "Zg=", "Zg==\n", " Zm9v", "Z===", "Zg==Zg==", "Zm9-", "===="})
        EXPECT_EQ(Base64::Decode(broken), std::nullopt) << broken;
}

TEST(Gzip, RefusesDamageAndWhatUnfoldsTooFar) {
    std::string text;
    for (int i = 0; i < 50000; ++i) text += std::to_string(i * 7919);
    std::string gzip = Gzip::Compress(text);
    EXPECT_TRUE(Gzip::IsGzip(gzip));
    // The second argument is the largest size allowed for the result: the exact size passes, one
    // byte less is refused.
    EXPECT_EQ(Gzip::Decompress(gzip, text.size()), text);
    EXPECT_EQ(Gzip::Decompress(gzip, text.size() - 1), std::nullopt);
    // The limit of 16 MB is far above the text's size, which is below 450,000 bytes, so here and
    // below the damage itself has to be noticed.
    EXPECT_EQ(Gzip::Decompress(gzip.substr(0, gzip.size() - 1), 1 << 24), std::nullopt);
    gzip[gzip.size() / 2] ^= 1;
    EXPECT_EQ(Gzip::Decompress(gzip, 1 << 24), std::nullopt);
    EXPECT_EQ(Gzip::Decompress("no gzip", 100), std::nullopt);
    EXPECT_EQ(Gzip::Decompress(Gzip::Compress(""), 100), "");
}

TEST(Cipher, FillsWholeBlocksAndLooksDifferentEachTime) {
    Cipher cipher("0123456789abcdef0123456789abcdef", "fedcba9876543210");
    for (size_t length : {0, 1, 15, 16, 17}) {
        std::string text(length, 'x'), secret = cipher.Encrypt(text);
        // Padding is added even to a full block: 0 and 15 bytes become 16, while 16 and 17 become
        // 32.
        EXPECT_EQ(secret.size(), length / 16 * 16 + 16);
        EXPECT_EQ(cipher.Decrypt(secret), text);
    }
    EXPECT_NE(cipher.Encrypt("same"), cipher.Encrypt("same"));
    // Eleven bytes are no multiple of 16. Since even an empty text encrypts to one block, an empty
    // secret is refused as well.
    EXPECT_EQ(cipher.Decrypt("not a block"), std::nullopt);
    EXPECT_EQ(cipher.Decrypt(""), std::nullopt);
    EXPECT_THROW(Cipher("short", "fedcba9876543210"), std::invalid_argument);
}

TEST(Digest, KnownValues) {
    EXPECT_EQ(Digest::Md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(Digest::Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    // A missing file must not pass for an empty one, which has a digest too.
    EXPECT_EQ(Digest::Md5OfFile("no such file"), std::nullopt);
}

class SqliteTest : public testing::Test {
protected:
    SqliteTest() {
        // An earlier process with the same id may have left its folder behind.
        fs::remove_all(folder);
        fs::create_directories(folder);
        database.Open(file);
        database.Run("CREATE TABLE things (name TEXT PRIMARY KEY, size INTEGER NOT NULL)");
    }
    ~SqliteTest() override { fs::remove_all(folder); }

    // The order matters: file is built from folder, so folder must be declared before it.
    fs::path folder = fs::temp_directory_path() / fmt::format("sqlite_test_{}", getpid()), file = folder / "things.db";
    Sqlite database;
};

TEST_F(SqliteTest, KeepsValuesOfEachKind) {
    // Quotes and a zero byte inside the text show that values are bound with their length and not
    // pasted into the statement.
    std::string odd = std::string("it's\0 \"odd\"", 11);
    EXPECT_EQ(database.Run("INSERT INTO things VALUES (@name, @size)", {{"name", odd}, {"size", int64_t(1) << 40}}), 1);
    auto found = database.Query("SELECT name, size, 0.5, NULL FROM things WHERE name = @name", {{"name", odd}});
    ASSERT_EQ(found.rows.size(), 1u);
    EXPECT_EQ(found.rows[0], (std::vector<Sqlite::Value>{odd, int64_t(1) << 40, 0.5, nullptr}));
    EXPECT_EQ(found.columns[1].type, "INTEGER");
    EXPECT_EQ(database.Run("DELETE FROM things"), 1);
    EXPECT_THROW(database.Run("INSERT INTO things VALUES (@name, NULL)", {{"name", odd}}), SqliteError);
    // The misspelt key leaves @name without a value. SQLite alone would take it as NULL and match
    // nothing in silence, so the wrapper has to throw.
    EXPECT_THROW(database.Run("DELETE FROM things WHERE name = @name", {{"nam", odd}}), SqliteError);
    database.Close();
    EXPECT_THROW(database.Query("SELECT 1"), SqliteError);
}

TEST_F(SqliteTest, UndoesWhatWasNotCommitted) {
    {
        Sqlite::Transaction transaction(database);
        database.Run("INSERT INTO things VALUES ('kept', 1)");
        transaction.Commit();
    }
    try {
        Sqlite::Transaction transaction(database);
        database.Run("INSERT INTO things VALUES ('lost', 1)");
        // The name is taken, so this throws. The transaction is destroyed without a Commit, and
        // 'lost' disappears with it.
        database.Run("INSERT INTO things VALUES ('kept', 2)");
    } catch (const SqliteError&) {
    }
    EXPECT_EQ(database.Query("SELECT name FROM things").rows.size(), 1u);
}

TEST_F(SqliteTest, LeavesWhatIsNoDatabaseAsItIs) {
    database.Close();
    std::ofstream(file, std::ios::trunc) << std::string(5000, 'x');
    EXPECT_THROW(database.Open(file), SqliteError);
    EXPECT_FALSE(database.IsOpen());
    // The unchanged size shows that the failed Open has not replaced the foreign file by a new
    // database.
    EXPECT_EQ(fs::file_size(file), 5000u);
}

TEST_F(SqliteTest, DeletesTheCompanionsToo) {
    database.Run("INSERT INTO things VALUES ('a', 1)");
    // The write-ahead log lies beside the file while the database is open.
    EXPECT_TRUE(fs::exists(file.string() + "-wal"));
    database.Close();
    EXPECT_TRUE(Sqlite::Delete(file));
    // With nothing left to delete the answer is false.
    EXPECT_FALSE(Sqlite::Delete(file));
    EXPECT_TRUE(fs::is_empty(folder));
}

}  // namespace
