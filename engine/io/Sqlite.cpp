/*
 * Runs statements on one SQLite connection and turns their failures into SqliteError. Run and
 * Query both let Prepare compile the text and bind the values, then step to the end; one counts
 * changes, the other collects rows. A Transaction wraps such calls and rolls back unless Commit
 * succeeded. The newest commits may still lie in a companion file, so Delete and Move handle the
 * files together and are meant for a database that no connection has open.
 */
#include "engine/io/Sqlite.h"

#include <sqlite3.h>

#include "engine/host/Log.h"
#include "engine/io/Files.h"

namespace {

constexpr int lockPatience = 2000;  // milliseconds, while another program holds the file

// Frees the statement on every way out, also when Fail throws.
struct Statement {
    sqlite3_stmt* handle;
    ~Statement() { sqlite3_finalize(handle); }
};

Sqlite::Value ValueAt(sqlite3_stmt* statement, int column) {
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_INTEGER:
            return int64_t(sqlite3_column_int64(statement, column));
        case SQLITE_FLOAT:
            return sqlite3_column_double(statement, column);
        case SQLITE_NULL:
            return nullptr;
    }
    // The bytes first: their count is that of this form.
    auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
    // Texts and blobs both end here. An empty blob comes as a null pointer and becomes an empty
    // string; the explicit length keeps zero bytes inside the value.
    return std::string(bytes ? bytes : "", size_t(sqlite3_column_bytes(statement, column)));
}

}  // namespace

bool SqliteError::IsDamage() const {
    // Extended codes carry the basic one in their low byte: 267, SQLITE_CORRUPT_VTAB, is 0x10b and
    // gives 0x0b, SQLITE_CORRUPT.
    int kind = code & 0xff;
    return kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB;
}

void Sqlite::Open(const std::filesystem::path& file) {
    Close();
    // SQLite usually hands out a connection even when opening fails. Fail reads the message from
    // it, and the catch below then has to close it.
    int result = sqlite3_open_v2(file.c_str(), &connection,
                                 SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_FULLMUTEX, nullptr);
    try {
        if (result != SQLITE_OK) Fail("open " + file.string());
        // Set before the first statement, so that the change of journal mode waits for a lock as
        // well.
        sqlite3_busy_timeout(connection, lockPatience);
        Query("PRAGMA journal_mode = WAL");  // reads the file's head, so that a damaged one is noticed here
        // In WAL mode this syncs the log at each commit; with NORMAL the last commits could be
        // lost in a power failure.
        Run("PRAGMA synchronous = FULL");
    } catch (...) {
        Close();
        throw;
    }
}

void Sqlite::Close() {
    // Does nothing for a null connection, so closing twice is fine. With statements still open,
    // SQLite puts off the real closing until they are finalized.
    sqlite3_close_v2(connection);
    connection = nullptr;
}

void Sqlite::Fail(const std::string& statement) const {
    int code = connection ? sqlite3_extended_errcode(connection) : SQLITE_MISUSE;
    throw SqliteError(code, fmt::format("{} ({}): {}", connection ? sqlite3_errmsg(connection) : "no open database",
                                        code, statement));
}

// The caller owns the result and must finalize it. Only the first statement in the text is
// compiled; whatever follows it is ignored. A parameter that gets no value stays NULL.
sqlite3_stmt* Sqlite::Prepare(const std::string& statement, const Parameters& parameters) {
    sqlite3_stmt* prepared = nullptr;
    if (!connection ||
        sqlite3_prepare_v2(connection, statement.c_str(), int(statement.size()), &prepared, nullptr) != SQLITE_OK)
        Fail(statement);
    for (const auto& [name, value] : parameters) {
        // A name that the statement lacks gives place 0, which SQLite refuses with SQLITE_RANGE,
        // so a misspelt parameter throws. Texts are bound as SQLITE_STATIC, without a copy:
        // `parameters` must outlive the statement, as it does in Run and Query.
        int place = sqlite3_bind_parameter_index(prepared, ("@" + name).c_str());
        int result = SQLITE_RANGE;
        if (auto* whole = std::get_if<int64_t>(&value))
            result = sqlite3_bind_int64(prepared, place, *whole);
        else if (auto* number = std::get_if<double>(&value))
            result = sqlite3_bind_double(prepared, place, *number);
        else if (auto* text = std::get_if<std::string>(&value))
            result = sqlite3_bind_text64(prepared, place, text->data(), text->size(), SQLITE_STATIC, SQLITE_UTF8);
        else
            result = sqlite3_bind_null(prepared, place);
        if (result != SQLITE_OK) {
            // No Statement owns it yet, so it is freed by hand.
            sqlite3_finalize(prepared);
            throw SqliteError(result, fmt::format("can't bind {}: {}", name, statement));
        }
    }
    return prepared;
}

int Sqlite::Run(const std::string& text, const Parameters& parameters) {
    Statement statement{Prepare(text, parameters)};
    // Autocommit is off exactly while a transaction is open. Noted before the step, because a
    // COMMIT switches it on again.
    bool isInTransaction = !sqlite3_get_autocommit(connection);
    // The difference of totals includes rows changed by triggers, and gives 0 for a statement that
    // changes none, where sqlite3_changes would still tell the count of an earlier one.
    int before = sqlite3_total_changes(connection), result;
    // Rows are passed over, since the statement is finished only at SQLITE_DONE.
    while ((result = sqlite3_step(statement.handle)) == SQLITE_ROW) {
    }
    if (result != SQLITE_DONE) Fail(text);
    int changes = sqlite3_total_changes(connection) - before;
    // Inside a transaction nothing is told. BEGIN and an INSERT after it leave autocommit off and
    // stay silent; the COMMIT changes 0 rows itself, but isInTransaction was true and autocommit
    // is on again, so it tells once for all.
    if (sqlite3_get_autocommit(connection) && (changes || isInTransaction)) Files::TellChange();
    return changes;
}

Sqlite::Rows Sqlite::Query(const std::string& text, const Parameters& parameters) {
    Statement statement{Prepare(text, parameters)};
    Rows found;
    int columns = sqlite3_column_count(statement.handle);
    for (int i = 0; i < columns; ++i) {
        // Null for a column that is an expression, such as count(*); its type stays empty.
        const char* type = sqlite3_column_decltype(statement.handle, i);
        found.columns.push_back({sqlite3_column_name(statement.handle, i), type ? type : ""});
    }
    int result;
    while ((result = sqlite3_step(statement.handle)) == SQLITE_ROW) {
        auto& row = found.rows.emplace_back();
        for (int i = 0; i < columns; ++i) row.push_back(ValueAt(statement.handle, i));
    }
    if (result != SQLITE_DONE) Fail(text);
    return found;
}

// Takes the right to write at once, so that it can't be refused halfway.
Sqlite::Transaction::Transaction(Sqlite& database) : database(database) { database.Run("BEGIN IMMEDIATE"); }

// An exception must not leave a destructor, least of all while another one is unwinding, so a
// failed rollback is only logged.
Sqlite::Transaction::~Transaction() {
    if (committed) return;
    try {
        // Some errors end the transaction by themselves.
        if (database.connection && !sqlite3_get_autocommit(database.connection)) database.Run("ROLLBACK");
    } catch (const SqliteError& error) {
        Log::Error("can't undo a transaction: {}", error.what());
    }
}

void Sqlite::Transaction::Commit() {
    // When this throws, committed stays false and the destructor rolls back.
    database.Run("COMMIT");
    committed = true;
}

void Sqlite::Settle() { Query("PRAGMA wal_checkpoint(PASSIVE)"); }

std::string Sqlite::Version() { return sqlite3_libversion(); }

// Appended to the whole file name: "a.db" has "a.db-wal".
static constexpr const char* companions[] = {"-wal", "-shm", "-journal"};

bool Sqlite::Delete(const std::filesystem::path& file) {
    // The companions go last: without them the file would be older than it was, but whole.
    bool existed = std::filesystem::remove(file);
    for (const char* companion : companions) std::filesystem::remove(file.string() + companion);
    return existed;
}

void Sqlite::Move(const std::filesystem::path& from, const std::filesystem::path& to) {
    // Also clears the target's old companions; a leftover "-wal" would otherwise stand beside a
    // file it doesn't belong to.
    Delete(to);
    for (const char* companion : companions)
        if (std::filesystem::exists(from.string() + companion))
            std::filesystem::rename(from.string() + companion, to.string() + companion);
    // The file itself goes last, so that once `to` exists its latest changes are already beside
    // it.
    std::filesystem::rename(from, to);
}
