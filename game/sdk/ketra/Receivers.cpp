/*
 * Takes the messages that the SDK sends to scene objects, each with one text, and passes them to
 * the game. SDKLinkUI hands rewards and taken items to SDKCallbackInf, if KetraSDK::Init has made
 * it, and raises missed orders and refused storage as events. SDKCallbackInf parses its texts and
 * calls the SDKCallback it owns. KeptEvent stores news while nobody listens.
 */
#include "game/sdk/ketra/Receivers.h"

#include "engine/scene/Scene.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/sdk/ketra/KetraSDK.h"

DESCRIBE(SDKLinkUI, giveUserReward, AddItem, reduceUserItems, getNeverReadMailNum, OnUploadRankScoreResultReceiver,
         OnGetRankDataResultReceiver, KetraMissionOrders, MissionOrders, RefuseStoragePermission)
DESCRIBE(SDKCallbackInf, onMailCountChanged, giveUserReward, reduceUserItems, onGotCDKey, onGotPackListData, jumpPage,
         UseUIMode, commonMethod)

void KeptEvent::Add(CallOwner owner, std::function<void(const std::string&)> handler) {
    // The handler must be in place before the waiting news is sent out. The list is emptied first,
    // so a handler that calls Add again doesn't get the same news twice.
    event.Add(owner, std::move(handler));
    for (const std::string& each : std::exchange(waiting, {})) event(each);
}

void KeptEvent::operator()(const std::string& data) {
    if (event.IsEmpty())
        waiting.push_back(data);
    else
        event(data);
}

// ---- SDKLinkUI ----

SDKLinkUI& SDKLinkUI::Instance() {
    // Looks in the scene first, so an object that is already there is used again and not doubled.
    SDKLinkUI* found = Scene::FindFirst<SDKLinkUI>();
    return found ? *found : SceneObject::Create("SDKLinkUI").Add<SDKLinkUI>();
}

void SDKLinkUI::giveUserReward(std::string data) {
    if (auto receiver = KetraSDK::Receiver()) receiver->giveUserReward(data);
}
void SDKLinkUI::reduceUserItems(std::string items) {
    if (auto receiver = KetraSDK::Receiver()) receiver->reduceUserItems(items);
}
void SDKLinkUI::getNeverReadMailNum(std::string) {
    // The message's text isn't used; the count is asked of the SDK afresh.
    if (auto receiver = KetraSDK::Receiver()) receiver->callback->OnMailCountChanged(KetraSDK::getNeverReadMailNum());
}
void SDKLinkUI::KetraMissionOrders(std::string data) {
    // An empty text means no event, so nothing is kept for a later listener either.
    if (!data.empty()) KetraSDK::OnKetraMissOrderEvent(data);
}
void SDKLinkUI::MissionOrders(std::string data) {
    if (!data.empty()) KetraSDK::OnIOSMissOrderEvent(data);
}
void SDKLinkUI::RefuseStoragePermission(std::string data) { KetraSDK::OnRefuseStoragePermissionEvent(data); }

// ---- SDKCallbackInf ----

void SDKCallbackInf::onMailCountChanged(std::string count) {
    if (auto number = Numbers::ParseInt(count)) callback->OnMailCountChanged(*number);
}
void SDKCallbackInf::UseUIMode(std::string mode) {
    if (auto number = Numbers::ParseInt(mode)) callback->UseUIMode(*number);
}

// A status of "0", or an answer without a "data" array, ends here without a word to the game.
void SDKCallbackInf::giveUserReward(std::string data) {
    Json map = JsonHelper::ParseToJson(data);
    if (JsonExtension::optString(map, "status") != "0" && JsonExtension::optArray(map, "data"))
        callback->OnGotServerData(data, GRewardItem::ParseAnswer(data));
}

// "1001_5" takes five of item 1001. Parts after the second are ignored, and if either isn't a
// number nothing happens. The typeId is -1 here, so only the type TakeItems tells it from a
// reward.
void SDKCallbackInf::reduceUserItems(std::string items) {
    std::vector<std::string> parts = Text::Split(items, "_");
    if (parts.size() < 2) return;
    auto item = Numbers::ParseInt(parts[0]), count = Numbers::ParseInt(parts[1]);
    if (item && count) callback->OnGotServerData(items, {{*item, *count, -1, GRewardType::TakeItems}});
}

// A refused code reaches the game too, as "Invalid Code" with no items; a good one takes the path
// of any other reward.
void SDKCallbackInf::onGotCDKey(std::string data) {
    Json map = JsonHelper::ParseToJson(data);
    if (map.is_null() || JsonExtension::optString(map, "status") == "0")
        callback->OnGotServerData("Invalid Code", {});
    else
        giveUserReward(data);
}

void SDKCallbackInf::onGotPackListData(std::string data) {
    if (!data.empty()) KetraSDK::TakePackageList(data);
}

// Only logged; no method is run by this name.
void SDKCallbackInf::commonMethod(std::string data) {
    Json map = JsonHelper::ParseToJson(data);
    Log::Info("commonMethod:{},{}", JsonExtension::optString(map, "method"), JsonExtension::optString(map, "param"));
}
