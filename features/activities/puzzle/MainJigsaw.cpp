/*
 * Turns the energy that the player spends into boxes of paint, and finished paints into progress
 * on the picture. Spent energy arrives through Moments::Done, is summed in MainJigsaw::energy and
 * held against the row of the table that definitionID names; once it suffices, the bar plays and
 * then the boxes are made. A tapped paint flies to the easel, and its landing adds experience to
 * the track or, once the picture is whole, gives coins. Only the home board shows a bar, but the
 * count goes on elsewhere. MainJigsawPlay ties all this to the start, the visits and the end of
 * the event.
 */
#include "features/activities/puzzle/MainJigsaw.h"

#include "engine/host/Random.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/levels/LevelExpManager.h"
#include "game/assets/Silence.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/Hud.h"

DESCRIBE(Component_MainActivityJigsaw, fogClearSpeed)

static LimitedIslandBuild& Puzzle() { return MainlandActivityManager::buildMgr; }
static bool IsOn() { return Puzzle().IsTriggle() && !Puzzle().isOver && Puzzle().activityDefinition; }

// Filled by ReadNeeds each time the event loads its tables. It is emptied first, or the rows of
// two loads would follow each other and definitionID would name the wrong one.
static std::vector<int> needs;  // what each box takes, in their order
static void ReadNeeds(const std::string& table) {
    needs.clear();
    ReadTables({table}, "ID", [](const ExcelRow& row) { needs.push_back(row["NeedEnergy"]); });
}

// ---- the easel ----

static std::string EaselName() {
    // The digit 1 follows the group's name directly: an event with ID 7 has the group C007, so its
    // path starts with Assets\AB\C0071\Prefab.
    const MainActivityMenuDefinition& menu = *Puzzle().activityDefinition;
    return fmt::format("Assets\\AB\\{}1\\Prefab\\{}_MainDrawn.prefab", menu.GroupName(), menu.MainActivityName);
}
DrawnObject* MainJigsaw::Easel() {
    return Puzzle().activityDefinition ? DrawnObjectManager::Instance()->FindDrawn(EaselName()) : nullptr;
}

// Rows count from 1 and the list from 0. The clamp matters because definitionID also comes from
// the save: with needs {10, 12, 20} the ID 2 gives 12, and an ID of 9 gives 20.
int MainJigsaw::GetCurMaxJigsawEnergy() {
    if (!IsOn() || needs.empty()) return 0;
    return needs[size_t(std::clamp(definitionID, 1, int(needs.size())) - 1)];
}
// One more than the thresholds that the track's experience has reached, but no more than there are
// thresholds. With {10, 50, 120} an experience of 60 has reached two, which makes step 3; 120
// reaches three, and the step stays 3. An empty list gives 1.
int MainJigsaw::MainJigsawStep() {
    if (!Puzzle().activityDefinition) return 1;
    const std::vector<int>& from = Puzzle().activityDefinition->ActivityMaterialExpList;
    auto reached = std::ranges::count_if(from, [](int exp) { return Puzzle().track.totalExp >= exp; });
    return std::min(int(reached) + 1, std::max(1, int(from.size())));
}

static Component_MainActivityJigsaw* Bar() {
    DrawnObject* easel = MainJigsaw::Easel();
    return easel ? easel->Object().GetInChildren<Component_MainActivityJigsaw>() : nullptr;
}

// While it is set, more energy is counted but neither moves the bar nor starts a second play.
static bool isBringing = false;  // the view goes there, and the bar fills once more

void MainJigsaw::AddJigsawEnergy(int amount) {
    if (!IsOn()) return;
    // Counted before the bar is looked for, so that energy spent away from home isn't lost.
    energy += amount;
    Component_MainActivityJigsaw* bar = MainlandActivityManager::IsAtHome() ? Bar() : nullptr;
    if (!bar || isBringing) return;
    if (!IsFull()) return bar->UpdateProgress();
    // Bar() was found through the easel, so there is one here.
    DrawnObject& easel = *Easel();
    if (!GuideManager::isGuiding())
        CameraManager::Instance()->SwoopTo(easel.Position().x, easel.Position().y, {}, 0.08f);
    bar->CraatMaterial();
}

// A box of that step. It comes to lie before the easel, which would hide it.
static void BringForth(const DrawnObject& easel, int step) {
    constexpr Vec2 before{0, -1.4f};
    DrawnObject::CreateAtPointBySameName(
        ChainNameManager::GetMainActivityResourcesName(Puzzle().activityDefinition->MainActivityID, step),
        easel.Position2D() + before);
}

// The energy is taken in the moment in which the boxes stand on the board, so that a quit before it loses nothing.
void MainJigsaw::CreatMaterials() {
    // Several boxes may be due at once, and IsFull looks at another row after each. With needs
    // {10, 12, 20} and an energy of 25 the first box takes 10 and the second 12; the 3 that are
    // left don't fill the third.
    DrawnObject* easel = Easel();
    if (!easel || !IsOn()) return;
    // Without a free cell the energy stays as it is. The easel remains full, and a tap on it tries
    // again.
    if (IsFull() && Board::Instance()->BoardFreeCount() < 1)
        FloatingText::CreateInfoText("", InfoTextColorID::Red_EmptySpeace, *easel);
    const int rows = int(needs.size());
    while (IsFull() && Board::Instance()->BoardFreeCount() > 0) {
        // This has to come before definitionID moves on, since the amount is read from the row of
        // the box that is now due.
        energy -= GetCurMaxJigsawEnergy();
        ++boxes;
        // After the last row the table doesn't start over: the next row is drawn from its end.
        // With 30 rows the bounds are 20 and 31, with 8 rows they are 1 and 9.
        // GetCurMaxJigsawEnergy would read a number above the rows as the last one.
        if (++definitionID > rows) definitionID = Random::Range(std::max(1, rows - 10), rows + 1);
        BringForth(*easel, MainJigsawStep());
    }
}

// ---- the paints ----

void MainJigsaw::ClickCollectJigsawMaterial(DrawnObject& paint) {
    // One paint flies at a time, because collected has room for one and the landing finds its
    // paint there.
    DrawnObject* easel = Easel();
    if (!easel || !IsOn() || IsClickCollectMaterial()) return;
    collected = paint;
    paint.MoveDrawnToTargePos(easel->Position(), {&paint, [] { Landed(collected->Definition->PrefabName); }}, true);
}
void MainJigsaw::Landed(const std::string& paint) {
    // Copied, since the text is reached through the paint, which is destroyed before the name is
    // used for the last time.
    const std::string name = paint;
    // Taken before the experience is added, to tell below whether this paint led to a new step.
    int step = MainJigsawStep();
    // Emptying collected lets the next paint be tapped, whichever way this method ends.
    Ref<DrawnObject> landed = std::exchange(collected, nullptr);
    // Asked before the experience is added: the paint that completes the last level still counts
    // for the track, and those after it bring coins.
    const bool isSpare = Puzzle().IsWhole();
    // The coins start from the paint, so it must still exist here.
    if (isSpare) Gain({CurrencyID::Emblems, Puzzle().infoData->wholeCoins}, landed->Object());
    landed->DestroyDrawnObject();
    if (isSpare) return;
    LevelExpManager::AddMainActivityCollectExp(name);
    Puzzle().OpenPanel();
    // It waits until the panel has closed.
    if (MainJigsawStep() > step) Puzzle().TriggleGuide(size_t(MainJigsawStep()) - 1);
}

// A paint changes its kind through its name. At step 3 a name with Material_1_ becomes the same
// name with Material_3_. Steps above 3 also aim at 3, step 4 leaves paints alone, and a paint
// whose number isn't below the step stays. Nothing is replaced if no definition has the new name.
static void ChangeMaterial(DrawnObject& paint) {
    int step = MainJigsaw::MainJigsawStep();
    const std::string& name = paint.Definition->PrefabName;
    int material = DrawnObjectManager::GetActivityMaterialID(name);
    if (step < 2 || step == 4 || material > 3 || material >= step) return;
    std::string other = name, mark = fmt::format("Material_{}_", material);
    other.replace(other.find(mark), mark.size(), fmt::format("Material_{}_", std::min(step, 3)));
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(other)) paint.DestroyAndReplaceWith(*kind);
}
void MainJigsaw::ChangeMainActivityJigsawMaterial() {
    if (!IsOn()) return;
    const Silence silence;
    for (DrawnObject* each : Puzzle().Things(CategoryID::MainActivityJigsawMaterial)) ChangeMaterial(*each);
}

// ---- the bar ----

void Component_MainActivityJigsaw::Started() {
    DrawnObject* easel = Object().GetInParents<DrawnObject>();
    // An icon of the easel gets no bar. m_progressMeter then stays empty, which the other methods
    // check.
    if (!easel || !easel->Root() || easel->IsIcon) return;
    m_progressMeter = Object().Add<Component_ProgressMeter>();
    m_progressMeter->Init(*easel->Root(), "Ui_InWorld_ProgressMeter_MainACJigsaw", 0, true);
    UpdateProgress();
}
void Component_MainActivityJigsaw::UpdateProgress() {
    int need = MainJigsaw::GetCurMaxJigsawEnergy();
    if (!m_progressMeter || need < 1) return;
    // The bar stops at full while the label shows the true sum: 30 of 20 fills it and reads 30/20.
    // A need below 1 has already returned, so nothing is divided by 0.
    m_progressMeter->SetProgress(std::min(1.0f, float(MainJigsaw::CurCollectEnergy()) / float(need)));
    m_progressMeter->SetLabel(fmt::format("{}/{}", MainJigsaw::CurCollectEnergy(), need));
}
void Component_MainActivityJigsaw::CraatMaterial() {
    isBringing = true;
    constexpr float swoopTime = 0.5f;
    auto fill = [this](float share) {
        if (m_progressMeter) m_progressMeter->SetProgress(share);
    };
    // The delay leaves the camera half a second to arrive. Filling then takes 1 / fogClearSpeed,
    // with the default of 5 a fifth of a second.
    Tweens::Value(this, 0, 1, 1 / fogClearSpeed, fill).Delay(swoopTime).OnEnd(this, [this] {
        isBringing = false;
        MainJigsaw::CreatMaterials();
        // Last, so that it shows the energy the boxes have left over and the need of the next row.
        UpdateProgress();
    });
}

// ---- its course ----

struct MainJigsawPlay {
    static bool Begin() {
        // The easel comes first: if it can't be made, the counts are untouched and no box appears.
        if (!CreatMainJigsawDrawn()) return false;
        MainJigsaw::energy = MainJigsaw::boxes = 0;
        MainJigsaw::definitionID = 1;
        BringForth(*MainJigsaw::Easel(), 0);
        return true;
    }
    // On the open land that is nearest to the middle of the screen, from above.
    static bool CreatMainJigsawDrawn() {
        DrawnObject* easel = DrawnObject::CreateInFreeCell(EaselName(), {.allowLootOrb = false});
        if (!easel) return false;
        easel->MainInitialization();  // so that it is found
        Vec3 place = easel->LocalPositionAnimTarget()->Position();
        // Lifted by 2 and sent back to its place, so that it comes down from above.
        easel->LocalPositionAnimTarget()->SetPosition(place + Vec3{0, 2, 0});
        easel->MoveDrawnToTargePos(place, {}, false);
        return true;
    }
    static void Visit() {
        // Normally the end of the bar's play clears it. If that play was cut short, the bar would
        // otherwise stay still.
        isBringing = false;
        if (!MainJigsaw::Easel()) CreatMainJigsawDrawn();
        Puzzle().TriggleGuide(0);
        // Shows what was spent while the player was away from home.
        if (Component_MainActivityJigsaw* bar = Bar()) bar->UpdateProgress();
    }
    // Things are dealt with before the counts. Those go back to the first row, so that the next
    // puzzle doesn't go on in the middle of the table.
    static void End() {
        for (DrawnObject* each : Puzzle().Things(CategoryID::MainActivityJigsaw)) each->DestroyDrawnObject();
        Puzzle().ToCoins(CategoryID::MainActivityJigsawResource);
        Puzzle().ToCoins(CategoryID::MainActivityJigsawMaterial);
        MainJigsaw::energy = MainJigsaw::boxes = 0;
        MainJigsaw::definitionID = 1;
    }

    static void TapEasel(Component_OnTapBehavior&) {
        // The landing of the paint opens the panel itself.
        if (MainJigsaw::IsClickCollectMaterial()) return;
        if (GuideManager::IsGuideClick()) GuideManager::CompletOperationClick();
        if (MainJigsaw::IsFull())
            MainJigsaw::AddJigsawEnergy(0);
        else
            Puzzle().OpenPanel();
    }
    static void TapPaint(Component_OnTapBehavior& tap) {
        if (GuideManager::IsGuideClick()) GuideManager::CompletOperationClick();
        MainJigsaw::ClickCollectJigsawMaterial(tap.Owner());
    }

    // The entries are made for what their initialisers do: they join the kind, the taps and the
    // moments when the program starts. The numbers in keeps are those under which the three counts
    // are kept at the end of the list.
    static inline const bool joined[]{
        ActivityKind::Join(
            MainActivityType::Jigsaw,
            {.begin = Begin,
             .visit = Visit,
             .table = "_Data_MainActivity_Jigsaw",
             .readTable = ReadNeeds,
             .end = End,
             .keeps = {0, 1, 2}}),
        CustomCalls::AddTap("CustomCall_TapMainActivityJigsawMainDrawn", TapEasel),
        CustomCalls::AddTap("CustomCall_TapMainActivityJigsawMatrial", TapPaint),
        Moments::Done.Join("the puzzle's easel",
                           [](const Deed& deed) {
                               if (deed.id == DeedID::SpendEnergy && deed.count > 0)
                                   MainJigsaw::AddJigsawEnergy(deed.count);
                           }),
        Moments::ObjectAppeared.Join(ObjectTurn::ActivityMaterials, "paints of the puzzle",
                                     [](DrawnObject& object) {
                                         // A paint that comes out of an older box is brought to
                                         // the present step as soon as it appears.
                                         if (IsOn() && object.HasCategory(CategoryID::MainActivityJigsawMaterial))
                                             ChangeMaterial(object);
                                     }),
        MainActivityShares::Keep(0, "boxes of the puzzle", &MainJigsaw::boxes),
        MainActivityShares::Keep(1, "energy of the puzzle", &MainJigsaw::energy),
        MainActivityShares::Keep(2, "the puzzle's next box", &MainJigsaw::definitionID),
    };
};
