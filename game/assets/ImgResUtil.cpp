/*
 * Downloads pictures whose addresses the server names, stores them as PNG files and remembers each
 * address in the preferences under a fixed key. InitLoginRes and InitParamActivityRes bring the
 * addresses and pass them to Fetch. ServerPicture later reads the address under its key and finds
 * the file through the same TryGetImgPath that named it when it was written.
 */
#include "game/assets/ImgResUtil.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "engine/text/Text.h"
#include "engine/ui/Sprite.h"
#include "game/sdk/services/QActivityAPI.h"
#include "game/sdk/toolkit/USDKUtils.h"

DESCRIBE(ServerPicture, key)

std::optional<std::filesystem::path> ImgResUtil::TryGetImgPath(const std::string& url) {
    // Drops the folders and the ending: "pics/banner.jpg" becomes "banner.png" in ServerImage.
    // Addresses with the same file name therefore share one file.
    if (url.size() < 2) return {};
    return Files::DataFolder() / "ServerImage" / (std::filesystem::path(url).stem().string() + ".png");
}

bool ImgResUtil::WriteImage(const std::string& url, const std::string& bytes) {
    std::string png = Pictures::Encode(bytes, Pictures::Png);
    auto path = TryGetImgPath(url);
    // Nothing is written when the bytes couldn't be encoded, so Fetch doesn't store the key
    // either.
    return path && !png.empty() && Files::Write(*path, png);
}

std::shared_ptr<const Picture> ImgResUtil::LoadSprite(const std::string& url) {
    auto path = TryGetImgPath(url);
    return path && Files::Exists(*path) ? Pictures::ReadFile(*path) : nullptr;
}

// Keeps the address under the key once the picture is here, unless it was here before; then tells that it is done.
static void Fetch(const std::string& url, const char* key, const Callback<>& done = {}) {
    if (auto path = ImgResUtil::TryGetImgPath(url); !path || Files::Exists(*path)) return done();
    // The key is copied as a bare pointer, so it must outlive the request; the callers pass
    // constants.
    ImgResUtil::get({.url = url}, [=](const HttpAnswer& answer) {
        if (!answer.Succeeded())
            Log::Info("the picture {} didn't come: {}", url, answer.error);
        else if (ImgResUtil::WriteImage(url, answer.body) && key)
            Preferences::SetText(key, url);
        // Told after a failure too, so that one missing picture doesn't hold up the next.
        done();
    });
}

// One after the other; an empty address ends them.
static void FetchFrom(const std::vector<std::string>& urls, size_t first) {
    constexpr const char* keys[]{ImgResUtil::LOADING_KEY_BG, ImgResUtil::LOADING_KEY_ICON};
    // The first address belongs to the background and the second to the icon; a third is
    // downloaded without a key. The list is copied into the callback because the answer may come
    // later.
    if (first < urls.size() && ImgResUtil::TryGetImgPath(urls[first]))
        Fetch(urls[first], first < std::size(keys) ? keys[first] : nullptr, [=] { FetchFrom(urls, first + 1); });
}

void ImgResUtil::InitLoginRes() {
    std::string urls = USDKUtils::UServerData::GetServerParamS("titlepage", "");
    if (!urls.empty()) return FetchFrom(Text::Split(urls, ";"), 0);
    // Without addresses both keys are emptied; the files stay. LoadSprite then finds no path.
    for (const char* key : {LOADING_KEY_BG, LOADING_KEY_ICON}) Preferences::SetText(key, "");
}

void ImgResUtil::InitParamActivityRes(const ActivityConfigItem& configItem) {
    static constexpr struct {
        int type;
        const char *icon, *banner;
    } activities[]{{3001, Activity_TotalPay_Icon, Activity_TotalPay_Banner},
                   {3002, Activity_TotalConsume_Icon, Activity_TotalConsume_Banner}};
    for (const auto& [type, icon, banner] : activities) {
        if (type != configItem.ActType) continue;
        // The icon comes from BannerImgUrl and the banner from BgImgUrl. An empty address clears
        // its key alone.
        for (const auto& [key, url] : {std::pair{icon, configItem.BannerImgUrl}, {banner, configItem.BgImgUrl}})
            if (url.empty())
                Preferences::SetText(key, "");
            else
                Fetch(url, key);
    }
}

void ServerPicture::Started() {
    // Without a stored picture the sprite keeps the one it was made with.
    if (auto picture = ImgResUtil::LoadSprite(Preferences::GetText(key))) Object().Get<Sprite>()->picture = picture;
}
