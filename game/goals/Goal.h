// One goal of a level, a row of a goal table: a star goal, which the player sees on the screen, or the goal of the fog
// over a part of the land.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "game/board/FogGroupID.h"
#include "game/core/GameActionHandler.h"
#include "game/objects/definitions/CategoryID.h"

namespace Enums {
// Home and event levels have their goals in three rows, of which the first uncompleted one each is in play.
ENUMERATION(GoalChainID, NONE = -1, A, B, C)
}  // namespace Enums

class DrawnObject;
class ExcelRow;
class MatchObjectDefinition;
struct SaveData_Goal;

class Goal {
public:
    Goal() = default;
    explicit Goal(const ExcelRow& row);

    std::string LevelID, LocalID;  // the latter is its own in the level, and names it in saves
    Enums::GoalChainID ChainID = Enums::GoalChainID::NONE;
    int ChainQuestNumber = 0;  // its place in the chain, from 1
    std::string ToString() const;

    // ---- what counts ----
    GameActionTypeID GoalType = GameActionTypeID::None;
    std::string PrefabName;
    CategoryID TargetCategory = CategoryID::NONE;
    int TimesToComplete = 1, TimesDoneSoFar = 0;
    bool m_completed = false, m_everViewed = false;
    bool Complete() const { return m_completed; }
    bool IsAbout(const MatchObjectDefinition& kind) const;
    bool IsAboutCategoryOf(const MatchObjectDefinition& kind) const;

    void SatisfyOnce();
    void SetSatisfactionCount(int count);
    void TryComplete();
    void ForceComplete() { m_completed = true; }
    void Skip();
    void Reset();

    // ---- what the player sees ----
    std::string Title() const;
    std::string Text() const { return Localized(m_locKey_text); }
    std::string HelpText() const { return Localized(m_locKey_helpText); }
    std::string CountLabelText() const;
    std::string IconPrefabName;
    bool HasIcon() const { return !IconPrefabName.empty(); }
    int SkipCostGems = -1;
    bool CanPayToSkip() const { return SkipCostGems > 0; }
    int UIIndex() const;  // among the active ones

    std::string GetNormalRewardPrefab() const;
    bool HasReward() const;
    void DropReward() const;  // it is owed from the moment the goal is complete

    // ---- the fog that it opens ----
    FogGroupID FogGroup = FogGroupID::NONE;
    bool IsFogGoal() const { return FogGroup != FogGroupID::NONE; }
    // What else the player must have reached; 0 for nothing.
    int UnlockLimitRole = 0, UnlockLimitLevel = 0;
    int UnlockBuildType = 0, UnlockBuildStart = 0;  // a kind of building, and its stars
    bool HasRole() const;
    bool HasBuilding() const;
    bool IsUnlockLimit();                   // whether all of that is reached
    int UnlockTime = 0;                     // seconds that it takes after a tap
    std::vector<FogGroupID> NeighborFogID;  // it shows once any of these has gone
    int UnfogExp = 0;                       // for the island, when its fog is opened
    int ChargeIslandID = 0;
    std::string FogPicPrefabName;  // what shows of the land under it

    SaveData_Goal GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Goal& saved);

private:
    std::string Localized(const std::string& term) const;
    void Reached(float secondsUntilShown);
    void OweReward() const;

    std::string m_locKey_text, m_locKey_helpText;
    int OverrideStarRewardIndex = 0;  // which fallen star is given instead of the level's reward, from 1
};
