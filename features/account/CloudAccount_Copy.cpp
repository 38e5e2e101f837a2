// The copy of the saves in the cloud archive. What changed is uploaded every few minutes, on demand and at the end;
// reading, comparing and noting run beside the frame. Which copy becomes the game at the next start is up to the sync
// manager.
#include <random>

#include "engine/host/Frame.h"
#include "engine/io/Json.h"
#include "engine/io/Preferences.h"
#include "engine/text/Numbers.h"
#include "features/account/CloudAccount.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/sdk/results/ArchiveAPI.h"
#include "game/ui/hud/HUD_Button_CloudSettings.h"

static constexpr float patience = 45;  // seconds, for a server that keeps silent
static constexpr int timeKey = int(CLOUD_DATA_ENUMS::Time), othersKey = int(CLOUD_DATA_ENUMS::Others),
                     deviceKey = int(CLOUD_DATA_ENUMS::Device);

static Routine AfterPatience(std::function<void()> giveUp) {
    co_await WaitSeconds(patience);
    giveUp();
}

// ---- fetching ----

// The archive's answer, or none when there is no archive in it or no answer comes.
static void Await(CloudAccount& account, Callback<const ArchiveGetResult*> callback,
                  const std::function<void(Callback<const ArchiveGetResult&>)>& ask) {
    auto waiting = std::make_shared<Callback<const ArchiveGetResult*>>(std::move(callback));
    auto answer = [waiting](const ArchiveGetResult* result) {
        if (*waiting) std::exchange(*waiting, {})(result);
    };
    ask([answer](const ArchiveGetResult& result) { answer(result.HasArchive ? &result : nullptr); });
    if (*waiting) account.Run(AfterPatience([answer] { answer(nullptr); }));
}

static std::string TextIn(const CloudEntries& entries, int key) {
    auto found = entries.find(key);
    return found == entries.end() ? "" : found->second;
}

void CloudAccount::GetCloudStorage(CLOUD_DATA_ENUMS key, Callback<const std::string*> callback) {
    auto take = [this, key, callback = std::move(callback)](const ArchiveGetResult* result) {
        if (!result) return callback(nullptr);
        copyDevice = TextIn(result->Archives, deviceKey);
        const std::string text = TextIn(result->Archives, int(key));
        callback(&text);
    };
    Await(*this, {this, take}, [&](auto answer) { ArchiveAPI::Get({int(key), deviceKey}, answer); });
}

void CloudAccount::GetAllCloudStorage(Callback<const CloudEntries*> callback) {
    auto take = [callback = std::move(callback)](const ArchiveGetResult* result) {
        if (!result) DebugTool::LogWarning("获取存档失败");
        callback(result ? &result->Archives : nullptr);
    };
    Await(*this, take, [](auto answer) { ArchiveAPI::GetAll(answer); });
}

// ---- what the store asks ----

// Of an upload from here. Games that don't know this entry leave it as it was, so it names the time that it is for.
static std::string DeviceStamp(int64_t time) {
    constexpr const char* key = "device";
    std::string device = Preferences::GetText(key);
    if (device.empty()) {
        std::random_device chance;
        device = fmt::format("{:08x}{:08x}", chance(), chance());
        Preferences::SetText(key, device);
    }
    return fmt::format("{} {}", time, device);
}

bool CloudAccount::IsCopyOfAnother() const {
    return copyDevice.starts_with(fmt::format("{} ", cloudServerTime)) && copyDevice != DeviceStamp(cloudServerTime);
}

// Files without an entry of their own stand together, by their names.
static int KeyOf(std::string_view file) { return NamesOf(CLOUD_DATA_ENUMS{}).Parse(file).value_or(othersKey); }

bool CloudAccount::IsCopied(std::string_view file) const { return knowsOthers || KeyOf(file) != othersKey; }

static StoredFiles FilesOf(const CloudEntries& entries) {
    StoredFiles files;
    for (const auto& [key, text] : entries)
        if (const auto* named = NamesOf(CLOUD_DATA_ENUMS{}).Find(key);
            named && key > timeKey && key < othersKey && !text.empty())
            files[named->name] = text;
    const Json others = JsonHelper::ParseToJson(TextIn(entries, othersKey));
    for (const auto& [file, text] : others.items()) files[file] = JsonHelper::PlainText(text);
    return files;
}

// Those that hold something changed. `files` are all, with an empty text for what is gone.
static CloudEntries EntriesOf(const StoredFiles& changed, const StoredFiles& files) {
    CloudEntries entries;
    for (const auto& [file, text] : changed) entries[KeyOf(file)] = text;
    if (entries.contains(othersKey)) {
        Json others = Json::object();
        for (const auto& [file, text] : files)
            if (KeyOf(file) == othersKey && !text.empty()) others[file] = text;
        entries[othersKey] = JsonHelper::ToText(others);
    }
    return entries;
}

void CloudAccount::FetchCopy(std::function<void(const StoredFiles*)> callback) {
    GetAllCloudStorage({this, [this, callback = std::move(callback)](const CloudEntries* entries) {
                            if (!entries) return callback(nullptr);
                            cloudServerTime = Numbers::ParseLong(TextIn(*entries, timeKey)).value_or(0);
                            copyDevice = TextIn(*entries, deviceKey);
                            knowsOthers = entries->contains(othersKey);
                            StoredFiles files = FilesOf(*entries);
                            cloudStorageDatas = files;
                            callback(&files);
                        }});
}

// ---- uploading ----

void CloudAccount::SetCloudStorage(bool cloudOnly, Callback<> upLoadSuccessCall, Callback<> upLoadFail) {
    if (!CheatManager::Instance()->isSaveData) {
        DebugTool::Log("测试模式不上传云存档");
        return upLoadFail();
    }
    AskForUpload({cloudOnly, std::move(upLoadSuccessCall), std::move(upLoadFail)});
}

void CloudAccount::SetCloudStorageTime() { AskForUpload({true, {}, {}}); }

void CloudAccount::AskForUpload(Upload upload) {
    uploads.push_back(std::move(upload));
    if (uploading.IsDone()) uploading = Run(UploadAll());
}

// One after another. Who asks during an upload waits for the next: his changes may not be in this one.
Routine CloudAccount::UploadAll() {
    while (!uploads.empty()) {
        uploadsUnderWay = std::exchange(uploads, {});
        bool cloudOnly = std::all_of(uploadsUnderWay.begin(), uploadsUnderWay.end(),
                                     [](const Upload& upload) { return upload.cloudOnly; });
        wasTried = wasUploaded = false;
        co_await UploadOnce(cloudOnly);
        if (wasTried) HUD_Button_CloudSettings::SetSyncFailed(!wasUploaded);
        EndUploads(wasUploaded);
    }
}

void CloudAccount::EndUploads(bool well) {
    for (Upload& upload : std::exchange(uploadsUnderWay, {}))
        Guard("after an upload", well ? upload.succeeded : upload.failed);
}

// What a call-back brings, for a routine to wait for.
template <class Value>
class Awaited {
public:
    void operator()(Value brought) const { *value = std::move(brought); }
    bool operator()() const { return value->has_value(); }
    const Value& operator*() const { return **value; }

private:
    std::shared_ptr<std::optional<Value>> value = std::make_shared<std::optional<Value>>();
};

// Sets `wasUploaded` when the copy holds all that is saved.
Routine CloudAccount::UploadOnce(bool cloudOnly) {
    // Until the saves are loaded, what is stored here may be less than the copy.
    bool isLoaded = TvSyncManager::Instance() && !TvSyncManager::Instance()->GetFilenames().empty();
    if (forceQuit || restsUploads || user.Uid.empty() || !isLoaded) co_return;
    wasTried = true;
    if (!cloudOnly) {
        if (!Game::IsChangingScenes) TvSaveLoad::AutoSaveLevel();
        Awaited<bool> written;
        TvSyncManager::Instance()->Flush(SyncType::Asynchronous, written);
        co_await Until(written);
    }

    // What another device has uploaded counts at the next start, so it stays.
    Awaited<int64_t> timeThere;
    GetCloudStorage(CLOUD_DATA_ENUMS::Time,
                    [=](const std::string* text) { timeThere(text ? Numbers::ParseLong(*text).value_or(0) : -1); });
    co_await Until(timeThere);
    if (!cloudStorageDatas || *timeThere != cloudServerTime) {
        Awaited<bool> known;
        FetchCopy([=](const StoredFiles* files) { known(files); });
        co_await Until(known);
        if (!*known) co_return;
    }
    if (!TvSyncManager::Instance()->OwnsCopy(cloudServerTime)) {
        Log::Warning("another device has uploaded its saves; they count from the next start on");
        EndSession();
        co_return;
    }

    Awaited<std::shared_ptr<StoredFiles>> compared;
    TvSyncManager::Instance()->CheckCloudData(*cloudStorageDatas, [=](const StoredFiles* files) {
        compared(files ? std::make_shared<StoredFiles>(*files) : nullptr);
    });
    co_await Until(compared);
    if (!*compared) co_return;
    wasUploaded = (*compared)->empty();
    if (!wasUploaded) co_await Send(**compared);
}

Routine CloudAccount::Send(StoredFiles changed) {
    StoredFiles files = changed;
    files.merge(StoredFiles(*cloudStorageDatas));
    CloudEntries entries = EntriesOf(changed, files);
    int64_t time = std::max(int64_t(SyncTime::TotalSeconds()),
                            std::max(cloudServerTime, TvSyncManager::Instance()->LastCopyTime()) + 1);
    entries[timeKey] = std::to_string(time);
    entries[deviceKey] = DeviceStamp(time);
    Awaited<bool> announced;
    TvSyncManager::Instance()->UpdateLocalTime(cloudServerTime, time, [=] { announced(true); });
    co_await Until(announced);

    Awaited<ArchiveUploadResult> answer;
    ArchiveAPI::Upload(entries, answer);
    Run(AfterPatience([=] {
        if (!answer()) answer({});
    }));
    co_await Until(answer);
    // What was refused hasn't arrived: another device may send a copy with the same time.
    if ((*answer).NetSuccess() && !(*answer).Success())
        TvSyncManager::Instance()->UpdateLocalTime(cloudServerTime, cloudServerTime, [] {});
    if (IsUsedElsewhere(*answer)) co_return;
    if (!(*answer).Success()) {
        DebugTool::Log("上传存档: {}", (*answer).Msg);
        cloudStorageDatas.reset();  // it may have arrived all the same
        co_return;
    }
    DebugTool::Log("SetCloudStorage 当前的服务器时间戳（秒）: {}", (*answer).ServerTime);
    cloudStorageDatas = files;
    cloudServerTime = time;
    copyDevice = entries[deviceKey];
    wasUploaded = true;
    Awaited<bool> noted;
    TvSyncManager::Instance()->UpdateLocalTime(time, time, [=] { noted(true); });
    co_await Until(noted);
}

void CloudAccount::DoCloudAutoSave() {
    autoSave.Stop();
    autoSave = Run(AutoSave());
}

Routine CloudAccount::AutoSave() {
    while (true) {
        if (!Game::ApplicationPaused) SetCloudStorage(false);
        co_await WaitSeconds(AutoSaveSeconds);
    }
}

// Another device goes on from here. Game has saved when it was asked for the end.
void CloudAccount::Quitting() {
    if (!isOffline) {
        Awaited<bool> ended;
        SetCloudStorage(
            true, [=] { ended(true); }, [=] { ended(true); });
        Frame::Finish(ended, 2);
    }
    if (logsOut) UserAPI::logout();
}

void CloudAccount::ClearCloudTime() {
    ArchiveAPI::Upload({{timeKey, "0"}}, [](const ArchiveUploadResult& result) {
        if (result.Success()) DebugTool::Log("清理服务器存档: {}", result.ServerTime);
    });
}
