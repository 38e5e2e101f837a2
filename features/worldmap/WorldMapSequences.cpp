// What the world map shows once after a level was won: its reward, and the levels that it unlocks.
#include "features/guides/TomeTip.h"
#include "features/worldmap/GrubbetTowers.h"
#include "features/worldmap/WinPrompts.h"
#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMapManager.h"
#include "features/worldmap/WorldMap_UIEventHandler.h"
#include "game/assets/AudioManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/sdk/Track.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/motion/Tween.h"

void WorldMapManager::TryShowRewardsDialog() {
    LevelData* won = LevelDataManager::LevelData[Game::Instance()->m_levelJustWon];
    if (!won || won->RewardPrefabNameEarned.empty()) return;
    // The name is taken out of the record as it is read, so a reward is announced once, even when
    // several visits to the map follow. It is also gone if no definition is found for it.
    const auto* reward = MatchObjectDefinition::Find(std::exchange(won->RewardPrefabNameEarned, ""));
    if (!reward) return;
    PopupManager::Show(ModalGeneric1ButtonDefinition::About(
                           reward, ScriptLocalization::Get("Script/Level_MultiWinRewardGotten_Title"),
                           ScriptLocalization::Format("Script/Level_MultiWinRewardGotten_Body", reward->Name()),
                           ScriptLocalization::Get("Script/Button_Awesome")),
                       PopupAdditionMode::STACK);
}

Routine WorldMapManager::OnLevelComplete() {
    Game& game = *Game::Instance();
    TryShowRewardsDialog();
    // A copy, because the ID is needed across the waits while the game's own field can change.
    std::string won = game.m_levelIDJustCompletedForFirstTime;
    if (won.empty()) co_return;
    // At most one of the two is brought up here: the permission is asked for only if the rating
    // dialog wasn't shown.
    if (!WinPrompts::TryShowRatingDialog()) WinPrompts::TryAskForNotificationPermission();
    // Cleared only now, as TryShowRewardsDialog above still reads it.
    game.m_levelJustWon.clear();
    WorldMapLocation* completed = GetLocationForLevelID(won);
    if (!completed) co_return;
    if (!completed->m_unlockList.empty()) {
        // The new nodes are hidden before the delay, so that they aren't seen until they slide
        // out.
        PrepareLocationChildrenForAppearance(*completed);
        co_await WaitSeconds(k_LEVEL_COMPLETION_DELAY);
        // Who left meanwhile sees it next time.
        if (!Game::InWorld()) co_return;
        bool tipFound = CheckForTomeTip(won);
        TriggerLocationChildrenAppearance(*completed, tipFound);
        // A tip takes precedence over the bubble, which otherwise follows a second after the
        // nodes.
        if (!tipFound && WorldMapLayout::Current().hasTowers) {
            co_await WaitSeconds(1);
            GrubbetTowers::Instance()->ShowTamselQuestBubble();
        }
    }
    // Cleared last: leaving during the delay above returns early, and the ID that remains lets the
    // next visit start the sequence again.
    game.m_levelIDJustCompletedForFirstTime.clear();
}

bool WorldMapManager::CheckForTomeTip(const std::string& levelID) { return TomeTip::ShowAfterLevel(levelID); }

void WorldMapManager::PrepareLocationChildrenForAppearance(WorldMapLocation& completed) {
    // In the layout that shows locked nodes they stay in view, so there is nothing to hide.
    if (!WorldMapLayout::Current().hidesLocked) return;
    for (WorldMapLocation* each : completed.m_unlockList) each->Object().SetActive(false);
}

void WorldMapManager::TriggerLocationChildrenAppearance(WorldMapLocation& completed, bool tomeTipActive) {
    const WorldMapLayout& layout = WorldMapLayout::Current();
    for (WorldMapLocation* each : completed.m_unlockList) {
        SceneObject& node = each->Object();
        node.SetActive(true);
        each->UpdateElementVisibility();
        if (layout.hidesLocked && !each->IsCamp()) {
            // Starts the slide at the completed node and ends it at the stored original position,
            // as the node's current one has just been overwritten. A camp stays in its place.
            node.SetPosition(completed.Object().Position());
            Tweens::MoveTo(node, each->m_originalPosition, k_newLevelSlideOutAndPawnMoveSeconds)
                .InWorld()
                .Name("NewLevelAppear_Slide");
        }
        // Where locked nodes are hidden every new node gets the punch; in the other layout all but
        // the camp do.
        if (layout.hidesLocked || !each->IsCamp()) Tween::PunchScale(node, "NewLevelAppear_PunchScale", 1.5f, 0.5f);
        if (layout.hidesLocked && each->m_levelID == Globals::k_homeLevelID) each->Arrow->SetActive(true);
        // A win can unlock several nodes, but there is one pawn, one view and one panel: the first
        // in the list gets them. With two nodes both appear, and the second ends its turn here.
        if (each != completed.m_unlockList.front()) continue;

        // The node itself may still be at the start of its slide, so the pawn is sent to where it
        // will end.
        MovePawnTo(each->m_originalPosition.x, each->m_originalPosition.y);
        if (each->IsCamp()) {
            // While a tip is shown the camera stays put; the pawn moves all the same.
            if (!tomeTipActive)
                CameraManager::Instance()->SwoopTo(each->m_originalPosition.x, each->m_originalPosition.y);
            AdjustEvents::OnHomeUnlock();
            continue;
        }
        // What the player has opened meanwhile stays.
        Component_Ui_LevelInfoPanel& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
        if (!tomeTipActive && !panel.IsShowing()) {
            MoveCameraTo(each->ActiveLevelID());
            panel.ShowForLevel(each->ActiveLevelID());
        }
        AudioManager::Instance()->PlayByBundle("SFX_Bundle_PageFlipSound", BundlePlayTypeID::Random);
    }
}
