// What an activity island pays once all its missions are done: freely, and more of it with a gift pack.
#pragma once

#include "game/economy/Reward.h"
#include "game/ui/dialogs/ModalDialog.h"

class ExcelRow;

struct MissionReward_ActivityLevel {
    explicit MissionReward_ActivityLevel(const ExcelRow& row);
    std::string levelName;
    std::vector<Reward> normal, charge;

    // None for an island without one.
    static const MissionReward_ActivityLevel* GetReawrdByLevelName(const std::string& level);
    static void LoadMissionRewardConfig(const std::string& table);

private:
    static inline std::vector<std::unique_ptr<const MissionReward_ActivityLevel>> missionReward_ActivityLevels;
};

class MissionRewardDefinition : public ModalDialogDefinition {
public:
    explicit MissionRewardDefinition(const MissionReward_ActivityLevel& row)
        : ModalDialogDefinition("MissionRewardPop"), missionReward_ActivityLevel(row) {}
    const MissionReward_ActivityLevel& missionReward_ActivityLevel;
};

// Sells that pack.
class MissionRewardPop : public ModalDialog {
    DESCRIBED(MissionRewardPop, ModalDialog)
public:
    void OnClickSure() override;
    void OnClickClose() override;

protected:
    void Fill() override;
};
