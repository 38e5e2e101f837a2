/*
 * Shows a race: until the player qualifies, his progress towards it, then the ranking. Fill takes
 * a copy of the ranking, and the recycling list asks ShowLine for its rows out of that copy. In
 * the home race two marks lie between the people, so positions in the list and ranks are converted
 * in both directions, by RankOf and ShowMine, which must agree. A race that is over leads through
 * windows for the reward and the new rank, and closing the panel may open another one.
 */
#include "features/race/BuildRacePanel.h"

#include "engine/tween/After.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/UIPanel.h"
#include "features/collection/HeadUtils.h"
#include "features/passes/BattlePass.h"
#include "features/race/RankPanels.h"
#include "features/rewards/panels/RewardTips.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(BuildRacePanel, OnClickRankBtn)
DESCRIBE(RaceRankItem)

// ---- a line of the list ----

void RaceRankItem::InitInfo(const EventRaceItem& item, bool isHome, int rankLevel,
                            std::function<void(SceneObject&)> box) {
    Parts parts(Object());
    const bool isMine = item.IsPlayer(), hasMedal = item.rank <= 3, pays = item.rank <= 10;
    const std::string& chosen = TravelManager::CustomUserName;
    // The player's own line takes the name he has chosen, or the word for "me" if he has none.
    parts.Text("Name", !isMine ? item.name : chosen.empty() ? ScriptLocalization::Get("Dialogs/Rank_Me") : chosen);
    parts.Text("Rank", std::to_string(item.rank));
    parts.Text("Score", Globals::FormatWithCommas(item.score));
    parts.Picture("Cup", isHome ? "ui|Trophy" : "ui|TrophyIsland");
    Sprite& head = parts.Get<Sprite>("Head/Icon");
    constexpr float headSize = 78;
    // His head and frame come from what is selected now, not from the entry in the ranking.
    HeadUtils::SetHeadIcon(head, isMine ? HeadUtils::heads.selected : item.roleIconIndex);
    ExtensionUtils::SetSpriteByType(head, headSize, SpriteSizeType::WidthAndHeight);
    HeadUtils::SetHeadFrame(parts.Get<Sprite>("Frame"), isMine ? HeadUtils::frames.selected : item.frameIndex);
    parts.Shown("Mine", isMine);
    parts.Shown("Medal", hasMedal);
    parts.Shown("Rank", !hasMedal);
    if (hasMedal) parts.Picture("Medal", fmt::format("passes|Place_{}", item.rank));
    // Arrows belong to the home race alone. Nobody rises from the highest rank or falls from the
    // lowest, and the places after rises up to stays get neither arrow.
    parts.Shown("Up", isHome && item.rank <= RacePeriod::rises && rankLevel < Race::MaxRankLevel);
    parts.Shown("Down", isHome && item.rank > RacePeriod::stays && rankLevel > 0);
    parts.Shown("Box", pays);
    if (!pays) return;
    // The first three places have boxes of their own; 4 to 10 share Box_4.
    parts.Picture("Box/Icon", fmt::format("passes|Box_{}", std::min(item.rank, 4)));
    parts.OnClick("Box", [box = std::move(box), from = Ref(parts["Box"])] { box(*from); });
}

// ---- the list ----

// Between them two lines tell whose rank changes.
static constexpr int riseLine = RacePeriod::rises, fallLine = RacePeriod::stays + 1;
static int RankOf(int line) { return line < riseLine ? line + 1 : line < fallLine ? line : line - 1; }

void BuildRacePanel::Created() {
    TrackPanel::Created();
    constexpr auto all = SceneObject::WithInactive;
    list = dialog->GetInChildren<RecyclingList>(all);
    // The pattern from which Fill spawns the rows; it stays hidden itself.
    line = list->Object().Parent()->Find("Line");
    line->SetActive(false);
    tips = dialog->GetInChildren<RewardTips>(all);
    change = dialog->GetInChildren<RankChangeTip>(all);
    list->SetRefreshCallback({this, [this](SceneObject& row, int index) { ShowLine(row, index); }});
    // Dragging moves the boxes away from under the tip that was opened at one of them, so the tip
    // goes.
    list->Object().GetInParents<ScrollView>()->OnDragStarted.Add(dialog->GetInChildren<EventRewardTip>(all),
                                                                 &EventRewardTip::Hide);
}

void BuildRacePanel::ShowLine(SceneObject& row, int index) {
    const RacePeriod& race = About();
    const bool isHome = race.race.IsHome(), isMark = isHome && (index == riseLine || index == fallLine);
    Parts parts(row);
    parts.Shown("Person", !isMark);
    parts.Shown("Mark", isMark);
    if (isMark && index == riseLine)
        return parts.Term("Mark", race.rankLevel < Race::MaxRankLevel ? "Races/Rise" : "Races/Highest");
    if (isMark) return parts.Term("Mark", race.rankLevel > 0 ? "Races/Fall" : "Races/Lowest");
    // Without marks the line is already the index into the ranking; at home the rank has to be
    // brought back to one that counts from 0.
    const EventRaceItem& item = ranking.at(size_t(isHome ? RankOf(index) - 1 : index));
    parts.Get<RaceRankItem>("Person").InitInfo(item, isHome, race.rankLevel,
                                               [this, rank = item.rank, level = race.rankLevel](SceneObject& box) {
                                                   dialog->GetInChildren<EventRewardTip>(SceneObject::WithInactive)
                                                       ->Toggle(RaceRewardData::Of(rank, level), box);
                                               });
}

void BuildRacePanel::Fill() {
    TrackPanel::Fill();
    const RacePeriod& race = About();
    ranking = race.Ranking();
    Parts parts(*dialog);
    parts.Shown("Qualify", !race.IsQualified());
    parts.Shown("Ranking", race.IsQualified());
    // Capped, so that the bar and its text end at the goal even when the player has more.
    const int score = std::min(race.track.totalExp, RacePeriod::qualifiesAt);
    parts.Get<Slider>("Qualify/Progress").SetValue(float(score) / RacePeriod::qualifiesAt);
    parts.Text("Qualify/Progress/Text", fmt::format("{}/{}", score, RacePeriod::qualifiesAt));
    parts.Text("Place", race.IsQualified() ? ScriptLocalization::Format("Races/Place", race.CurrentRankIndex()) : "");
    if (race.race.IsHome()) {
        parts.Picture("Badge", Ranks::Picture(race.rankLevel));
        parts.Text("Badge/Name", Ranks::Name(race.rankLevel));
        parts.Shown("Scene", race.isOver);
        parts.Shown("Progress", !race.isOver);
        parts.Shown("Levels", !race.isOver);
    }
    if (!race.IsQualified()) return;
    // The two extra lines are the marks. Rows are spawned only when the number of lines has
    // changed; otherwise those in place are filled again.
    const int lines = int(ranking.size()) + (race.race.IsHome() ? 2 : 0);
    if (list->Count() == lines) return list->RefreshAll();
    list->Spawn(*line, lines);
}

// Once the list has been laid out, which brings it to its start.
void BuildRacePanel::_OnUpdate() {
    TrackPanel::_OnUpdate();
    // Counts down from the 2 set in OnShow, so it happens once for each showing, in the second
    // update. Without qualification the list isn't filled and there is no line to look for.
    if (framesToPlace > 0 && --framesToPlace == 0 && About().IsQualified()) ShowMine();
}

// The player's own line in the middle.
void BuildRacePanel::ShowMine() {
    // The position counts from 1 and takes in the marks above it. With 10 rising and 20 staying,
    // rank 5 is at 5, rank 15 at 16 and rank 25 at 27, one more than the line that RankOf would
    // take.
    const int rank = About().CurrentRankIndex(),
              index = About().race.IsHome() ? rank + (rank > RacePeriod::rises) + (rank > RacePeriod::stays) : rank;
    const float seen = list->Object().GetInParents<ScrollView>()->Panel()->Window().Size().y / list->cellHeight;
    // With 7 lines in view out of 52, position 27 gives (27 - 3.5) / 45, about 0.52. Near the ends
    // the value would leave 0 to 1, and the clamp lets the list rest at its edge.
    list->SetProgress(std::clamp((float(index) - seen / 2) / (float(list->Count()) - seen), 0.0f, 1.0f));
}

void BuildRacePanel::OnShow() {
    tips->Object().SetActive(false);
    change->Object().SetActive(false);
    isLeadingOn = false;
    framesToPlace = 2;
    TrackPanel::OnShow();
    // The result waits until the panel has moved in.
    if (About().isOver) After(this, tweenInfo.moveTime, [this] { ShowResult(); });
}

// ---- what it leads to ----

// His place and what it pays, then his new rank. There is nothing to do in the list behind: it goes with the last
// window.
void BuildRacePanel::ShowResult() {
    RacePeriod& race = About();
    // The enumeration starts at 0 and the change below it: -1 becomes 0, 0 becomes 1 and 1 becomes
    // 2.
    const auto type = RankChangeType(race.RankChange() + 1);
    auto tellRank = [this, type] {
        change->closed = {this, [this] { OnClickClose(); }};
        change->InitRankChangeType(type);
    };
    // Read before Settle is called at the end, as the window needs the full list.
    const std::vector<RewardDataItem> won = race.track.Owed();
    race.isShown = true;
    // With nothing won, the home race goes straight to the rank, while any other race leaves the
    // panel open with its list.
    if (won.empty()) {
        if (race.race.IsHome()) tellRank();
        return;
    }
    tips->InitInfo(won);
    if (race.race.IsHome())
        tips->closed = {this, tellRank};
    else
        tips->closed = {this, [this] { OnClickClose(); }};
    Parts(tips->Object()).Text("Place", ScriptLocalization::Format("Races/Place", race.CurrentRankIndex()));
    tips->OnShow();
    // Whatever the level or side, the rewards start from the window, which is therefore shown
    // first.
    race.Settle([this](int, TrackSide) -> SceneObject& { return tips->Object(); });
}

void BuildRacePanel::OnClickRankBtn() {
    if (isShowTween) return;
    // Must be set before closing, because Closed reads it to decide where to go.
    isLeadingOn = true;
    tweenInfo.SetQuickHide();
    OnClickClose();
}

// The first races lead on to what else there is, once each.
void BuildRacePanel::Closed() {
    // Taken down before the base class closes the panel.
    const bool isHomeRace = About().race.IsHome() && !isFinalUI;
    TrackPanel::Closed();
    if (!isHomeRace || Game::IsChangingScenes) return;
    SaveData_Tutorial& state = EnergyShopMgr::state;
    // The player's own click comes first and leaves the steps below untouched for a later closing.
    if (isLeadingOn) return RankLevelPanel::Open("BuildRacePanel");
    // The exchange sets the flag and tells what it was: the first closing opens the pass, a later
    // one goes on to the next line.
    if (!std::exchange(state.energyStep_ShowBattlePass, true)) return BattlePass::home.running.OpenPanel();
    // Until the gift has been shown the second flag isn't even touched, so the arrow's turn isn't
    // used up too early.
    if (!state.energyStep_ShowRaceGift || std::exchange(state.energyStep_ShowRaceArrow, true)) return;
    BouncingArrow::Disable(HelpArrowTypeID::GuideClickRaceBtn);
    RankLevelPanel::Open();
}
