/*
 * Plays a film as a window with a countdown and tells the game how it went. Show makes the window
 * from the template that the film names, and the window sends onStartShow, then one of
 * onPlaySuccess or onPlayFail, then onClose. The result is told when the window is destroyed, so
 * each way of closing it ends in the same place. Where no window comes about, Show sends the
 * failure and the close itself.
 */
#include "publisher/Films.h"

#include "engine/bridge/Java.h"
#include "engine/host/Log.h"
#include "engine/input/Input.h"
#include "engine/io/Json.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Label.h"
#include "engine/ui/UIRoot.h"
#include "publisher/Service.h"

// Set by setEventObjName, which has to come before any film is loaded or shown for the messages to
// reach the game.
static std::string receiver;  // the game's object that hears of them

static void Tell(const char* what, const Json& film, int code = 0, const char* message = "") {
    // The film's own "revert" goes back with each message as it came. A film without one is not
    // told of at all.
    const Json* about = JsonExtension::optJson(film, "revert");
    if (about)
        Java::SendMessage(receiver, what, JsonHelper::ToText({{"code", code}, {"msg", message}, {"revert", *about}}));
}

// It lies over the whole game. Who leaves before its end has not watched it.
class FilmWindow : public Component {
    DESCRIBED(FilmWindow, Component)
public:
    Ref<Label> timeLeft;
    int seconds = 5;
    void Show(const Json& of) {
        film = of;
        Tell("onStartShow", film);
        Run(Play());
    }
    // Only destroys the window; Destroyed does the telling, here as at the end of the countdown.
    void OnClickClose() { Object().Destroy(); }

protected:
    void EachFrame() override {
        if (Input::BackReleased()) OnClickClose();
    }
    void Destroyed() override {
        // The code is 0 for a film watched to its end and 1 for one that was closed early.
        Tell(isWatched ? "onPlaySuccess" : "onPlayFail", film, !isWatched, isWatched ? "" : "closed");
        Tell("onClose", film);
    }

private:
    Routine Play() {
        // With 5 seconds the label shows 5, 4, 3, 2, 1, each for a second; 0 is never shown. A
        // length of 0 would count as watched at once.
        for (int left = seconds; left > 0; --left) {
            timeLeft->SetText(std::to_string(left));
            co_await WaitSeconds(1);
        }
        // Has to be set before the window is destroyed, since Destroyed reads it to choose the
        // result.
        isWatched = true;
        Object().Destroy();
    }

    Json film;
    bool isWatched = false;
};
DESCRIBE(FilmWindow, timeLeft, seconds, OnClickClose)

static void Show(int, std::string text) {
    Json film = JsonHelper::Parse(text);
    // Checked first, so that a silent run doesn't hear of a failure either, even if fails is set
    // too.
    if (Films::behaviour.isSilent) return;
    // A wished failure and a missing screen both give null here and take the same way out below.
    UIRoot* screen = Films::behaviour.fails ? nullptr : UIRoot::Instance();
    SceneObject* window = screen ? Templates::Make(JsonExtension::optString(film, "unit"), &screen->Object()) : nullptr;
    if (window) return window->Get<FilmWindow>()->Show(film);
    Tell("onPlayFail", film, 1, "it can't be shown");
    Tell("onClose", film);
}

static const JavaMethods methods("com.vantic.sdks.AdAPIV2",
                                 {
                                     {"setEventObjName", [](std::string name) { receiver = name; }},
                                     {"hasAdType", [](std::string, int type) { return type == 1; }},
                                     {"getAdConfig",
                                      [](std::string object, std::string method) {
                                          Java::SendMessage(object, method, JsonHelper::ToText(Service::Get("films")));
                                      }},
                                     {"getDefaultAdConfig", [] { return std::string(); }},
                                     {"LoadAd",
                                      [](int, std::string films) {
                                          // Nothing is fetched: each film in the list is reported
                                          // as loaded right away.
                                          for (const Json& film : JsonHelper::Parse(films)) Tell("onLoadSuccess", film);
                                      }},
                                     {"ShowAd", Show},
                                     // There are no banners.
                                     {"getBannerHeight", [] { return 0; }},
                                     {"isBannerShown", [] { return false; }},
                                     {"hideBanner", [] {}},
                                     {"CloseFloatIcon", [] {}},
                                     // Nothing about players leaves this machine.
                                     {"sendLTLog", [](std::string, int, int, std::string, std::string) {}},
                                     {"sendFirebaseLog", [](std::string, std::string) {}},
                                     {"sendFacebookLog", [](std::string, std::string) {}},
                                 });
