/*
 * Keeps the steps that the back key retraces, the latest on top. CanGoBack drops steps to the
 * present place, and AndroidBackButtonPressed takes the top one and asks the game to go there.
 * EnterLevel starts as null and must be set before a level step is followed.
 */
#include "game/core/AndroidBackPathItem.h"

#include "game/board/Level.h"
#include "game/core/Game.h"

using enum AndroidBackPathItemTypeID;

std::vector<AndroidBackPathItem> AndroidBackPathItem::BackButtonStack;

static void Print() {
    if (DEBUG::PrintBackButtonStack) DebugTool::Log("BACK BUTTON STACK:\n{}", AndroidBackPathItem::GetAsString());
}

void AndroidBackPathItem::Add(AndroidBackPathItem item) {
    // Only the top is compared: A, A is kept once, but A, B, A stays three steps.
    if (!IsLast(item)) BackButtonStack.push_back(std::move(item));
    Print();
}

void AndroidBackPathItem::LevelJustWonOrLost(const std::string& levelID) {
    // With map, L1, map and L1 just finished, the top map goes first, then every step to L1, which
    // leaves one map.
    if (IsLastItemWorldMap()) BackButtonStack.pop_back();
    std::erase(BackButtonStack, AndroidBackPathItem{LoadLevel, levelID});
}

// Asking may shorten the stack. While a modal or a handler blocks the way, it returns before the
// stack is touched.
bool AndroidBackPathItem::CanGoBack() {
    Level* level = Game::CurrentLevel();
    if (Game::InWorld() && Game::NumModalsShowingOnWorldMap > 0) return false;
    if (Game::NumAndroidBackButtonHandlersShowing > 0 || Game::IsModalShowingInLevel()) return false;
    if (level && level->m_state != Enums::LevelStateID::Playing) return false;

    // Steps to where the player is already lead nowhere.
    while (Game::InWorld() ? IsLastItemWorldMap() : level && IsLastItemLevelId(level->ID)) BackButtonStack.pop_back();
    return !BackButtonStack.empty();
}

void AndroidBackPathItem::AndroidBackButtonPressed() {
    if (!CanGoBack()) return;
    AndroidBackPathItem back = BackButtonStack.back();
    // Taken off before entering, so that steps added on the way in don't land above it; a refused
    // level puts it back.
    BackButtonStack.pop_back();
    if (back.Type == LoadWorldMap)
        Game::Instance()->Request_LoadWorldMap();
    else if (!EnterLevel(back.TargetLevelID))
        BackButtonStack.push_back(back);
    Print();
}

std::string AndroidBackPathItem::GetAsString() {
    std::string text;
    for (size_t i = 0; i < BackButtonStack.size(); ++i) {
        const auto& [type, levelID] = BackButtonStack[i];
        text += fmt::format("[{}] - {}", i, ToText(type));
        if (const LevelData* level = LevelDataManager::LevelData[levelID])
            text += "--> " + (level->IsAHomeArea ? "---HOME---" : level->LevelBanner());
        text += "    ";
    }
    return text;
}
