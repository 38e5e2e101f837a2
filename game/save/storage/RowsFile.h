// In the database's place on a device where none can be made: all rows lie in one file, which each change writes anew.
// As soon as there is a database it takes them in.
#pragma once

#include <map>

#include "game/save/storage/SqliteDatabase.h"

class RowsFile : public SqliteDatabase {
public:
    explicit RowsFile(const SqliteSchema& schema);  // throws when the file is damaged
    static std::filesystem::path PathTo(const std::string& databaseName);

    void OpenConnection() override {}
    SqliteConnectionState GetConnectionState() const override { return SqliteConnectionState::Open; }
    void CloseConnectionImmediately() override {}
    std::optional<std::vector<SqliteRow>> QueryTable(const SqliteQuery& query) override;
    int ReplaceRowsInTable(const std::string& table, const std::vector<SqliteRow>& rows,
                           const std::vector<SqliteField>& deleted = {}) override;
    int DeleteRowInTable(const std::string& table, const SqliteField& key) override;
    void Settle() override {}

private:
    using Rows = std::map<std::string, std::string>;  // the only table has a key and a text
    bool Write(Rows changed);

    std::mutex use;
    const SqliteTable table;
    const std::filesystem::path file;
    Rows rows;
};
