// What shows of an island by download while the game is too old for it: its name and pictures, on the travel map and on
// the HUD, where a tap says that a newer version is needed.
#pragma once

#include <string>

struct ServerInitInfoData {
    std::string levelName, levelTitle;     // the latter a term
    std::string eventIcon_1, eventIcon_2;  // of its pass and its race: "atlas|drawing"
    std::string travelBgPath, travelRolePath;

    // Of the first row; none without one.
    static const ServerInitInfoData* GetServerInitInfoByName(const std::string& level);
    static void LoadConfig(const std::string& table);
};
