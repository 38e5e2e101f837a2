// A connection to an SQLite database file. Values are bound to named parameters, never written into a statement:
//
//     database.Run("DELETE FROM storage WHERE file = @file", {{"file", id}});
//
// What was committed stands whole after the process is killed or the power fails. Every call throws SqliteError when it
// fails. Several threads may use a connection, one after the other.
#pragma once

#include <cstdint>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

class SqliteError : public std::runtime_error {
public:
    SqliteError(int code, const std::string& message) : std::runtime_error(message), code(code) {}
    bool IsDamage() const;  // of the file, which no second try can mend
    const int code;         // SQLite's own
};

class Sqlite {
public:
    using Value = std::variant<std::nullptr_t, int64_t, double, std::string>;
    struct Parameter {
        std::string name;  // as in the statement, without the "@"
        Value value;
    };
    using Parameters = std::vector<Parameter>;
    struct Column {
        std::string name, type;  // the type as the table declares it
    };
    struct Rows {
        std::vector<Column> columns;
        std::vector<std::vector<Value>> rows;
    };

    Sqlite() = default;
    explicit Sqlite(const std::filesystem::path& file) { Open(file); }
    ~Sqlite() { Close(); }
    Sqlite(const Sqlite&) = delete;
    Sqlite& operator=(const Sqlite&) = delete;

    // Opens the file, or creates it. One that isn't a database is told apart at once and stays as it is.
    void Open(const std::filesystem::path& file);
    void Close();
    bool IsOpen() const { return connection; }

    // Gives the number of changed rows.
    int Run(const std::string& statement, const Parameters& parameters = {});
    Rows Query(const std::string& statement, const Parameters& parameters = {});

    // All or nothing: whatever was run since it began is undone unless it was committed.
    class Transaction {
    public:
        explicit Transaction(Sqlite& database);
        ~Transaction();
        void Commit();

    private:
        Sqlite& database;
        bool committed = false;
    };

    // Brings what was committed last from the companion "-wal" into the file itself, as far as no reader is in the way.
    void Settle();

    static std::string Version();
    // With the companions that hold its latest changes; false when there was no such file.
    static bool Delete(const std::filesystem::path& file);
    static void Move(const std::filesystem::path& from, const std::filesystem::path& to);

private:
    [[noreturn]] void Fail(const std::string& statement) const;
    sqlite3_stmt* Prepare(const std::string& statement, const Parameters& parameters);

    sqlite3* connection = nullptr;
};
