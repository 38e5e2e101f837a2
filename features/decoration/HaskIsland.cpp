// How the decoration island joins the game: what the finger does there, and what comes into the bag.
#include "engine/ui/UIEvents.h"
#include "features/account/LogUtils.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/decoration/HaskSceneManager.h"
#include "features/decoration/HomeTownBagPanel.h"
#include "features/decoration/MarketInputManager.h"
#include "features/decoration/Wallpapers.h"
#include "game/board/Board.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Game.h"
#include "game/core/GameObjectTag.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/save/records/ObjectRecord.h"

static HaskSceneManager& Around() { return *HaskSceneManager::Instance(); }
static MarketInputManager& Hand() { return *MarketInputManager::Instance(); }
static HaskObjectDefinitionManager& Pieces() { return *HaskObjectDefinitionManager::Instance(); }
static bool IsHere() { return Game::CurrentLevel() && Game::CurrentLevel()->IsSmallTown(); }
static Vec2 Finger() { return InputManager::MouseFingerPositionWorldSpace().Flat(); }

// ---- a long press raises a piece, and opens the bag ----

static bool isRingShown = false;
static std::optional<Vec2> restsAt;  // on the screen: the finger that raised a piece hasn't moved yet

// Can be called at any time: the ring is closed only if it was shown.
static void CloseRing() {
    if (std::exchange(isRingShown, false)) Around().CloseHaskEditorProgress();
}

// Runs again and again while the finger is down, with the seconds so far. Up to 0.2 s nothing
// shows, from then the ring fills, and at 0.6 s the piece is taken.
static void Press(DrawnObject& object, float seconds) {
    constexpr float ringFrom = 0.2f, longPress = 0.6f;
    auto* piece = dynamic_cast<Portable*>(&object);
    if (!piece || !IsHere() || Hand().IsDragMarket) return;
    if (seconds < ringFrom) return CloseRing();  // of an object that is gone
    if (seconds < longPress) {
        if (!std::exchange(isRingShown, true)) Around().ShowHaskEditorProgress(object);
        // From 0 to 1 between the two limits: at 0.4 s it is half full.
        return Around().UpdateHaskEditorProgress((seconds - ringFrom) / (longPress - ringFrom));
    }
    CloseRing();
    // Take can refuse; then the bag stays shut, and there is no held piece for the lines below to
    // use.
    if (!Hand().Take(*piece)) return;
    HomeTownBagPanel::Open();
    MasterObjectMover::Instance()->SetDragDrawnToMouse(*Hand().Held());
    // Set after the drag has been started, because Hold clears it.
    restsAt = InputManager::MouseFingerPosition();
}

// ---- the piece follows the finger, and falls onto its cells or into the bag ----

static Vec2 grip;  // from the finger to the piece

static void Hold(DrawnObject& object) {
    restsAt.reset();
    // Keeps the distance at which the piece was grabbed, so that it doesn't jump under the finger:
    // a piece at (3, 2) grabbed at (2.5, 2) has grip (0.5, 0), and a finger at (4, 2) puts it at
    // (4.5, 2).
    if (&object == Hand().Held()) grip = object.Position2D() - Finger();
}
static void Drag(DrawnObject& object) {
    if (&object != Hand().Held()) return;
    // As the bag opens the ground glides away below the finger, and the piece with it.
    constexpr float inches = 0.1f;
    // Measured on the screen, since the world position changes as the ground glides even under a
    // still finger. Inches make the limit the same on displays of different density.
    if (restsAt && InputManager::ScreenToInches((InputManager::MouseFingerPosition() - *restsAt).Length()) < inches)
        return;
    // Once the finger has gone far enough the limit is lifted, and small moves count too until the
    // release.
    restsAt.reset();
    Around().CloseHaskEditorHud();
    Hand().MoveTo(Finger() + grip);
}

static bool IsOverBag() {
    // The target may be a part deep inside the panel, so its parents are searched for the tag as
    // well.
    for (const SceneObject* each = UIEvents::Target(); each; each = each->Parent())
        if (each->tag == GameObjectTag::BAGDRAWNPANELNAME) return true;
    return false;
}
static void LetGo(DrawnObject& object) {
    CloseRing();
    if (&object != Hand().Held()) return;
    // The finger never moved: this was just the long press. The piece stays in hand, and the view
    // turns to it.
    if (std::exchange(restsAt, std::nullopt)) return HomeTownBagPanel::LookAt(object.Position2D());
    if (IsOverBag()) {
        // This category isn't kept in the bag, so the piece goes back; TakeOrbs makes the same
        // exception.
        if (object.HasCategory(CategoryID::HomeSpecialBuild)) return Hand().PutBack();
        return Hand().Store();
    }
    if (object.HasCategory(CategoryID::Renovate)) {
        // Fetched before PutBack, so that the object itself isn't needed afterwards. A wallpaper
        // isn't set down on cells: the piece goes back and its kind is applied to the slot under
        // the finger.
        const MatchObjectDefinition& paper = *object.Definition;
        Hand().PutBack();
        Wallpapers::SetWallPaper(Wallpapers::SlotAt(Finger()), paper);
        return Hand().OnChange();
    }
    Hand().Settle();
    Around().ShowHaskEditorHud();
    Hand().OnChange();
}

// While the bag is open, a tap takes another one.
static const bool takes = CustomCalls::AddTap("CustomCall_TapHaskObject", [](Component_OnTapBehavior& tap) {
    auto* piece = dynamic_cast<Portable*>(&tap.Owner());
    // Take is asked last, so that a tap with the bag closed takes nothing.
    if (piece && Hand().IsDragMarket && Hand().Take(*piece)) HomeTownBagPanel::LookAt(piece->Position2D());
});

// On the island only the held piece can be dragged, and it is the one object that doesn't answer
// to touch. Elsewhere dragging is left as it is.
static const bool fingers[]{
    Moments::Pressed.Join("decorations", Press),
    Moments::Held.Join("decorations", Hold),
    Moments::Dragged.Join("decorations", Drag),
    Moments::LetGo.Join("decorations", LetGo),
    Moments::Tapped.Join("decorations",
                         [](DrawnObject& object) {
                             if (object.HasCategory(CategoryID::HaskHouse)) HaskSceneManager::Enter(object);
                         }),
    Questions::MayTouch.Join("decorations",
                             [](const DrawnObject* object) { return !object || !Hand().IsHeld(*object); }),
    Questions::MayDrag.Join("decorations",
                            [](const DrawnObject& object) { return !IsHere() || &object == Hand().Held(); }),
    Questions::TakesLongPress.Join("decorations", [](const DrawnObject&) { return IsHere(); }),
};

// ---- how long the player stays is told as he leaves the island, or the game ----

class HaskStay : public Component, public SingleMono<HaskStay> {
    DESCRIBED(HaskStay, Component)
public:
    static inline int inHaskLandTime = 0;  // seconds
    static void Tell() {
        // The count is set to zero as it is read, so leaving the island and then quitting doesn't
        // tell the same time twice; zero seconds send nothing.
        if (int seconds = std::exchange(inHaskLandTime, 0)) LogUtils::Send("hometime", {{"time", seconds}});
    }

protected:
    void Quitting() override { Tell(); }
};
DESCRIBE(HaskStay)

static const bool stays[]{
    // The bool adds 1 for a second on the island and 0 elsewhere.
    Moments::EachSecond.Join("decorations", [] { HaskStay::inHaskLandTime += IsHere(); }),
    Moments::LevelEntered.Join(LevelTurn::Guides, "decorations",
                               [](Level& level) {
                                   // The instance is what receives Quitting. Going on to another
                                   // level that is a small town sends nothing, and the count runs
                                   // on.
                                   if (level.IsSmallTown())
                                       HaskStay::Instance();
                                   else
                                       HaskStay::Tell();
                               }),
};

// ---- the island ----

// What found no place any more, as when the map has changed, goes into the bag. What can't lie there stays in its orb.
static void TakeOrbs() {
    for (DrawnObject* orb : DrawnObject::List(DrawnObject::ObjectsOf(CategoryID::LootOrbs))) {
        std::vector<std::string> things = orb->CustomLootBundle().PrefabLoot;
        // Of loot that has a record only the name is used, so it comes into the bag as a new piece
        // of its kind.
        for (const auto& record : orb->CustomLootBundle().InstanceLoot) things.push_back(record->m_prefabName);
        // All or nothing: an orb with two chairs and one thing that doesn't fit is left whole.
        const bool fits = std::ranges::all_of(things, [](const std::string& name) {
            const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
            return Pieces().GetHaskObjectDefinition(name) && !(kind && kind->HasCategory(CategoryID::HomeSpecialBuild));
        });
        // all_of is true for an empty list, so an orb without loot has to be tested for
        // separately.
        if (things.empty() || !fits) continue;
        // A name that occurs twice is added twice.
        for (const std::string& name : things) Pieces().SetHaskObjectInBag(name);
        orb->DestroyDrawnObject();
    }
}

static const bool island[]{
    // Whoever quits with the bag open has placed it all the same.
    Moments::BoardSaves.Join("decorations",
                             [] {
                                 if (IsHere()) Hand().AddPutDrawnMission();
                             }),
    Moments::EachSecond.Join("bag",
                             [] {
                                 if (IsHere()) TakeOrbs();
                             }),
    Moments::BoardBegins.Join("decorations",
                              [](Board&, Level& level) {
                                  // Only on a board that didn't come from a save, or the first
                                  // house would be set up anew at each visit.
                                  if (level.IsSmallTown() && !level.IsHaskHouse() && !Board::LoadedFromSave())
                                      Pieces().SetFirstHouse();
                              }),
    Moments::LevelEntered.Join(LevelTurn::GuideChair, "decorations",
                               [](Level& level) {
                                   if (!level.IsSmallTown()) return;
                                   Pieces().AddGuideChair();
                                   Around().UpdateDrawnDepth();
                               }),
    Moments::LevelBegins.Join("decorations",
                              [](Level& level) {
                                  if (level.IsSmallTown()) Wallpapers::CreatWallpapers();
                              }),
    Moments::SceneLeft.Join("decorations",
                            [] {
                                Wallpapers::LeaveScene();
                                // Just the flag: left true, the next press would close or update a
                                // ring belonging to the scene that was left.
                                isRingShown = false;
                                Around().LeaveScene();
                                Hand().LeaveScene();
                            }),
    // Whatever the island is given, and its houses.
    LootOrbManager::TakesIntoBag.Join("decorations",
                                      [](const std::string& levelID, const std::string& name) {
                                          // A level without a row can still be the decoration
                                          // island, so then its ID is compared instead.
                                          const LevelData* row = LevelDataManager::LevelData[levelID];
                                          const bool isBagged =
                                              row ? row->IsSmallTown() : levelID == ConstUtils::Level_Hask;
                                          if (isBagged) Pieces().SetHaskObjectInBag(name);
                                          // Tells the asker whether the thing has been taken into
                                          // the bag here.
                                          return isBagged;
                                      }),
};
