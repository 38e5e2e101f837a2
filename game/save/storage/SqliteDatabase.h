// A database described as tables with typed fields: missing tables are made, rows replaced, deleted and read. Writing
// never throws; what fails is logged and answers -1. May be called from any thread, one call at a time gets through.
#pragma once

#include <filesystem>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/Sqlite.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(SqliteFieldType, Undefined, Int, Float, String)
ENUMERATION(SqliteOrderType, Ascending, Descending)
ENUMERATION(SqliteConnectionState, Closed, Open, Executing)

// A column of a table, or with a value that column in one row.
struct SqliteField {
    std::string name;
    SqliteFieldType type = SqliteFieldType::Undefined;
    Sqlite::Value value = nullptr;

    std::string GetStringValue() const;
    std::string sqliteNativeType() const;  // "TEXT"
    static SqliteFieldType GetFieldTypeFromNativeType(std::string_view name);
};

struct SqliteRow : std::vector<SqliteField> {
    using vector::vector;
    std::string Text(std::string_view field) const;  // empty without such a field
};

struct SqliteTable {
    std::string name;
    std::vector<SqliteField> fields;  // the primary key first

    const SqliteField* GetField(std::string_view name) const;
    std::string GetCreateCommand() const;
    // What is wrong with the fields of a row; empty when they match the table.
    std::string ValidateSchema(const SqliteRow& row) const;
};

struct SqliteSchema {
    std::string databaseName;
    std::vector<SqliteTable> tables;
};

struct SqliteQuery {
    std::string tableName;
    std::string orderByFieldName{};
    SqliteOrderType orderType = SqliteOrderType::Ascending;
    int limit = 0;            // 0: all
    std::string condition{};  // of the code's own making, never from outside

    std::string GetCommandText() const;
};

class SqliteDatabase {
public:
    // For developers: rows are compared with the schema before they are written.
    static inline bool EnableSchemaValidation = false;

    // Opens the file and makes the missing tables. This, OpenConnection and QueryTable throw SqliteError.
    explicit SqliteDatabase(SqliteSchema schema);
    virtual ~SqliteDatabase() = default;

    virtual void OpenConnection();
    virtual SqliteConnectionState GetConnectionState() const;  // never waits for another thread's work
    virtual void CloseConnectionImmediately();                 // waits for the work under way

    // None when the connection is closed.
    virtual std::optional<std::vector<SqliteRow>> QueryTable(const SqliteQuery& query);
    int ReplaceRowInTable(const std::string& table, const SqliteRow& row) { return ReplaceRowsInTable(table, {row}); }
    // All of them or none, after deleting the rows with these keys. Gives the number of replaced rows.
    virtual int ReplaceRowsInTable(const std::string& table, const std::vector<SqliteRow>& rows,
                                   const std::vector<SqliteField>& deleted = {});
    // Gives 0 when there was no such row.
    virtual int DeleteRowInTable(const std::string& table, const SqliteField& key);
    // Brings the database's file up to date with the latest writing.
    virtual void Settle();

protected:
    enum State { Unopened };
    SqliteDatabase(SqliteSchema schema, State) : schema(std::move(schema)) {}

private:
    std::string Validate(const std::string& table, const SqliteRow& row) const;
    int Replace(const std::string& table, const SqliteRow& row);
    int Delete(const std::string& table, const SqliteField& key);

    const SqliteSchema schema;
    mutable std::mutex use;
    Sqlite connection;
};

class SqliteUtilities {
public:
    static std::string GetSqliteVersion() { return Sqlite::Version(); }
    static std::filesystem::path GetPathToDatabaseFile(const std::string& name);
    static void DeleteDatabaseFile(const std::string& name);
};
