/*
 * Takes the publisher's text messages apart and passes them to those who keep the state. Each
 * message is parsed into `EventData`, whose pool, network and unit name lead back to the
 * `AdDetail` it is about. `InternalHelper` then deals with whoever asked for the show, and
 * `LoaderManager` with the unit's state, the logs and the next load. A unit that can't be found is
 * still logged when it starts or is played, only without its position.
 */
#include "game/sdk/ads/LoadEvents.h"

#include "engine/scene/Scene.h"
#include "game/sdk/ads/DataHelper.h"
#include "game/sdk/ads/InternalHelper.h"
#include "game/sdk/ads/LoaderManager.h"
#include "game/sdk/ads/PlatGP.h"
#include "game/sdk/ads/QAdsAPI.h"

DESCRIBE(LoadEvents, onLoadSuccess, onLoadFail, onStartShow, onPlaySuccess, onPlayFail, onClose)
DESCRIBE(ADChargeCallback, showAd)

using namespace JsonExtension;

EventData::EventData(const std::string& text) {
    Json event = JsonHelper::ParseToJson(text);
    code = optInt(event, "code");
    message = optString(event, "msg");
    // "revert" is what `AdDetail::toJson` wrote when the unit was sent out, come back unchanged in
    // its keys. Without it, channel and unit stay empty; a missing type or pool inside it becomes
    // -1.
    if (const Json* sent = optJson(event, "revert")) {
        channel = optString(*sent, "channel");
        unit = optString(*sent, "unit");
        type = AdType(optInt(*sent, "unitType", -1));
        poolType = AdType(optInt(*sent, "pool", -1));
    }
}

static AdDetail* Find(const EventData& data) {
    return PushDataManager::Instance()->findAdDetail(data.poolType, data.channel, data.unit);
}

void LoadEvents::Create() {
    SceneObject& object = SceneObject::Create("__dynamic_event__");
    // The component is added before the name is given away, so that a message sent to that name
    // finds its receiver.
    object.Add<LoadEvents>();
    PlatGP::setEventObjName(object.Name());
}

static void TellLoaded(bool ok, const std::string& text) {
    EventData data(text);
    LoaderManager::OnLoaded(ok, Find(data), data);
}
void LoadEvents::onLoadSuccess(std::string text) { TellLoaded(true, text); }
void LoadEvents::onLoadFail(std::string text) { TellLoaded(false, text); }

void LoadEvents::onStartShow(std::string text) {
    EventData data(text);
    AdDetail* unit = Find(data);
    if (unit) InternalHelper::Instance()->OnStarted(*unit);
    PlatGP::SendLTLog(data.channel, data.poolType, unit ? unit->position : 0, InternalHelper::getAdName(data.poolType),
                      data.unit);
}

// Whoever asked for it hears of it first.
static void TellPlayed(bool ok, const std::string& text) {
    EventData data(text);
    AdDetail* unit = Find(data);
    if (unit) InternalHelper::Instance()->Answer(*unit, ok);
    LoaderManager::OnPlayed(ok, unit, data);
}
void LoadEvents::onPlaySuccess(std::string text) { TellPlayed(true, text); }
void LoadEvents::onPlayFail(std::string text) { TellPlayed(false, text); }

void LoadEvents::onClose(std::string text) {
    EventData data(text);
    // Closing isn't an answer yet: it only starts the short wait in `InternalHelper`. The next
    // load begins at once, also when the unit isn't known.
    if (AdDetail* unit = Find(data)) InternalHelper::Instance()->OnClosed(*unit);
    LoaderManager::OnClosed(data.poolType);
}

void ADChargeCallback::newInstance() {
    constexpr const char* name = "AdChargeObj";
    // Looks for the object by name first, so a second call doesn't create another.
    if (!Scene::Find(name)) SceneObject::Create(name).Add<ADChargeCallback>();
}

void VideoEvents::sendEventLogs(AdType pool) {
    constexpr const char *likes = "video_success_times__", *told = "__VideoLike__Send__", *videos = "VideoSuccessCount",
                         *screens = "ScreenSuccessCount";
    if (pool != AdType::Video && pool != AdType::AD) return;
    // Sends one event for each step that divides the count: 18 gives _3, _6 and _9, while 30 gives
    // _3, _6 and _15.
    auto tellMultiples = [](const char* what, int count) {
        for (int step : {3, 6, 9, 15})
            if (count % step == 0) PlatGP::SendFirebaseLog(fmt::format("{}_{}", what, step), "");
    };
    DataHelper::Add(pool == AdType::Video ? videos : screens);
    int count = DataHelper::GetInt(videos, 0);
    if (pool == AdType::Video) {
        bool isFirstDay = (Date::Now() - QAdsAPI::FirstInitTime()).TotalDays() <= 1;
        if (isFirstDay) DataHelper::Add(likes);
        // Needs more than 2 in `likes`; `told` is then set to 1, which keeps later films from
        // sending it again.
        if (isFirstDay && DataHelper::GetInt(likes, 0) > 2 && DataHelper::GetInt(told, 0) != 1) {
            DataHelper::SetInt(told, 1);
            PlatGP::SendFirebaseLog("VideoLike", "");
        }
        tellMultiples("VideoCount", count);
    }
    // Films and screens are added together here, so this total also moves on when a screen was
    // played.
    tellMultiples("AdCount", count + DataHelper::GetInt(screens, 0));
}
