/*
 * Keeps a race against neighbours with fixed points and lists its places in a panel. The record
 * goes in through the constructor and comes out through GetSaveDataObject; the sorted places
 * aren't saved but worked out from others and rankScore. Points added later change the places when
 * CheckRefreshScore next ranks, which the panel asks for before it fills its list.
 */
#include "features/race/GiftRace.h"

#include "engine/ui/RecyclingList.h"
#include "features/activities/track/TrackPanel.h"
#include "features/race/BuildRacePanel.h"
#include "game/core/time/SyncTime.h"
#include "game/sdk/toolkit/USDKUtils.h"

DESCRIBE(GiftRacePanel)

GiftRaceManager::GiftRaceManager(const SaveData_EventRace& saved)
    : lastRefreshTime(saved.lastRefreshTime ? TvDate::SavedTime(saved.lastRefreshTime) : SyncTime::Greenwich0()),
      rankScore(saved.rankScore),
      scoreRewardMark(saved.scoreRewardMark),
      rankLevel(saved.rankLevel),
      rankRewardReceived(saved.rankRewardReceived),
      others(saved.saveData_RaceItems) {
    constexpr int randomCount = 50, best = 1000, step = 15;
    if (others.empty()) {
        others = EventRaceItem::Draw(randomCount);
        // The first gets 1000, the second 985, the fiftieth 265. When no names could be drawn the
        // list stays empty and the player is ranked alone.
        for (int i = 0; i < int(others.size()); ++i) others[size_t(i)].score = best - step * i;
    }
    Rank();
}

SaveData_EventRace GiftRaceManager::GetSaveDataObject() const {
    SaveData_EventRace saved;
    saved.lastRefreshTime = lastRefreshTime.ToFileTime();
    saved.rankScore = rankScore;
    saved.scoreRewardMark = scoreRewardMark;
    saved.rankRewardReceived = rankRewardReceived;
    saved.saveData_RaceItems = others;
    saved.rankLevel = rankLevel;
    return saved;
}

Date GiftRaceManager::GetEventOpenTime() {
    // The default lies so far back that the race counts as over, with a duration below 0.
    return Date::Parse(USDKUtils::UServerData::GetServerParamS("GiftRace", "1970/01/01 00:00:00")).value_or(Date());
}
double GiftRaceManager::GetEventDuration() const {
    constexpr int days = 5;
    return (GetEventOpenTime().AddDays(days) - TvDate::Now()).TotalSeconds();
}
void GiftRaceManager::CheckEventFinished() {
    if (GetEventDuration() >= 0) return;
    rankScore = scoreRewardMark = 0;
    rankRewardReceived = false;
    others.clear();
    // With no entries left, CurrentRank gives 0 until the places are worked out again.
    ranking.clear();
}

void GiftRaceManager::Rank() { ranking = EventRaceItem::Rank(others, rankScore); }
void GiftRaceManager::CheckRefreshScore() {
    const int hours = int((TvDate::Now() - lastRefreshTime).TotalHours());
    if (hours < 2) return;
    // Moved on by whole hours, not to the present: after 2 hours 40 minutes the 40 minutes count
    // towards the next time.
    lastRefreshTime = lastRefreshTime.AddHours(hours);
    Rank();
}
int GiftRaceManager::CurrentRank() const {
    auto mine = std::ranges::find_if(ranking, &EventRaceItem::IsPlayer);
    return mine == ranking.end() ? 0 : mine->rank;
}

// ---- the panel ----

void GiftRacePanel::Created() {
    SlidingPanel::Created();
    list = dialog->GetInChildren<RecyclingList>(SceneObject::WithInactive);
    line = list->Object().Parent()->Find("Line");
    line->SetActive(false);
    list->SetRefreshCallback({this, [this](SceneObject& row, int index) { ShowLine(row, index); }});
}

void GiftRacePanel::ShowLine(SceneObject& row, int index) {
    Parts parts(row);
    parts.Shown("Mark", false);
    const EventRaceItem& item = GiftRaceManager::running->Ranking().at(size_t(index));
    // The rank is copied, since the item belongs to a ranking that a later refresh replaces.
    parts.Get<RaceRankItem>("Person").InitInfo(item, true, 0, [this, rank = item.rank](SceneObject& box) {
        dialog->GetInChildren<EventRewardTip>(SceneObject::WithInactive)->Toggle(RaceRewardData::Of(rank, 0), box);
    });
}

void GiftRacePanel::Fill() {
    GiftRaceManager* race = GiftRaceManager::running.get();
    // Ranked anew first, so that the number of lines fits the ranking that ShowLine reads by
    // index.
    if (race) race->CheckRefreshScore();
    time->Count([] { return GiftRaceManager::running ? GiftRaceManager::running->GetEventDuration() : 0; });
    list->Spawn(*line, race ? int(race->Ranking().size()) : 0);
}
