// Asks the store for the packs in which it delivers parts of the game, and finds what lies in them.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

class Bundle;

ENUMERATION(AppBundleDownloadStatus, UNKNOWN, PENDING, DOWNLOADING, TRANSFERRING, COMPLETED, FAILED, CANCELED,
            WAITING_FOR_WIFI, NOT_INSTALLED)

struct AssetLocation {
    std::filesystem::path path;
    int64_t offset = 0, size = 0;  // where in the file it lies
};

class AppBundleUtils {
public:
    // With the percentage while it is loading, a number of the store's while it waits for a better network, else -1.
    using Listener = Callback<AppBundleDownloadStatus, int>;

    static void initEngine();
    // The listener hears of the pack until another one takes its place.
    static void downloadAssets(const std::string& pack, Listener listener);
    // One that hears of all packs.
    static void ListenToAll(Listener listener);
    // None while the pack isn't installed.
    static std::optional<AssetLocation> getAssetsPath(const std::string& pack, const std::string& asset);
    static std::shared_ptr<const Bundle> LoadAssetBundle(const std::string& pack, const std::string& asset);
};

// The store sends it the state of each pack.
class AppBundleUtilsListener : public Component {
    DESCRIBED(AppBundleUtilsListener, Component)
public:
    void OnMessage(std::string text);

protected:
    void Created() override { Object().SurviveScenes(); }
};
