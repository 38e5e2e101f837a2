// The events that follow each other: harvest, blessing, feast and ship. Besides its track such an event may have a
// boost for a time, stages, and prizes of which the player chooses one.
#pragma once

#include "features/activities/schedule/MainActivity.h"

class LimitedEvent : public MainActivity {
public:
    LimitedEvent();

    // ---- the boost; each level of a blessing adds to it ----
    void AddBuffTime(double seconds);
    double GetBuffLeftTime() const;  // seconds
    bool IsBufffEffect() const { return GetBuffLeftTime() > 0; }
    int GetBuffLevel() const;        // the last one that was received
    int GetEffectBuffLevel() const;  // 0 for other kinds
    // The picture of a level: its info names that of the first, and the others differ in their number.
    std::string LightOf(int level) const;

    // ---- stages: the ship's track begins anew, with other prizes ----
    static constexpr int ShipStageTag = 100;             // the first
    void SetBuildDatas(std::vector<TrackLevel> levels);  // of all stages
    int curStage = -1;                                   // none
    bool CurStageAllReceived() const;
    bool TryAddShipStage();  // once all of the present one was received

    // ---- prizes to choose from ----
    struct OptionalRewardData {
        int reward = 0;  // by which levels name it
        std::vector<RewardDataItem> normalItems;
    };
    void LoadOptions(const std::string& table);
    const OptionalRewardData* GetOptionalRewardData(int rowId) const;
    void SetOptionData(int slot, int rowId, int itemIndex);
    std::optional<int> TryGetOptionReawrdData(int rowId, int slot) const;  // the index of what was chosen
    // A level may have two such offers. One in which nothing exists needs no choice.
    bool IsChosen(const TrackLevel& level, int slot) const;
    std::vector<RewardDataItem> Chosen(const TrackLevel& level) const override;

    void OnClear() override;
    BattlePassIconBase::Exp IconExp() const override;
    std::string IconTime() const override;

protected:
    void Adopted() override;
    void LoadDatas() override;

private:
    SaveData_LimitedEvent Save() const;
    void Restore(const SaveData_LimitedEvent& saved);
    void OnExpChange();
    int LastStage() const;  // -1 without stages
    void ShowStage();
    void ChooseRest(const TrackLevel& level);

    Date buffEndTime;
    int logMark = 0;  // levels that were reported
    std::vector<int> optionalRewards, optionalIds;
    std::vector<OptionalRewardData> optionalDatas;
    std::vector<TrackLevel> buildDatas;
};
