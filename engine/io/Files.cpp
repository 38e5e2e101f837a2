/*
 * Reads, writes and arranges files, and keeps the data folder. Failures mostly go through Failed
 * or Done, which log them and hand back false for the caller to return. Write fills a copy beside
 * the file and renames it, so the file holds either the old content or the new, never half of it.
 * Write, Delete and Move call TellChange once something has changed.
 */
#include "engine/io/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <fstream>

#include "engine/host/Log.h"

namespace fs = std::filesystem;

namespace {

Files::Path dataFolder;

bool Failed(std::string_view what, const Files::Path& file, const std::string& why) {
    Log::Error("can't {} {}: {}", what, file.string(), why);
    return false;
}
bool Done(std::string_view what, const Files::Path& file, const std::error_code& error) {
    return !error || Failed(what, file, error.message());
}

// A new name, too, outlasts a power cut only once its folder was written.
bool FlushFolder(const Files::Path& folder) {
    int handle = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    bool good = handle >= 0 && (fsync(handle) == 0 || errno == EINVAL);  // not all file systems have that
    // Callers put errno into their message, and close could change it.
    int error = errno;
    if (handle >= 0) close(handle);
    errno = error;
    return good;
}

// Writes the whole content to a new file.
bool WriteAll(const Files::Path& file, std::string_view bytes, bool flush) {
    int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (handle < 0) return false;
    bool good = true;
    // The system may take only part of the bytes, and the rest goes in the next turn. An
    // interruption by a signal is tried again; any other error ends it.
    while (good && !bytes.empty()) {
        ssize_t count = write(handle, bytes.data(), bytes.size());
        if (count > 0)
            bytes.remove_prefix(count);
        else
            good = count < 0 && errno == EINTR;
    }
    // Has to be done before Write renames the file, or after a power cut the new name could stand
    // for missing content.
    if (good && flush) good = fdatasync(handle) == 0;
    int error = errno;
    // Some write errors show only on closing. After an earlier error, that one is kept for the
    // message.
    if (close(handle) != 0 && good) return false;
    errno = error;
    return good;
}

}  // namespace

const Files::Path& Files::DataFolder() {
    // Chosen at the first question, unless SetDataFolder came before.
    if (dataFolder.empty()) {
        const char* data = std::getenv("XDG_DATA_HOME");
        const char* home = std::getenv("HOME");
        SetDataFolder(data && *data ? Path(data) / "Kessary" : Path(home ? home : ".") / ".local/share/Kessary");
    }
    return dataFolder;
}

void Files::SetDataFolder(Path folder) {
    // Made absolute, so that a later change of the working folder doesn't move it.
    dataFolder = fs::absolute(folder);
    CreateFolder(dataFolder);
}

bool Files::ClaimDataFolder() {
    // Asked again for the same folder, it must not open the file anew: a second handle would clash
    // with our own lock.
    static Path claimed;
    if (claimed == DataFolder()) return true;
    // Programs started by the game don't inherit the handle; otherwise they could hold the lock
    // after its end.
    int handle = open((DataFolder() / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    // Only a lock held elsewhere counts as a refusal; any other failure lets the claim pass.
    bool isOthers = handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (isOthers)
        close(handle);
    else
        claimed = DataFolder();  // the handle stays open
    return !isOthers;
}

std::optional<std::string> Files::Read(const Path& file) {
    std::ifstream in(file, std::ios::binary);
    // On Linux a folder can be opened like a file, so it is asked for separately.
    if (!in || FolderExists(file)) {
        Failed("read", file, FolderExists(file) ? "it is a folder" : std::strerror(errno));
        return {};
    }
    std::string bytes(size_t(Size(file)), '\0');
    in.read(bytes.data(), std::streamsize(bytes.size()));
    if (in.bad()) {
        Failed("read", file, std::strerror(errno));
        return {};
    }
    // If the file has shrunk since its size was taken, the unread rest is cut off.
    bytes.resize(size_t(in.gcount()));
    return bytes;
}

bool Files::Write(const Path& file, std::string_view bytes, Care care) {
    if (!file.parent_path().empty() && !CreateFolder(file.parent_path())) return false;
    Path copy = file;
    // In the same folder, as a rename can't cross file systems.
    copy += ".new";
    if (!WriteAll(copy, bytes, care == Surely) || std::rename(copy.c_str(), file.c_str()) != 0) {
        // Fetched before unlink, which may set errno itself.
        std::string why = std::strerror(errno);
        unlink(copy.c_str());
        return Failed("write", file, why);
    }
    TellChange();
    // When this fails, the new content is already in place although false is returned.
    if (care == Surely && !FlushFolder(file.parent_path())) return Failed("flush", file, std::strerror(errno));
    return true;
}

bool Files::Flush(const Path& file) {
    int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    bool good = handle >= 0 && fdatasync(handle) == 0;
    std::string why = std::strerror(errno);
    if (handle >= 0) close(handle);
    return good || Failed("flush", file, why);
}

bool Files::Exists(const Path& file) {
    std::error_code error;
    return fs::is_regular_file(file, error);
}
bool Files::FolderExists(const Path& folder) {
    std::error_code error;
    return fs::is_directory(folder, error);
}

bool Files::Delete(const Path& file) {
    std::error_code error;
    // fs::remove would take an empty folder as well. A missing file is no error: true, but without
    // telling a change.
    if (FolderExists(file)) return Failed("delete", file, "it is a folder");
    if (fs::remove(file, error)) TellChange();
    return Done("delete", file, error);
}

bool Files::Move(const Path& from, const Path& to) {
    std::error_code error;
    // A rename would silently replace a file that is there.
    if (fs::exists(to, error)) return Failed("move to", to, "it exists");
    fs::rename(from, to, error);
    if (!error) TellChange();
    return Done("move", from, error);
}

bool Files::Copy(const Path& from, const Path& to) {
    std::error_code error;
    fs::copy_file(from, to, fs::copy_options::overwrite_existing, error);
    return Done("copy", from, error);
}

int64_t Files::Size(const Path& file) {
    std::error_code error;
    auto size = fs::file_size(file, error);
    return error ? 0 : int64_t(size);
}

bool Files::CreateFolder(const Path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    return Done("create", folder, error);
}

bool Files::DeleteFolder(const Path& folder, bool withContent) {
    std::error_code error;
    if (!FolderExists(folder)) return Failed("delete", folder, "there is no such folder");
    // Without the content, only an empty folder can be removed.
    if (withContent)
        fs::remove_all(folder, error);
    else
        fs::remove(folder, error);
    return Done("delete", folder, error);
}

std::vector<Files::Path> Files::List(const Path& folder) {
    std::vector<Path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (Exists(entry.path())) files.push_back(entry.path());
    // The system lists entries in no certain order.
    std::sort(files.begin(), files.end());
    return files;
}
