/*
 * Offers the game's downloads and pages from a small HTTP server on this machine, and lists the
 * groups that a game version can load. Groups and FileAddress register files with Offer, which
 * starts the server when it isn't running and gives back an address; only registered paths are
 * served. Requests are answered on the server's threads, so what they share with the game's calls
 * lies under one mutex. SetTrouble makes downloads fail in chosen ways after a given number of
 * bytes.
 */
#include "publisher/ResourceServer.h"

// As the library was built: its classes differ by them.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/resources/Resources.h"
#include "engine/text/Date.h"
#include "publisher/Rounds.h"

namespace fs = std::filesystem;
using namespace JsonExtension;

namespace {

// Its thread is no Worker: those are waited for.
class Service {
public:
    // A thread that is still joinable when it is destroyed ends the whole program, so it has to be
    // joined first.
    ~Service() { Stop(); }

    // Starts the server if its thread isn't running, on a port that the system picks, and returns
    // only once it listens. After a Stop the next call starts a new one, perhaps on another port,
    // so addresses from before may no longer work.
    std::string Address() {
        if (thread.joinable()) return address;
        server = std::make_unique<httplib::Server>();
        // Nobody keeps the program from its end, or fills its memory.
        server->set_keep_alive_max_count(1);
        server->set_keep_alive_timeout(1);
        server->set_read_timeout(1);
        server->set_payload_max_length(1024);
        server->Get("/.*", [this](const httplib::Request& request, httplib::Response& response) {
            Answer(request.path, response);
        });
        int port = server->bind_to_any_port("127.0.0.1");
        if (port <= 0) throw std::runtime_error("no port is free for downloads");
        address = fmt::format("http://127.0.0.1:{}", port);
        // Stop leaves this true; a held download would otherwise end at once on the restarted
        // server.
        isEnding = false;
        thread = std::thread([this] { server->listen_after_bind(); });
        while (!server->is_running()) std::this_thread::yield();
        return address;
    }
    void Stop() {
        {
            // Held downloads have to be woken first: the server's thread ends only when its
            // requests have, and the join below would wait for them forever.
            std::lock_guard lock(mutex);
            isEnding = true;
            changed.notify_all();
        }
        if (!thread.joinable()) return;
        server->stop();
        thread.join();
    }
    std::string Offer(const std::string& path, const fs::path& file) {
        std::string base = Address();
        std::lock_guard lock(mutex);
        files[path] = file;
        return base + path;
    }
    void SetTrouble(enum ResourceServer::Trouble what, int64_t bytes) {
        std::lock_guard lock(mutex);
        trouble = what;
        after = bytes;
        // Wakes downloads that are held, so that they go on under the new setting.
        changed.notify_all();
    }

    std::atomic<int> holding = 0, requests = 0;

private:
    void Answer(const std::string& path, httplib::Response& response) {
        std::unique_lock lock(mutex);
        auto file = files.find(path);
        std::optional<std::string> bytes = file == files.end() ? std::nullopt : Files::Read(file->second);
        if (!bytes) {
            response.status = 404;
            return;
        }
        // Pages go out before the count and the troubles, which therefore concern downloads only.
        if (path.ends_with(".html")) return response.set_content(*bytes, "text/html; charset=utf-8");
        ++requests;
        if (trouble == ResourceServer::Refuse) {
            response.status = 503;
            return;
        }
        if (trouble == ResourceServer::NoLength)
            return response.set_chunked_content_provider(
                "application/octet-stream", [bytes = std::move(*bytes)](size_t from, httplib::DataSink& to) {
                    // Without a length the client learns of the end only through done().
                    if (from >= bytes.size()) return to.done(), true;
                    return to.write(bytes.data() + from, std::min<size_t>(bytes.size() - from, 16384));
                });
        // The offset of the first piece, shared by all calls for this answer. A download resumed
        // at 5000 begins with from = 5000, and its sent still counts from 0.
        auto start = std::make_shared<std::optional<size_t>>();
        size_t size = bytes->size();  // before the next call takes them over
        response.set_content_provider(
            size, "application/octet-stream",
            [this, start, bytes = std::move(*bytes)](size_t from, size_t count, httplib::DataSink& to) {
                if (!*start) *start = from;
                return Send(bytes, from, count, int64_t(from - **start), to);
            });
    }
    // A piece of a file, of which `sent` bytes have gone.
    bool Send(const std::string& bytes, size_t from, size_t count, int64_t sent, httplib::DataSink& to) {
        std::unique_lock lock(mutex);
        count = std::min<size_t>(count, 16384);
        // The trouble sets in exactly after that many bytes. With after = 20000 the first piece of
        // 16384 goes out whole, the second is cut to 3616, and the third meets the trouble.
        if (trouble != ResourceServer::None && sent + int64_t(count) > after) {
            if (sent < after)
                count = size_t(after - sent);
            else if (trouble == ResourceServer::Cut)
                return false;
            else if (trouble == ResourceServer::Hold) {
                ++holding;
                changed.wait(lock, [this] { return isEnding || trouble != ResourceServer::Hold; });
                --holding;
                // True with nothing written makes the server ask for the same piece again, which
                // then follows the new trouble. When the server is ending, false breaks the
                // download off.
                return !isEnding;
            } else if (trouble == ResourceServer::Damage) {
                // Writing can wait for a slow client, and must not keep the mutex from other
                // requests meanwhile.
                lock.unlock();
                return to.write(std::string(count, '?').data(), count);
            }
        }
        lock.unlock();
        return to.write(bytes.data() + from, count);
    }

    // Guards files, trouble, after and isEnding. The two counters are atomic because they are read
    // without it.
    std::mutex mutex;
    std::condition_variable changed;
    std::map<std::string, fs::path> files;  // by their paths in the address
    enum ResourceServer::Trouble trouble = ResourceServer::None;
    int64_t after = 0;
    bool isEnding = false;
    std::string address;
    std::unique_ptr<httplib::Server> server;
    std::thread thread;
};

Service service;

// When the group is open: now, or the last time; from the third day after that on, the next time, which is announced.
void SetDates(Json& group) {
    constexpr int settles = 3;
    Date start = Date::Parse(optString(group, "start_time")).value_or(Date(2024, 1, 1));
    if (std::optional<Round> round = Round::Of(group, settles)) {
        start = round->start;
        // The announcement starts one period ahead: with every = 28 and a start on 2024-03-29 it
        // is 2024-03-01.
        if (int every = optInt(group, "every"); every > 0 && !group.contains("preview_time"))
            group["preview_time"] = start.AddDays(-every).ToText();
        group["start_time"] = start.ToText();
        group["end_time"] = round->end.ToText();
    }
    // Fills only what is still missing; without a preview of its own the group is announced from
    // its start.
    for (const char* key : {"start_time", "preview_time"})
        if (!group.contains(key)) group[key] = start.ToText();
    if (!group.contains("end_time")) group["end_time"] = "9000-01-01 00:00:00";
    // Only now, since Round::Of and the preview need them. The game gets plain dates instead.
    group.erase("days");
    group.erase("every");
}

// Of the islands from A101 on the game offers the first that is open, and announces the first that isn't yet: so the
// newest stands in front, and behind the open ones the next to come.
bool IsOfferedBefore(const Json& group, const Json& other) {
    // Times are compared as text, which works because they are written from the year down to the
    // second.
    std::string now = Date::Now().ToText(), start = optString(group, "start_time"),
                otherStart = optString(other, "start_time");
    // Open ones stand before those still to come. Among the open the higher name leads, A105
    // before A103; among the others the earlier start does.
    if ((start > now) != (otherStart > now)) return otherStart > now;
    return start > now ? start < otherStart : optString(group, "config_type") > optString(other, "config_type");
}

}  // namespace

Json ResourceServer::Groups(int gameVersion) {
    std::map<std::string, Json> groups;  // a later folder's takes the place of an earlier one's
    for (const fs::path& content : Resources::Folders()) {
        fs::path folder = content / "groups";
        if (!Files::Exists(folder / "list.json")) continue;
        for (Json& group : JsonHelper::Parse(Files::Read(folder / "list.json").value_or("[]"))) {
            // A last version of 0 or none means no upper limit: with 3 and 0, version 2 is refused
            // and version 5 accepted.
            int first = optInt(group, "min_resource_version"), last = optInt(group, "max_resource_version");
            if (gameVersion < first || (last > 0 && gameVersion > last)) continue;
            Guard("a group for download", [&] {
                SetDates(group);
                for (Json& part : group["resource"]) {
                    std::string file = optString(part, "url");
                    part["url"] = service.Offer("/groups/" + file, folder / file);
                }
                // Comes last, so a group whose dates or parts throw never gets into the map.
                groups.insert_or_assign(optString(group, "config_type"), group);
            });
        }
    }
    std::vector<Json> list, islands;
    // A105 is an island, A100 and B1 are not. The others keep the map's order by name and follow
    // after the islands.
    for (auto& [name, group] : groups) (name >= "A101" && name < "B" ? islands : list).push_back(std::move(group));
    std::sort(islands.begin(), islands.end(), IsOfferedBefore);
    islands.insert(islands.end(), list.begin(), list.end());
    return islands;
}

std::string ResourceServer::PageAddress(const std::string& name, const std::string& language) {
    return FileAddress(fmt::format("pages/{}-{}.html", name, language));
}
std::string ResourceServer::FileAddress(const std::string& file) {
    // Here the first folder that has the file wins, unlike the groups, where the last one does. A
    // file found nowhere gives an empty address.
    for (const fs::path& content : Resources::Folders())
        if (Files::Exists(content / file)) return service.Offer("/" + file, content / file);
    return "";
}

void ResourceServer::Trouble(enum Trouble trouble, int64_t after) { service.SetTrouble(trouble, after); }
bool ResourceServer::IsHolding() { return service.holding > 0; }
int ResourceServer::Requests() { return service.requests; }
void ResourceServer::Stop() { service.Stop(); }
