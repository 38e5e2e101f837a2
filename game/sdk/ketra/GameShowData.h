// Another game that this one could tell its players of. None ever does: the publisher has no entries.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/io/Json.h"
#include "engine/scene/Event.h"

struct GameShowData {
    int id = 0;
    std::string title, icon, description, downloadUrl, img, banner, packageName, logoFilePath;
    bool isHorizontal = false;
    Callback<int> clickEvt;  // with the place where it was shown

    // None without a whole number as id.
    static std::optional<GameShowData> Parse(const Json& map);
    static std::optional<GameShowData> Parse(const std::string& text) { return Parse(JsonHelper::ParseToJson(text)); }
};

class Promotion {
public:
    static void GetGamePromotionData(bool isOnlyForOne, int position,
                                     Callback<const std::vector<GameShowData>&> callback) {
        callback({});
    }
    static void SendGamePromotionLog(int position, int adId) {}
    static void CallPushEvent(const GameShowData& entry, int position) {}
};
