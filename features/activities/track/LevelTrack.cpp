/*
 * Builds levels from a table, and tells from one sum of experience and a bit mask for each side
 * how far a track is and what it still pays. The counts, the progress and CanReceive all rest on
 * IsComplete, and Receive sets the marks. Levels count from 1 but the vector from 0, hence the
 * many "- 1". Changes by AddExp and Receive are announced through OnExpChange.
 */
#include "features/activities/track/LevelTrack.h"

#include "features/collection/SkinManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/CurrencyID.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"

std::vector<TrackLevel> TrackLevel::Read(const std::string& table) {
    std::vector<TrackLevel> levels;
    int total = 0, stage = -1;
    ReadTables({table}, "Level", [&](const ExcelRow& row) {
        TrackLevel level{
            .normalItems = RewardDataItem::ReadPass(row, false),
            .extraItems = RewardDataItem::ReadPass(row, true),
            .energyItems = {},
            .buffTime = row.Optional("BuffTime"),
            .stage = row.Optional("Stage").IntOr(-1),
            .optionalReward = {row.Optional("OptionalReward_1").IntOr(-1), row.Optional("OptionalReward_2").IntOr(-1)}};
        // The sum starts again with each stage: levels that take 10 and 20 in stage 1 and 5 in
        // stage 2 get 10, 30 and 5.
        if (std::exchange(stage, level.stage) != level.stage) total = 0;
        level.at = total += row["Level Exp"].Int32();
        auto add = [](std::vector<RewardDataItem>& to, const std::vector<RewardDataItem>& items) {
            to.insert(to.end(), items.begin(), items.end());
        };
        // The plain columns are added behind those of a pass, so a row may use either kind or
        // both.
        add(level.normalItems, RewardDataItem::Read(row));
        add(level.extraItems, RewardDataItem::Read(row, "Charge_"));
        level.isEndless = row.Optional("EndLessBox").HasValue();
        if (level.isEndless) add(level.extraItems, RewardDataItem::ReadBox(row));
        if (int energy = row.Optional("EnergyCount"))
            level.energyItems = {{RewardDataType::Currency, int(CurrencyID::Energy), "", energy}};
        // Things and energy are for home, wherever the player is.
        for (std::vector<RewardDataItem>* items : {&level.normalItems, &level.extraItems, &level.energyItems})
            for (RewardDataItem& item : *items)
                if (item.rewardLevel.empty()) item.rewardLevel = ConstUtils::Level_Home;
        levels.push_back(std::move(level));
    });
    return levels;
}

bool TrackLevel::Pays(TrackSide side) const {
    // The item is taken by value, since refreshing changes it and the level has to stay as it was
    // read.
    auto isThere = [](RewardDataItem item) {
        item.RefreshPrefabLevel();
        return item.CanGive();
    };
    return std::ranges::any_of(Items(side), isThere) ||
           (side == TrackSide::Free && (buffTime > 0 || optionalReward[0] > 0 || optionalReward[1] > 0));
}

// ---- how far it is ----

bool LevelTrack::IsComplete(int level) const {
    // Refusing levels out of range here is what lets CanReceive shift and index without a check of
    // its own.
    if (level < 1 || level > int(levels.size())) return false;
    return isReached ? isReached(level) : totalExp >= levels[size_t(level) - 1].at;
}
// Counts complete levels, which needn't be the first ones: with isReached true for 1 and 3, this
// gives 2.
int LevelTrack::Completed() const {
    int complete = 0;
    for (int level = 1; level <= int(levels.size()); ++level) complete += IsComplete(level);
    return complete;
}
int LevelTrack::ReachedExp() const {
    // With levels at 10, 30 and 60, of which isReached accepts two, this gives 30. If none is
    // complete, it falls back to the plain sum.
    const int complete = isReached ? Completed() : 0;
    return complete > 0 ? levels[size_t(complete) - 1].at : totalExp;
}
// With all of five levels complete, the smaller of 6 and 5 keeps the last one; without levels it
// is 0.
int LevelTrack::CurrentLevel() const { return std::min(Completed() + 1, int(levels.size())); }

static int Before(const LevelTrack& track, int level) { return level > 1 ? track.levels[size_t(level) - 2].at : 0; }

// With levels at 10, 30 and 60 and a sum of 40, level 3 fills: it takes 30, of which 10 are there.
int LevelTrack::CurrentMaxExp() const {
    int level = CurrentLevel();
    return level ? levels[size_t(level) - 1].at - Before(*this, level) : 0;
}
int LevelTrack::CurrentExp() const {
    // Past the end the share is capped: a sum of 75 would give 45 within the last level, but 30 is
    // shown.
    return levels.empty() ? 0 : std::min(totalExp - Before(*this, CurrentLevel()), CurrentMaxExp());
}
float LevelTrack::Progress(int level) const {
    if (IsComplete(level)) return 1;
    // Levels behind the current one are empty. With isReached there are no part steps, as
    // experience doesn't decide.
    return level == CurrentLevel() && !isReached ? float(CurrentExp()) / float(CurrentMaxExp()) : 0;
}
void LevelTrack::AddExp(int exp) {
    totalExp += exp;
    OnExpChange();
}

// ---- what it pays ----

bool LevelTrack::IsReceived(int level, TrackSide side) const { return received[int(side)] >> (level - 1) & 1; }
bool LevelTrack::CanReceive(int level, TrackSide side) const {
    // IsComplete must stay first, because it keeps bad numbers away from the shift and the index.
    return IsComplete(level) && (side != TrackSide::Bought || isBought) && !IsReceived(level, side) &&
           levels[size_t(level) - 1].Pays(side);
}
bool LevelTrack::HasReward() const {
    for (int level = int(levels.size()); level > 0; --level)
        for (TrackSide side : trackSides)
            if (CanReceive(level, side)) return true;
    return false;
}

// Only lists, and marks nothing. What alsoGives would add isn't included.
std::vector<RewardDataItem> LevelTrack::Owed() const {
    std::vector<RewardDataItem> owed;
    for (int level = 1; level <= int(levels.size()); ++level)
        for (TrackSide side : trackSides)
            if (CanReceive(level, side))
                std::ranges::copy(levels[size_t(level) - 1].Items(side), std::back_inserter(owed));
    for (RewardDataItem& each : owed) each.RefreshPrefabLevel();
    return owed;
}

void LevelTrack::Receive(int level, TrackSide side, SceneObject& from) {
    if (!CanReceive(level, side)) return;
    // A copy, because items are added and refreshed below.
    std::vector<RewardDataItem> items = levels[size_t(level) - 1].Items(side);
    // May act for the event itself, so it is called only past the CanReceive check, once for a
    // level.
    if (side == TrackSide::Free && alsoGives)
        for (RewardDataItem& item : alsoGives(levels[size_t(level) - 1])) items.push_back(std::move(item));
    // Marked before anything is given, so a second call from within finds the level received. The
    // one is widened first, as a shift of a plain int doesn't reach level 64.
    received[int(side)] |= uint64_t(1) << (level - 1);
    for (RewardDataItem& item : items) {
        item.RefreshPrefabLevel();
        if (!item.CanGive())
            Log::Error("level {} gives {} {}, which isn't there", level, ToText(item.curRewardType),
                       item.prefabName.empty() ? std::to_string(item.itemId) : item.prefabName);
        const bool isLook = item.curRewardType == RewardDataType::Skin;
        const bool isNewLook = isLook && !SkinManager::Instance()->HasDrawnSkin(item.itemId);
        // A look that the player has turns into gems only if an amount is set; otherwise it is
        // given like other items.
        if (isLook && !isNewLook && gemsForOwnedLook) {
            CommomTipDefinition::Give(ScriptLocalization::Get("Dialogs/Shop_Tip"),
                                      ScriptLocalization::Format("Dialogs/Convert_GreenBanknotes", gemsForOwnedLook),
                                      CurrencyID::Premium, gemsForOwnedLook);
            continue;
        }
        if (isNewLook) {
            SkinManager::Instance()->GiveSkin(item.itemId, false);
            SkinManager::Instance()->WearSkin(item.itemId);
        } else
            item.Give(from);
        // These fly nowhere.
        if (item.curRewardType == RewardDataType::HeadFrame || item.curRewardType == RewardDataType::HeadIcon)
            TipsManager::ShowTipKey("Dialogs/ReceiveSuccess");
    }
    OnExpChange();
}
void LevelTrack::ReceiveAll(const std::function<SceneObject&(int, TrackSide)>& from) {
    // The place to fly from is asked only for what can be received, so the caller needs no answer
    // for other cells.
    for (int level = 1; level <= int(levels.size()); ++level)
        for (TrackSide side : trackSides)
            if (CanReceive(level, side)) Receive(level, side, from(level, side));
}

void LevelTrack::Clear() {
    totalExp = 0;
    std::ranges::fill(received, 0);
    isBought = false;
}
