// What the publisher hears of players' progress: events with a few values. The log is `engine/host/Log.h`.
//
//     LogUtils::Send("map", {{"id", fogGroup}});
//
// A table in the source says which of them bring the island's level along.
#pragma once

#include <string>

#include "engine/io/Json.h"

// The screens of which "page" tells how they were left: {"id", PayUIType}, {"au", AuType}, {"result", LogPayResult}.
enum class PayUIType {
    Shop,
    MoreWorkers,
    Pass,
    DreamIsland,
    TreasureIsland,
    MysteryIsland,
    SuperGift1,
    SuperGift2,
    FreePlayGift,
    ActivityIslandGift,
    NewcomerGift,
    RaceGift,
    FastBuildGift,
    CoinGift,
    BigEnergyGift,
    SmallEnergyGift,
    ActivityEndGift,
    CharacterGift,
    BuildingPass,
    ServerIslandEnergy,
    SingleIslandEnergy,
    MagicIslandEnergy
};
enum class AuType { ByPlayer, ByGame };  // who opened it
enum class LogPayResult { NotBought, Bought, Failed };

class LogUtils {
public:
    static void Send(std::string event, Json values);
    // Once for each. The second one brings the offer of a gift pack.
    static void SendRoleLog(int role);
    static std::string CurrentIsland();  // the home island while none is loaded
};
