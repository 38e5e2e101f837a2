// The publisher's pages, which open in the player's browser.
#include "engine/bridge/Java.h"
#include "engine/host/Log.h"
#include "engine/host/System.h"
#include "publisher/ResourceServer.h"

static void Open(const char* page) {
    std::string language = System::LanguageCode().starts_with("zh") ? "zh" : "en";
    System::OpenUrl(ResourceServer::PageAddress(page, language));
}
// The game isn't sold in a store that has a page for it.
static void NoStore() { Log::Info("the game has no page in a store"); }

static const JavaMethods methods("com.vantic.sdks.account.GPSDK", {{"openUserServerPage", [] { Open("terms"); }},
                                                                   {"openPrivacyPage", [] { Open("privacy"); }},
                                                                   {"jumpToGP", NoStore},
                                                                   {"showGoogleReviewPage", NoStore}});
