// The panels of houses: stars, what a house gives and how long it rests; what its pieces are worth; how one is built;
// and the dialog that names the house that fog waits for.
#pragma once

#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/SlidingPanel.h"

class DrawnObject;
class MatchObjectDefinition;

class BuildingLevelUpPanel : public SlidingPanel {
    DESCRIBED(BuildingLevelUpPanel, SlidingPanel)
public:
    static void Open(DrawnObject& house);
    void OnClickHintBtn();
    void OnClickRewardHintBtn();
    void OnClickSkinBtn();

protected:
    void Fill() override;
    void EachFrame() override;

private:
    Ref<DrawnObject> house;
    int restPrice = 0;
};

// The pieces of its chain, each with the experience that it gives.
class BuildlevelExpPanel : public SlidingPanel {
    DESCRIBED(BuildlevelExpPanel, SlidingPanel)
public:
    static void Open(const MatchObjectDefinition& house);

protected:
    void Fill() override;

private:
    const MatchObjectDefinition* house = nullptr;
};

// Three make one, four make a house.
class MergeBuildTipPanel : public SlidingPanel {
    DESCRIBED(MergeBuildTipPanel, SlidingPanel)
public:
    static void Open(DrawnObject& piece);

protected:
    void Fill() override;

private:
    std::vector<const MatchObjectDefinition*> kinds;  // the house first, then what it is built of
};

class BuildUnlockDefinition : public ModalDialogDefinition {
public:
    BuildUnlockDefinition(std::string house, int starLevel)
        : ModalDialogDefinition("BuildUnlockPop"), buildPrefabName(std::move(house)), starLevel(starLevel) {}
    std::string buildPrefabName;
    int starLevel;
};

class BuildUnlockPop : public ModalDialog {
    DESCRIBED(BuildUnlockPop, ModalDialog)
public:
    void OnClickSure() override;  // leads home

protected:
    void Fill() override;
};

// What the house gives at each star.
class FinalBuildRewardDefinition : public ModalDialogDefinition {
public:
    FinalBuildRewardDefinition(std::string house, int curLevel, std::vector<std::vector<std::string>> rewards)
        : ModalDialogDefinition("FinalBuildRewardPop"),
          prefabName(std::move(house)),
          curLevel(curLevel),
          rewards(std::move(rewards)) {}
    std::string prefabName;
    int curLevel;
    std::vector<std::vector<std::string>> rewards;  // for each star
};

class FinalBuildRewardPop : public ModalDialog {
    DESCRIBED(FinalBuildRewardPop, ModalDialog)
protected:
    void Fill() override;
};
