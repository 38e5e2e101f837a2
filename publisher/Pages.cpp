// The publisher's pages, which open in the player's browser, in the game's language.
#include "engine/bridge/Java.h"
#include "engine/host/Log.h"
#include "engine/host/System.h"
#include "publisher/ResourceServer.h"

static void Open(const char* page, const std::string& language) {
    System::OpenUrl(ResourceServer::PageAddress(page, language.starts_with("zh") ? "zh" : "en"));
}
// The game isn't sold in a store that has a page for it.
static void NoStore() { Log::Info("the game has no page in a store"); }

static const JavaMethods methods("com.vantic.sdks.account.GPSDK",
                                 {{"openUserServerPage", [](std::string language) { Open("terms", language); }},
                                  {"openPrivacyPage", [](std::string language) { Open("privacy", language); }},
                                  {"jumpToGP", NoStore},
                                  {"showGoogleReviewPage", NoStore}});
