// The heads-up display of a level: bars, buttons and red marks at the edges of the screen. What it holds and can do
// lies in its sides, each a base class with a file of its own in hud/:
//
//     HudCurrencyMono   bars of currencies and experience
//     HudTween          slides, and flights of what was gained
//
// Its buttons lie with their features: HudButton.
#pragma once

#include <string>

#include "game/core/Singletons.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/Timer.h"
#include "game/lands/Lands.h"
#include "game/ui/hud/HudCurrencyMono.h"
#include "game/ui/hud/HudTween.h"

class Hud : public Component, public USingletonMono<Hud>, public HudCurrencyMono, public HudTween {
    DESCRIBED(Hud, Component)
public:
    // ---- the land the player is on ----
    LandType curLandType = LandType::None;
    bool isLandLoaded = false;  // it is known for the current level
    bool isMainLand() const { return curLandType == LandType::MainLand; }
    bool IsOceanLand() const { return curLandType == LandType::OceanLand; }
    bool IsServerLand() const { return curLandType == LandType::ActivityLand_Server; }
    bool IsChainLand() const { return curLandType == LandType::ActivityLand_Chain; }
    bool IsMagicLand() const { return curLandType == LandType::ActivityLand_Magic; }
    bool IsGPLevel() const {
        return curLandType == LandType::ActivityLand_GP || curLandType == LandType::ActivityLand_GP_Last;
    }
    bool IsActivityLand() const { return Land::Of(curLandType).isActivity; }
    bool IsHaskLand() const { return curLandType == LandType::HaskLand; }
    bool IsHaskHouse() const;
    bool IsHaskOutdoor() const { return IsHaskLand() && !IsHaskHouse(); }

    // ---- a level comes, in this order ----
    void RefreshLevelExp();  // shows its experience, and calls the next
    void OnLevelChanged();
    void RefreshHudUI();  // what this land shows

    // ---- each second ----
    void OnUpdateEvereySecond();

    // ---- the account and the way out ----
    // Tells the player that the server can't be reached; once until it is closed.
    void ShowOfflinePop();
    void CloseOfflinePop();
    // Somebody else plays with this account: the game must end.
    void ForceQuitTip();
    void QuitGame();
    // Covers the screen while the player waits for an answer of the publisher.
    Ref<SceneObject> iosPayLoadingPanel;

protected:
    void Started() override;
    void EachFrame() override;

private:
    void CheckIsland();
    void CheckHomeBack();
    Routine AskAgain();

    Timer refreshTimer{1.0f};
    bool isShowOfflinePop = false, haveShowHomeBack = false;
};
