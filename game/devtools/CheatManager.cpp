/*
 * Carries out what developers set or run by hand. The described members become console commands
 * through Commands::Init, while three of the fields also have to be copied to where they take
 * effect. EachFrame compares those three with the values last applied, so a change made by the
 * console needs no further call. The other operations act at once on the current level, the
 * currencies or a download group.
 */
#include "game/devtools/CheatManager.h"

#include "engine/host/Frame.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/devtools/Commands.h"
#include "game/devtools/DeveloperConsole.h"
#include "game/economy/Currencies.h"

// The console finds members through this description, so one that is left out can't be reached by
// name.
DESCRIBE(CheatManager, JumpGuide, skipTravelCheck, opneChainActivityInEditor, closeActivityLand, m_FirstChainIndex,
         isAuditPack, useServerTime, UseEastTime, isSaveData, isUncheckStandingTimeout, openTestSmooth,
         openLanguageSwitch, IsOpenDebug, SetDebugTool, targerFrameRate, SetFramRate, m_LanguageType, SetTestLanguage,
         testPlatform, addScore, AddLevelScore, ShowLevelScoreInfo, currencyID, addCurrncyValue, AddCurrency,
         GetCurrencyCount, CheckVipWorker, TextEnterLevel, TestDownLoadGroup)
static const bool joined =
    Commands::Init(&Description::Of<CheatManager>, []() -> Component* { return CheatManager::Instance(); });

void CheatManager::Created() {
    Object().SurviveScenes();
    Apply();
}
void CheatManager::Apply() {
    applied = {targerFrameRate, IsOpenDebug, m_LanguageType};
    SetFramRate();
    SetDebugTool();
    SetTestLanguage();
}

void CheatManager::SetFramRate() { Frame::targetRate = targerFrameRate; }
void CheatManager::SetDebugTool() { DebugTool::OpenDebug = IsOpenDebug; }
// Goes by name because the two enumerations number differently: German is 4 in one and 15 in the
// other. Null has no namesake and ends as Unknown.
void CheatManager::SetTestLanguage() { m_LanguageCode = FromText(ToText(m_LanguageType), SystemLanguage::Unknown); }

void CheatManager::ShowLevelScoreInfo() {
    if (Level* level = Game::CurrentLevel()) Log::Error("level:{}", level->ID);
}
void CheatManager::AddLevelScore() {
    if (Level* level = Game::CurrentLevel()) level->UpdatePointsCount(addScore);
}

void CheatManager::GetCurrencyCount() {
    Log::Error("类型：{} 数量:{}", ToText(currencyID), Currencies::GetCurrencyAmount(currencyID));
}
void CheatManager::AddCurrency() { Currencies::Credit(currencyID, addCurrncyValue); }

void CheatManager::CheckVipWorker() {
    if (Currencies::VipWorker() < 1) return;
    // A worker whose time still runs is only logged; one without an end, or past it, falls through
    // to the reset.
    if (const auto& until = Currencies::s_vipWorkerEffectTime; until && until->Going())
        return Log::Error("{}", ExtensionUtils::ParseTimer(until->SecondsLeft()));
    Log::Error("Reset Vip Worker");
    Currencies::SetCurrencyAmount(CurrencyID::VipWorker, 0, false);
}

// Before the saves are read, a new island would take the place of the player's.
void CheatManager::TextEnterLevel(const std::string& levelName) {
    if (!Game::IsLoaded()) return DeveloperConsole::PrintToConsole("The game isn't loaded yet.");
    Game::Instance()->LoadLevel(levelName);
}

static IABGroup* TestGroup() { return ABGameManager::GetGroup('B', "1"); }

void CheatManager::TestDownLoadGroup() {
    IABGroup* group = TestGroup();
    // Set before the check for COMPLETE, so EachFrame logs the progress of a finished group too,
    // until a later call finds no group.
    isDownloadTold = group != nullptr;
    if (!group) return DebugTool::LogError("获取资源组件类错误，为空");
    if (group->State == ABLoadingState::COMPLETE) return DebugTool::LogError("资源已经下载完成");
    group->Download();
}
void CheatManager::EachFrame() {
    // Stands before the return below, so changed switches are applied whether or not a download is
    // being watched.
    if (applied != Applied{targerFrameRate, IsOpenDebug, m_LanguageType}) Apply();
    if (!isDownloadTold) return;
    if (IABGroup* group = TestGroup()) DebugTool::Log("当前下载进度 {}", group->downProgress);
}
