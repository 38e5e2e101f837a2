/*
 * Turns table descriptions into SQL text and runs it over one connection behind a mutex. The
 * descriptions build and check; the database binds values by field name, so that they never become
 * part of the command. The public methods take the lock and check that the connection is open
 * before they touch rows. The private helpers rely on that lock and must not take it again, as the
 * mutex isn't recursive. Errors of single statements end in the helpers as -1, which the
 * transaction code above them reads as a reason not to commit.
 */
#include "game/save/storage/SqliteDatabase.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "game/save/storage/RowsFile.h"

namespace {

// Indexed by SqliteFieldType, so the order must stay that of the enumeration: Int is 1 and gives
// INTEGER.
constexpr const char* nativeTypes[] = {"UNDEFINED", "INTEGER", "REAL", "TEXT"};

// Gives each value the name of its field, which must match the @name that Replace and Delete put
// in their commands.
Sqlite::Parameters Bound(const SqliteRow& row) {
    Sqlite::Parameters parameters;
    for (const SqliteField& field : row) parameters.push_back({field.name, field.value});
    return parameters;
}

}  // namespace

// ---- descriptions ----

std::string SqliteField::GetStringValue() const {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* whole = std::get_if<int64_t>(&value)) return std::to_string(*whole);
    if (const auto* number = std::get_if<double>(&value)) return fmt::format("{}", *number);
    // A null value ends here, so as text it can't be told from an empty string.
    return "";
}

std::string SqliteField::sqliteNativeType() const {
    if (type == SqliteFieldType::Undefined)
        Log::Error("[SQLITE] Tried to get undefined SQLite field type= {}", ToText(type));
    return nativeTypes[int(type)];
}

SqliteFieldType SqliteField::GetFieldTypeFromNativeType(std::string_view name) {
    // Starts at 1, so the word UNDEFINED is no valid type either: it is logged like any unknown
    // name.
    for (int type = 1; type < int(std::size(nativeTypes)); ++type)
        if (name == nativeTypes[type]) return SqliteFieldType(type);
    Log::Error("[SQLITE] Tried to get undefined SQLite field type={}", name);
    return SqliteFieldType::Undefined;
}

std::string SqliteRow::Text(std::string_view name) const {
    for (const SqliteField& field : *this)
        if (field.name == name) return field.GetStringValue();
    return "";
}

const SqliteField* SqliteTable::GetField(std::string_view wanted) const {
    for (const SqliteField& field : fields)
        if (field.name == wanted) return &field;
    return nullptr;
}

std::string SqliteTable::GetCreateCommand() const {
    // The table needs at least one field, as the first becomes the key. A table t with the text
    // fields k and v gives: CREATE TABLE IF NOT EXISTS 't' ('k' TEXT PRIMARY KEY, 'v' TEXT NOT
    // NULL);
    std::string command = fmt::format("CREATE TABLE IF NOT EXISTS '{}' ('{}' {} PRIMARY KEY", name, fields[0].name,
                                      fields[0].sqliteNativeType());
    for (size_t i = 1; i < fields.size(); ++i)
        command += fmt::format(", '{}' {} NOT NULL", fields[i].name, fields[i].sqliteNativeType());
    return command + ");";
}

// Checks only the fields that the row brings: unknown names and differing types are reported, a
// field left out is not. The first mismatch ends the check.
std::string SqliteTable::ValidateSchema(const SqliteRow& row) const {
    for (const SqliteField& field : row) {
        const SqliteField* known = GetField(field.name);
        if (!known)
            return fmt::format("[SQLITE] schema validation failed in table {}: field {} not found", name, field.name);
        if (known->type != field.type)
            return fmt::format("[SQLITE] type {} for field {} in table {} does not match expected type {}",
                               nativeTypes[int(field.type)], field.name, name, nativeTypes[int(known->type)]);
    }
    return "";
}

// The clauses must come in this order for SQL. Table t, ordered by k descending with a limit of 5,
// gives: SELECT * FROM t ORDER BY k DESC LIMIT 5;
std::string SqliteQuery::GetCommandText() const {
    std::string command = "SELECT * FROM " + tableName;
    if (!condition.empty()) command += " WHERE " + condition;
    if (!orderByFieldName.empty())
        command +=
            fmt::format(" ORDER BY {} {}", orderByFieldName, orderType == SqliteOrderType::Ascending ? "ASC" : "DESC");
    if (limit > 0) command += fmt::format(" LIMIT {}", limit);
    return command + ";";
}

// ---- the connection ----

SqliteDatabase::SqliteDatabase(SqliteSchema theSchema) : schema(std::move(theSchema)) {
    // Within a constructor this runs the class's own OpenConnection, never an override. A subclass
    // that wants no database file has to use the constructor that takes Unopened.
    OpenConnection();
    // Runs at each start and leaves existing tables as they are, so a column added to the schema
    // later doesn't reach a table that is already there.
    for (const SqliteTable& table : schema.tables) connection.Run(table.GetCreateCommand());
}

void SqliteDatabase::OpenConnection() {
    std::lock_guard lock(use);
    std::filesystem::path file = SqliteUtilities::GetPathToDatabaseFile(schema.databaseName);
    Files::CreateFolder(file.parent_path());  // an account's name for its database may hold a slash
    connection.Open(file);
}

SqliteConnectionState SqliteDatabase::GetConnectionState() const {
    // Only tries the lock: if another call holds it, the answer is Executing at once instead of a
    // wait.
    std::unique_lock lock(use, std::try_to_lock);
    if (!lock) return SqliteConnectionState::Executing;
    return connection.IsOpen() ? SqliteConnectionState::Open : SqliteConnectionState::Closed;
}

void SqliteDatabase::CloseConnectionImmediately() {
    std::lock_guard lock(use);
    if (connection.IsOpen()) Log::Info("Sqlite db Close");
    connection.Close();
}

void SqliteDatabase::Settle() {
    std::lock_guard lock(use);
    if (connection.IsOpen()) connection.Settle();
}

// ---- rows ----

std::optional<std::vector<SqliteRow>> SqliteDatabase::QueryTable(const SqliteQuery& query) {
    std::lock_guard lock(use);
    // A closed connection answers none, while a table without matching rows gives an empty list;
    // callers can tell the two apart.
    if (!connection.IsOpen()) return std::nullopt;
    Sqlite::Rows found = connection.Query(query.GetCommandText());
    std::vector<SqliteRow> rows;
    for (auto& values : found.rows) {
        SqliteRow& row = rows.emplace_back();
        // Name and type come from the result's columns, not from the schema, so a column with any
        // other type name is logged and becomes Undefined. The values are moved, as the result
        // isn't needed afterwards.
        for (size_t i = 0; i < values.size(); ++i)
            row.push_back({found.columns[i].name, SqliteField::GetFieldTypeFromNativeType(found.columns[i].type),
                           std::move(values[i])});
    }
    return rows;
}

// Empty when all is well, and also whenever the check is switched off. With the check on, a table
// that the schema lacks is an error too.
std::string SqliteDatabase::Validate(const std::string& name, const SqliteRow& row) const {
    if (!EnableSchemaValidation) return "";
    for (const SqliteTable& table : schema.tables)
        if (table.name == name) return table.ValidateSchema(row);
    return fmt::format("[SQLITE] schema validation failed: table {} not found in database {}", name,
                       schema.databaseName);
}

// Needs the lock held and an open connection. A row with the same primary key is replaced as a
// whole, not merged. For the fields k and v the lists become "k, v" and "@k, @v".
int SqliteDatabase::Replace(const std::string& table, const SqliteRow& row) {
    std::string names, parameters;
    for (const SqliteField& field : row) {
        names += (names.empty() ? "" : ", ") + field.name;
        parameters += (parameters.empty() ? "@" : ", @") + field.name;
    }
    std::string command = fmt::format("INSERT OR REPLACE INTO {} ({}) VALUES ({});", table, names, parameters);
    try {
        int changed = connection.Run(command, Bound(row));
        // One row must make exactly one change; anything else counts as a failure and falls
        // through to -1.
        if (changed == 1) return 1;
        Log::Error("[SQLITE] Tried to update a row in table {} but got unexpected result={}", table, changed);
    } catch (const SqliteError& error) {
        Log::Error("[SQLITE] INSERT command failed, reason= {} command = {}", error.what(), command);
    }
    return -1;
}

// Needs the lock held. The key's own name picks the column, and 0 means that no row matched, which
// is no failure.
int SqliteDatabase::Delete(const std::string& table, const SqliteField& key) {
    std::string command = fmt::format("DELETE FROM {} WHERE {} = @{};", table, key.name, key.name);
    try {
        return connection.Run(command, Bound({key}));
    } catch (const SqliteError& error) {
        Log::Error("[SQLITE] DELETE command failed, reason='{}', command={}", error.what(), command);
        return -1;
    }
}

int SqliteDatabase::ReplaceRowsInTable(const std::string& table, const std::vector<SqliteRow>& rows,
                                       const std::vector<SqliteField>& deleted) {
    std::lock_guard lock(use);
    if (!connection.IsOpen()) {
        Log::Error("[SQLITE] tried to replace rows in table {} but database connection is closed", table);
        return -1;
    }
    // At least one row is needed, even when there are keys to delete.
    if (rows.empty() || rows[0].empty()) {
        Log::Error("[SQLITE] tried to replace rows in table {} but no data was provided", table);
        return -1;
    }
    // All rows are checked before the first is written, so a wrong one among them stops the call
    // with nothing changed.
    for (const SqliteRow& row : rows)
        if (std::string wrong = Validate(table, row); !wrong.empty()) {
            Log::Error("[SQLITE] INSERT OR REPLACE failed -- validation error: {}", wrong);
            return -1;
        }
    // A single statement is atomic in SQLite by itself, so it needs no transaction.
    if (rows.size() == 1 && deleted.empty()) return Replace(table, rows[0]);
    try {
        Sqlite::Transaction transaction(connection);
        // Zero passes as well: a key that is already gone is as good as deleted. The first -1 ends
        // the loop and, through isDeleted, keeps the rows from being written.
        bool isDeleted = std::all_of(deleted.begin(), deleted.end(),
                                     [&](const SqliteField& key) { return Delete(table, key) >= 0; });
        if (isDeleted &&
            std::all_of(rows.begin(), rows.end(), [&](const SqliteRow& row) { return Replace(table, row) == 1; })) {
            transaction.Commit();
            return int(rows.size());
        }
    } catch (const SqliteError& error) {
        // Replace and Delete catch their own errors, so what arrives here comes from the
        // transaction itself, such as a failing commit.
        Log::Error("[SQLITE] INSERT OR REPLACE multiple rows failed with exception: {}", error.what());
    }
    Log::Error("[SQLITE] Transaction failed -- rolling back");
    return -1;
}

int SqliteDatabase::DeleteRowInTable(const std::string& table, const SqliteField& key) {
    std::lock_guard lock(use);
    if (!connection.IsOpen()) {
        Log::Error("[SQLITE] tried to delete rows in table {} but database connection is closed", table);
        return -1;
    }
    // In SQL nothing equals NULL, so such a key could match no row; it is refused before a command
    // is made.
    if (std::holds_alternative<std::nullptr_t>(key.value)) {
        Log::Warning("[SQLITE]  tried to delete rows in table {} but no data was provided", table);
        return -1;
    }
    if (std::string wrong = Validate(table, {key}); !wrong.empty()) {
        Log::Error("[SQLITE] DELETE command failed -- validation error: {}", wrong);
        return -1;
    }
    return Delete(table, key);
}

// ---- the file ----

std::filesystem::path SqliteUtilities::GetPathToDatabaseFile(const std::string& name) {
    return Files::DataFolder() / (name + ".db");
}

void SqliteUtilities::DeleteDatabaseFile(const std::string& name) {
    std::filesystem::path file = GetPathToDatabaseFile(name);
    // The rows file goes as well, or its content would outlive the database and be taken into the
    // next one.
    Files::Delete(RowsFile::PathTo(name));
    if (Sqlite::Delete(file))
        Log::Warning("[SQLITE] deleted database file: {}", file.string());
    else
        Log::Info("[SQLITE] database file does not exist: {}", file.string());
}
