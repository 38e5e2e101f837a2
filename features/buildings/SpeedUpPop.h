// The dialog over work that takes time: finish it for gems, in its last moments for nothing; watch a film that shortens
// it; or give it up. It reads the work's own time, and goes when the work is over.
//
//     PopupManager::Show(std::make_shared<SpeedUpDefinition>("ExcavateSpeedPop", secondsLeft, finish),
//     PopupAdditionMode::STACK);
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class CountdownLabel;
class Label;
class PriceTag;
class RowLayout;

class SpeedUpDefinition : public ModalDialogDefinition {
public:
    // 0 seconds are left of what is over, or was stopped.
    SpeedUpDefinition(std::string prefabName, std::function<int()> secondsLeft, Callback<> finish)
        : ModalDialogDefinition(std::move(prefabName)),
          secondsLeft(std::move(secondsLeft)),
          finish(std::move(finish)) {}

    std::function<int()> secondsLeft;
    Callback<> finish;
    Callback<> stop;          // without one it can't be given up
    std::string stopWarning;  // a term that is asked about first
    Callback<int> shorten;    // by so many seconds; without one no film is offered
    int experience = 0;       // what the work brings, where it is shown
};

class SpeedUpPop : public ModalDialog {
    DESCRIBED(SpeedUpPop, ModalDialog)
public:
    static constexpr int FreeTime = 30;      // seconds
    static constexpr int SppedMinutes = 15;  // what a film saves

    void OnClickBuy();
    void OnClickFree();
    void OnClickSpeed();
    void OnStop();

protected:
    void Fill() override;
    void EachFrame() override;

private:
    void Refresh();
    SpeedUpDefinition& Work() const { return Told<SpeedUpDefinition>(); }

    Ref<CountdownLabel> timeLeft;
    Ref<PriceTag> buy;
    Ref<SceneObject> free, stop, video, tip;
    Ref<Label> videoText, experience;
    Ref<RowLayout> buttons;
    int shown = -1;
    bool isWatching = false;
};

// When a film is offered for a building: with a minute to go, and two hours after the last one.
class BuildUtils {
public:
    static bool CheckShowVideo(int secondsLeft);
    static void SetLastVideoTime();
};
