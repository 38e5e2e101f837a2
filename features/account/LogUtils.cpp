/*
 * Reports events to the SDK as a name and a JSON text, adding the level to those that the table
 * lists. Saved marks keep role events to one for each role, and the home island's stage to one a
 * day.
 */
#include "features/account/LogUtils.h"

#include "features/shops/packs/GiftPackUtil.h"
#include "features/tasks/NewbieTaskManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/sdk/results/BaseResult.h"
#include "game/ui/hud/Hud.h"

// Without a loaded level this gives 1, which is also the least that HomeLevel gives.
static int IslandLevel() { return Game::CurrentLevel() ? Game::CurrentLevel()->curLevel : 1; }
static int HomeLevel() { return std::max(1, NewbieTaskManager::GetMainLandLevel()); }
static int ShownLevel() {
    Ref<Hud> hud = Hud::Instance();
    return hud && hud->isMainLand() && Game::CurrentLevel() ? IslandLevel() : HomeLevel();
}

// Whose level stands behind an event's values, as "lv".
static const std::map<std::string_view, int (*)()> levels{
    {"island", HomeLevel},        {"map", IslandLevel}, {"page", ShownLevel}, {"puzzleactivity", HomeLevel},
    {"role", IslandLevel},        {"stask", HomeLevel}, {"use", HomeLevel},   {"shortactivity", HomeLevel},
    {"waterdroppass", HomeLevel},
};

void LogUtils::Send(std::string event, Json values) {
    static SdkClass appLog("com.vantic.sdks.applog.AppLog");
    // The level is read at the moment of sending and replaces an "lv" that the caller has set. An
    // event that isn't in the table goes out with its values unchanged.
    if (auto level = levels.find(event); level != levels.end()) values["lv"] = level->second();
    appLog.Send("reportGameLog", event, JsonHelper::ToText(values));
}

std::string LogUtils::CurrentIsland() { return Game::CurrentLevel() ? Game::CurrentLevel()->ID : "Level_Home"; }

void LogUtils::SendRoleLog(int role) {
    std::string mark = fmt::format("HaveRecordRoleInfo_{}", role);
    if (UPlayerUtils::GetInt(mark) == 1) return;
    if (role == 2) GiftPackUtil::Suggest("Novice gift bag2");
    // Saved before the event is sent, under a key such as HaveRecordRoleInfo_7 for role 7. Sending
    // isn't tried again if it fails.
    UPlayerUtils::Save(mark, 1);
    Send("role", {{"id", role}});
}

// The home island's level, once a day.
static const bool tellsLevel = Moments::LevelEntered.Join("statistics", [](Level& level) {
    constexpr const char* lastDay = "HaveRecordSituation";
    std::string today = TvDate::Now().Midnight().ToText();
    // Midnight gives the same text all day, so a second visit ends here. Entering another island
    // doesn't note the day, so a later visit home still counts.
    if (!level.IsHomeLevel() || UPlayerUtils::GetString(lastDay) == today) return;
    LogUtils::Send("Situation", {{"stage", level.curLevel}});
    UPlayerUtils::Save(lastDay, today);
});
