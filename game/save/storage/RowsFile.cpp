/*
 * Serves the first table of a schema from a map in memory that mirrors one JSON file. The
 * constructor fills the map, and queries copy rows out of it in key order. Both kinds of change
 * alter a copy of the map and hand it to Write while they hold the lock, so a failed change leaves
 * the map as it was.
 */
#include "game/save/storage/RowsFile.h"

#include "engine/io/Files.h"
#include "engine/io/Json.h"

std::filesystem::path RowsFile::PathTo(const std::string& databaseName) {
    return Files::DataFolder() / (databaseName + ".rows");
}

RowsFile::RowsFile(const SqliteSchema& schema)
    : SqliteDatabase(schema, Unopened), table(schema.tables.at(0)), file(PathTo(schema.databaseName)) {
    if (Files::Exists(file)) rows = Json::parse(Files::Read(file).value()).get<Rows>();
}

bool RowsFile::Write(Rows changed) {
    // The file comes first: if it can't be written, the map keeps its old rows and callers answer
    // -1.
    if (!Files::Write(file, JsonHelper::ToText(Json(changed)))) return false;
    rows = std::move(changed);
    return true;
}

std::optional<std::vector<SqliteRow>> RowsFile::QueryTable(const SqliteQuery& query) {
    std::lock_guard lock(use);
    std::vector<SqliteRow> found;
    for (const auto& [key, text] : rows) {
        if (query.limit > 0 && int(found.size()) == query.limit) break;
        SqliteRow row{table.fields[0], table.fields[1]};
        row[0].value = key;
        row[1].value = text;
        found.push_back(std::move(row));
    }
    return found;
}

int RowsFile::ReplaceRowsInTable(const std::string&, const std::vector<SqliteRow>& replaced,
                                 const std::vector<SqliteField>& deleted) {
    std::lock_guard lock(use);
    Rows changed = rows;
    // Deleting goes before replacing, so a key named in both ends up with its new text.
    for (const SqliteField& key : deleted) changed.erase(key.GetStringValue());
    for (const SqliteRow& row : replaced) changed[row.Text(table.fields[0].name)] = row.Text(table.fields[1].name);
    return Write(std::move(changed)) ? int(replaced.size()) : -1;
}

int RowsFile::DeleteRowInTable(const std::string&, const SqliteField& key) {
    std::lock_guard lock(use);
    Rows changed = rows;
    if (!changed.erase(key.GetStringValue())) return 0;
    return Write(std::move(changed)) ? 1 : -1;
}
