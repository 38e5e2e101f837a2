/*
 * Shows the player's rank among the home island's racers: as a list of all ranks, as a hint with
 * the time to the next race, and as the outcome of a race. A tap on the cup opens the list, or the
 * race or the hint while a guide takes the click. The windows ask Ranks::Level() whenever they are
 * filled and keep no rank of their own.
 */
#include "features/race/RankPanels.h"

#include "features/guides/GuideManager.h"
#include "features/race/Race.h"
#include "game/assets/AudioManager.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/TapPopups.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(RankLevelPanel, OnClickTipBtn)
DESCRIBE(RaceHintUIPanel, OnClickHintBtn)
DESCRIBE(RankChangeTip)

int Ranks::Level() { return Race::home.running.rankLevel; }
// Levels count from 0 but pictures and terms from 1: level 0 is "Rank_1".
std::string Ranks::Picture(int level) { return fmt::format("passes|Rank_{}", level + 1); }
std::string Ranks::Name(int level) { return ScriptLocalization::Get(fmt::format("Dialogs/Rank_{}", level + 1)); }

// ---- the cup on the green ----

// The guide leads to the race itself, or tells when it begins.
static void ShowRacePanel() {
    if (!GuideManager::TakesClick()) return RankLevelPanel::Open();
    Race::home.CheckRefresh();
    if (Race::home.running.IsInEventTime())
        Race::home.running.OpenPanel();
    else
        UIUtil::OpenView(UIUtil::GetNormalUIPanel("RaceRankHintUI"));
}
static const bool opens = TapPopups::Join(
    PopupTurn::Races, [](DrawnObject& object) { return object.HasCategory(CategoryID::Cap); },
    [](DrawnObject&) { ShowRacePanel(); });

// ---- all ranks ----

void RankLevelPanel::Open(const char* next) {
    auto* panel = UIUtil::Get<RankLevelPanel>("RankLevelPanel");
    // Set at each opening, so that no target from an earlier one is left over.
    if (panel) panel->next = next;
    UIUtil::OpenView(panel);
}

void RankLevelPanel::Fill() {
    std::vector<int> levels;
    for (int level = 0; level <= Race::MaxRankLevel; ++level) levels.push_back(level);
    rows->Show(levels, [](Parts row, int level) {
        row.Picture("Badge", Ranks::Picture(level));
        row.Text("Name", Ranks::Name(level));
        row.Shown("Mine", level == Ranks::Level());
    });
}

void RankLevelPanel::OnClickTipBtn() {
    // Has to be set before the close, since Closed() reads it. It replaces whatever target Open()
    // was given.
    next = "RaceRankHintUI";
    OnClickClose();
}

void RankLevelPanel::Closed() {
    // Emptied before the check for a scene change, so a target is used once or dropped, not kept
    // for a later close.
    const std::string panel = std::exchange(next, "");
    if (Game::IsChangingScenes) return;
    if (panel == "BuildRacePanel")
        Race::home.running.OpenPanel();
    else if (!panel.empty())
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(panel));
}

// ---- when the next race begins ----

void RaceHintUIPanel::Fill() {
    Parts parts(*dialog);
    parts.Picture("Badge", Ranks::Picture(Ranks::Level()));
    parts.Text("Rank", Ranks::Name(Ranks::Level()));
    // The counter gets its own copy of the date, as it goes on asking after Fill() has returned.
    const Date next = Race::home.NextStart();
    time->Count([next] { return (next - TvDate::Now()).TotalSeconds(); });
    time->Object().SetActive(!Race::home.running.IsInEventTime());
}

void RaceHintUIPanel::OnClickHintBtn() {
    OnClickClose();
    RankLevelPanel::Open();
}

// ---- after a race ----

void RankChangeTip::InitRankChangeType(RankChangeType type) {
    // The rows follow the order of RankChangeType, whose value is the index: 提升 is 2 and takes the
    // third row. Change both together.
    static constexpr struct {
        const char *title, *text;
    } texts[]{{"Guide/Rank/Text9", "Dialogs/Rank_End_3"},
              {"Guide/Rank/Text10", "Dialogs/Rank_End_4"},
              {"Guide/Rank/Text8", "Dialogs/Rank_End_1"}};
    Parts parts(Object());
    parts.Picture("Badge", Ranks::Picture(Ranks::Level()));
    parts.Text("Rank", Ranks::Name(Ranks::Level()));
    parts.Term("Title", texts[int(type)].title);
    parts.Term("Text", texts[int(type)].text);
    Object().SetActive(true);
    if (type == RankChangeType::提升) AudioManager::Instance()->PlayByClipName("SFX_RankRises");
}
