/*
 * Reads tips of one or more pages from two tables and keeps track of the current page and of what
 * has been shown. LoadTips fills two sets over several calls, and Tips() picks the one that
 * lookups use. Advance and GoBackOnePage turn the pages; Advance on the last page runs Finished,
 * which records the tip, and TomeTipFinishedShowing does what follows once the window is closed.
 * Show() answers false, so ShowGameTip, ShowDialog and ShowAfterLevel do too.
 */
#include "features/guides/TomeTip.h"

#include "features/guides/Component_TomeTipObj.h"
#include "features/guides/TvCinematicController.h"
#include "features/guides/Ui_TomeTipDialog.h"
#include "features/worldmap/GrubbetTowers.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/sdk/Track.h"
#include "game/text/ScriptLocalization.h"

static std::string Localized(const std::string& term) { return term.empty() ? "" : ScriptLocalization::Get(term); }
std::string TomeTipStep::Header() const { return Localized(m_locKey_header); }
std::string TomeTipStep::Text() const { return Localized(m_locKey_body); }

// ---- reading ----

TomeTip::TomeTip(const ExcelRow& row)
    : ID(row["Dialog ID"]),
      m_showInWorldMapAfterLevel(row["Show In World Map After Level"]),
      m_locKey_header(row["Key - Header"]),
      m_cinematicsID(row["Cinematics ID"]),
      AutoWin(row["Auto Win?"]),
      OnlyOnce(row["Once Only?"]),
      LockInput(row["Lock Input?"]),
      DeleteOnDone(row["Delete on Done?"]),
      ForceEvenIfTutorialIsOff(row["Force?"]) {
    // The row that opens a tip is its first page as well.
    AddStep(row);
}

void TomeTip::AddStep(const ExcelRow& row) {
    // CINEMATIC_ONLY marks a page without text. The word gets the row past the test for a filled
    // body in LoadTips and is blanked here.
    const std::string& body = row["Key - Body"].String();
    // The page number is worked out before the step is added, so the first page gets 0 + 1 = 1.
    Steps.push_back({row["Key - Header"], body == "CINEMATIC_ONLY" ? "" : body, row["Speaker Prefab"],
                     row["Focal Object Prefab"], row["Arrow ID"].EnumOr(HelpArrowTypeID::NONE, row.ResourceName()),
                     NumPages() + 1});
}

// Some thousand rows in a frame: first all of one table, then of the other. A row without an id is a further page.
float TomeTip::LoadTips() {
    constexpr size_t rowsPerFrame = 5000;
    // These statics carry the position from one call to the next. An empty tables[0] means a fresh
    // start, which clears both sets and opens both tables.
    static std::unique_ptr<ExcelTextDatabase> tables[2];
    static size_t table, next;
    static TomeTip* last;
    if (!tables[0]) {
        tipsRegular.Clear();
        tipsTobbel.Clear();
        tables[0] = std::make_unique<ExcelTextDatabase>(std::vector<std::string>{"_Data_Dialogs"});
        tables[1] = std::make_unique<ExcelTextDatabase>(std::vector<std::string>{"_Data_Dialogs Tobbel"});
        table = next = 0;
        last = nullptr;
    }
    const std::vector<ExcelRow>& rows = tables[table]->Rows;
    Set& set = table == 0 ? tipsRegular : tipsTobbel;
    // A table of 12000 rows takes three calls, which stop at 5000, 10000 and 12000.
    for (size_t end = std::min(next + rowsPerFrame, rows.size()); next < end; ++next) {
        const ExcelRow& row = rows[next];
        // Comes before the id is looked at: a row without a body neither starts a tip nor adds a
        // page.
        if (!row["Key - Body"].HasValue()) continue;
        if (std::string id = row["Dialog ID"]; !id.empty()) {
            set.Add(id, std::make_unique<TomeTip>(row));
            // Asks the set and not the new object, so that last is the tip actually stored under
            // this id, even if the id came twice.
            last = set[id];
        } else if (last)
            last->AddStep(row);
    }
    float all = float(tables[0]->Rows.size() + tables[1]->Rows.size());
    if (next < rows.size()) return float(next) / all;
    next = 0;
    // Keeps a page row at the top of the second table from being added to the last tip of the
    // first.
    last = nullptr;
    if (++table == 1) return 0;
    // The tips hold their own strings, so the tables can go. Emptying tables[0] also lets a later
    // call begin a whole new load.
    for (auto& read : tables) read.reset();
    return 1;
}
static const bool loads = LoadSequence::Join("tips", TomeTip::LoadTips);

// ---- who asks ----

TomeTip::Set& TomeTip::Tips() { return KessaryAppConfig::TOBBEL_ENABLED() ? tipsTobbel : tipsRegular; }

TomeTip* TomeTip::GetTip(Enums::GameTipTypeID type) {
    TomeTip* tip = Tips()[ToText(type)];
    if (!tip) DebugTool::LogError("Trying to show gameTip that isn't in the Tips Dictionary: {}", ToText(type));
    return tip;
}
bool TomeTip::ShowGameTip(Enums::GameTipTypeID type) {
    TomeTip* tip = GetTip(type);
    return tip && tip->Show();
}
bool TomeTip::ShowDialog(const std::string& id) {
    // An unknown id is passed over silently here, while GetTip logs an unknown type.
    TomeTip* tip = Tips()[id];
    return tip && tip->Show();
}
static const bool answers = Moments::TipAsked.Join("tips", [](const std::string& tip) { TomeTip::ShowDialog(tip); });
bool TomeTip::ShowAfterLevel(const std::string& levelID) {
    for (auto [id, tip] : Tips())
        if (tip->m_showInWorldMapAfterLevel == levelID && tip->Show()) return true;
    return false;
}
bool TomeTip::EverShown(Enums::GameTipTypeID type) {
    std::string id = ToText(type);
    // TipsShownBefore is shared by both sets, so the id must also exist in the set now in use.
    return Tips().ContainsKey(id) &&
           std::find(TipsShownBefore.begin(), TipsShownBefore.end(), id) != TipsShownBefore.end();
}
bool TomeTip::AnyTutorialShowing() { return Ui_TomeTipDialog::IsAnyShowing(); }

void TomeTip::ResetAllProgress() {
    TipsShownBefore.clear();
    for (Set* set : {&tipsRegular, &tipsTobbel})
        for (auto [id, tip] : *set) tip->ClearProgress();
}

bool TomeTip::Counts() const { return Game::TutorialOn || ForceEvenIfTutorialIsOff; }

// ---- its pages ----

void TomeTip::TurnTo(int newPage) {
    // Must lie within Steps, as CurrentStep indexes without a check; Advance and GoBackOnePage
    // test the ends first.
    page = newPage;
    // Going forward, a page without a header keeps the one before: keys A, empty, B show A, A, B.
    if (!CurrentStep().m_locKey_header.empty()) m_locKey_header = CurrentStep().m_locKey_header;
}

void TomeTip::Advance() {
    AudioManager::Instance()->PlayByBundle("SFX_Bundle_PageFlipSound", BundlePlayTypeID::Random);
    if (!OnLastPage()) return TurnTo(page + 1);
    DialogComplete = EverViewed = true;
    Finished();
}

void TomeTip::GoBackOnePage() {
    if (page == 0) return;
    AudioManager::Instance()->PlayByBundle("SFX_Bundle_PageFlipSound", BundlePlayTypeID::Random);
    TurnTo(page - 1);
}

void TomeTip::Finished() {
    Level* level = Game::CurrentLevel();
    if (level) level->TomeTipFinishedShowing();
    // Each id is kept once, however often its tip is finished.
    if (std::find(TipsShownBefore.begin(), TipsShownBefore.end(), ID) == TipsShownBefore.end())
        TipsShownBefore.push_back(ID);
    Track::Event("TutorialStepComplete", ID);
    if (s_mostRecentTomeTipObjectComponent) {
        s_mostRecentTomeTipObjectComponent->UpdateQuestionMarkAndEffectsState();
        s_mostRecentTomeTipObjectComponent->CompletedTheTip();
    }
    // Comes last, so that the tip is recorded and its object told before the level changes state.
    // Without a level AutoWin does nothing.
    if (AutoWin && level) level->SetState(Enums::LevelStateID::Complete);
}

// The window has closed.
void TomeTip::TomeTipFinishedShowing() {
    const Level* level = Game::CurrentLevel();
    // One arrow is enough: the first flower that takes it ends the whole method, so the map and
    // cinematic steps below are skipped. Dreamflower_3 is tried when no Dreamflower_2 takes it.
    if (level && level->ID == "Level_Grasslands_1" && ID == ToText(Enums::GameTipTypeID::Tip_DoubleTap))
        for (const char* flower : {"Dreamflower_2", "Dreamflower_3"})
            for (DrawnObject* each : DrawnObject::ObjectsOf(MatchObjectDefinition::Find(flower)))
                if (each->TryAddDoubleTapArrow()) return;
    WorldMapManager* map = Game::InWorld() ? WorldMapManager::Instance() : nullptr;
    if (map && KessaryAppConfig::TOBBEL_ENABLED() && ID == "TOBBEL_MirenCallForHelp") map->JumpToHighestUnlockedLevel();
    const CinematicsData* cinematic = TvCinematicController::CinematicsDefinitions.Find(m_cinematicsID);
    Ref<TvCinematicController> controller = TvCinematicController::Instance();
    if (cinematic && cinematic->Timing == CinematicsTiming::After && controller)
        controller->TryStartCinematic(*cinematic, [] {
            // Looked up when the cinematic is over and not when it starts, since the player may
            // have left the world map by then.
            if (Game::InWorld() && GrubbetTowers::Instance()) GrubbetTowers::Instance()->ShowTamselQuestBubble();
        });
}
