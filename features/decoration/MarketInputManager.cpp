#include "features/decoration/MarketInputManager.h"

#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/decoration/HaskSceneManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/LevelRecords.h"

static HaskSceneManager& Around() { return *HaskSceneManager::Instance(); }
static MarketInputManager& Editor() { return *MarketInputManager::Instance(); }
static bool IsHere() { return Game::CurrentLevel() && Game::CurrentLevel()->IsSmallTown(); }

// ---- the finger: a long press takes hold of a decoration, and only that can be dragged ----

static bool isRingShown = false;

static void CloseRing() {
    if (std::exchange(isRingShown, false)) Around().CloseHaskEditorProgress();
}

static void Press(DrawnObject& object, float seconds) {
    constexpr float ringFrom = 0.2f, longPress = 0.6f;
    if (!IsHere() || Editor().IsDragMarket) return;
    if (seconds < ringFrom) return CloseRing();  // of an object that is gone
    if (seconds >= longPress) {
        object.OnLongClick();
        CloseRing();
        Editor().IsDragMarket = true;
    } else if (!std::exchange(isRingShown, true))
        Around().ShowHaskEditorProgress(object);
    else
        Around().UpdateHaskEditorProgress((seconds - ringFrom) / (longPress - ringFrom));
}

static bool MayDrag(const DrawnObject& object) {
    return !IsHere() || (Editor().IsDragMarket && Editor().m_CurHaskClickDrawn == &object);
}

// ---- the island ----

static void FillBag(Board&, Level& level) {
    HaskObjectDefinitionManager& bag = *HaskObjectDefinitionManager::Instance();
    if (!level.IsSmallTown()) return;
    if (SaveData_Level::CurrentLoadedData)
        bag.AddGuideChair();
    else if (!level.IsHaskHouse())
        bag.SetFirstHouse();
}

static void PutBackWhatWasTried() {
    Editor().ResetErrorDrawn();
    Around().ResetClickPaperState();
}

static const bool joined[]{
    Moments::Pressed.Join("decorations", Press),
    Moments::LetGo.Join("decorations", [](DrawnObject&) { CloseRing(); }),
    Questions::MayDrag.Join("decorations", MayDrag),
    Questions::TakesLongPress.Join("decorations", [](const DrawnObject&) { return IsHere(); }),

    Moments::BoardBegins.Join("decorations", FillBag),
    Moments::LevelBegins.Join("decorations",
                              [](Level& level) {
                                  if (level.IsSmallTown()) Around().CreatWallpapers();
                              }),
    Moments::BoardSaves.Join("decorations", PutBackWhatWasTried),
};
