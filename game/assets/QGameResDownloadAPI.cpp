/*
 * Gets the list of downloadable resources from the platform's SDK and fetches their parts one at a
 * time. InitModule picks the parts and queues them in DownloadPool; a worker runs an
 * HttpDownloadItem for the first task, and its frames are posted to the main thread, where OnFrame
 * tells the caller and starts the next. The queue has no lock, so Add belongs on the main thread
 * too. A part goes to a temporary file and gets its real name after its MD5 has matched.
 */
#include "game/assets/QGameResDownloadAPI.h"

#include <fstream>

#include "engine/host/Log.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/io/Http.h"
#include "engine/io/MainThread.h"
#include "game/core/DebugTool.h"
#include "game/sdk/results/BaseResult.h"

static SdkClass commonApi("com.vantic.sdks.account.GPSDK");

// ---- the list ----

void QGameResDownloadAPI::LoadConfig(const std::string& resVersion, Callback<const List&> callback) {
    StringCallback& answer = StringCallback::createCallback(
        "GameResModule_LoadConfig",
        [callback](const std::string& text) { callback(text.empty() ? std::nullopt : QGameResItem::ReadList(text)); });
    // If the request can't be sent, the empty answer is given here, so that the caller still hears
    // back, with no list.
    if (!commonApi.Send("getHotResConfig", resVersion, answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

void QGameResDownloadAPI::InitModule(
    int gameVersion, bool closeSDKAutoDownload, Callback<const List&> callback,
    Callback<const QGameResItem&> moduleConfigDownloadCallback,
    Callback<const QGameResItemPart&, const DownloadFrame&, float> downloadProcessCallback) {
    LoadConfig(std::to_string(gameVersion), [=](const List& list) {
        if (list && !closeSDKAutoDownload) {
            DebugTool::Log("LoadConfig Finish: {}", list->size());
            for (const QGameResItem& item : *list) {
                // Both ends count: an item for 100 to 120 is taken by version 120 but not by 121.
                if (gameVersion < item.MinGameVersion || gameVersion > item.MaxGameVersion) continue;
                for (const QGameResItemPart& part : item.ConfigParts) {
                    // A desktop counts as being in a local network.
                    bool isAutomatic = part.DownloadType == QGameResDownloadType::AUTO ||
                                       part.DownloadType == QGameResDownloadType::WIFI;
                    if (!part.IsInCludeConfig && !isAutomatic) continue;
                    // Part and item are copied into the callback, since the list may be gone when
                    // the frames arrive.
                    Download(part, [=](const DownloadFrame& frame, float percent) {
                        downloadProcessCallback(part, frame, percent);
                        if (frame.isDownloadSucess && part.IsInCludeConfig) moduleConfigDownloadCallback(item);
                    });
                }
            }
        }
        // Told when the downloads have been queued, not when they are done, and also when there is
        // no list.
        callback(list);
    });
}

void QGameResDownloadAPI::Download(const QGameResItemPart& part, DownloadProgress callback) {
    DownloadPool::Instance().Add(part, std::move(callback));
}

// ---- one after the other ----

DownloadPool& DownloadPool::Instance() {
    static DownloadPool one;
    return one;
}

void DownloadPool::Add(const QGameResItemPart& part, DownloadProgress callback) {
    mTasks.push_back({part, std::move(callback)});
    // While a download is running, OnFrame will come to this task in its turn.
    if (!IsDownloading) CheckNext();
}

void DownloadPool::CheckNext() {
    if (mTasks.empty()) return;
    IsDownloading = true;
    // The worker gets its own copy of the part. The task stays at the front, where OnFrame looks
    // for its callback.
    Worker::Run([this, part = mTasks.front().part] {
        auto tell = [this](const DownloadFrame& frame) { MainThread::Post([this, frame] { OnFrame(frame); }); };
        // Progress goes out through tell during the transfer; the result, marked as finished, is
        // posted last.
        tell(HttpDownloadItem(part, tell).StartDownload());
    });
}

void DownloadPool::OnFrame(const DownloadFrame& frame) {
    // Copied because pop_front destroys the task before the callback is called.
    DownloadProgress callback = mTasks.front().callback;
    if (frame.isDownloadFinish) {
        mTasks.pop_front();
        IsDownloading = false;
    }
    Guard("a download", [&] { callback(frame, frame.Percent()); });
    // The callback may have added a task and, with IsDownloading already false, started it. Asking
    // again keeps a second transfer from running beside it.
    if (frame.isDownloadFinish && !IsDownloading) CheckNext();
}

// ---- a transfer ----

HttpDownloadItem::HttpDownloadItem(const QGameResItemPart& part, std::function<void(const DownloadFrame&)> progress)
    : part(part), m_tempSaveFilePath(part.SavePath.string() + "..temp"), progress(std::move(progress)) {}

bool HttpDownloadItem::ValidMd5(const std::filesystem::path& file) const {
    if (!Files::Exists(file)) return false;
    if (Digest::Md5OfFile(file) == part.Md5) return true;
    Log::Error("{} was damaged on its way", file.filename().string());
    // A damaged file is removed, so that the next attempt doesn't continue or accept it.
    Files::Delete(file);
    return false;
}

// The file gets its name once it is known to be whole: what has the name is trusted from then on.
DownloadFrame HttpDownloadItem::StartDownload() {
    bool isHere = false;
    Guard("a download", [&] {
        // A file that is already whole needs no transfer. Otherwise each step needs the one before
        // it: the data is flushed before the move, so that the final name doesn't stand for
        // unwritten bytes.
        isHere = ValidMd5(part.SavePath) ||
                 (Download() && ValidMd5(m_tempSaveFilePath) && Files::Flush(m_tempSaveFilePath) &&
                  Files::Move(m_tempSaveFilePath, part.SavePath));
    });
    int64_t size = Files::Size(part.SavePath);
    // If the file was already here, m_fileLength was never set in this run, so its own size serves
    // as the total.
    return {true, isHere, size, isHere ? size : m_fileLength};
}

bool HttpDownloadItem::Download() {
    constexpr int64_t step = 204'800;  // bytes from one report to the next
    constexpr int64_t most = 1 << 30;  // where nobody tells its length
    if (!Files::CreateFolder(part.SavePath.parent_path())) return false;
    // Starting at minus one step makes the first piece report at once.
    int64_t held = Files::Size(m_tempSaveFilePath), reported = -step;
    // A temporary file of full length needs no request; its MD5 decides. A longer one can't be the
    // beginning of this file and is started afresh.
    if (part.Size > 0 && held == part.Size) return true;
    if (part.Size > 0 && held > part.Size) held = 0;

    std::ofstream file(m_tempSaveFilePath, std::ios::binary | (held > 0 ? std::ios::app : std::ios::trunc));
    HttpRequest request{.url = part.Url, .from = held};
    bool hasBegun = false, isAnother = false;  // there is more of it than of the file that was offered
    request.receive = [&](const HttpAnswer& head, std::string_view piece) {
        constexpr int wholeFile = 200;  // though only its end was asked for
        if (!std::exchange(hasBegun, true)) {
            // The server sent everything from the beginning, so the bytes held must go, or the
            // whole file would be appended to them.
            if (held > 0 && head.status == wholeFile) {
                held = 0;
                file.close();
                file.open(m_tempSaveFilePath, std::ios::binary | std::ios::trunc);
            }
            // Worked out after held may have been reset: 300 bytes held and 700 to come make 1000.
            // Zero means that the length is unknown.
            m_fileLength = part.Size > 0 ? part.Size : head.length > 0 ? held + head.length : 0;
        }
        // Checked before writing, so that the file never grows beyond its length. Returning false
        // breaks off the transfer.
        isAnother = held + int64_t(piece.size()) > (m_fileLength > 0 ? m_fileLength : most);
        if (isAnother) return false;
        held += int64_t(piece.size());
        if (held - reported >= step) {
            reported = held;
            progress({false, false, held, m_fileLength});
        }
        return bool(file.write(piece.data(), std::streamsize(piece.size())));
    };
    HttpAnswer answer = Http::Fetch(request);
    file.close();
    // The stream is checked after closing, which also shows a failed last write. With an unknown
    // length the MD5 has to find a short file.
    if (answer.Succeeded() && file && (m_fileLength == 0 || held == m_fileLength)) return true;

    Log::Warning("{}: {}", part.Url, answer.Succeeded() ? "the download isn't whole" : answer.error);
    constexpr int beyondItsEnd = 416;
    // After a mere interruption the temporary file stays and the next attempt continues from its
    // end. In these two cases continuing would fail again, so it is deleted.
    if (isAnother || answer.status == beyondItsEnd) Files::Delete(m_tempSaveFilePath);
    return false;
}
