/*
 * Runs the limited puzzle activity, a pass whose progress also uncovers a picture piece by piece.
 * The order of the places is shuffled once when an event is adopted, and pieceCount then says how
 * far along that order the picture may be open. JigsawPicture reads both and unlocks what is due
 * when its panel fills. Save and Restore carry this state between sessions, and OnClear uses
 * Restore to empty it.
 */
#include "features/activities/puzzle/LimitedIslandBuild.h"

#include "features/account/LogUtils.h"
#include "features/activities/puzzle/MainJigsaw.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/shops/purchases/PaidGoods.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"

LimitedIslandBuild::LimitedIslandBuild()
    : PassActivity(MainActivityMainType::Normal, "LimitedBuild", {"LimitedBuildIcon", "LimitedBuildIcon_Activity"},
                   204) {
    // The callbacks hold this object's address, so it has to stay in place for as long as saves
    // are made or loaded.
    MainActivityShares::Keep<SaveData_LimitedBuild>(
        100, id, [this] { return Save(); }, [this](const SaveData_LimitedBuild& saved) { Restore(saved); });
}

// Must stay in step with Restore. The bit masks are unsigned here and signed in the record; the
// casts there and back keep all bits.
SaveData_LimitedBuild LimitedIslandBuild::Save() const {
    return {.eventName = name,
            .normalRewardMak = int(track.received[0]),
            .totalExp = track.totalExp,
            .haveHandleLastEventData = isOver,
            .pieceCount = pieceCount,
            .piecePos = piecePos,
            .unlockPieceMark = int(unlockPieceMark),
            .extraRewardMak = int(track.received[1]),
            .haveBuyBattlePass = track.isBought};
}
void LimitedIslandBuild::Restore(const SaveData_LimitedBuild& saved) {
    name = saved.eventName;
    track.totalExp = saved.totalExp;
    track.received[0] = uint32_t(saved.normalRewardMak);
    track.received[1] = uint32_t(saved.extraRewardMak);
    track.isBought = saved.haveBuyBattlePass;
    isOver = saved.haveHandleLastEventData;
    pieceCount = saved.pieceCount;
    piecePos = saved.piecePos;
    unlockPieceMark = uint32_t(saved.unlockPieceMark);
}

// ---- the picture ----

// Its places in the order in which they are uncovered; the first is bare from the start.
void LimitedIslandBuild::Adopted() {
    PassActivity::Adopted();
    // Without at least one place, front() below would have nothing to read.
    if (!infoData || infoData->pieceCount < 1) return;
    piecePos.clear();
    for (int place = 0; place < infoData->pieceCount; ++place) piecePos.push_back(place);
    ExtensionUtils::RandomList(piecePos);
    pieceCount = infoData->initialPieceCount;
    OnPieceUnLocked(piecePos.front());
}

void LimitedIslandBuild::AddPieceCount(int count) {
    // Stops at the size of the picture: 7 pieces and 4 more make 9 if there are only 9. No place
    // is uncovered here; that happens when the panel next fills.
    if (infoData) pieceCount = std::min(pieceCount + count, infoData->pieceCount);
}

// ---- its screens ----

// Away from home the icon tells what the easel collects.
BattlePassIconBase::Exp LimitedIslandBuild::IconExp() const {
    BattlePassIconBase::Exp exp = MainActivity::IconExp();
    const Hud* hud = Hud::Instance();
    // Without a Hud the pass's own progress stays.
    if (hud && !hud->isMainLand())
        exp.now = MainJigsaw::CurCollectEnergy(), exp.max = MainJigsaw::GetCurMaxJigsawEnergy();
    return exp;
}
std::string LimitedIslandBuild::Description() const {
    // The first case that fits wins: the end goes before a finished picture, and that before a
    // full easel. What remains shows the energy as "3/10".
    if (isOver || !IsTriggle()) return ScriptLocalization::Get("Dialogs/Activity_End_1");
    if (IsWhole() && !infoData->wholeDes.empty())
        return ScriptLocalization::Format(infoData->wholeDes, infoData->wholeCoins);
    const int now = MainJigsaw::CurCollectEnergy(), full = MainJigsaw::GetCurMaxJigsawEnergy();
    if (MainJigsaw::IsFull()) return ScriptLocalization::Get("Events/Easel_Full");
    return ScriptLocalization::Format(infoData->eventDes, fmt::format("{}/{}", now, full));
}
// Each level is reported once, when the player first sees it.
void LimitedIslandBuild::ReportLevel() const {
    const std::string mark = "puzzleactivity_" + infoData->eventName;
    const int level = track.CurrentLevel();
    // The level is stored under the event's name, so a new event reports afresh.
    if (UPlayerUtils::GetInt(mark) == level) return;
    UPlayerUtils::Save(mark, level);
    LogUtils::Send("puzzleactivity", {{"id", infoData->eventName}, {"rate", level}});
}

void LimitedIslandBuild::OpenPanel() {
    // This check has to come before ReportLevel, which reads infoData without asking.
    if (MainJigsaw::IsClickCollectMaterial() || !infoData) return;
    ReportLevel();
    MainActivity::OpenPanel();
}
void LimitedIslandBuild::PanelClosed() { MainJigsaw::ChangeMainActivityJigsawMaterial(); }

void LimitedIslandBuild::OnClear() {
    PassActivity::OnClear();
    // An empty record resets all that Restore sets, so a field added there is cleared here as
    // well.
    Restore({});
}

// buildMgr is looked up only when an order arrives, so this registration doesn't depend on it
// being constructed first.
static const bool joined =
    PaidGoods::Join("Main Island Puzzle", [](const Order&) { MainlandActivityManager::buildMgr.OnBuyBattlePass(); });
