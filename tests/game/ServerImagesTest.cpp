// Pictures that the publisher sends; the tests are the web.
#include <gtest/gtest.h>

#include "engine/io/Base64.h"
#include "engine/render/Picture.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Sprite.h"
#include "game/assets/CRMImageDownloader.h"
#include "game/assets/ImgResUtil.h"
#include "game/core/time/SyncTime.h"
#include "game/save/storage/PersistencyService.h"
#include "game/sdk/services/QActivityAPI.h"
#include "publisher/Service.h"
#include "tests/game/DataFolder.h"

namespace {

class ServerImagesTest : public testing::Test {
protected:
    ServerImagesTest() {
        asked.clear();
        ImgResUtil::get = CRMImageDownloader::get = [](HttpRequest request, Callback<const HttpAnswer&> done) {
            asked.push_back(request.url);
            HttpAnswer answer{.status = 200, .body = image};
            if (request.url.find("missing") != std::string::npos) answer = {.status = 404, .error = "not found"};
            done(answer);
        };
    }
    ~ServerImagesTest() override {
        ImgResUtil::get = CRMImageDownloader::get = Http::Get;
        Scene::Reset();
        Resources::Clear();
        Service::Read();
    }
    // The fallback "none" tells a key that was never written from one that was stored as an empty
    // text. Several checks expect the latter.
    static std::string Kept(const char* key) { return Preferences::GetText(key, "none"); }

    DataFolder folder;
    static inline std::vector<std::string> asked;
    static inline const std::string image =
        Base64::Decode("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR42mP4z8AAAAMBAQD3A0FDAAAAAElFTkSuQmCC")
            .value();
};

TEST_F(ServerImagesTest, TheStartScreenShowsWhatThePublisherNames) {
    // The rows build on each other, as the preferences stay from one to the next. In the second
    // the background fails, so the one of the first row remains while the logo changes; both were
    // asked for. An empty first address in the fourth changes nothing and asks for nothing. An
    // empty text in the fifth clears both.
    const struct {
        const char *urls, *background, *logo;
        size_t asked;
    } cases[]{
        {"http://x/sea.jpg;http://x/name.png?v=2", "http://x/sea.jpg", "http://x/name.png?v=2", 2},
        {"http://x/missing.png;http://x/b.png", "http://x/sea.jpg", "http://x/b.png", 2},
        {"http://y/sea.png", "http://x/sea.jpg", "http://x/b.png", 0},  // a file of this name is here
        {";http://x/c.png", "http://x/sea.jpg", "http://x/b.png", 0},
        {"", "", "", 0},
    };
    for (const auto& each : cases) {
        asked.clear();
        // The setting has to be in place before Service reads it, and InitLoginRes then works from
        // what was read.
        Resources::AddText("settings/Service", JsonHelper::ToText({{"param", {{"titlepage", each.urls}}}}));
        Service::Read();
        ImgResUtil::InitLoginRes();
        EXPECT_EQ(Kept("LOADING_BG"), each.background) << each.urls;
        EXPECT_EQ(Kept("LOADING_ICON"), each.logo) << each.urls;
        EXPECT_EQ(asked.size(), each.asked) << each.urls;
    }
    // The last row emptied the preferences, but the picture that the first row fetched can still
    // be loaded. The failed download has left nothing to load.
    EXPECT_TRUE(ImgResUtil::LoadSprite("http://x/sea.jpg"));
    EXPECT_FALSE(ImgResUtil::LoadSprite("http://x/missing.png"));
    EXPECT_FALSE(ImgResUtil::LoadSprite(""));
}

TEST_F(ServerImagesTest, ActivitiesHaveAnIconAndABackground) {
    // The empty banner has to be stored as an empty icon, not skipped. The three calls name four
    // addresses in all, of which three may be asked for.
    ImgResUtil::InitParamActivityRes({.ActType = 3001, .BannerImgUrl = "", .BgImgUrl = "http://x/pay.png"});
    ImgResUtil::InitParamActivityRes({.ActType = 3002, .BannerImgUrl = "http://x/a.png", .BgImgUrl = "http://x/b.png"});
    ImgResUtil::InitParamActivityRes({.ActType = 3003, .BannerImgUrl = "http://x/c.png"});
    EXPECT_EQ(Kept("TotalPay_Icon"), "");
    EXPECT_EQ(Kept("TotalPay_Banner"), "http://x/pay.png");
    EXPECT_EQ(Kept("TotalConsume_Icon"), "http://x/a.png");
    EXPECT_EQ(asked.size(), 3u);
}

TEST_F(ServerImagesTest, OffersKeepTheirPicturesForFourDays) {
    PersistencyService settings;
    settings.Awake();
    int shown = 0;
    // Counts real pictures only. A call with null would leave the number as it is.
    auto show = [&](const auto& picture) { shown += picture != nullptr; };
    {
        // The block ends the first downloader, so that the second has to start from the files and
        // settings it left. The address asked for twice is fetched once: four pictures shown,
        // three requests. The capitals in JPG don't keep that picture from being stored, while the
        // gif is shown but leaves no file.
        CRMImageDownloader images(settings);
        for (const char* url : {"http://x/a.png", "http://x/a.png", "http://x/b.JPG", "http://x/c.gif"})
            images.GetImage(url, show);
        EXPECT_EQ(shown, 4);
        EXPECT_EQ(asked.size(), 3u);
        for (const char* url : {"http://x/a.png", "http://x/b.JPG"}) images.RemoveFromCache(url);
    }
    EXPECT_FALSE(Files::Exists(CRMImageDownloader::PathOf("http://x/c.gif")));
    // Four days are 96 hours, so the times lie one hour on either side of the limit. They are
    // written before the second downloader is made, because it removes old files as it starts.
    Json usages{{"http://x/a.png", (SyncTime::UtcNow() - TimeSpan::FromHours(97)).ToIsoText()},
                {"http://x/b.JPG", (SyncTime::UtcNow() - TimeSpan::FromHours(95)).ToIsoText()}};
    settings.SetString("crm_images_last_usages", JsonHelper::ToText(usages), true);
    CRMImageDownloader images(settings);
    EXPECT_FALSE(Files::Exists(CRMImageDownloader::PathOf("http://x/a.png")));
    // Comes from the file: one more picture is shown, yet the requests stay at three.
    images.GetImage("http://x/b.JPG", show);
    EXPECT_EQ(shown, 5);
    EXPECT_EQ(asked.size(), 3u);

    asked.clear();
    images.GetImage("http://x/missing.png", show);
    // The waits add up: the second request is due at 4, the third at 4 + 9 = 13, the fourth at 13
    // + 16 = 29. The check comes before the step, so at a given count exactly that many seconds
    // have passed.
    for (int second = 0; second < 40; ++second) {
        // After 4, 9 and 16 more seconds.
        EXPECT_EQ(asked.size(), second < 4 ? 1u : second < 13 ? 2u : second < 29 ? 3u : 4u) << second;
        Routines::Step(1);
    }
    EXPECT_EQ(shown, 5);
}

}  // namespace
