/*
 * Builds the JSON in which units travel to the platform, and fetches the configuration through a
 * call-back object.
 */
#include "game/sdk/ads/PlatGP.h"

void PlatGP::GetAdConfig(Callback<const std::string&> callback) {
    StringCallback& answer = StringCallback::createCallback("getADConfig", std::move(callback));
    // If the request can't be sent, no answer will come, so an empty one is given at once.
    if (!Sdk().Send("getAdConfig", answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

void PlatGP::LoadAd(AdType pool, const std::vector<AdDetail*>& units) {
    Json list = Json::array();
    for (const AdDetail* unit : units) list.push_back(ToJson(pool, *unit));
    Sdk().Send("LoadAd", pool, JsonHelper::ToText(list));
}

Json PlatGP::ToJson(AdType pool, const AdDetail& unit) {
    const AdPlace& place = unit.place;
    Json json{{"channel", unit.mAdPlat},   {"type", int(unit.mAdUnitType)}, {"appId", unit.mAdAppID},
              {"appKey", unit.mAdAppKey},  {"unit", unit.mAdUnitID},        {"bottom", place.bottom},
              {"bgColor", place.bgColor ? Json(*place.bgColor) : Json()}};
    // The offsets go along only as a pair; one alone is left out.
    if (place.offsetX && place.offsetY) {
        json["offsetX"] = *place.offsetX;
        json["offsetY"] = *place.offsetY;
    }
    // Read back by `EventData` to find the unit again.
    json["revert"] = unit.toJson(pool);
    return json;
}
