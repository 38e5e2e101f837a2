// Asks the publisher what there is to download, and brings it here, one file after the other. Whatever was cut off goes
// on where it stopped. All call-backs run on the main thread.
#pragma once

#include <deque>
#include <memory>

#include "engine/scene/Event.h"
#include "game/assets/QGameResItem.h"

// How far a download is.
struct DownloadFrame {
    bool isDownloadFinish = false;  // it has ended, well or badly
    bool isDownloadSucess = false;  // the file is here and whole
    int64_t downloadSz = 0, totalSz = 0;

    float Percent() const { return totalSz < 1 ? 0 : float(downloadSz) * 100 / float(totalSz); }
};
using DownloadProgress = Callback<const DownloadFrame&, float>;  // with the percentage

class QGameResDownloadAPI {
public:
    using List = std::optional<std::vector<QGameResItem>>;  // none when there was no answer, or an unreadable one

    // Asks for the list. Unless they are closed, automatic downloads of what suits this version begin then: the second
    // call-back tells of each configuration that came, the third of all progress.
    static void InitModule(int gameVersion, bool closeSDKAutoDownload, Callback<const List&> callback,
                           Callback<const QGameResItem&> moduleConfigDownloadCallback = {},
                           Callback<const QGameResItemPart&, const DownloadFrame&, float> downloadProcessCallback = {});
    static void LoadConfig(const std::string& resVersion, Callback<const List&> callback);
    static void Download(const QGameResItemPart& part, DownloadProgress callback);
};

class DownloadPool {
public:
    static DownloadPool& Instance();
    void Add(const QGameResItemPart& part, DownloadProgress callback);

private:
    struct DownloadTask {
        QGameResItemPart part;
        DownloadProgress callback;
    };
    void CheckNext();
    void OnFrame(const DownloadFrame& frame);

    std::deque<DownloadTask> mTasks;  // the first one runs
    bool IsDownloading = false;
};

// Brings one file; on a worker's thread. Tells of each step but the last, which it answers.
class HttpDownloadItem {
public:
    HttpDownloadItem(const QGameResItemPart& part, std::function<void(const DownloadFrame&)> progress);
    DownloadFrame StartDownload();

private:
    bool ValidMd5(const std::filesystem::path& file) const;  // deletes one with another digest
    bool Download();                                         // until the temporary file has all bytes

    QGameResItemPart part;
    std::filesystem::path m_tempSaveFilePath;
    std::function<void(const DownloadFrame&)> progress;
    int64_t m_fileLength = 0;
};
