// Opens a player's saves, which are never written to:
//
//     decode DATABASE.db                  lists the files in it, and says which can't be read and why
//     decode DATABASE.db _playerData      prints one as JSON
//     decode DATABASE.db all              prints each, behind its name
//
// The player's id stands in the database's name; "--user ID" gives it for a renamed one.
#include <cstdlib>
#include <filesystem>

#include "engine/io/Json.h"
#include "engine/io/Sqlite.h"
#include "engine/resources/Resources.h"
#include "game/devtools/ServerDataCtrl.h"
#include "game/save/storage/TvSyncManagerSQLite.h"

namespace fs = std::filesystem;

namespace {

// A copy with its latest changes, so that reading leaves no trace in the folder either.
struct Copy {
    explicit Copy(const fs::path& original) : Copy() {
        fs::copy_file(original, File());
        if (fs::path changes = original.string() + "-wal"; fs::exists(changes))
            fs::copy_file(changes, File().string() + "-wal");
    }
    ~Copy() {
        std::error_code ignored;
        fs::remove_all(folder, ignored);
    }
    fs::path File() const { return folder / "saves.db"; }
    fs::path folder;

private:
    Copy() {
        std::string name = (fs::temp_directory_path() / "kessary-decode-XXXXXX").string();
        if (!mkdtemp(name.data())) throw std::runtime_error("can't make the folder " + name);
        folder = name;
    }
};

using Manager = TvSyncManagerSQLite;

std::string TextIn(const Sqlite::Rows& found) {
    const std::string* held = found.rows.empty() ? nullptr : std::get_if<std::string>(&found.rows[0][0]);
    return held ? *held : "";
}

// Each is read by itself, so that a damaged page of the database costs only those that lie on it.
struct Stored {
    std::string text, problem;
};
std::map<std::string, Stored> FilesIn(const fs::path& database) {
    std::map<std::string, Stored> files;
    Copy copy(database);
    Sqlite connection(copy.File());
    for (const auto& row :
         connection.Query(fmt::format("SELECT {} FROM {}", Manager::DB_PRIMARY_KEY, Manager::DB_TABLE_NAME)).rows) {
        const std::string* name = std::get_if<std::string>(&row[0]);
        if (!name) continue;
        Stored& file = files[*name];
        try {
            file.text =
                TextIn(connection.Query(fmt::format("SELECT {} FROM {} WHERE {} = @file", Manager::DB_DATA_FIELD,
                                                    Manager::DB_TABLE_NAME, Manager::DB_PRIMARY_KEY),
                                        {{"file", *name}}));
        } catch (const SqliteError& error) {
            file.problem = error.what();
        }
    }
    return files;
}

int Decode(const fs::path& database, const std::string& wanted, std::string user) {
    if (user.empty()) user = ServerDataCtrl::UserOf(database.stem().string());
    if (user.empty()) throw std::runtime_error("whose it is doesn't stand in its name: give --user ID");
    const std::map<std::string, Stored> files = FilesIn(database);
    if (!wanted.empty() && wanted != "all" && !files.contains(wanted))
        throw std::runtime_error("there is no file " + wanted);
    const ServerDataCtrl reader(user);
    bool isWhole = true;
    for (const auto& [file, stored] : files) {
        if (!wanted.empty() && wanted != "all" && wanted != file) continue;
        try {
            if (!stored.problem.empty()) throw std::runtime_error(stored.problem);
            const std::string json = reader.Decode(file, stored.text);
            if (wanted.empty())
                fmt::print("{:40} {:>9} bytes\n", file, json.size());
            else if (wanted == "all")
                fmt::print("{}|{}\n", file, json);
            else
                fmt::print("{}\n", Json::parse(json).dump(2));
        } catch (const std::exception& error) {
            isWhole = false;
            fmt::print(stderr, "{}: {}\n", file, error.what());
        }
    }
    return isWhole ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words;
    std::string user;
    for (int i = 1; i < count; ++i) {
        if (std::string_view(arguments[i]) == "--user" && i + 1 < count)
            user = arguments[++i];
        else
            words.push_back(arguments[i]);
    }
    if (words.empty() || words.size() > 2) {
        fmt::print(stderr, "decode DATABASE.db [FILE|all] [--user ID]\n");
        return 2;
    }
    try {
        Resources::AddFolder(Resources::BuiltInFolder());
        return Decode(words[0], words.size() > 1 ? words[1] : "", user);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}: {}\n", words[0], error.what());
        return 2;
    }
}
