// The heads-up display of a level: bars, buttons and red marks at the edges of the screen. What it holds and can do
// lies in its sides, each a base class with a file of its own:
//
//     HudCurrencyMono   the bars               hud/
//     HudTween          slides and flights     hud/
#pragma once

#include <string>

#include "game/core/Singletons.h"
#include "game/ui/hud/HudCurrencyMono.h"
#include "game/ui/hud/HudTween.h"

enum class LandType : int;

class Hud : public Component, public USingletonMono<Hud>, public HudCurrencyMono, public HudTween {
    DESCRIBED(Hud, Component)
public:
    // ---- the land the player is on ----
    LandType curLandType{};
    bool isLandLoaded = false;  // it is known for the current level
    bool isMainLand() const;
    bool IsOceanLand() const;
    bool IsServerLand() const;
    bool IsChainLand() const;
    bool IsMagicLand() const;
    bool IsGPLevel() const;
    bool IsActivityLand() const;
    bool IsHaskLand() const;
    bool IsHaskHouse() const;
    bool IsHaskOutdoor() const { return IsHaskLand() && !IsHaskHouse(); }
    // Empty for a land without a level now.
    static std::string TryGetLevelNamByLand(LandType land);

    // ---- a level comes, in this order ----
    void OnLevelChanged();
    void OnMapLoaded();
    void InitLevelEvents();

    // ---- the account ----
    // Tells the player that the server can't be reached; once until it is closed.
    void ShowOfflinePop();
    void CloseOfflinePop();
    // Somebody else plays with this account: the game must end.
    void ForceQuitTip();
    void QuitGame();
};
