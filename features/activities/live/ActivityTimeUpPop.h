// Tells that an island of the last period is about to close, or has closed, and leads there or home.
#pragma once

#include "game/lands/LandType.h"
#include "game/ui/dialogs/ModalDialog.h"

class LevelData;

class ActivityTimeUpDefinition : public ModalDialogDefinition {
public:
    // Without seconds its time is up. Otherwise the land tells how many are left.
    ActivityTimeUpDefinition(const LevelData* levelData, double leftTime, LandType landType)
        : ModalDialogDefinition("ActivityTimeUpPop"), levelData(levelData), leftTime(leftTime), landType(landType) {}
    double LeftTime() const;

    const LevelData* const levelData;  // may be none
    const double leftTime;
    const LandType landType;
};

class ActivityTimeUpPop : public ModalDialog {
    DESCRIBED(ActivityTimeUpPop, ModalDialog)
public:
    void OnClickSure() override;
    void OnClickClose() override;

protected:
    void Fill() override;

private:
    bool IsTimeOver() const { return Told<ActivityTimeUpDefinition>().LeftTime() <= 0; }
    void ShowState();
};
