/*
 * Passes requests for packs to the store, hands its messages on to listeners and reads bundles out
 * of delivered files. listenerMap joins the two directions: downloadAssets and ListenToAll write
 * to it, and OnMessage looks listeners up in it. The messages go to the object that initEngine
 * creates. LoadAssetBundle doesn't use the map; it works from the place that getAssetsPath
 * returns.
 */
#include "game/sdk/services/AppBundleUtils.h"

#include <fstream>
#include <map>
#include <sstream>

#include "engine/resources/Bundle.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "game/sdk/results/BaseResult.h"

using namespace JsonExtension;
using Status = AppBundleDownloadStatus;

DESCRIBE(AppBundleUtilsListener, OnMessage)

static SdkClass store("com.vantic.sdks.aab.AabResControler");
static std::map<std::string, AppBundleUtils::Listener> listenerMap;
static constexpr const char* allPacks = "___Ketra_GLOBAL_DOWNLOAD_LISTENER___";

void AppBundleUtils::initEngine() {
    // Messages are addressed by the object's name, and the ticks keep it apart from one created at
    // another time.
    SceneObject& listener = SceneObject::Create(fmt::format("____appbundel_listener____{}", Date::Now().Ticks()));
    listener.Add<AppBundleUtilsListener>();
    if (!store.Send("init", listener.Name(), "OnMessage")) listener.Destroy();
}

void AppBundleUtils::downloadAssets(const std::string& pack, Listener listener) {
    // Stored before the request goes out, so that even an immediate message finds its listener.
    listenerMap[pack] = std::move(listener);
    store.Send("downloadAssets", pack);
}
void AppBundleUtils::ListenToAll(Listener listener) { listenerMap[allPacks] = std::move(listener); }

std::optional<AssetLocation> AppBundleUtils::getAssetsPath(const std::string& pack, const std::string& asset) {
    Json map = JsonHelper::ParseToJson(store.Ask("getAssetsPath", std::string(), pack, asset));
    if (map.is_null()) return {};
    return AssetLocation{optString(map, "path"), optLong(map, "offset"), optLong(map, "size")};
}

std::shared_ptr<const Bundle> AppBundleUtils::LoadAssetBundle(const std::string& pack, const std::string& asset) {
    std::optional<AssetLocation> place = getAssetsPath(pack, asset);
    if (!place || place->size <= 0) return nullptr;
    std::ifstream file(place->path, std::ios::binary);
    std::error_code error;
    // The length is checked before memory is set aside. If file_size fails it returns the largest
    // unsigned value, which becomes -1 here and so counts as too short. An asset that would run
    // past the end because of its offset is caught by the read below.
    if (!file.seekg(place->offset) || int64_t(std::filesystem::file_size(place->path, error)) < place->size)
        return nullptr;
    std::string bytes(size_t(place->size), 0);
    if (!file.read(bytes.data(), place->size)) return nullptr;
    try {
        return std::make_shared<Bundle>(std::make_unique<std::istringstream>(std::move(bytes)));
    } catch (const std::exception& error) {
        Log::Error("the pack {} can't be opened: {}", pack, error.what());
        return nullptr;
    }
}

// While downloading, the message is a fraction: "0.5" becomes 50. An empty result means the
// expected number couldn't be read, and OnMessage then drops the message.
static std::optional<int> ValueOf(Status status, const std::string& message) {
    if (status == Status::WAITING_FOR_WIFI) return Numbers::ParseInt(message);
    if (status != Status::DOWNLOADING) return -1;
    std::optional<float> part = Numbers::ParseFloat(message);
    return part ? std::optional(int(*part * 100)) : std::nullopt;
}

void AppBundleUtilsListener::OnMessage(std::string text) {
    Json map = JsonHelper::ParseToJson(text);
    std::string pack = optString(map, "packName");
    int code = optInt(map, "code", -1);
    std::optional<int> value = ValueOf(Status(code), optString(map, "msg"));
    if (code < 0 || pack.empty() || !value) return;
    for (const std::string& name : {pack, std::string(allPacks)})
        if (auto listener = listenerMap.find(name); listener != listenerMap.end())
            Guard("a pack", [&, call = listener->second] { call(Status(code), *value); });
}
