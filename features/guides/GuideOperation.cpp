/*
 * Carries out the part of a guide that the player does on the board. GuideOperation::Of turns the
 * guide's row into a merge chain, a tap or a drag; Begin then fills pickUp, dropOn or tap, lifts
 * the cells it needs above the dark and sets a finger or an arrow there. End puts the cells back,
 * but finger and arrow go with CloseGameMask. IsPossible looks at the board anew on each call,
 * since things may move or die while the guide waits. The dark, the finger and the arrow are
 * shared by the operations and are switched on and off rather than made each time.
 */
#include "features/guides/GuideOperation.h"

#include "engine/render/Renderable.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/fog/Component_FogArea.h"
#include "features/food/FoodManager.h"
#include "features/guides/GuideFingerMono.h"
#include "features/guides/GuideManager.h"
#include "features/guides/GuideMissionManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"

// ---- the dark, and what points ----

static Ref<SceneObject> gameMask, guideFinger, guideArrowObject;

// The prefab is made when the reference is empty, and reused after that. Null when it can't be
// made, so callers test the result.
static SceneObject* Show(Ref<SceneObject>& thing, const char* name) {
    if (!thing) thing = Globals::CreateFromPrefab(name);
    if (thing) thing->SetActive(true);
    return thing;
}

void GuideStage::ShowGameMask() { Show(gameMask, "Guide/GuideGameMask"); }
void GuideStage::CloseGameMask() {
    for (Ref<SceneObject>* thing : {&gameMask, &guideFinger, &guideArrowObject})
        if (*thing) (*thing)->SetActive(false);
}

static Cell* CellAt(GuideCell cell) { return Board::Instance()->GetCellWithBoard(cell[0], cell[1]); }
// Null stands for a missing cell as well as for an empty one.
static DrawnObject* ThingAt(GuideCell cell) {
    Cell* at = CellAt(cell);
    return at ? at->m_occupant.Get() : nullptr;
}

void GuideStage::Create(const GuideCreatData* things) {
    if (!things) return;
    // Positions and names belong together by index, and the shorter list sets the end: three
    // positions with two names make two things.
    for (size_t i = 0; i < std::min(things->CreatPositionMatrix.size(), things->CreatPrefabName.size()); ++i)
        if (const Cell* cell = CellAt(things->CreatPositionMatrix[i]))
            DrawnObject::CreateAtPointAndSwoopToFreeCell(FoodManager::CropInUse(things->CreatPrefabName[i]),
                                                         cell->Object().Position().Flat());
}

// Just what HideWindDrawn itself has switched off, so that ShowWindDrawn doesn't wake what was
// inactive before.
static std::vector<Ref<SceneObject>> hidden;

void GuideStage::HideWindDrawn() {
    // Tokens and the signs of fog stay where they are, and the guide may be about one.
    auto isStill = [](const DrawnObject& each) {
        return each.Definition->PrefabName.starts_with("ActivityDrawm") || each.Object().Get<Component_FogArea>();
    };
    for (DrawnObject* each : DrawnObject::OffGridObjects) {
        if (each->IsABeing() || isStill(*each) || !each->Object().IsActive()) continue;
        each->Object().SetActive(false);
        hidden.push_back(each->Object());
    }
}
void GuideStage::ShowWindDrawn() {
    // The list is emptied before the loop, so a second call without a new hiding does nothing.
    for (const Ref<SceneObject>& each : std::exchange(hidden, {}))
        if (each) each->SetActive(true);
}

// A lifted cell lies above the dark.
static void Lift(GuideCell cell, bool ground = true) {
    Board::Instance()->ChangeCellSort(cell[0], cell[1], true, ground);
}
static void PutBack(GuideCell cell, bool thing = true) {
    Board::Instance()->ResetCellSort(cell[0], cell[1], thing, true);
}

// The cells are lifted first: they stand out of the dark even when an end of the way is missing
// and no finger comes.
static void ShowFinger(const std::vector<GuideCell>& cells, GuideCell start, GuideCell end, bool isNextTriggle) {
    for (GuideCell cell : cells) Lift(cell);
    if (isNextTriggle) Lift(start, false);
    const Cell *from = CellAt(start), *to = CellAt(end);
    SceneObject* finger = from && to ? Show(guideFinger, "Guide/GuideFinger") : nullptr;
    if (!finger) return;
    finger->SetPosition(from->Object().Position());
    finger->Get<GuideFingerMono>()->MoveFinger(to->Object().Position(), false);
}

void GuideOperation::KeepInView() const {
    CameraManager& camera = *CameraManager::Instance();
    Box shown;
    // The first cell of each list counts. Empty lists and missing cells add nothing, and without a
    // single place the camera stays where it is.
    for (const auto* cells : {&pickUp, &dropOn, &tap})
        if (const Cell* cell = cells->empty() ? nullptr : CellAt(cells->front())) shown.Add(cell->Object().Position());
    if (shown.IsEmpty()) return;
    // The guide character speaks at the bottom.
    auto isSeen = [&](Vec3 place) {
        // Shares of the view: a place at (0.5, 0.2) is on the screen but below 0.3, so it counts
        // as unseen and the camera moves.
        Vec2 at = camera.WorldToViewport(place);
        return at.x > 0.08f && at.x < 0.92f && at.y > 0.3f && at.y < 0.92f;
    };
    if (!isSeen(shown.min) || !isSeen(shown.max)) camera.SwoopTo(shown.Center().x, shown.Center().y);
}

// ---- merges ----

GuideMerge::GuideMerge(const GuideData& guide) {
    // A chain that the player left goes on where it was.
    const auto& steps = GuideManager::m_GuideMergeOperationDataList;
    const int left = GuideManager::curGuideMergeID;
    // Follows NextMergeID until the remembered ID turns up. In a chain 5, 6, 7 a remembered 6 goes
    // on at 6; with 0, which End leaves behind, the walk runs off the chain and the line below
    // starts again at 5.
    for (step = steps[guide.MergeOperationID]; step && step->ID != left;) step = steps[step->NextMergeID];
    if (!step) step = steps[guide.MergeOperationID];
}

void GuideMerge::Begin() {
    if (step) Show(false);
}

// Remembers the step, so that a GuideMerge made later can resume here. There may be several cells
// to drop on, but the finger leads to the first.
void GuideMerge::Show(bool isNextTriggle) {
    GuideManager::curGuideMergeID = step->ID;
    pickUp = {step->MegreStartPostion};
    dropOn = step->MegreEndPostion;
    if (!dropOn.empty()) ShowFinger(step->StartPostionMatrix, pickUp.front(), dropOn.front(), isNextTriggle);
}

// The first drop cell may be empty or hold the same kind as the moved thing; another kind there
// blocks the step.
bool GuideMerge::IsPossible() const {
    if (!step || dropOn.empty()) return false;
    const DrawnObject *moved = ThingAt(pickUp.front()), *other = ThingAt(dropOn.front());
    return moved && !moved->Dead() && moved->Definition->Matchable() &&
           (!other || other->Definition == moved->Definition);
}

// False means either that the merge was another one or that the chain goes on. After the last step
// the step stays set, so that End still knows which cells to put back.
bool GuideMerge::Take(const std::string& made) {
    if (!step || made != step->MegrePrefabName) return false;
    const GuideMergeOperationData* next = GuideManager::m_GuideMergeOperationDataList[step->NextMergeID];
    if (!next) return true;
    // The old step's cells have to be handled before Show, which overwrites dropOn and lifts the
    // cells of the new step.
    Lift(dropOn.front(), false);
    for (GuideCell cell : step->StartPostionMatrix) PutBack(cell);
    step = next;
    Show(true);
    return false;
}

void GuideMerge::End() {
    if (step)
        for (GuideCell cell : step->StartPostionMatrix) PutBack(cell);
    GuideManager::curGuideMergeID = 0;
}

// ---- a tap ----

class GuideTap : public GuideOperation {
public:
    // Keeps a reference to the row, which must outlive the operation.
    explicit GuideTap(const GuideData& guide) : guide(guide) {}

    void Begin() override {
        target = GuideMissionManager::FirstOf(
            DrawnObject::ObjectsOf(MatchObjectDefinition::Find(guide.ClickObjectOperationName)));
        Cell* anchor = target ? target->m_metaCell.Anchor() : nullptr;
        // Without a target tap stays empty: IsPossible then says no, and End has nothing to put
        // back.
        if (!anchor) return;
        target->TryRemoveTapArrow();
        tap = {{anchor->m_xIndex, anchor->m_yIndex}};
        Lift(tap.front());
        if (SceneObject* arrow = Show(guideArrowObject, "Guide/GuideArrow")) {
            const Box shown = Globals::GetBoundJustMainObject(*target);
            Vec3 place = anchor->Object().Position();
            // A value other than 0 replaces the x of the cell; it isn't added to it.
            float x = guide.GuideClickArrowPos != 0 ? guide.GuideClickArrowPos : place.x;
            // Over a guest hang his wishes.
            const bool isGuest = target->HasCategory(CategoryID::MainActivityRole);
            arrow->SetPosition(isGuest ? Vec3(shown.max.x, shown.Center().y, place.z) : Vec3(x, shown.max.y, place.z));
            arrow->SetLocalAngles({0, 0, isGuest ? -90.f : 0.f});
        }
        // A row with a camera position of its own keeps its say.
        if (guide.CameraPostion.empty()) CameraManager::Instance()->SwoopTo(target->X(), target->Y());
    }
    bool IsPossible() const override {
        // The last test fails as soon as the target has left its cell or something else lies
        // there.
        return target && !target->IsDoomed() && !target->Dead() && !tap.empty() && ThingAt(tap.front()) == target;
    }
    void End() override {
        if (!tap.empty()) PutBack(tap.front());
    }

private:
    const GuideData& guide;
    Ref<DrawnObject> target;
};

// ---- a drag, mostly of a worker to a building ----

class GuideDrag : public GuideOperation {
public:
    // Null when the table has no such row; the methods below test for that.
    explicit GuideDrag(const GuideData& guide) : step(GuideManager::m_GuideDragDataList[guide.DragDrawnID]) {}

    void Begin() override {
        if (!step) return;
        pickUp = {step->DragStartPos};
        dropOn = {step->DragEndPos};
        ShowFinger(step->DragPostionMatrix, step->DragStartPos, step->DragEndPos, false);
    }
    bool IsPossible() const override {
        if (!step) return false;
        const DrawnObject *moved = ThingAt(step->DragStartPos), *site = ThingAt(step->DragEndPos);
        const auto* repair = site ? site->Get<Component_FixBuild>() : nullptr;
        // A worker who has gone from the start cell no longer counts, but a repair that has begun
        // keeps the step alive.
        return (moved && !moved->Dead()) || (repair && repair->IsStart());
    }
    // The repair can be finished at once, by a button at its meter.
    void EachSecond() override {
        // Done again each second, so a meter that appears during the drag is lifted too.
        const DrawnObject* site = step ? ThingAt(step->DragEndPos) : nullptr;
        if (site) LiftMeter(*site, "GuideMask");
    }
    void End() override {
        if (!step) return;
        if (const DrawnObject* site = ThingAt(step->DragEndPos)) LiftMeter(*site, "Default");
        for (GuideCell cell : step->DragPostionMatrix) PutBack(cell);
        // Start and end are reset even if the matrix doesn't list them.
        PutBack(step->DragStartPos, false);
        PutBack(step->DragEndPos, false);
    }

private:
    static void LiftMeter(const DrawnObject& site, const char* layer) {
        Component_ProgressMeter* meter = site.GetProgressBar();
        if (!meter) return;
        // Inactive parts are included, or one that is switched on later would lie on the wrong
        // layer.
        for (Renderable* each : meter->Object().GetAllInChildren<Renderable>(SceneObject::WithInactive))
            each->sortingLayer = layer;
    }

    const GuideDragData* step;
};

std::shared_ptr<GuideOperation> GuideOperation::Of(const GuideData& guide) {
    switch (guide.GuideResultsOperaion) {
        case GuideTriggerOperation::MergeSomething:
            return std::make_shared<GuideMerge>(guide);
        case GuideTriggerOperation::ClickDrawnObject:
            return std::make_shared<GuideTap>(guide);
        case GuideTriggerOperation::DragDrawn:
            return std::make_shared<GuideDrag>(guide);
        // Taps and drags on the UI end up here too; GuidePanel deals with those.
        default:
            return nullptr;
    }
}
