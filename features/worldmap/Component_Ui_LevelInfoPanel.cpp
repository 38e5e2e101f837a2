/*
 * Fills the panel that the world map shows for one level, in three forms: a camp, a standard level
 * and a challenge. ShowForLevel stores the level, its data and its place on the map, and the other
 * methods read these members, so it has to come first. From there UpdateLevelInfo either hands
 * over to the challenge's form or fills the standard part, with rewards and progress after it.
 * Taps on the parts end in one helper that puts a dialog on top.
 */
#include "features/worldmap/Component_Ui_LevelInfoPanel.h"

#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "features/rewards/chests/VictoryChestManager.h"
#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/LevelData.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/time/Timer.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/widgets/GuiManager.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_LevelInfoPanel, PlayLevelButtonClicked, OnClickClose, OnClickExplain)

static std::string TextOf(const char* term) { return ScriptLocalization::Get(term); }

// ---- coming and going ----

Component_Ui_UITransition& Component_Ui_LevelInfoPanel::Transitioner() const {
    return *Ref(Component::Get<Component_Ui_UITransition>());
}

// The level needs a row in the level data, as everything below reads it without a test. A place on
// the map may be missing, and then the title stays empty.
void Component_Ui_LevelInfoPanel::ShowForLevel(const std::string& levelID) {
    Log::Info("ShowForLevel:{}", levelID);
    m_currentLevelID = levelID;
    m_currentLocation = WorldMapManager::Instance()->GetLocationForLevelID(levelID);
    m_currentLevelData = LevelDataManager::LevelData[levelID];
    Transitioner().Show(false);
    UpdateLevelInfo();
}
bool Component_Ui_LevelInfoPanel::IsShowing() const { return Transitioner().IsShowing(); }
float Component_Ui_LevelInfoPanel::WidthOnScreen() const {
    return GuiManager::GuiPixelsToScreenPixels(int(Component::Get<Widget>()->Width()));
}
void Component_Ui_LevelInfoPanel::OnClickClose() { Transitioner().Hide(); }

void Component_Ui_LevelInfoPanel::PlayLevelButtonClicked() {
    // Without a level there is nothing to enter, so the tap ends here with an error in the log and
    // no energy is asked for.
    if (m_currentLevelID.empty())
        return Log::Error("Trying to enter level when LevelInfoPanel's current level ID is set to an empty string.");
    WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(m_currentLevelID, true, &Transitioner(), m_currentLocation);
}

// ---- what it shows ----

static std::string BestTime(const LevelData& level) { return Timer::GetDisplayString(level.BestTime, false, 3); }

void Component_Ui_LevelInfoPanel::UpdateLevelInfo() {
    const LevelData& level = *m_currentLevelData;
    // A camp may have no stats yet, so each use below tests for them and falls back to 0.
    const auto& home = level.HomeStats;
    bool isCamp = level.IsAHomeArea;
    Parts parts = Object();
    parts.Text("Title", m_currentLocation ? m_currentLocation->LevelNameText() : "");
    parts.Shown("Standard", !level.IsChallenge);
    parts.Shown("Challenge", level.IsChallenge);
    parts.Term("Play", level.IsChallenge ? "Script/Challenge_PlayChallenge"
                       : isCamp          ? "WorldMap/Enter"
                                         : "WorldMap/Play");
    // Leaves before the standard part is filled, which is hidden for a challenge.
    if (level.IsChallenge) return ShowChallenge();

    parts.Picture("Standard/Time/Icon", isCamp ? "ui|Dragon" : "ui|Clock");
    parts.Term("Standard/Time/Name", isCamp ? "Script/TotalDragonPower" : "Script/Dialog_LevelInfo_FastestTime_Title");
    parts.Term("Standard/Score/Name",
               isCamp ? "Script/Dialog_LevelInfo_HomeScore_Title" : "Script/Dialog_LevelInfo_Points_Title");
    // A level that was never completed has no time or score worth showing, so it gets a dash. A
    // camp shows its dragon power here, and its running score below.
    parts.Text("Standard/Time/Value", isCamp                  ? std::to_string(home ? home->m_dragonPower : 0)
                                      : level.EverCompleted() ? BestTime(level)
                                                              : " - ");
    parts.Text("Standard/Score/Value", isCamp ? Globals::FormatWithCommas(home ? home->m_runningScore : 0)
                                       : level.EverCompleted() ? Globals::FormatWithCommas(level.HighScore)
                                                               : " - ");
    ShowRewards();
    ShowProgress();
}

// Names of what the panel lists: the best dragons of a camp, or the free rewards of a level. The
// order is that of the row on the screen.
std::vector<std::string> Component_Ui_LevelInfoPanel::RewardObjects() const {
    const LevelData& level = *m_currentLevelData;
    std::vector<std::string> objects;
    // Drops empty names, so that a gap in the data leaves no empty cell.
    auto add = [&](const std::string& name) {
        if (!name.empty()) objects.push_back(name);
    };
    auto addKind = [&](const MatchObjectDefinition* kind) {
        if (kind) add(kind->PrefabName);
    };
    if (const auto& home = level.HomeStats; level.IsAHomeArea) {
        // Without a best dragon there are no others to show. With all three the order is second,
        // first, third, which puts the best one in the middle. The third is added only when there
        // is a second.
        if (!home || home->m_bestDragon1.empty()) return {};
        add(home->m_bestDragon2);
        add(home->m_bestDragon1);
        if (!home->m_bestDragon2.empty()) add(home->m_bestDragon3);
    } else {
        // The egg stands between the two rewards of chance. A kind that isn't set is left out, and
        // the others close up.
        addKind(level.FreeReward_Chance1);
        addKind(level.FreeRewardEgg);
        addKind(level.FreeReward_Chance2);
    }
    return objects;
}

void Component_Ui_LevelInfoPanel::ShowRewards() {
    // Only levels can be locked, as a camp shows dragons and not rewards. While locked the list
    // stays empty and the lock is shown instead of the text for nothing.
    bool isCamp = m_currentLevelData->IsAHomeArea, isLocked = !isCamp && !LevelDataManager::UnlockedRewardsYet();
    std::vector<std::string> objects = isLocked ? std::vector<std::string>{} : RewardObjects();
    std::string chest;  // that a win earns, while a slot is free
    // The chest comes last, in the kind that belongs to the present tier. It is listed even when
    // no slot is free, and its row then says that they are full. Its name is kept so that the row
    // can be told from the others below.
    if (const LevelData& level = *m_currentLevelData; !isCamp && !isLocked && level.HasTimedChests() &&
                                                      level.FreeRewardEgg && KessaryAppConfig::RETENTION_CHESTS_ENABLED)
        objects.push_back(chest = level.TimedChests_BasicSize[size_t(VictoryChestManager::GetCurrentTierIndex())]);
    Parts parts = Object();
    parts.Term("Standard/Rewards/Caption", isCamp ? "WorldMap/BestDragons" : "WorldMap/Rewards");
    parts.Shown("Standard/Rewards/Lock", isLocked);
    parts.Shown("Standard/Rewards/None", !isLocked && objects.empty());
    parts.Term("Standard/Rewards/None", isCamp ? "WorldMap/NoDragons" : "WorldMap/NoRewards");
    constexpr size_t mostAtFullSize = 3;
    // A level gives at most three free rewards, so four objects mean that the chest has joined
    // them. Then all shrink to 0.8 to fit in the row.
    float scale = objects.size() > mostAtFullSize ? 0.8f : 1;
    parts["Standard/Rewards/Items"].SetLocalScale({scale, scale, 1});
    // Both captures that the rows need later are copies, since a tap comes long after the list
    // here is gone.
    parts.Get<Rows>("Standard/Rewards/Items").Show(objects, [this, chest](Parts row, const std::string& object) {
        row.Get<ItemCell>("Item").Show(Reward(object));
        const auto* kind = MatchObjectDefinition::Find(object);
        // An object can be unknown or have no rarity, and its label is hidden then.
        row.Shown("Rarity", kind && kind->Rarity);
        if (kind && kind->Rarity) {
            row.Text("Rarity", kind->Rarity->Name());
            kind->Rarity->FormatRarityLabel(row.Get<Label>("Rarity"));
        }
        // Comes after the rarity, because for the chest this text replaces it: the label tells
        // whether a win brings the chest or the slots are full.
        if (!chest.empty() && object == chest) {
            row.Shown("Rarity", true);
            row.Term("Rarity",
                     VictoryChestManager::IsThereFreeSpace() ? "Script/Chest_Guaranteed" : "Script/Chest_Full");
        }
        row.OnClick("Item", [this, object] { ShowItemInfo(object); });
    });
}

void Component_Ui_LevelInfoPanel::ShowProgress() {
    const LevelData& level = *m_currentLevelData;
    const auto& home = level.HomeStats;
    Parts parts = Object();
    // A camp needs its stats, which are read without a test below. A level needs a reward for
    // repeated wins. Otherwise the whole part is hidden and nothing more is filled.
    bool isShown = level.IsAHomeArea ? home != nullptr : level.HasProgressRewards();
    parts.Shown("Standard/Progress", isShown);
    if (!isShown) return;
    // Starts with the wins of a level, and a camp puts its healed land in their place.
    int reached = level.TimesWonSinceLastReward, all = 0;
    std::string unit;
    if (level.IsAHomeArea) {
        reached = home->m_healedLand;
        // The whole is the sum of both kinds of land: 30 healed and 70 still to heal give "30 /
        // 100" and a bar at 0.3.
        all = reached + home->m_unhealedLand;
    } else {
        all = level.GetTotalWinsNeededForThisProgressReward();
        unit = " " + TextOf("Script/Level_Wins");
    }
    parts.Shown("Standard/Progress/Item", !level.IsAHomeArea);
    parts.Shown("Standard/Progress/Land", level.IsAHomeArea);
    if (!level.IsAHomeArea)
        parts.Get<ItemCell>("Standard/Progress/Item").Show(Reward(level.GetProgressRewardPrefabName()));
    parts.Text("Standard/Progress/Bar/Text", fmt::format("{} / {}{}", reached, all, unit));
    // A whole of zero gives an empty bar instead of a division by zero.
    parts.Get<Slider>("Standard/Progress/Bar").SetValue(all > 0 ? float(reached) / float(all) : 0);
}

// Three in a row, each harder; the next one is played.
void Component_Ui_LevelInfoPanel::ShowChallenge() {
    const LevelData& level = *m_currentLevelData;
    // Rounds count from 0. The caption in front is the same for the time at the top and for each
    // row.
    auto limit = [&](int round) {
        return TextOf("Script/Time Limit") + " " + Timer::GetDisplayString(level.GetChallengeTimeLimit(round), false);
    };
    Parts parts = Object();
    // The number of wins is also the round that comes next: after one win it is round 1, the
    // second. Whoever has won all three sees the limit of the last one again.
    parts.Text("Challenge/Time", limit(std::min(level.TimesWon, 2)));
    parts.Get<Rows>("Challenge/Rewards").Show(std::array{0, 1, 2}, [&](Parts row, int round) {
        const auto* reward = level.GetChallengeReward(round);
        row.Shown("Item", reward);
        // The flag tells the cell that this round is won: with one win it is true for round 0 and
        // false for 1 and 2. A round without a reward keeps its row and its limit but shows no
        // item.
        if (reward) row.Get<ItemCell>("Item").Show(Reward(reward->PrefabName), round < level.TimesWon);
        row.Text("Name", reward ? reward->Name() : "");
        row.Text("Limit", limit(round));
    });
}

// ---- what its parts say ----

static void Explain(const std::string& header, const std::string& body, const char* button = "Script/Button_Okay",
                    const MatchObjectDefinition* object = nullptr, bool rays = false) {
    // Every explanation of the panel passes through here. The object in the middle is optional,
    // and `rays` matters only together with one.
    auto dialog = ModalGeneric1ButtonDefinition::Simple1Button(header, body, TextOf(button));
    if (object) dialog->SetFocalObject(object, rays);
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}

// What a chest that opens with time says of itself is for who has won it.
void Component_Ui_LevelInfoPanel::ShowItemInfo(const std::string& object) const {
    const auto* kind = MatchObjectDefinition::Find(object);
    // A name without a definition has nothing to tell, so the tap does nothing.
    if (!kind) return;
    // A negative number marks an object that doesn't open with time, which gets its ordinary
    // description. From 0 on the text tells how long it takes.
    const int seconds = int(kind->TimedUnlockSeconds);
    // Rays are kept for objects of a rareness above 1. One without a rarity gets none.
    Explain(kind->Name(),
            seconds < 0 ? kind->DescriptionShort_Base()
                        : ScriptLocalization::Format("WorldMap/ChestTime", VictoryChestManager::FormatHours(seconds)),
            "Script/Button_Okay", kind, kind->Rarity && int(kind->Rarity->Rareness) > 1);
}

// Explains one of three parts: 0 is the time or the dragon power, 1 the score, and 2 the progress.
// The same topic means something else on a camp than on a level.
void Component_Ui_LevelInfoPanel::OnClickExplain(int topic) {
    const LevelData& level = *m_currentLevelData;
    const auto& home = level.HomeStats;
    int wins = level.GetWinsNeededForNextReward();
    // Can be null, for a level without such a reward and for a camp. The name in the text is then
    // empty.
    const auto* reward = MatchObjectDefinition::Definitions[level.GetProgressRewardPrefabName()];
    // Of the camp, then of a level. The text has the value in it, or says that there is none yet.
    const struct {
        const char *header, *none, *text;
        std::string value;
        bool hasValue;
        const char* button = "Script/Button_Okay";
    } explanations[2][3]{
        {{"Script/TotalDragonPower", "Script/Dialog_LevelInfo_DragonPower_None",
          "Script/Dialog_LevelInfo_DragonPower_TallyA", home ? Globals::FormatWithCommas(home->m_dragonPower) : "",
          home != nullptr, "Script/Button_Right"},
         {"Script/Dialog_LevelInfo_HomeScore_Title", "Script/Dialog_LevelInfo_HomeScore_None",
          "Script/Dialog_LevelInfo_HomeScore_Tally", home ? Globals::FormatWithCommas(home->m_runningScore) : "",
          home != nullptr},
         {"Script/Dialog_LevelInfo_HealedLand_Title", "Script/Dialog_LevelInfo_HealedLand_None",
          "Script/Dialog_LevelInfo_HealedLand_Tally", home ? std::to_string(home->m_healedLand) : "", home != nullptr}},
        {{"Script/Dialog_LevelInfo_FastestTime_Title", "Script/Dialog_LevelInfo_FastestTime_None",
          "Script/Dialog_LevelInfo_FastestTime_Tally", BestTime(level), level.EverCompleted()},
         {"Script/Dialog_LevelInfo_Points_Title", "Script/Dialog_LevelInfo_Points_None",
          "Script/Dialog_LevelInfo_Points_Tally", Globals::FormatWithCommas(level.HighScore), level.EverCompleted()},
         {"Script/Dialog_MultiWinReward_Progress", "",
          wins == 1 ? "Script/Dialog_MultiWinReward_Body_Singular" : "Script/Dialog_MultiWinReward_Body_Plural",
          std::to_string(wins), true, "Script/Button_Sweet"}}};
    // A number out of range goes to the nearest topic: -1 becomes 0 and 7 becomes 2.
    int index = std::clamp(topic, 0, 2);
    // The negation is the index: a camp gives 0, the first half, and a level gives 1.
    const auto& chosen = explanations[!level.IsAHomeArea][index];
    // Only the progress of a level leads to an object, so it alone is shown with its reward and
    // rays.
    bool isReward = !level.IsAHomeArea && index == 2;
    // Value and reward name are passed to every text, and one that has no place for the name
    // leaves it out.
    Explain(TextOf(chosen.header),
            chosen.hasValue ? ScriptLocalization::Format(chosen.text, chosen.value, reward ? reward->Name() : "")
                            : TextOf(chosen.none),
            chosen.button, isReward ? reward : nullptr, isReward);
}
