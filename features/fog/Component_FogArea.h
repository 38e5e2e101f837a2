// The label over an area of fog: it tells what the area takes, lets the player open it, and brings the land back.
#pragma once

#include <optional>
#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "features/fog/FogKind.h"
#include "game/board/FogGroupID.h"
#include "game/board/InputManager.h"
#include "game/board/TvGrid.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/TimeStamp.h"
#include "game/save/records/BoardRecords.h"

class Board;
class Cell;
class Component_ProgressMeter;
class Goal;
class Level;

// A sign that tells one thing which the player must have reached first.
class Component_FogLimit : public Component {
    DESCRIBED(Component_FogLimit, Component)
public:
    void UpdateFogComplte(bool isLock, PictureRef picture, int number);

private:
    Ref<SceneObject> m_LockObj, m_UnLockObj;
    Ref<SpriteRenderer> m_LimitRoleRenderer;
    Ref<TextMesh> m_LimitLevelText;
    Vec2 room;  // for the picture, around the middle
};

// A picture of what lies below, which a goal may name. It darkens under the finger.
class FogShowPic_Component : public Component, public IGameObjectInputListener {
    DESCRIBED(FogShowPic_Component, Component)
public:
    void On_GameObject_Held() override;
    void On_GameObject_Released() override;

private:
    Ref<SpriteRenderer> m_ShowPicRenderer;
};

class Component_FogArea : public Component {
    DESCRIBED(Component_FogArea, Component)
public:
    // ---- all areas of the board ----
    static Component_FogArea* Of(FogGroupID group);
    static std::vector<Component_FogArea*> All();
    // Lays the board's fog, while it has no cells yet; then shows the labels that can be seen, and opens what is owed.
    static void LayFog(Board& board, const Level& level);
    static void LevelReady();
    static std::vector<SaveData_SingleFog> GetSaveData();
    static void UpdateFogLimits();    // the island's level or the purse has changed
    static bool HideDeadLand();       // those that are neither sold nor wait for the next beach
    // One of those that begin the game is left.
    static bool HasGuideMist();
    // Swoops to the fog that is to be opened next, if there is any.
    static bool CanMoveCamera();
    // The first that waits for sun.
    static Component_FogArea* GetCurSunFog();

    // ---- this one ----
    FogGroupID Group() const { return m_fogGroup; }
    const FogKind& Kind() const { return *m_kind; }
    bool IsShown() const { return isShown; }
    bool IsWaiting() const { return unlockTimeStamp.has_value(); }  // a timed opening runs
    Goal* FogGoal() const { return m_fogGoal.get(); }               // none where it takes nothing
    bool OpensItself() const { return m_kind->opener == FogKind::Itself; }
    void Tapped();
    void ClickCompleteIm();  // offers to end a timed opening at once
    // As soon as no other is being opened; it is paid for when the land appears.
    void UnlockFog();
    // Without a price: it was bought, or its key has come.
    void Unfog();
    void ClearFogAearAll();

    // Its goal has another count, or is reached.
    void Refresh();

protected:
    void EachFrame() override;

private:
    static constexpr float fogClearSpeed = 2;  // of the bar, in a second
    static constexpr int lastHelpedLevel = 6;  // up to which an arrow points at what can be opened

    void Init(FogGroupID group, const FogKind& kind, std::shared_ptr<Goal> goal);
    void LockInFinalPosition();
    bool TouchesLand() const;
    void SetVisibility();
    void ShowBadges(bool show);
    void ShowMeter(bool show);
    void ShowReady(bool ready);
    bool CanPay() const;
    void TellWhatIsMissing() const;
    void Begin();
    void CallOff();
    static void ClearAt(TvIndex at);
    static bool ComesUpDead(const Cell& tile);
    void End();

    static inline UberDictionary<FogGroupID, Ref<Component_FogArea>> areas{"FogAreas", "FogMap"};
    static inline Ref<Component_FogArea> opening;  // one at a time
    static void SetOpening(Component_FogArea* area);

    // ---- set by the template ----
    Ref<SceneObject> ExclamationIcon, SureBtnObj, UnlockTimeObj, limitFogObj, priceObj;
    Ref<Component_FogLimit> roleLimit, levelLimit, buildLimit, creatDrawnLimit;
    Ref<TextMesh> m_UnlockTimeText, m_WinnowerCountLabel;
    float UIProgressBarPos = 0;

    FogGroupID m_fogGroup = FogGroupID::NONE;
    const FogKind* m_kind = nullptr;
    std::shared_ptr<Goal> m_fogGoal;
    std::vector<Ref<Cell>> Fog;  // its tiles
    Ref<Component_ProgressMeter> m_progressMeter;
    Ref<SceneObject> HintArrow;
    bool isCanShowFogArea = false, isShown = false;
    bool isDue = false;  // it opens when its turn comes
    bool m_inCompletionPhase = false, isFree = false;
    float clearFogAddTime = 0;
    std::optional<TimeStamp> unlockTimeStamp;  // once a timed opening runs, until the land is there
};
