#include "game/devtools/CheatManager.h"

#include "game/core/DebugTool.h"

DESCRIBE(CheatManager, useServerTime, UseEastTime, IsOpenDebug, isUncheckStandingTimeout)

void CheatManager::Created() {
    Object().SurviveScenes();
    SetDebugTool();
}

void CheatManager::SetDebugTool() { DebugTool::OpenDebug = IsOpenDebug; }
