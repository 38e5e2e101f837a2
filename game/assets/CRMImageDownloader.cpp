/*
 * Gets a picture by its address from memory, else from the disk, else from the network, and keeps
 * it in memory until RemoveFromCache. Beside the pictures runs a table of when each address was
 * last used. The constructor reads it and deletes the files that have grown too old;
 * RemoveFromCache is where it is written back.
 */
#include "game/assets/CRMImageDownloader.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/render/Picture.h"
#include "engine/text/Text.h"
#include "game/core/framework/SceneAttachment.h"
#include "game/core/time/SyncTime.h"

static constexpr const char* PERSISTENCY_KEY__LAST_USAGE = "crm_images_last_usages";
static constexpr int MAX_ATTEMPT = 3, IMAGE_COOLDOWN_HOURS = 96;

CRMImageDownloader::CRMImageDownloader(IPersistencyService& service) : persistencyService(service) {
    const Json usages = JsonHelper::ParseToJson(service.GetString(PERSISTENCY_KEY__LAST_USAGE, ""));
    // An entry whose time can't be read is dropped from the table, and its file stays.
    for (const auto& [url, time] : usages.items())
        if (auto used = Date::Parse(JsonHelper::PlainText(time))) lastUsages.emplace(url, *used);
    std::erase_if(lastUsages, [](const auto& usage) {
        bool isOld = (SyncTime::UtcNow() - usage.second).TotalHours() > IMAGE_COOLDOWN_HOURS;
        if (isOld) DeleteImageFromDisk(PathOf(usage.first));
        return isOld;
    });
}

std::filesystem::path CRMImageDownloader::PathOf(const std::string& url) {
    // The file is named by what follows the last slash, or by the whole text when there is none.
    // Addresses with the same last part share one file, so those parts must differ.
    return Files::DataFolder() / "CRMImages" / url.substr(url.rfind('/') + 1);
}
void CRMImageDownloader::DeleteImageFromDisk(const std::filesystem::path& path) { Files::Delete(path); }

void CRMImageDownloader::GetImage(const std::string& url, Ready callback) {
    if (auto cached = textureCache.find(url); cached != textureCache.end()) return callback(cached->second);
    if (!Files::Exists(PathOf(url))) return Download(url, 1, callback);
    if (auto picture = Pictures::ReadFile(PathOf(url))) {
        AddToCache(url, picture);
        callback(picture);
    }
}

static void Save(const std::string& url, const std::string& bytes) {
    // Pictures with another ending are still shown, but not saved, so they are downloaded again
    // once they have left memory.
    std::string extension = Text::ToLower(url.substr(url.rfind('.') + 1));
    if (extension == "png" || extension == "jpg")
        Files::Write(CRMImageDownloader::PathOf(url),
                     Pictures::Encode(bytes, extension == "png" ? Pictures::Png : Pictures::Jpg));
}

static Routine After(double seconds, Callback<> then) {
    co_await WaitSeconds(seconds);
    then();
}

// The lambdas copy url and callback, which are references here, because the answer and the retries
// come after this call has returned.
void CRMImageDownloader::Download(const std::string& url, int attempt, const Ready& callback) {
    constexpr double patience = 15;
    get({.url = url, .timeout = patience},
        {this, [=, this](const HttpAnswer& answer) {
             // An answer that came well but holds no picture counts as a failure and is tried
             // again.
             if (auto picture = answer.Succeeded() ? Pictures::Read(answer.body) : nullptr) {
                 Save(url, answer.body);
                 AddToCache(url, picture);
                 return callback(picture);
             }
             Log::Error("Cannot download offer image! Reason: {}", answer.Succeeded() ? "no picture" : answer.error);
             // The first try fails and waits 4 seconds, the second 9, the third 16; the fourth is
             // the last. MAX_ATTEMPT thus counts the repetitions, not the tries.
             if (attempt > MAX_ATTEMPT) return;
             double wait = (attempt + 1) * (attempt + 1);
             SceneAttachment::AttachCoroutine(After(wait, {this, [=, this] { Download(url, attempt + 1, callback); }}));
         }});
}

void CRMImageDownloader::AddToCache(const std::string& url, const std::shared_ptr<const Picture>& picture) {
    // A picture that is already there stays, as emplace doesn't replace it; the time of use is
    // renewed in either case.
    textureCache.emplace(url, picture);
    lastUsages[url] = SyncTime::UtcNow();
}

void CRMImageDownloader::RemoveFromCache(const std::string& imageURL) {
    if (!textureCache.erase(imageURL)) return;
    // The time starts anew when the picture is let go, so its file's age counts from here and not
    // from when it was loaded.
    lastUsages[imageURL] = SyncTime::UtcNow();
    Json usages = Json::object();
    for (const auto& [url, time] : lastUsages) usages[url] = time.ToIsoText();
    persistencyService.SetString(PERSISTENCY_KEY__LAST_USAGE, JsonHelper::ToText(usages), true);
}
