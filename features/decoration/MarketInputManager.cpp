/*
 * Lets the player carry one piece of furniture at a time and lands it on the board, in the bag or
 * in a sale. Take and TakeFromBag both end in Hold, which sets the copy and its target cells.
 * MoveTo and Flip then change the target and redraw the coloured cells under it. Confirm, PutBack,
 * Store and Sell all leave through Release, which empties the hand. An empty copy means an empty
 * hand, and a copy without a piece came from the bag. Taking something new confirms the old first,
 * so a refused Confirm stops the new one too.
 */
#include "features/decoration/MarketInputManager.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/tween/Tweens.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/decoration/HaskSceneManager.h"
#include "features/decoration/HomeTownBagPanel.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/TipsManager.h"

using Layer = Enums::BoardPointType;

static DrawnBag& Bag() { return HaskObjectDefinitionManager::bag; }
static void Play(const char* clip) { AudioManager::Instance()->PlayByClipName(clip); }

// ---- where it would stand ----

bool MarketInputManager::IsCanSetPos() const {
    // An empty hand counts as fine. The test for it must come first, because Spots dereferences
    // the copy when there is no piece.
    return !copy || std::ranges::all_of(Spots(), [](const Spot& spot) { return spot.isFree; });
}

// The piece's own cells are free to itself.
std::vector<MarketInputManager::Spot> MarketInputManager::Spots() const {
    const DrawnObject& asks = piece ? static_cast<DrawnObject&>(*piece) : *copy;
    std::vector<Spot> spots;
    // A target of 2 by 1 at corner (4, 7) yields (4, 7) and (5, 7). A place without a cell still
    // yields a spot, marked as not free, so it is drawn in red.
    for (int x = 0; x < target.m_widthInCells; ++x)
        for (int y = 0; y < target.m_heightInCells; ++y) {
            const Cell* cell = target.CellAt(x, y);
            spots.push_back({target.m_xCellIndexLowerLeft + x, target.m_yCellIndexLowerLeft + y,
                             cell && cell->CanBeOccupiedBy(asks)});
        }
    return spots;
}

void MarketInputManager::ShowCells() {
    // The row is the numeric value of the layer, so the rows must keep the order of that enum. The
    // column is !isFree: 0 for free, 1 for taken.
    static constexpr const char* pictures[][2]{{"NormalShadowGrid1X1", "RedShadowGrid1x1"},
                                               {"NormalShadowGrid1X1", "RedShadowGrid1x1"},
                                               {"LeftWallShadowGrid1X1", "LeftWallRedShadowGrid1X1"},
                                               {"RightWallShadowGrid1X1", "RightWallRedShadowGrid1X1"}};
    // The old squares go first, so this may be called after every change without piling them up.
    HideCells();
    const Layer layer = target.boardPointType;
    for (const Spot& spot : Spots()) {
        Vec2 place = Board::Instance()->CenterOf(spot.x, spot.y, layer);
        SceneObject* shown = Globals::CreateFromPrefabAt(
            fmt::format("Assets/AB/F0011/Prefab/UIBasePrefab/{}.prefab", pictures[int(layer)][!spot.isFree]),
            Vec3(place));
        if (!shown) continue;
        shown->GetInChildren<Renderable>()->sortingLayer = "Flying Objects";
        cells.push_back(shown);
    }
    // The piece itself may hide them.
    const Color color = IsCanSetPos() ? Color{} : Color{1, 0.6f, 0.6f, 1};
    // One taken spot tints the whole copy. Color{} takes the tint away again once all spots are
    // free.
    for (SpriteRenderer* each : copy->Object().GetAllInChildren<SpriteRenderer>()) each->color = color;
}
void MarketInputManager::HideCells() {
    for (SceneObject* cell : std::exchange(cells, {}))
        if (cell) cell->Destroy();
}

// Of its layer: what hangs isn't in the way of what stands.
void MarketInputManager::ShowOthers(bool areLined) {
    const bool hangs = copy->HasCategory(CategoryID::WallDrawn);
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) {
        auto* other = dynamic_cast<Portable*>(each);
        // The held piece is hidden under its copy, so it gets no line. Both callers still have the
        // piece set at this point.
        if (!other || other == piece) continue;
        if (areLined && other->HasCategory(CategoryID::WallDrawn) == hangs)
            other->AddDrawnBoundLine();
        else
            other->RemoveDrawnBoundLine();
    }
}

void MarketInputManager::MoveTo(Vec2 place) {
    const Board& board = *Board::Instance();
    // The copy follows the finger freely, while the target only jumps from cells to cells.
    copy->SetRootPosition(place);
    if (copy->HasCategory(CategoryID::WallDrawn)) {
        Layer wall = board.MapWorldToGrid(place, false, true).boardPointType;
        if (wall == Layer::Ground) return;  // beside the walls it keeps its place on them
        // A piece on the left wall is flipped and one on the right wall is not. An unflipped copy
        // that comes over the left wall is therefore turned here, before its cells are looked up.
        if (copy->m_IsFlip != (wall == Layer::LeftWall)) copy->SetFlip(!copy->m_IsFlip);
    }
    MetaCell cells = board.GetMetaCell_CenteredOnDrawn(place.x, place.y, *copy);
    // Without valid cells the last target stays. Unchanged cells are left alone, so a drag within
    // one cell redraws nothing. The layer is compared separately, so a change of wall counts as a
    // move.
    if (!cells || (cells == target && cells.boardPointType == target.boardPointType)) return;
    target = cells;
    ShowCells();
}

// From the same corner.
void MarketInputManager::Flip() {
    // What hangs is turned by MoveTo according to its wall, not by hand.
    if (!copy || copy->HasCategory(CategoryID::WallDrawn)) return;
    copy->SetFlip(!copy->m_IsFlip);
    // The lower left corner stays and the sides change places: 2 by 1 at (4, 7) covered (5, 7)
    // too, and turned it covers (4, 8) instead. The new cells may be taken; ShowCells then shows
    // that in red.
    target.ResetCell(target.m_xCellIndexLowerLeft, target.m_yCellIndexLowerLeft, copy->WidthInTiles(),
                     copy->HeightInTiles(), target.boardPointType);
    copy->SetRootPosition(target.Center);
    ShowCells();
    Play("SFX_Furniture_Turn");
}

void MarketInputManager::Settle() {
    // MoveTo leaves the copy under the finger; this brings it to the middle of the target cells
    // and keeps its depth.
    if (copy) Tweens::MoveTo(*copy->Root(), Vec3(target.Center, copy->Z()), 0.1f).InWorld();
}

// The free place nearest to the middle of what is seen above the bag; on a wall it may have to be flipped.
static MetaCell FreePlace(const MatchObjectDefinition& kind) {
    const Board& board = *Board::Instance();
    const CameraManager& camera = *CameraManager::Instance();
    // The point lies a quarter of the zoom above the camera: with a zoom of 8 it is 2 units
    // higher.
    const Vec2 middle = camera.Position2D() + Vec2{0, 0.25f * camera.Zoom()};
    std::vector<Layer> layers{Layer::Ground};
    if (kind.HasCategory(CategoryID::CarpetDrawn)) layers = {Layer::Carpet};
    if (kind.HasCategory(CategoryID::WallDrawn)) layers = {Layer::RightWall, Layer::LeftWall};
    MetaCell nearest;
    for (Layer layer : layers) {
        const bool isFlip = layer == Layer::LeftWall;
        const int width = kind.WidthInTiles(isFlip), height = kind.HeightInTiles(isFlip);
        // The last start still leaves room for the whole piece: on a board 10 wide, a width of 3
        // tries x from 0 to 7.
        for (int x = 0; x <= board.m_widthInCells - width; ++x)
            for (int y = 0; y <= board.m_heightInCells - height; ++y) {
                if (board.WouldMetaCellBeOverNullCell(x, y, width, height, layer)) continue;
                MetaCell cells(x, y, width, height, layer);
                if (!cells.MeetsRequirements(false, false, true)) continue;
                // Only a strictly nearer place wins. At equal distance the first one found stays,
                // so the right wall goes before the left.
                if (!nearest || (cells.Center - middle).Length() < (nearest.Center - middle).Length()) nearest = cells;
            }
    }
    // The empty MetaCell returned here tests as false. Callers check it before they take anything
    // out of the bag.
    if (!nearest) TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    return nearest;
}

// ---- into the hand ----

bool MarketInputManager::IsFromBag(const std::string& prefabName) const {
    return copy && !piece && copy->PrefabName == prefabName;
}

// The piece must be set before this, or be none for the bag, because ShowCells and ShowOthers
// already read it. OnChange comes last, so listeners find the hand complete.
void MarketInputManager::Hold(Portable& held, const MetaCell& place) {
    copy = held;
    target = place;
    ShowCells();
    ShowOthers(true);
    HaskSceneManager::Instance()->ShowHaskEditorHud();
    Play("SFX_Furniture_Raise");
    OnChange();
}

bool MarketInputManager::Take(Portable& taken) {
    if (piece == &taken) return true;
    // Confirm stands last, so a tap on a piece that can't be taken leaves the held one in the
    // hand.
    if (!taken.Idle() || !taken.m_metaCell || !Confirm()) return false;
    Portable* held = Portable::CreateCopy(*taken.Definition);
    if (!held) return false;
    // The copy is made from the definition alone, so the flip and position of this very piece are
    // carried over by hand.
    held->SetFlip(taken.m_IsFlip);
    held->SetRootPosition(taken.Position2D());
    piece = taken;
    // It is only hidden. Its cells stay occupied until Stand vacates them.
    taken.Root()->SetActive(false);
    Hold(*held, taken.m_metaCell);
    return true;
}

bool MarketInputManager::TakeFromBag(const MatchObjectDefinition& kind, Vec2 place) {
    if (!Bag().HasCurDrawnInBag(kind.PrefabName) || !Confirm()) return false;
    // The search comes after Confirm, so that a piece just put down already occupies its cells.
    const MetaCell free = FreePlace(kind);
    Portable* held = free ? Portable::CreateCopy(kind) : nullptr;
    if (!held) return false;
    held->SetFlip(free.boardPointType == Layer::LeftWall);
    // The hand starts on the free place and only then moves to the finger. If the finger is over
    // no valid cells, that free place remains the target.
    Hold(*held, free);
    MoveTo(place);
    return true;
}

// ---- out of it ----

void MarketInputManager::Release() {
    // This reads the copy, so it must run before the copy is let go below.
    ShowOthers(false);
    HideCells();
    HaskSceneManager::Instance()->CloseHaskEditorHud();
    // After Confirm the piece shows on its new cells, after PutBack on the old ones. Store and
    // Sell have already cleared it, so a destroyed piece isn't touched.
    if (piece) piece->Root()->SetActive(true);
    std::exchange(copy, nullptr)->DestroyDrawnObject_UI_Icon();
    piece = nullptr;
    HaskSceneManager::Instance()->UpdateDrawnDepth();
    OnChange();
}

Portable* MarketInputManager::TakeOut(const MatchObjectDefinition& kind) {
    // The object is made before the bag gives one up, so a failure costs the player nothing.
    auto* made = dynamic_cast<Portable*>(DrawnObject::Create(kind.PrefabName));
    if (!made) return nullptr;
    Bag().GetDrawnFromBag(kind.PrefabName);
    // An entry whose piece went back into the bag is used again with its isCounted. A chair that
    // was counted, stored and put out again thus adds nothing to PutDrawnCount.
    auto again =
        std::ranges::find_if(m_PutDrawnList, [&](const Placed& each) { return each.kind == &kind && !each.piece; });
    if (again == m_PutDrawnList.end())
        m_PutDrawnList.push_back({&kind, made});
    else
        again->piece = made;
    return made;
}

static void Stand(Portable& piece, bool isFlip, const MetaCell& cells) {
    // The old cells are given up before the new ones are taken, since the two overlap when a piece
    // moves by a single cell.
    piece.VacateMetaCell();
    piece.SetFlip(isFlip);
    piece.OccupyMetaCell(cells);
    piece.SetRootPosition(cells.Center);
}

bool MarketInputManager::Confirm() {
    // An empty hand succeeds, which lets the other methods call this without asking first.
    if (!copy) return true;
    if (!IsCanSetPos()) {
        TipsManager::ShowTipKey("Dialogs/HomeDecoration_6");
        return false;
    }
    if (Portable* stands = piece ? piece.Get() : TakeOut(*copy->Definition)) Stand(*stands, copy->m_IsFlip, target);
    Release();
    Play("SFX_Furniture_Place");
    return true;
}

void MarketInputManager::PutBack() {
    if (copy) Release();
}

void MarketInputManager::Store() {
    if (!copy || copy->HasCategory(CategoryID::HomeSpecialBuild)) return;
    // A piece from the board goes into the bag. A copy from the bag needs only Release, since the
    // bag has not given its piece up yet.
    if (Portable* stored = std::exchange(piece, nullptr)) {
        for (Placed& each : m_PutDrawnList)
            if (each.piece == stored) each.piece = nullptr;
        // Counted entries stay without a piece, for TakeOut to find; uncounted ones are forgotten.
        std::erase_if(m_PutDrawnList, [](const Placed& each) { return !each.piece && !each.isCounted; });
        Bag().SetDrawnToBag(stored->PrefabName);
        stored->DestroyDrawnObject();
    }
    Release();
}

int MarketInputManager::Sell() {
    if (!copy || copy->HasCategory(CategoryID::HomeSpecialBuild)) return 0;
    const MatchObjectDefinition& kind = *copy->Definition;
    // Unlike in Store, a counted entry goes too, so another piece of this kind counts as new.
    // Without a piece, the one sold still lies in the bag and is taken from there.
    if (Portable* sold = std::exchange(piece, nullptr)) {
        std::erase_if(m_PutDrawnList, [&](const Placed& each) { return each.piece == sold; });
        sold->DestroyDrawnObject(DeathReasonID::Sold);
    } else
        Bag().GetDrawnFromBag(kind.PrefabName);
    Release();
    return kind.GetSellValue(false);
}

bool MarketInputManager::PutOnBoard(const MatchObjectDefinition& kind) {
    if (!Bag().HasCurDrawnInBag(kind.PrefabName) || !Confirm()) return false;
    const MetaCell free = FreePlace(kind);
    Portable* placed = free ? TakeOut(kind) : nullptr;
    if (!placed) return false;
    Stand(*placed, free.boardPointType == Layer::LeftWall, free);
    // Release does this for a held piece, but here the hand isn't used.
    HaskSceneManager::Instance()->UpdateDrawnDepth();
    HomeTownBagPanel::LookAt(free.Center);
    Play("SFX_Furniture_Place");
    OnChange();
    return true;
}

void MarketInputManager::LeaveScene() {
    IsDragMarket = false;
    // References are only dropped here: nothing is destroyed and OnChange isn't raised.
    piece = copy = nullptr;
    cells.clear();
    m_PutDrawnList.clear();
}

// ---- missions ----

int MarketInputManager::PutDrawnCount() const {
    return int(std::ranges::count(m_PutDrawnList, false, &Placed::isCounted));
}
void MarketInputManager::AddPutDrawnMission() {
    std::vector<const MatchObjectDefinition*> placed;
    // Each entry is marked while it is collected. With three entries, one of them counted before,
    // two are told.
    for (Placed& each : m_PutDrawnList)
        if (!std::exchange(each.isCounted, true)) placed.push_back(each.kind);
    // While the bag is open the entries must stay, because they remember what has been counted.
    if (!IsDragMarket) m_PutDrawnList.clear();
    if (placed.empty()) return;
    const Level* level = Game::CurrentLevel();
    const bool isHouse = level && level->IsHaskHouse();
    Deeds::Tell({isHouse ? DeedID::PlaceIndoors : DeedID::PlaceOutdoors, int(placed.size())});
    // After the total, each piece is told singly with its kind, for missions that ask for a
    // certain one.
    for (const MatchObjectDefinition* kind : placed)
        Deeds::Tell({isHouse ? DeedID::PlaceThisIndoors : DeedID::PlaceThisOutdoors, 1, kind});
}
